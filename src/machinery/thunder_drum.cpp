/*
 * Driven, the drum strikes once; with a star shard it quakes in every frame until the shard is
 * spent. strike() throws grounded monsters out of their rows and takes 20 health from those of the
 * other party, while quake() takes a little from each victim per frame, measured by its full
 * health. The sound of the quake runs beside this and is held back or resumed as the drum is
 * stopped or freed.
 */
#include "assets.h"
#include "combat/enemy.h"
#include "combat/games.h"
#include "combat/kind_set.h"
#include "driven.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/level_table.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Driven, it shakes all that stand on the ground into the rows beside them. For a star shard it shakes the whole field.
class ThunderDrum : public Driven {
 public:
  double quake_timer = 0;
  FIELDS(Driven, quake_timer)

  void clean_up() override { sound_stop(quake_sound_); }

  void step() override {
    Machine::step();
    if (!alive()) return;
    // Before the test of `stopped`, since a stopped drum still has to pause its sound.
    run_sound();
    if (stopped) return;
    image_index = ready ? 0 : 1;
    if (times_driven) strike();
    if (star_power) quake();
  }

 private:
  void run_sound() {
    if (!star_power) {
      sound_stop(quake_sound_);
    } else if (stopped) {
      sound_pause(quake_sound_);
    } else {
      sound_resume(quake_sound_);
      // Begins the sound, and begins it anew when it has run out before the shard has.
      if (!sound_is_playing(quake_sound_)) quake_sound_ = sound_play(sndEarthquake, {.priority = 10});
    }
  }

  void strike() {
    recover();
    shake_view(15);
    sound_play(sndLightningAttack, {.priority = 10});
    static const KindSet sticky("Slime");
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      // Party isn't asked here, so monsters of the drum's own side are thrown as well; the damage
      // below spares them.
      if (monster.height <= 0 && !monster.weightless && !sticky.holds(monster) && !heroes_come()) toss(monster);
      if (monster.party != party) monster.take_damage(20);
    });
  }
  static void toss(Enemy& monster) {
    monster.throw_into_next_row();
    monster.knockback_speed += 4;
  }

  void quake() {
    ready = true;
    shake_view(2, 10);
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (const double harm = quake_harm(other))
        other.take_damage(harm, DeathReason::Ordinary, DamageType::Plain, Body);
    });
    spend_star_shard(quake_timer, 120);
  }
  // Harm for one frame. With 3000 full health a common monster loses 1 + 3000 / 600 = 6, a giant 1
  // + 3000 / 1000 = 4, or nothing from the hardest difficulty on. Zero means that take_damage()
  // isn't called at all.
  double quake_harm(const Combatant& other) const {
    static const KindSet giant("Giant");
    if (heroes_come()) return 1;  // whoever it is
    if (other.height > 0 || other.weightless || other.party == party || other.dead) return 0;
    if (!giant.holds(other)) return 1 + other.max_hp / 600;
    return situation().difficulty >= difficulty::hardest ? 0 : 1 + other.max_hp / 1000;
  }

  Playing quake_sound_ = 0;
};

const MachineKind kind::ThunderDrum{{"ThunderDrum", &kind::Machine, make<::ThunderDrum>, {.sprite = sprThunderDrum}}};

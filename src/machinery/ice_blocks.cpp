#include "assets.h"
#include "cards/kinds.h"
#include "combat/enemy.h"
#include "combat/machine.h"
#include "combat/machine_painter.h"
#include "fuse_bomb.h"
#include "kinds.h"
#include "level/effects/screen_colours.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

void freeze(Combatant& monster, double frozen, double slow) {
  monster.iced = frozen;
  monster.slowed = slow;
}

// Breaks over the first to touch it. A star shard freezes the whole field and leaves it whole. It doesn't wait for
// anybody: its fuse burns on while it sleeps and while the level is paused.
class BlueIce : public Machine {
 public:
  double blast_timer = 10;
  bool ready = false;  // the fuse is lit
  int flash_timer = 0;
  FIELDS(Machine, blast_timer, ready, flash_timer)

  // A shield that is carried before somebody doesn't light it: he would stand too far away.
  void touched_by(Combatant& enemy) override {
    if (ready || enemy.hp <= 0 || enemy.role == Role::Stationary) return;
    ready = true;
    attack_target = enemy;
  }

  void step() override {
    Machine::step();
    if (!alive()) return;
    if (star_power) {
      star_power = 0;
      each_enemy([](Enemy& monster) { freeze(monster, 300, 585); });
      color_screen_flash(colour::blue);
    }
    if (!ready) return;
    hp = max_hp = instant_kill;
    flash_timer += 1;
    if (--blast_timer <= 0) burst();
  }
  void compose(MachinePainter& paint) const override {
    paint.part(sprite_index, image_index, 0, 0, {.white = flash_of_fuse(flash_timer)});
  }

 private:
  template <typename Visit>
  void each_enemy(Visit visit) const {
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party != party) visit(monster);
    });
  }
  void burst() {
    each_enemy([&](Enemy& monster) {
      const bool near = point_distance(monster.x, monster.z, x, z) <= 50 * std::abs(monster.image_xscale);
      if (!near && attack_target != monster) return;  // whoever lit it is caught, however wide
      freeze(monster, 140, 380);
      monster.take_damage(30);
    });
    play_one({sndIceBreak1, sndIceBreak2, sndIceBreak3});
    die(DeathReason::AtOnce);
    remove();
  }
};

// Driven, it freezes all monsters at once. A star shard does it better: those who were cold already are hurt.
class PermanentIce : public Machine {
 public:
  void create() override {
    Machine::create();
    if (world().exists(kind::Belt)) nocturnal = false;
  }
  void light_fuse() override {
    bool any = false;
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party == party) return;
      any = true;
      freeze(monster, 140, 380);
      monster.take_damage(30);
    });
    if (any) color_screen_flash(colour::blue);
    use_itself_up();
  }
  void step() override {
    Machine::step();
    if (!star_power || !alive()) return;
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.slowed > 0 || monster.iced > 0) monster.take_damage(1000);
      if (monster.party != party) freeze(monster, 300, 585);
    });
    color_screen_flash(colour::blue);
    use_itself_up();
  }

 private:
  void use_itself_up() {
    sound_play(sndFreeze, {.priority = 10});
    die(DeathReason::AtOnce);
    remove();
  }
};

}  // namespace

const MachineKind kind::BlueIce{{"BlueIce", &kind::Machine, make<::BlueIce>, {.sprite = sprBlueIce}}, {.hp = 400}};
const MachineKind kind::PermanentIce{
    {"PermanentIce", &kind::Machine, make<::PermanentIce>, {.sprite = sprPermanentIce}}, {.hp = 400}};

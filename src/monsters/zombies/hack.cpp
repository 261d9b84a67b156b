/*
 * Runs a monster that presses a button to seal the player's tools and drain energy. act counts
 * down to the press, then through the drain, during which walks keeps him standing. Falling to 300
 * hp makes him angry for good: the button is lost, the drain ends and he fires once.
 */
#include "cards/tool_slots.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "level/energy.h"
#include "monsters/humanoid.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

// Locks the player's tools and drains his energy with a button, until somebody makes him angry.
class Hack : public Humanoid {
 public:
  double hack_timer = 150, drain_timer = 0;  // to the next press; left of the drain
  bool angry = false;
  FIELDS(Humanoid, hack_timer, drain_timer, angry)

 protected:
  void act() override {
    constexpr double patience = 300;
    if (hp <= patience && !angry && mode != OnShow) lose_temper();
    // Also lets him walk again, as walks waits for the drain to end.
    if (on_players_side()) drain_timer = 0;  // his button works against the player alone
    if (angry || dead || mode == OnShow || on_players_side()) return;
    if (!unable) hack_timer = alarm_go(hack_timer);
    if (alarm_triggered(hack_timer)) {
      constexpr double locked = 300;
      seal_tools(locked);
      drain_timer = 200;
      // This count runs on during the drain of 200, which leaves some 250 to 300 between one drain
      // and the next press.
      hack_timer = random_whole(450, 500);
    }
    if (drain_timer <= 0) return;
    position_set_speed(0, 0, 0);
    drain_timer = alarm_go(drain_timer);
    // Over a whole drain this comes to just under 7, as 200 times 5 / 144 is 6.94.
    constexpr double drain = 5.0 / 144;
    if (drain_timer <= 0) return;
    // When the player is the one who sends the monsters, the drain is a gain for him.
    if (player_sends_monsters()) energy_add(drain);
    else if (world().exists(kind::Energy)) energy_add(-drain);
  }
  bool walks() const override { return Humanoid::walks() && drain_timer <= 0; }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    if (angry) pose.lost = sprHackButton;
    return pose;
  }

 private:
  void lose_temper() {
    angry = true;
    drain_timer = 0;
    // A blow that kills him outright still costs him the button, but he neither speeds up nor
    // fires.
    if (dead) return;
    own_speed_boost = 1;
    sound_play(sndFire, {.priority = 10});
    shoot(kind::HackBullet, 30, 9, 21);
  }
};

const MonsterKind hack{
    {"Hack", &kind::Enemy, make<Hack>, {.sprite = sprHack}},
    {.hp = 500, .speed = -2.0 / 3, .material = Material::Bone, .cries = sounds::zombie_groans, .swims = true}};

}  // namespace

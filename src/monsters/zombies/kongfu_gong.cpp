#include "core/countdown.h"
#include "level/hooks.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Stops now and then, beats his gong five times, and bombers dig themselves out of the ground near the edge. Once begun
// he beats on, frozen or dead.
class KongfuGong : public Humanoid {
 public:
  double rest_timer = 150;      // to the next ritual
  double ritual_timer = 0;      // to the end of this one
  double right_hand_angle = 0;  // of the hand that holds the gong
  FIELDS(Humanoid, rest_timer, ritual_timer, right_hand_angle)

 protected:
  void act() override {
    constexpr double ritual = 150, between_strikes = 30;
    if (ritual_timer > 0) --ritual_timer;
    if (on_field() && mode != OnShow && !dead && !unable) {
      rest_timer = alarm_go(rest_timer);
      if (alarm_triggered(rest_timer)) {
        ritual_timer = ritual;
        rest_timer = WaitRow{450, 500}.drawn();
      }
    }
    if (ritual_timer > 0 && std::fmod(ritual_timer, between_strikes) == 0) sound_play(sndKongfuGong, {.priority = 10});
    if (ritual_timer == 1) hook::summon_selfexplode(9, 1.5, 3, party);
    if (beats()) position_set_speed(0, 0, 0);
  }
  bool walks() const override { return Humanoid::walks() && ritual_timer <= 0; }
  void swing_arms() override {
    if (beats()) {
      hand_phase += 2;
      hand_angle = -40 * (std::sin(hand_phase / 4) + 1);
    } else {
      Humanoid::swing_arms();
    }
    right_hand_angle = mode == Attacking && !beats() ? 5 * std::sin(hand_phase / 7) : 10 * std::sin(hand_phase / 14);
  }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose[Joint::arm] = right_hand_angle;
    return pose;
  }

 private:
  bool beats() const { return ritual_timer > 0 && mode != OnShow && !dead && !unable; }
};

static const MonsterKind kongfu_gong{
    {"KongfuGong", &kind::Enemy, make<::KongfuGong>, {.sprite = sprKongfuGong}},
    {.hp = 600, .speed = -1, .material = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};

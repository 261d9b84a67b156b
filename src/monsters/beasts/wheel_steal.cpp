#include "combat/bursts.h"
#include "monsters/kinds.h"
#include "monsters/ram.h"

// A spiked wheel that rolls ever faster. Fast enough, it crushes what it meets, bounces back and comes again.
class WheelSteal : public Humanoid {
 public:
  double rush_speed = 0;   // pixels a frame
  int dash = 0;            // 1 hits hard, 2 twice as hard
  double wheel_angle = 0;  // degrees
  FIELDS(Humanoid, rush_speed, dash, wheel_angle)

 protected:
  void act() override {
    constexpr double fastest = 20, hard = 2, harder = 4, recoil = 1.5, blow = 1500;
    if (dead) {
      if (death_reason == DeathReason::Ordinary) break_apart();
      return;
    }
    if (unable || mode == OnShow) return;
    rush_speed = std::min(rush_speed + 0.01, fastest);
    wheel_angle = std::fmod(wheel_angle + 10 * rush_speed, 360);
    if (rush_speed >= harder) dash = 2;
    else if (rush_speed >= hard) dash = std::max(dash, 1);
    xspeed = -rush_speed * facing();
    if (!dash || !bump(*this, blow * dash)) return;
    dash = 0;
    rush_speed = -recoil;
  }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose[Joint::wheel] = wheel_angle;
    return pose;
  }

 private:
  void break_apart() {
    burst_rubble(*this, colour::black);
    play_one(sounds::stone);
    remove();
  }
};

static const MonsterKind wheel_steal{
    {"WheelSteal", &kind::Enemy, make<::WheelSteal>, {.sprite = sprWheelSteal}},
    {.hp = 600, .speed = -0.01, .material = Material::Wood, .attack_height = 20, .non_melee = true}};

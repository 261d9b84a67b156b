/*
 * Fires stars in volleys: normally six spread evenly, with star power five arms that wind into a
 * spiral. The two volley fields carry the spiral from one volley to the next; special_begins picks
 * a new turn, and the SpecialOver alarm sets both back.
 */
#include "kinds.h"
#include "level/level_table.h"
#include "projectiles/kinds.h"
#include "rapid_shooter.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// Sends stars to all sides when somebody is near. For a star shard they form a spiral.
class Beacon : public RapidShooter {
 public:
  double volley_angle = 1;  // degrees
  double volley_turn = 1;   // how far each star turns it
  FIELDS(RapidShooter, volley_angle, volley_turn)

  void alarm_event(int number) override {
    RapidShooter::alarm_event(number);
    if (number == SpecialOver) volley_angle = volley_turn = 1;
  }

 protected:
  double special_frames() const override { return situation().difficulty == difficulty::hardest ? 120 : 180; }
  void special_begins() override {
    RapidShooter::special_begins();
    volley_turn = choose({1, 60, 120, 180, 240, 300, 360});
  }
  void fire() override {
    if (!star_power) {
      for (int angle = 60; angle <= 360; angle += 60) send(angle, 10);
      return;
    }
    for (int arm = 0; arm < 5; ++arm) {
      // From angle 1 with a turn of 60, the first star flies at 61 and the second at 121.1 + 72 =
      // 193.1. The turn grows by 0.5 a volley, so the pattern keeps shifting.
      volley_angle += volley_turn;
      volley_turn += 0.1;
      send(volley_angle + 72 * arm, 14);
    }
  }

 private:
  void send(double angle, double speed) {
    Bullet& star = launch(drawn_shot(), speed, 7);
    star.xspeed = along_x(speed, angle) * image_xscale;
    star.zspeed = along_y(speed, angle) * image_yscale;
    sound_play(sndShot, {.priority = 10});
  }
};

const ShooterKind beacon{{{"Beacon", &kind::Machine, make<::Beacon>, {.sprite = sprBeacon}}},
                         {.reload = 42, .shots = {{.projectile = &kind::NetherStar, .damage = 60}}}};
const MachineKind& kind::Beacon = beacon;

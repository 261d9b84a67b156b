// Saucers: they come down over a cell, do what they came for and fly off.
#include "combat/factories.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "level/level_main.h"
#include "monsters/kinds.h"
#include "monsters/saucer.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/world.h"

// The frame of a visit. work() counts bomb_timer down and then calls visit(), which must count
// leave_timer down itself, or the saucer would never go.
class VisitingSaucer : public Saucer {
 public:
  double leave_timer = 0, bomb_timer = 0;
  FIELDS(Saucer, leave_timer, bomb_timer)

 protected:
  virtual void visit() = 0;  // also counts down to its leaving
  bool stays() const override { return leave_timer > 0; }

  void work() override {
    bomb_timer = alarm_go(bomb_timer);
    visit();
    // While leave_timer runs, fly_off() isn't called at all. After that it is called in each frame
    // until it reports that the saucer is away.
    if (leave_timer <= 0 && saucer::fly_off(*this)) remove();
  }

  void drop(MonsterId guest, double fall_resistance = 0) const {
    Enemy* dropped = enemy_create(x, z, guest, party);
    if (!dropped) return;
    dropped->position_init(z, height);
    // Can only raise the guest's own resistance; with the default 0 it stays as it was.
    dropped->fall_resistance = std::max(dropped->fall_resistance, fall_resistance);
  }
};

// Does one thing: lifts the machines under it, is sick on them, or lets somebody out.
class ZombieUFO : public VisitingSaucer {
 public:
  // The order matters: create() draws a number from 0 up, and hull() passes it on to choose the
  // picture.
  enum Deed { Lift, Vomit, Drop };

  int deed = Lift;
  bool deed_due = true;
  FIELDS(VisitingSaucer, deed, deed_due)

  void create() override {
    VisitingSaucer::create();
    // Doesn't run until bomb_timer is out, as visit() returns before it. So the deed comes after
    // 190 to 290 counts, and the saucer goes 14 later.
    leave_timer = 14;
    bomb_timer = random_whole(190, 290);
    // With one steered machine the draw ends at Vomit, so nobody is let out.
    deed = random_whole(0, one_machine_steered() ? Vomit : Drop);
  }

 protected:
  double hovering() const override { return 90; }
  int hull() const override { return deed; }
  void visit() override {
    if (bomb_timer > 0) return;
    if (deed_due) act();
    deed_due = false;
    leave_timer = alarm_go(leave_timer);
  }

 private:
  void act() {
    if (deed == Lift) {
      world().each<Machine>(kind::Machine, [this](Machine& machine) {
        // Happens once a visit, a lift of about 8.7 pixels for machines less than 32 to either
        // side.
        if (machine.party != party && machine.row == row && std::abs(machine.x - x) < 32) machine.height += 26 / 3.0;
      });
    } else if (deed == Vomit) {
      Bullet& ball = bullet_create(x + 10 * image_xscale, z, height + 22, kind::VomitusBall, 0, 0, 0, 0, party);
      ball.depth = depth;
      ball.owner = this;
    } else {
      using enum MonsterId;
      // Those named twice come twice as often: 2 in 10 against 1 in 10.
      drop(choose({Zombie, Zombie, CappedZombie, CappedZombie, HelmetZombie, HelmetZombie, Enderman, TNTZombie,
                   SailorZombie, Endermite}));
    }
  }
};

// Stays for a minute and drops slimes. In the garden of ghosts its hull is withered, and it brings two that live there.
class SlimeUFO : public VisitingSaucer {
 public:
  void create() override {
    VisitingSaucer::create();
    // With slimes the drops fall at counts 300, 525, 750 and so on to 1650, seven in all.
    leave_timer = 1800;
    bomb_timer = 300;
  }

 protected:
  double hovering() const override { return 180; }
  void visit() override {
    if (bomb_timer <= 0) drop_guests();
    leave_timer = alarm_go(leave_timer);
    // Put far off, so that nothing more drops while it flies away.
    if (leave_timer <= 0) bomb_timer = 9999;
  }
  void draw_hull_marks(const Look& look) const override {
    if (withered()) draw_sprite(sprWitherUFOBody, hull(), x, y, look);
  }
  void draw_lamps(const Look& look) const override {
    Look lamp = look;
    lamp.blend = withered() ? colour::black : lamp_colour();
    draw_sprite(sprUFOLight, window_index, x, y, lamp);
  }

 private:
  static bool withered() { return level_main() && level_main()->stage == stage::temple; }

  void drop_guests() {
    using enum MonsterId;
    // Far above what a fall from this hover height could call for; the slime below gets no such
    // help and lands with its own resistance.
    constexpr double unhurt = 114514;
    if (withered()) {
      drop(choose({Reverser, Berserker}), unhurt);
      drop(Ghost, unhurt);
    } else {
      drop(MiddleSlime);
    }
    bomb_timer = withered() ? 300 : 225;
  }
};

const MonsterKind kind::ZombieUFO{{"ZombieUFO", &kind::Enemy, make<::ZombieUFO>, {.sprite = sprZombieUFO}},
                                  {.material = Material::Metal, .non_melee = true}};
static const MonsterKind slime_ufo{{"SlimeUFO", &kind::Enemy, make<::SlimeUFO>, {.sprite = sprZombieUFO}},
                                   {.hp = 600, .material = Material::Metal, .non_melee = true}};

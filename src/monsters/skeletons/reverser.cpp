#include "combat/bullet.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/named_kind.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "runtime/world.h"

// Turns machines against their owner: every now and then it stops, raises its rod and sends a sphere out. One that
// comes with a boss stays in the field's back and keeps to his row.
class Reverser : public Humanoid {
 public:
  double attack_timer = 150;
  bool castering = false;
  Ref<Bullet> sphere;
  Ref<Combatant> aimobj;
  int summoner = 0;
  bool standing = false;
  double light_range = 0;                  // of the gem on its helmet
  double aim_x = 0, aim_y = 0, aim_z = 0;  // where its victim stood; y: the height above the flat field
  FIELDS(Humanoid, attack_timer, castering, sphere, aimobj, summoner, standing, light_range, aim_x, aim_y, aim_z)

  void create() override {
    Humanoid::create();
    if (global::level != 0.03_lv) return;
    HP = maxHP = 12000;
    basic_xspeed = -0.25;
    cold_resistance = true;
  }

  void draw() override {
    if (!dead) draw_light(x + 5, y - drawn_height() * 2 / 3, 10, 10, colour::purple, 1);
    if (wears_armour() && light_range > 0)
      draw_light(x + 15 * image_xscale, y - 96 * image_yscale, light_range, light_range, colour::yellow, 1);
    Humanoid::draw();
  }

 protected:
  void act() override {
    keep_to_boss();
    aimobj = find_victim();
    if (unable || dead)
      position_set_speed(0, 0, 0);
    else
      cast();
    light_range = std::clamp(light_range + (castering ? 1 : -1), 0.0, 30.0);
    shadow.alpha = height / 64 + 1;
    shadow.xscale = shadow.yscale = (800 - height) / 800;
  }
  bool walks() const override { return Humanoid::walks() && !castering && !standing; }
  void swing_arms() override {
    if (!castering || dead || mode == 2)
      Humanoid::swing_arms();
    else if (hand_angle > raised)
      hand_angle -= 1;
  }

 private:
  static constexpr double raised = -10;

  // It stays where it is, but moves from row to row with him.
  void keep_to_boss() {
    constexpr double post = 920, near = 10;
    standing = summoner && x < post;
    if (standing) xspeed = 0;
    if (!summoner) return;
    const Combatant* boss = nullptr;
    world().each<Combatant>(kind::Boss, [&](const Combatant& other) {
      if (other.kind().name != std::string_view("VezidevadHead")) boss = &other;
    });
    if (!boss || boss->dead) {
      summoner = 0;
    } else if (std::abs(boss->z - z) > near && !castering && mode == 1) {
      z += std::copysign(std::abs(move_speed), boss->z - z);
      standing = false;
    }
  }

  Combatant* find_victim() const {
    constexpr double step = 100;
    static const Kind* const brain = kind_find("Brain");
    Combatant* victim = nullptr;
    if (dead) return victim;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      const Kind* family = other.kind().parent;
      if (family != &kind::Boss && family != &kind::SoildEnemy && &other.kind() != brain && !other.invisible &&
          !other.dead && other.party != party && !other.charmed && std::abs(other.row - row) <= 1 &&
          other.Theight <= Theight + step)
        victim = &other;
    });
    return victim;
  }

  void cast() {
    if (mode == 1) attack_timer = alarm_go(attack_timer, speedModifier);
    if (alarm_triggered(attack_timer)) {
      attack_timer = 300;
      castering = bool(aimobj);
      if (castering) aim();
    }
    if (!castering) return;
    position_set_speed(0, 0, 0);
    const bool sent = sphere.id().number != 0;
    if (sent && !sphere) {
      castering = false;
      sphere = nullptr;
    } else if (!sent && hand_angle <= raised) {
      send_sphere();
    }
  }

  void aim() { aim_x = aimobj->x, aim_y = aimobj->Theight, aim_z = aimobj->z; }
  void send_sphere() {
    Bullet& shot = shoot(kind::PsychicSphere, 1, 0, 75);
    shot.x = x - 20 * image_xscale;
    shot.depth = depth - 1;
    set_field(shot, "aim_x", aim_x);
    set_field(shot, "aim_y", aim_y);
    set_field(shot, "aim_z", aim_z);
    sphere = shot;
  }
};

const MonsterKind kind::Reverser{{"Reverser", &kind::Enemy, make<::Reverser>, {.sprite = sprReverser}},
                                 {.hp = 400,
                                  .speed = -0.5,
                                  .texture = Material::Bone,
                                  .fire_resistance = true,
                                  .cries = sounds::wither_skeleton_cries,
                                  .swims = true}};

#include "combat/bursts.h"
#include "combat/factories.h"
#include "monsters/hover.h"
#include "runtime/random.h"

// An insect that carries an egg high over the field. Shot down, it lets the zombie out; its hat tells which one.
class BugZombie : public Humanoid {
 public:
  int egg = 0;  // 0 a plain zombie, 1 with a cap, 2 with a helmet
  bool egg_whole = true;
  double wing_phase = 0, tail_phase = 0;
  FIELDS(Humanoid, egg, egg_whole, wing_phase, tail_phase)

  void create() override {
    Humanoid::create();
    role = Role::Boss;  // no bandage, rally or sphere gets at it
    height = 100;
    shadow.xscale = 1.2;
    egg = random_whole(0, 2);
  }
  void clean_up() override {
    Humanoid::clean_up();
    sound_stop(buzz_);
  }

 protected:
  void act() override {
    buzz();
    if (killed() && egg_whole) hatch();
    if (iced > 0) slowed = 285;
    if (dead || stunned > 0 || iced > 0) return;
    wing_phase += 10 * speed_modifier;
    tail_phase += speed_modifier;
  }

  // It has no armour and bows to no emperor.
  double lose_health(double amount, DamageType type, Target target) override {
    return Combatant::lose_health(amount, type, target);
  }

  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose[Joint::wing] = 66 - 26 * std::cos(wing_phase / 7);
    pose[Joint::tail] = 5 * std::sin(tail_phase / 7);
    return pose;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (egg) draw_limb(limb, egg - 1, place);
  }

 private:
  Playing buzz_ = 0;

  void buzz() {
    if (mode != Walking) return sound_pause(buzz_);
    if (sound_is_playing(buzz_)) sound_resume(buzz_);
    else buzz_ = play_one({sndBugFly1, sndBugFly2, sndBugFly3});
  }

  void hatch() {
    constexpr double hangs_below = 22;
    using enum MonsterId;
    constexpr MonsterId eggs[] = {Zombie, CappedZombie, HelmetZombie};
    egg_whole = false;
    height = std::max(height - hangs_below, 0.0);
    if (Enemy* hatched = enemy_create(x, z, eggs[egg], party)) hatched->position_init(z, height);
  }
};

static const MonsterKind bug_zombie{
    {"BugZombie", &kind::Enemy, make<::BugZombie>, {.sprite = sprBug}},
    {.hp = 300,
     .speed = -2.3,
     .changes = {{{.levels = {15.58_lv}}, {.speed = -1.2}}},
     .material = Material::Flesh,
     .flying = true,
     .non_melee = true,
     .abilities = {with<Hovering>({.height = 100, .enters_house = true}), with<Bobbing>()},
     .death = sprBugDeath}};

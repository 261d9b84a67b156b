#include "combat/bursts.h"
#include "combat/factories.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"

// An insect that carries an egg high over the field. Shot down, it lets the zombie out; its hat tells which one.
class BugZombie : public Humanoid {
 public:
  int egg = 0;         // 0 a plain zombie, 1 with a cap, 2 with a helmet
  bool summon = true;  // the egg is whole
  double wing_a = 0, wing_angle = 40, tail_a = 0;
  FIELDS(Humanoid, egg, summon, wing_a, wing_angle, tail_a)

  void create() override {
    Humanoid::create();
    object_type = BossType;  // no bandage, rally or sphere gets at it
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
    if (killed() && summon) hatch();
    if (Freeze > 0) Slow = 285;
    if (dead || Stunned > 0 || Freeze > 0) return;
    wing_a += 10 * speedModifier;
    wing_angle += 30 * std::sin(wing_a / 7);
    tail_a += speedModifier;
  }

  // It has no armour and bows to no emperor.
  double lose_health(double amount, DamageType type, Target target) override {
    return Combatant::lose_health(amount, type, target);
  }

  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose[Joint::wing] = wing_angle;
    pose[Joint::tail] = 5 * std::sin(tail_a / 7);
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
    summon = false;
    height = std::max(height - hangs_below, 0.0);
    if (Enemy* hatched = enemy_create(x, z, eggs[egg], party)) hatched->position_init(z, height);
  }
};

static const MonsterKind bug_zombie{
    {"BugZombie", &kind::Enemy, make<::BugZombie>, {.sprite = sprBug}},
    {.hp = 300,
     .speed = -2.3,
     .changes = {{{.levels = {15.58_lv}}, {.speed = -1.2}}},
     .texture = Material::Flesh,
     .flying = true,
     .non_melee = true,
     .abilities = {with<Hovering>({.height = 100, .enters_house = true}), with<Bobbing>()},
     .death = sprBugDeath}};

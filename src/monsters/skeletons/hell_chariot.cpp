/*
 * Drives a rolling monster from its first move to its wreck. While it lives, act turns the wheel,
 * wears the chariot down when it is weak and, last of all, calls crush, which deals with the foes
 * it touches in its row. Touching spikes there sets involved and original_HP, and from the next
 * act on grind uses both to drain its health until it breaks free or dies. An ordinary death leads
 * to fall_apart, which may let the crew out and then removes the chariot.
 */
#include "combat/bursts.h"
#include "combat/damage_table.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "combat/kind_set.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "core/progress.h"
#include "level/level_table.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

// Rolls over whatever is in its row, and nothing holds it but spikes, which grind it to pieces. Its crew climbs out of
// the wreck.
class HellChariot : public Humanoid {
 public:
  double wheel_angle = 0, shake_x = 0, shake_y = 0;
  bool involved = false;  // caught by spikes
  // -4 means that no countdown has begun; grind raises it to 40 and counts down from there.
  // original_HP keeps the health at the moment of the catch, the full mark that the countdown
  // scales.
  double destroy_timer = -4, original_HP = 0;
  FIELDS(Humanoid, wheel_angle, shake_x, shake_y, involved, destroy_timer, original_HP)

  void step() override {
    Humanoid::step();
    Stunned = Freeze = stop5 = 0;
    if (global::level != 14.13_lv) Slow = 0;
    shadow.xscale = 2;
    if (pausing || mode != 1) sound_pause(rolling_);
  }
  void clean_up() override {
    Humanoid::clean_up();
    sound_stop(rolling_);
  }

 protected:
  static constexpr Colour iron{48, 24, 28};

  void act() override {
    // Must come before the next test, which stops every dead chariot: only an ordinary death
    // leaves a wreck and a crew.
    if (dead && deathReason == DeathReason::Ordinary) return fall_apart();
    if (mode != 1 || dead) return;
    if (sound_is_playing(rolling_))
      sound_resume(rolling_);
    else
      rolling_ = sound_play(sndTrain, {.priority = 10});
    wheel_angle = std::fmod(wheel_angle + 10 * speedModifier, 360);
    if (involved) grind();
    constexpr double worn_out = 600;
    const double shake = involved || HP <= worn_out ? 4 : 0;
    shake_x = random_looks().real(-shake, shake), shake_y = random_looks().real(-shake, shake);
    if (HP <= worn_out) HP -= 1;
    smoke(-50, -95, colour::white);
    // Two thirds without a division: with a maximum of 2900 the black smoke starts at 1933 HP.
    if (3 * HP <= 2 * maxHP) smoke(-43, -19, colour::black);
    crush();
  }

  Pose pose() const override {
    Pose pose = Humanoid::pose();
    pose.x += shake_x, pose.y += shake_y;
    pose[Joint::wheel] = wheel_angle;
    return pose;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    const Point at = beside(place, image_xscale, image_yscale, along_x(7, wheel_angle), along_y(7, wheel_angle));
    draw_limb(limb, 0, {at.x, at.y, place.turn});
  }

 private:
  Playing rolling_ = 0;

  void smoke(double dx, double dy, Colour colour) {
    if (!random_looks().chance(1, 5)) return;
    ParticleType puff = global::partSmoke;
    puff.colours = {colour};
    const Point at = beside({x, y, facing() * image_angle}, image_xscale, image_yscale, dx, dy);
    particles().burst(at.x, at.y, puff, 1);
  }

  // A strong one may tear itself loose; the others come to their end within 40 frames.
  void grind() {
    constexpr double cost = 2500, lost = 200, frames = 40;
    const bool hopeless = situation().difficulty < 2;
    // Tearing loose needs more than 2700 HP and a countdown not yet begun. From 2900 it keeps 400,
    // already under the 600 at which act wears it down; at exactly 2700 it stays caught.
    if (destroy_timer <= -4 && !hopeless && HP - cost > lost) {
      HP -= cost;
      involved = false;
      return;
    }
    destroy_timer = destroy_timer <= -4 ? frames : timer_go(destroy_timer);
    // Health is set from the timer, not lowered by it: caught with 2000 HP, it has 1000 left at 20
    // frames and 0 at the end. Other changes to HP meanwhile are overwritten.
    HP = std::min(destroy_timer / frames * original_HP, original_HP);
    if (HP <= 0) deathReason = DeathReason::Ordinary;
    hurt_sound_play(Material::Metal, DamageType::Plain);
    particles().burst({x - 80, middle(), x + 80, y}, chip(iron), 3);
  }

  void crush() {
    static const KindSet giants("MutantZombie RedMuta"), spikes("SpikeBlock DiamondSpikes");
    const Box body = box();
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party == party || other.row != row || !body.touches(other.box())) return;
      if (giants.holds(other)) {
        xspeed = 0;
      } else if (spikes.holds(other)) {
        // Already held, it leaves further spikes alone; a second catch would overwrite original_HP
        // with the drained health and upset the scale in grind.
        if (involved) return;
        other.behurt(300, DeathReason::AtOnce, DamageType::Plain, Body);
        involved = true;
        original_HP = HP;
      } else if (!involved) {
        other.behurt(1800, DeathReason::Ordinary, DamageType::Plain, Body);
      }
    });
  }

  void fall_apart() {
    const Situation now = situation();
    burst_rubble(*this, iron);
    if (now.difficulty >= 2) explode({x, middle(), z, party, 80}, 800);
    sound_play(sndLargeExplosion, {.priority = 10});
    burst_explosion(x, middle(), 120, 64);
    if (global::level != 15.25_lv && !player_sends_monsters())
      let_crew_out(now.difficulty, now.minigame == 10);
    // Last, since the blast and the crew are placed by the chariot's own position.
    remove();
  }
  void let_crew_out(int difficulty, bool only_heads) {
    using enum MonsterId;
    auto let_out = [this](MonsterId type) {
      const Point coffin = beside({0, 0, facing() * image_angle}, image_xscale, image_yscale, 42, -26);
      if (Enemy* member = enemy_create(x + coffin.x, z, type, party))
        member->position_init(z, std::max(height + coffin.y, 0.0));
    };
    if (!only_heads && global::level != 15.38_lv) let_out(Anubisand);
    if (!only_heads && difficulty < 3) let_out(Reverser);
    for (int i = 0; i < 3; ++i) let_out(Head2);
    if (difficulty == 3) let_out(AngryReverser);
  }
};

// Level 15.25 gives it four times the usual pace, and fall_apart lets no crew out there.
const MonsterKind kind::HellChariot{
    {"HellChariot", &kind::Enemy, make<::HellChariot>, {.sprite = sprHellChariot}},
    {.hp = 2900,
     .speed = -0.4,
     .changes = {{{.from_difficulty = 3}, {.hp = 4000}}, {{.levels = {15.25_lv}}, {.speed = -1.6}}},
     .texture = Material::Stone,
     .looks = {{{.from_difficulty = 3},
                {{sprReverserHead, sprBerserkerHead}, {sprReverseHelmet, sprDireReverseHelmet}}}},
     .cries = sounds::wither_skeleton_cries}};

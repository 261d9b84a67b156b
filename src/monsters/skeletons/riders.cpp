// Headless knights, their horses, and the heads that they carry under their arms and lose sooner or later.
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/games.h"
#include "combat/puppet.h"
#include "core/particle_types.h"
#include "level/level_table.h"
#include "machinery/kinds.h"
#include "monsters/aim.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"
#include "monsters/last_blast.h"
#include "monsters/rider.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"

class SkeletonHorse;

struct RiderRow {
  MonsterId horse{}, head{};
  double protection = 0;  // in the saddle
  bool firm = false;      // keeps his head when his horse leaps
};
// Dullahan casts its kind to this type unchecked, so a row that makes a Dullahan must be a
// RiderKind and not a plain MonsterKind. The same goes for HorseKind and SkeletonHorse.
struct RiderKind : MonsterKind {
  RiderRow rider{};
};
struct HorseRow {
  double haste = 1.5;                    // so much faster while it has leaps left
  // Indexed by the difficulty without a check, which must therefore lie from 0 to 3.
  std::array<int, 4> leaps{2, 2, 2, 2};  // by difficulty
  double dreads_walls = 32;              // double ones, so far before it
  bool dark = false;                     // a shadow that leaves a trail
};
struct HorseKind : MonsterKind {
  HorseRow horse{};
};

class Dullahan : public Rider {
 public:
  bool holds_head = true;
  Ref<Enemy> head;
  FIELDS(Rider, holds_head, head)

  std::vector<Ref<Enemy>> companions() const override { return riding ? std::vector{mount, head} : std::vector{head}; }
  void draw() override;
  // Called by the horse at the moment it leaves the ground. A firm rider keeps his head here but
  // still loses it in act once he is out of the saddle.
  void horse_leaps() {
    if (!row_of_rider().firm) drop_head();
  }
  void draw_half(bool upper) const;  // his horse draws him between its own limbs

 protected:
  MonsterId comes_on() const override { return row_of_rider().horse; }
  void mounted() override;
  void sit() override;
  bool is_thrown_off() const override { return mount->row_changing || row_changing; }
  void act() override;
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override;

 private:
  const RiderRow& row_of_rider() const { return static_cast<const RiderKind&>(kind()).rider; }
  void drop_head();
};

class SkeletonHorse : public Humanoid {
 public:
  enum Action { Jump = 1 };

  Ref<Dullahan> owner;
  Puppet puppet;
  int leaps_left = 0;
  bool jumping = false, running = true, on_gravity_block = false;
  // Both are fixed when the leap begins, so that each step can be the same fifteenth of the way
  // however far x has moved since.
  double jump_target = 0, origin_x = 0;
  double head_phase = 0;
  FIELDS(Humanoid, owner, puppet, leaps_left, jumping, running, on_gravity_block, jump_target, origin_x, head_phase)

  void create() override {
    Humanoid::create();
    puppet[Joint::neck] = at_ease;
    puppet.save();
    shadow.xscale = 2;
    leaps_left = row_of_horse().leaps[situation().difficulty];
  }
  bool is_biter() const override { return Humanoid::is_biter() && !running && !jumping; }
  double tilt() const { return image_angle + puppet[Joint::tilt]; }

 protected:
  void act() override {
    if (dead) return;
    if (row_of_horse().dark && running && mode != OnShow && random_looks().chance(1, 4)) leave_trail();
    // Comes before running is worked out: a fright sets leaps_left to 0, and the horse then loses
    // its haste and looks for no leap in this same act.
    look_around();
    if (mode == Attacking || jumping) xspeed = 0;
    running = leaps_left > 0;
    own_speed_boost = running ? row_of_horse().haste : 0;
    if (mode == Walking && running && !jumping) look_for_leap();
    if (jumping) leap();
  }

  void swing_legs() override {
    if (mode == OnShow || jumping) return;
    const double calm = settling();
    // One wave for all legs, shifted by later: in the gallop the lags of 9, 6, 3 and 0 make the
    // legs follow one another, hind outer first. Size is the largest angle.
    auto swing = [&](double size, double later) { return size * std::sin((leg_phase - later) / 4); };
    if (walks() && running) {
      leg_phase += 0.5 * speed_modifier;
      set_legs(swing(45, 9), swing(45, 6), swing(45, 3), swing(45, 0));
      puppet[Joint::tilt] = swing(3, 0);
      // Sounds as the leg passes near upright, within 5 degrees, if the horse really moves; the
      // test of hoofs_ keeps the sound from starting over itself on each frame in that span.
      if (std::abs(puppet[Joint::HOleg]) < 5 && position_get_speed() != 0 && !sound_is_playing(hoofs_))
        hoofs_ = play_one(sounds::gallop);
    } else if (walks()) {
      leg_phase += speed_modifier;
      const double stride = swing(22.5, 0);
      set_legs(-stride, stride, -stride, stride);
      puppet[Joint::tilt] *= calm;
    } else {
      leg_phase = 0;
      for (const Joint joint : {Joint::FIleg, Joint::FOleg, Joint::HIleg, Joint::HOleg, Joint::tilt})
        puppet[joint] *= calm;
    }
    const bool bites = mode == Attacking && !dead;
    head_phase = bites ? head_phase + damage_modifier : 0;
    puppet[Joint::head] = bites ? 7.5 * (1 + std::sin(head_phase / 2)) : puppet[Joint::head] * calm;
  }

  Pose pose() const override {
    Pose pose = Humanoid::pose();
    puppet.take(pose);
    if (row_of_horse().dark) {
      pose.blend = hurt_alpha > 0 && !dead ? colour::red : colour::black;
      pose.tint = {};
    }
    return pose;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace&) const override {
    // The horse's own limbs mark the places in the drawing order where the rider belongs: frame 1
    // draws his upper half, any other the lower.
    if (owner && owner->riding) owner->draw_half(limb.frame == 1);
  }

 private:
  static constexpr double at_ease = 22.5;  // its neck
  Playing hoofs_ = 0;

  const HorseRow& row_of_horse() const { return static_cast<const HorseKind&>(kind()).horse; }
  void leave_trail() {
    ParticleType shred = global::partHealthStar;
    shred.colours = {colour::black};
    shred.life = 60;
    particles().burst(x + 32 * facing(), y, shred, 1);
  }

  void set_legs(double fore_inner, double fore_outer, double hind_inner, double hind_outer) {
    puppet[Joint::FIleg] = fore_inner, puppet[Joint::FOleg] = fore_outer;
    puppet[Joint::HIleg] = hind_inner, puppet[Joint::HOleg] = hind_outer;
  }

  // Gravity keeps it on the ground; coils and double walls take its courage.
  void look_around() {
    on_gravity_block = stands_on(*this, kind::GravityBlock);
    bool afraid = stands_on(*this, kind::TeslaCoil);
    world().each<Combatant>(kind::DoubleObsidian, [&](const Combatant& wall) {
      // Positive in front: facing 1, the horse at 500 and the wall at 470 give 30, inside the
      // usual 32. The lower bound of -32 keeps the horse afraid while it is passing the wall.
      const double before = facing() * (x - wall.x);
      afraid |= wall.row == row && before > -32 && before < row_of_horse().dreads_walls;
    });
    if (afraid) leaps_left = 0;
  }

  void look_for_leap() {
    constexpr double nearest = 40, furthest = 80, high = 80, beyond = 50;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      const double ahead = facing() * (x - other.x);
      const bool flat = other.role == Role::Machine && static_cast<Machine&>(other).embedded;
      if (!sees_foe(*this, other) || flat || ahead <= nearest || ahead >= furthest ||
          other.total_height >= total_height + high)
        return;
      jumping = true;
      // With facing 1, the horse at 500 and the foe at 440, the target is 390. If several foes
      // fit, the last one visited sets it, and still only one leap is spent, since the count drops
      // after the loop.
      jump_target = other.x - beyond * facing();
      origin_x = x;
    });
    if (!jumping) return;
    --leaps_left;
    puppet.play(Jump);
  }

  void leap() {
    using enum Joint;
    static const Puppet::Action actions[] = {
        {},
        {{{0, 20, Easing::In, {{Joint::tilt, 10}, {FIleg, -10}, {FOleg, -10}, {HIleg, 0}, {HOleg, 0}}},
          {20, 25, Easing::Linear, {{FIleg, -45}, {FOleg, -45}, {HIleg, 45}, {HOleg, 45}}},
          {28, 35, Easing::In, {{Joint::tilt, 45}, {FIleg, -60}, {FOleg, -60}, {HIleg, -30}, {HOleg, -30}}},
          {36, 38, Easing::Out, {{Joint::tilt, 0}, {FIleg, 0}, {FOleg, 0}, {HIleg, 0}, {HOleg, 0}, {neck, 75}}},
          {38, 50, Easing::In, {{Joint::tilt, 0}, {FIleg, 0}, {FOleg, 0}, {HIleg, 0}, {HOleg, 0}, {neck, at_ease}}}},
         Puppet::Return}};
    constexpr double up = 20, falling = 28, down = 36;
    // Only the way down can bump. Moving the frame to 36 ends the forward steps below, which need
    // a frame under 36.
    if (puppet.frame >= falling && puppet.frame < down && bumps()) {
      puppet.frame = down;
      sound_play(sndBonk, {.priority = 10});
    }
    // The frame before run moves it on. The tests against up and down - 1 are exact, so run must
    // advance in whole frames or the take-off is skipped.
    const double now = puppet.frame;
    puppet.run(actions, 1);
    jumping = puppet.playing(Jump);
    if (now == up) take_off(down);
    if (now >= up && now < falling) puppet[Joint::tilt] = 0;
    // The test of puppet.frame comes after take_off, which on a gravity block has jumped to 37 and
    // so cancels this step.
    if (now >= up && now < down && puppet.frame <= down) x += (jump_target - origin_x) / 15;
    if (now == down - 1) play_one(sounds::gallop);
  }
  void take_off(double down) {
    if (on_gravity_block) {
      puppet.frame = down + 1;
      return;
    }
    fall_speed = 15;
    if (owner && owner->riding) owner->horse_leaps();
  }
  bool bumps() const {
    const double half = sprite_width(sprite_index) / 2.0, tall = drawn_height();
    // The front half of the sprite and the upper half of its height: 100 wide and 80 tall at 500,
    // 300 and facing 1 gives 450 to 500 across and 220 to 260 down. Lower things pass beneath.
    const Box ahead{facing() > 0 ? x - half : x, y - tall, facing() > 0 ? x : x + half, y - tall / 2};
    return world().any<Combatant>(kind::Object, [&](const Combatant& other) {
      return other.party != party && other.row == row && ahead.touches(other.box());
    });
  }
};

// drop_head casts what it creates to this type, so each head named in a RiderRow must be made from
// it or from a class derived from it.
class LooseHead : public Humanoid {
 public:
  Ref<Enemy> body;
  FIELDS(Humanoid, body)

  std::vector<Ref<Enemy>> companions() const override { return {body}; }
};

class DullahanHead : public LooseHead {
 public:
  void create() override {
    LooseHead::create();
    if (one_machine_steered()) basic_xspeed = -random_whole(0, 300) / 100.0;
  }

 protected:
  void act() override {
    if (!one_machine_steered()) return;
    if (height == 0) die(DeathReason::Ordinary);
    if (x < 1040) hp -= 4 / 3.0;
    if (x < 230) remove();
  }
};

// --- The rider

void Dullahan::mounted() { static_cast<SkeletonHorse&>(*mount).owner = *this; }

void Dullahan::act() {
  Rider::act();
  if (dead) return;
  damage_resistance = riding ? row_of_rider().protection : 0;
  if (!riding) drop_head();
}

void Dullahan::sit() {
  constexpr double seat = 18;
  const auto& horse = static_cast<const SkeletonHorse&>(*mount);
  const double tilt = horse.tilt() * horse.facing();
  // The seat is a point 18 above the horse, turned with it: with facing 1 and a tilt of 30, x is 9
  // less than the horse's and the height 15.6 more; at 0 he sits straight above.
  x = horse.x - seat * std::sin(tilt * degrees);
  height = horse.height + seat * std::cos(tilt * degrees);
  z = horse.z;
  image_angle = horse.tilt();
  xspeed = 0;
  position_update();
}

void Dullahan::drop_head() {
  if (!holds_head) return;
  // Cleared before the head exists, so a failed creation is not tried again and he stays headless.
  holds_head = false;
  const Point arm = beside({0, 0, facing() * image_angle}, image_xscale, image_yscale, 17, -38);
  Enemy* fallen = enemy_create(x + arm.x, z, row_of_rider().head, original_party);
  if (!fallen) return;
  // Screen y grows downwards and height upwards, hence the minus: an arm.y of -38 puts the head 38
  // above his own height.
  fallen->position_init(z, height - arm.y);
  static_cast<LooseHead*>(fallen)->body = *this;
  fallen->follow_master_of(*this);
  head = fallen;
}

void Dullahan::draw() {
  // In the saddle the horse draws him in two halves, so only the part of Enemy is drawn here;
  // Humanoid::draw would show his limbs twice.
  if (riding && mount) Enemy::draw();
  else Humanoid::draw();
}
void Dullahan::draw_half(bool upper) const {
  // Rests on the order in the figure: its first four limbs are the lower ones, and there must be
  // at least four.
  constexpr size_t lower_limbs = 4;
  const auto limbs = figure()->limbs;
  const Figure half{"", upper ? limbs.subspan(lower_limbs) : limbs.first(lower_limbs)};
  draw_figure(half, pose(), [this](const Limb& limb, const LimbPlace& place) { draw_own_limb(limb, place); });
}
void Dullahan::draw_own_limb(const Limb& limb, const LimbPlace& place) const {
  // Of his own limbs, sprDullahanArm1 is drawn once the head is gone and the others while he holds
  // it.
  const bool with_head = limb.sprite != sprDullahanArm1;
  if (with_head == holds_head) draw_limb(limb, limb.frame, place);
}

static const RiderKind dullahan{{{"Dullahan", &kind::Enemy, make<::Dullahan>, {.sprite = sprDullahan}},
                                 {.hp = 300,
                                  .speed = -2.0 / 3,
                                  .material = Material::Bone,
                                  .fire_resistance = true,
                                  .burning = {.damage = 1.5, .levels = {.from_difficulty = difficulty::hardest}},
                                  .cries = sounds::wither_skeleton_cries}},
                                {.horse = MonsterId::SkeletonHorse, .head = MonsterId::DullahanHead}};
// Leaps do not cost him the head, and the protection of 0.9 lasts only while he rides.
static const RiderKind dullahan_pro{
    {{"DullahanPro", &kind::Enemy, make<::Dullahan>, {.sprite = sprDullahanPro}},
     {.hp = 300,
      .speed = -2.0 / 3,
      .material = Material::Bone,
      .fire_resistance = true,
      .cries = sounds::wither_skeleton_cries}},
    {.horse = MonsterId::DarkHorse, .head = MonsterId::BerserkerHead, .protection = 0.9, .firm = true}};

static const HorseKind skeleton_horse{
    {{"SkeletonHorse", &kind::Enemy, make<::SkeletonHorse>, {.sprite = sprSkeletonHorse}},
     {.hp = 600,
      .speed = -2.0 / 3,
      .material = Material::Bone,
      .cries = sounds::horse_cries,
      .death = sprSkeletonHorseDeath}}};
// 7 / 3.0 is about 2.33; in whole numbers it would be 2. Leaps grow from 2 to 4 with the
// difficulty, but it takes fright at double walls twice as far off, at 64.
static const HorseKind dark_horse{{{"DarkHorse", &kind::Enemy, make<::SkeletonHorse>, {.sprite = sprSkeletonHorse}},
                                   {.hp = 1000,
                                    .speed = -2.0 / 3,
                                    .material = Material::Bone,
                                    .figure = "SkeletonHorse",
                                    .cries = sounds::horse_cries,
                                    .death = sprSkeletonHorseDeath}},
                                  {.haste = 7 / 3.0, .leaps = {2, 2, 3, 4}, .dreads_walls = 64, .dark = true}};

static const MonsterKind dullahan_head{
    {"DullahanHead", &kind::Enemy, make<::DullahanHead>, {.sprite = sprDullahanHead}},
    {.hp = 200,
     .speed = -4.0 / 3,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.speed = -1.8}}},
     .material = Material::Bone,
     .attack_height = 20,
     .fire_resistance = true,
     .abilities = {with<Hovering>(), with<Nodding>()}}};
// Made from the plain LooseHead, so the steady loss of health that DullahanHead has with a steered
// machine does not touch it.
static const MonsterKind berserker_head{
    {"BerserkerHead", &kind::Enemy, make<LooseHead>, {.sprite = sprBerserkerHead}},
    {.hp = 160,
     .speed = -49 / 30.0,
     .material = Material::Bone,
     .attack_height = 20,
     .fire_resistance = true,
     .abilities = {with<Hovering>(), with<Nodding>(), with<LastBlast>({.radius = 50, .damage = 800})},
     .light = {.size = 10, .colour = colour::red, .ahead = 10}}};

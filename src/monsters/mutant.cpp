/*
 * Runs the giants by keyframes instead of the usual swinging of limbs. act() settles what the
 * giant wants, choose_action() turns that into an action of the puppet, and play_action() advances
 * it and sets off the blow, the throw and the steps of dying at fixed frames. pose() then reads
 * the joints for the picture, and place_of() uses the same pose to find where a hand or the basket
 * is. The frame numbers in play_action() and draw_own_limb() belong to the table of actions and
 * must change with it.
 */
#include "mutant.h"

#include "aim.h"
#include "combat/bursts.h"
#include "combat/field.h"
#include "combat/kind_set.h"
#include "kinds.h"
#include "level/camera.h"
#include "level/field/cell.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "throw_ahead.h"
#include "water_body.h"

namespace {

using enum Joint;
constexpr double upright = 58;  // hips above the feet
constexpr double reach_down = 64;
using Targets = std::vector<Puppet::Target>;

// In the order of the keyframes' tables
Targets trunk(double tilt, double body, double head, double RUleg, double RLleg, double LUleg, double LLleg,
              double hammer, double hips, int hip_easing = -1) {
  // Only the hips can have an easing of their own: in Walk they go In or Out while the legs go
  // Linear.
  return {{Joint::tilt, tilt},   {Joint::body, body},     {Joint::head, head},
          {Joint::RUleg, RUleg}, {Joint::RLleg, RLleg},   {Joint::LUleg, LUleg},
          {Joint::LLleg, LLleg}, {Joint::hammer, hammer}, {leg_height, hips, hip_easing}};
}
Targets arms(double RU, double LU, double RL, double LL) {
  return {{RUarm, RU}, {LUarm, LU}, {RLarm, RL}, {LLarm, LL}};
}
Targets all(Targets trunk, const Targets& arms) {
  trunk.insert(trunk.end(), arms.begin(), arms.end());
  return trunk;
}

constexpr auto In = Easing::In, Out = Easing::Out, InAndOut = Easing::InAndOut, Linear = Easing::Linear;
constexpr int in = static_cast<int>(In), out = static_cast<int>(Out), in_and_out = static_cast<int>(InAndOut);
// Must stay above the actions, which copy it: objects like these are built in the order they stand
// in, so further down it would be read before it exists.
const Targets still = trunk(0, 0, 0, 0, 0, 0, 0, 0, upright);

// Indexed by Mutant::Action, so the order here must be that of the enum. Tracks whose frames
// overlap move different joints side by side: in Walk the legs have four stretches and the arms
// two, over the same 40 frames.
const Puppet::Action actions[] = {
    {},
    // Walk
    {{{0, 15, Linear, trunk(0, 0, 0, 15, 30, -60, 60, 0, 58, in), false},
      {16, 20, Linear, trunk(0, 0, 0, 30, 30, -30, 30, 0, 54, out), false},
      {21, 35, Linear, trunk(0, 0, 0, -60, 60, 15, 30, 0, 58, in), false},
      {36, 40, Linear, trunk(0, 0, 0, -30, 30, 30, 30, 0, 54, out), false},
      {0, 20, InAndOut, arms(-30, 30, -30, -30), false},
      {21, 40, InAndOut, arms(30, -30, -30, -30), false}},
     Puppet::Loop},
    // Hammer: it comes down at 40
    {{{0, 27, Out, all(trunk(-30, 0, 0, -30, 15, 0, 30, 0, 58), arms(-60, -120, -30, -30))},
      {27, 40, In, all(trunk(0, 45, 0, -60, 90, 30, 15, 30, 50), arms(-30, -45, 0, 0))},
      {40, 60, In, all(trunk(0, 0, 0, 0, 0, 0, 0, 0, 58, in_and_out), arms(0, 0, 0, 0))}},
     Puppet::Return},
    // Throw: at 35 the imp leaves his hand
    {{{0, 25, Out, all(trunk(0, 15, 0, 0, 0, 0, 0, 0, 58), arms(-180, 0, -90, 0))},
      {26, 40, In, all(trunk(-15, -15, 0, -45, 30, 0, 0, 0, 58), arms(-60, 0, 0, 0))},
      {41, 45, Linear, all(still, arms(0, 0, 0, 0))}},
     Puppet::Return},
    // Death: he reels, and lies on the ground from 123 on
    {{{0, 3, Out, all(still, arms(0, 0, 0, 0))},
      {4, 18, InAndOut, trunk(-30, 0, 0, 0, 0, 0, 0, 0, 58), false},
      {18, 53, InAndOut, trunk(30, 0, 0, 0, 0, 0, 0, 0, 58), false},
      {54, 93, InAndOut, trunk(-30, 0, 0, 0, 0, 0, 0, 0, 58), false},
      {4, 32, InAndOut, arms(30, 30, 0, 0), false},
      {33, 77, InAndOut, arms(-30, -30, 0, 0), false},
      {78, 93, InAndOut, arms(30, 30, 0, 0), false},
      {94, 123, In, all(trunk(90, 0, -45, 0, 0, -30, 30, 0, 58), arms(0, -60, 0, 0))},
      {124, 133, Out, all(trunk(85, 5, -60, 0, 0, -30, 30, 0, 58), arms(0, -50, 0, 0))},
      {134, 138, In, all(trunk(90, 0, -45, 0, 0, -30, 30, 0, 58), arms(0, -60, 0, 0))}}},
    // Stand
    {{{0, 15, Out, {{body, 10}, {RUarm, -10}, {LUarm, -10}, {RLarm, 0}, {LLarm, 0}}, false},
      {16, 30, In, {{body, 0}, {RUarm, 0}, {LUarm, 0}, {RLarm, 0}, {LLarm, 0}}, false},
      {0, 10, InAndOut, {{Joint::tilt, 0}, {head, -5}, {leg_height, 58}}, false},
      {11, 15, InAndOut, {{Joint::tilt, 0}, {head, 0}, {leg_height, 58}}, false}},
     Puppet::Loop},
};

}  // namespace

void Mutant::create() {
  Humanoid::create();
  shadow.xscale = shadow.yscale = 2;
  // An index into weapons and held; a further weapon needs a place in both.
  hammer_type = random_whole(0, 2);
  // pose() sinks the figure by 58 minus this, so with 0 here he would stand 58 pixels too deep.
  puppet[leg_height] = upright;
  puppet.save();
}

void Mutant::act() {
  image_angle = 0;  // its own death plays instead
  if (mode == Attacking || dead || throwing_imp) xspeed = 0;
  wade();
  // With the camera at x 400 the line is at 0 + 480 = 480. Positive facing() looks towards smaller
  // x, so such a giant throws only while he is still to the right of it.
  const double line = (camera() ? camera()->x - 400 : 0) + static_cast<const MutantKind&>(kind()).mutant.throws_beyond;
  if (mode == Walking && hp <= max_hp / 2 && has_imp && facing() * (x - line) > 0) throwing_imp = true;
  // Before play_action(), so that a newly chosen action already runs in this step. The dead choose
  // nothing, or Walk would replace Death.
  if (!dead && !unable) choose_action();
  // Starts once, as it plays on from then. Other reasons of death don't use these keyframes.
  if (dead && !puppet.playing(Death) && death_reason == DeathReason::Ordinary) {
    puppet.play(Death);
    if (!death_cry_heard) sound_play(sndMutantDeath, {.priority = 10});
    // Marks all of his kind, so giants who fall together give one cry.
    world().each<Enemy>(kind(), [](Enemy& other) { other.death_cry_heard = true; });
  }
  // The shadow follows the body down: at a tilt of 90 lean is 1, which makes it 2.5 wide and, at
  // scale 1, puts it 90 pixels to the left of the feet.
  const double lean = std::sin(puppet[Joint::tilt] * degrees), belly = 90;
  shadow.xscale = 1 + 1.5 * std::abs(lean);
  const Box body_box = box();
  shadow.x = dead ? x - belly * lean * image_xscale : (body_box.left + body_box.right) / 2;
  if (!holds_hammer) drop_weapon();
  play_action();
}

// Sinks by 10 a step until the water is up to the waist: from 0 he passes -58 at the sixth step,
// with -60, and only then counts as swimming.
void Mutant::wade() {
  constexpr double waist = -58;
  if (above_water && !swimming) {
    height -= 10;
    if (height > waist) return;
    swimming = true;
    burst_splash(particles(), x, ground);
  } else if (!above_water && swimming) {
    swimming = false;
    splash(*this);
  }
}

// Nothing below its feet, and nothing above its reach
static bool in_band(const Mutant& giant, const Combatant& other, double reach) {
  // Positive when the other is on the side he looks to. The band of heights includes its lower end
  // but not its upper: with an attack_height of 64, a giant at 100 reaches from 36 to just under
  // 164.
  const double ahead = (giant.x - other.x) * giant.facing();
  return sees_foe(giant, other) && ahead > 0 && ahead < reach * std::abs(giant.image_xscale) &&
         other.total_height >= giant.total_height - reach_down &&
         other.total_height < giant.total_height + giant.attack_height;
}

bool Mutant::sees_target() const {
  // Shorter than the 120 of the blow itself, so a target that backs off a little while the hammer
  // rises is still hit.
  return world().any<Combatant>(kind::Object, [&](const Combatant& other) { return in_band(*this, other, 80); });
}

void Mutant::choose_action() {
  // Mode stays Attacking until play_action() finds the action over, so a blow once begun is
  // finished even if its target is gone. A throw under way isn't broken off for a new target.
  if (!throwing_imp && mode != OnShow && sees_target()) mode = Attacking;
  const int wanted = mode == OnShow ? Stand : mode == Attacking ? Hammer : throwing_imp ? Throw : Walk;
  // Playing it again would start it over in each step.
  if (puppet.playing(wanted)) return;
  puppet.play(wanted);
  if (wanted != Hammer) return;
  hammered = false;
  sound_play(sndMutant2, {.priority = 10});
  cry_timer = 150;
}

void Mutant::play_action() {
  // Kept from before the run, which may end the action; the comparison afterwards tells that it is
  // over.
  const int action = puppet.action;
  if (action <= None) return;
  puppet.run(actions, speed_modifier);
  if (!puppet.playing(action)) {
    mode = Walking;
    throwing_imp = false;
    return;
  }
  // The frame moves with speed_modifier and may skip 40 itself, hence the >=. The flag keeps the
  // remaining 20 frames from striking again.
  if (action == Hammer && puppet.frame >= 40 && !hammered) {
    hammered = true;
    strike_blow();
  }
  if (has_imp && puppet.passes(Throw, 35)) throw_imp();
  if (action != Death) return;
  // Ends exactly at -66, after 33 steps, where draw_own_limb() has 66 - 66 = 0 rows left to show.
  if (has_imp && imp_height > -66) imp_height -= 2;
  if (puppet.passes(Death, 3)) {
    // Kept relative to the feet, as drop_weapon() counts the fall from there: negative is above
    // them, 0 is the ground.
    const LimbPlace hand = place_of(sprKnightHammer);
    hammer_x = hand.x - x, hammer_y = hand.y - y, hammer_angle = hand.turn;
    holds_hammer = false;
  }
  // Negative is up: the picture rises by 30 pixels while he falls flat.
  if (puppet.frame > 94) y_offset = std::max(y_offset - 1, -30.0);
  if (puppet.passes(Death, 123)) {
    sound_play(sndThump, {.priority = 10});
    shake_view(15);
  }
  if (puppet.passes(Death, 163)) death_timer = 1;
}

void Mutant::strike_blow() {
  if (height <= 0) {
    // Asks for the ground where the hammer lands, 80 pixels ahead. Where there is no cell the
    // stage decides: a splash on the mountain, a thump elsewhere.
    const Cell* cell = cell_at(x - 80 * image_xscale, row);
    const LevelMain* level = level_main();
    const bool wet = cell ? cell->type == Cell::Water : level && level->stage == stage::mountain;
    sound_play(wet ? sndSplashBig : sndThump, {.priority = 10});
    shake_view(15);
  }
  world().each<Combatant>(kind::Object, [this](Combatant& other) {
    if (in_band(*this, other, 120)) smash(other);
  });
}

void Mutant::smash(Combatant& target) {
  static const KindSet hardest("DiamondSpikes Wither Giant");
  const bool giant = target.has(Trait::MutantGiant);
  if (hardest.holds(target)) {
    // Taken straight from the health, past take_damage().
    target.hp -= 600;
  } else if (target.above_water) {
    target.take_damage(instant_kill, DeathReason::Ordinary, DamageType::Smash, Body);
    // Set after the damage, which was given Ordinary. Giants keep that reason, since act() plays
    // Death for no other.
    target.death_reason = giant ? DeathReason::Ordinary : DeathReason::AtOnce;
    burst_splash(particles(), target.x, target.y);
  } else {
    const bool tough = giant || target.kind().parent == &kind::Boss;
    // Giants and bosses can outlive a blow: of 3000 health, 1800 leaves 1200 if nothing else
    // changes the damage.
    target.take_damage(tough ? 1800 : instant_kill, DeathReason::Ordinary, DamageType::Smash, Body);
    if (target.hp <= 0) sound_play(sndSmash, {.priority = 10});
  }
}

void Mutant::throw_imp() {
  has_imp = false;
  const LimbPlace basket = place_of(sprMutantZombieBasket);
  // The last argument is the basket's height above the ground: y 300, basket at 200 and height 0
  // give 100.
  throw_ahead(*this, static_cast<const MutantKind&>(kind()).mutant.carries, basket.x, height + y - basket.y);
}

void Mutant::drop_weapon() {
  hammer_yspeed += 0.5;
  hammer_y += hammer_yspeed;
  if (hammer_y <= 0) return;
  constexpr int colleague = 1;
  hammer_y = 0;
  // Thrown back up with 0.6 of its speed, so 10 down becomes 6 up; the colleague stays where he
  // lands.
  hammer_yspeed *= hammer_type == colleague ? 0 : -0.6;
}

// --- Its picture

static constexpr Sprite weapons[] = {sprKnightHammer, sprZombieInHand, sprSukimaAhead};

Pose Mutant::pose() const {
  static constexpr PictureSwap held[][1] = {
      {{sprKnightHammer, weapons[0]}}, {{sprKnightHammer, weapons[1]}}, {{sprKnightHammer, weapons[2]}}};
  Pose pose = Humanoid::pose();
  pose.looks = held[hammer_type];
  puppet.take(pose);
  pose.sink(upright - puppet[leg_height]);
  pose.y += pose.yscale * y_offset;
  if (!holds_hammer) pose.lost = sprKnightHammer;
  return pose;
}

// Gives the giant's own place, unturned, when there is no figure or no such limb. It calls pose(),
// so pose() must not call it.
LimbPlace Mutant::place_of(Sprite sprite) const {
  const Limb* limb = figure() ? find_limb(*figure(), sprite) : nullptr;
  return limb ? place_limb(*figure(), *limb, pose()) : LimbPlace{x, y, 0};
}

// The imp: in the basket, or for a moment in the hand that throws it
void Mutant::draw_own_limb(const Limb& limb, const LimbPlace& place) const {
  if (!has_imp) return;
  // Ends at the frame at which throw_imp() lets go.
  const bool in_hand = puppet.playing(Throw) && puppet.frame > 25 && puppet.frame <= 35;
  Point at{place.x, place.y};
  if (in_hand) at = beside(place_of(sprMutantZombieLowerArm), image_xscale, image_yscale, 6, 36);
  else at = beside(place, image_xscale, image_yscale, 0, -imp_height);
  // Ducked by 20 it shows the upper 46 rows, 20 pixels lower, so the imp's lower edge stays where
  // it was.
  draw_sprite_part(limb.sprite, 0, {0, 0, 40, 66 + imp_height}, at.x, at.y,
                   {image_xscale, image_yscale, place.turn, image_blend, image_alpha});
}

void Mutant::draw() {
  Humanoid::draw();
  // In water 60 deep height is -60, and the weapon vanishes once it is less than 60 above the
  // feet.
  const bool under_water = hammer_y > std::min(height, 0.0);
  if (!holds_hammer && !under_water && canvas::enabled())
    draw_sprite(weapons[hammer_type], 0, x + hammer_x, y + hammer_y, {image_xscale, image_yscale, hammer_angle});
}

static MonsterRow giant(double hp) {
  return {.hp = hp,
          .speed = -2.0 / 3,
          .material = Material::Flesh,
          .attack_height = 64,
          .cries = {sndMutant1, sndMutant2},
          .first_cry = 150};
}
const MutantKind kind::MutantZombie{
    {{"MutantZombie", &kind::Enemy, make<Mutant>, {.sprite = sprMutantZombie}}, giant(3000)}};
// His line is 80 pixels further left than the usual 480, so he can still throw later on his way.
const MutantKind kind::RedMuta{{{"RedMuta", &kind::Enemy, make<Mutant>, {.sprite = sprRedMuta}}, giant(6000)},
                               {.throws_beyond = 400}};
static const MutantKind pirate_muta{
    {{"PirateMuta", &kind::Enemy, make<Mutant>, {.sprite = sprPirateMuta}}, giant(4000)}, {.carries = MonsterId::Bomb}};

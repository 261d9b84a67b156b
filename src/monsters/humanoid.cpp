/*
 * Runs the shared life of monsters with limbs, and hands each event on to the abilities of their
 * row, in the order of that row. A step goes from the base class through crying, water and
 * climbing to dying, then to what the row prescribes, the abilities and the monster's own act(),
 * and swings the limbs last. The swings only change angles and phases; pose() gathers these with
 * health, armour and looks, and draw() and hold_shield() both place limbs by that pose.
 */
#include "humanoid.h"

#include "combat/armour.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "combat/sound_sets.h"
#include "core/countdown.h"
#include "core/game_state.h"
#include "core/layers.h"
#include "level/dance.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "volleys.h"
#include "water_body.h"

// The list is either empty or complete, as nothing else fills it, so comparing sizes is enough to
// make each ability once. It is mutable because const methods such as pose() may be the first to
// ask.
const std::vector<std::unique_ptr<Ability>>& Humanoid::abilities() const {
  const std::vector<AbilityMaker>& makers = row_of_kind().abilities;
  if (abilities_.size() != makers.size())
    for (const AbilityMaker& maker : makers) abilities_.push_back(maker());
  return abilities_;
}

void Humanoid::each_field(const FieldCallback& visit) {
  Enemy::each_field(visit);
  VISIT_FIELDS(visit, leg_angle, leg_phase, hand_angle, hand_phase, cry_timer, lost_head, sort, music_position);
  // The fields of the abilities follow its own in the order of the row, so reordering a row also
  // reorders what is visited.
  for (const auto& ability : abilities()) ability->each_field(visit);
}

void Humanoid::create() {
  Enemy::create();
  const int first = row_of_kind().first_cry;
  // A first_cry of 0 means a random wait, so that monsters that come together don't cry together.
  cry_timer = first ? first : random_whole(100, 200);
  if (row_of_kind().loose_head != MonsterId{}) lost_head = random_whole(0, 1);
  boat = values_here().boat;
  if (row_of_kind().sorts > 1) sort = random_whole(0, row_of_kind().sorts - 1);
  // Comes last, so that abilities find boat, sort and lost_head already settled.
  for (const auto& ability : abilities()) ability->create(*this);
}

void Humanoid::begin_step() {
  Enemy::begin_step();
  for (const auto& ability : abilities()) ability->begin_step(*this);
}

void Humanoid::alarm_event(int number) {
  for (const auto& ability : abilities()) ability->alarm_event(*this, number);
}

void Humanoid::touch(Instance& other) {
  Enemy::touch(other);
  // The cast below is valid only for what is a kind::Object. Abilities then hear only of opponents
  // in the same row.
  if (abilities().empty() || !other.is(kind::Object)) return;
  auto& fighter = static_cast<Combatant&>(other);
  if (fighter.party == party || fighter.row != row) return;
  for (const auto& ability : abilities()) ability->touch(*this, fighter);
}

void Humanoid::destroy() {
  Enemy::destroy();
  for (const auto& ability : abilities()) ability->destroy(*this);
}

void Humanoid::step() {
  dance();
  Enemy::step();
  if (pausing) return riser_.fall_silent();
  if (!alive() && !dead) return;  // it has left the field
  cry();
  if (mode != OnShow) {
    if (row_of_kind().swims) run_water_body(*this, row_of_kind().swim_depth);
    // In the air or over water nothing is climbed out of, even if it counts as buried, except by
    // those that climb anywhere.
    const bool held = (in_air || above_water) && !has(Trait::ClimbsAnywhere);
    riser_.run(*this, buried && !held);
  }
  // The dead don't leave the step here: abilities and act() still run for them, which LastBlast
  // relies on. Whatever acts has to check for death itself.
  if (dead) die_slowly();
  if (row_of_kind().absent && row_of_kind().absent->hold(situation())) {
    if (reflection_barrier) reflection_barrier->remove();  // and nothing of him stays
    return remove();
  }
  protect_heal_and_burn();
  for (const auto& ability : abilities()) ability->act(*this);
  act();
  swing_legs();
  // none_of stops at the first ability that returns true. That one has moved the arms in its own
  // way, and the usual swing is left out.
  if (std::ranges::none_of(abilities(), [this](const auto& ability) { return ability->swing_arms(*this); }))
    swing_arms();
}

void Humanoid::end_step() {
  Enemy::end_step();
  if (pausing) return;
  for (const auto& ability : abilities()) ability->end_step(*this);
}

// What the columns of its row have it do.
void Humanoid::protect_heal_and_burn() {
  const MonsterRow& usual = row_of_kind();
  // The usual row decides whether the resistance is managed here at all, and values_here() how
  // high it is. For other kinds it is left as it was set elsewhere.
  if (usual.protection.walking || usual.protection.biting) {
    const Protection protection = values_here().protection;
    damage_resistance = dead || mode == OnShow ? 0 : mode == Attacking ? protection.biting : protection.walking;
  }
  // Stands after the protection, so that the dead have had their resistance set to 0.
  if (dead) return;
  if (usual.drift && mode == Attacking && !unable) xspeed = -usual.drift;
  if (usual.healing) {
    hp += usual.healing;
    if (random_looks().chance(1, 2)) burst_health_star(particles(), x, y, colour::lime);
  }
  if (usual.wisps != Wisps::None && !player_strikes())
    burst_wisps(*this, usual.wisps == Wisps::White ? colour::white : colour::black);
  if (usual.wisps == Wisps::BlackInSmoke && !player_strikes()) give_off_smoke();
  const BurningRow& burning = usual.burning;
  // Any other value than Biting and Awake burns while flag is set. The damage is dealt anew in
  // every frame.
  const bool burns = burning.when == BurningRow::Biting  ? mode == Attacking
                     : burning.when == BurningRow::Awake ? mode != OnShow
                                                         : flag != 0;
  if (burning.damage && burns && burning.levels.hold(situation()))
    burn_around(burning.damage, burning.radius, &burning.spares);
}

// On the rhythm stage the music moves everybody, paused or not. Who didn't come on a beat has missed his, and is gone.
void Humanoid::dance() {
  const LevelMain* level = level_main();
  if (level && level->stage == stage::dance_hall) x = dance_x(music_position);
}

void Humanoid::cry() {
  cry_timer = alarm_go(cry_timer);
  if (!alarm_triggered(cry_timer)) return;
  // Wound up again even if it has to be silent now: a missed cry is dropped and not made up for
  // later.
  cry_timer = cries_every();
  const LevelMain* level = level_main();
  const bool silent = dead || iced > 0 || mode == OnShow || (level && level->death == LevelMain::MonsterInHouse);
  if (!silent) play_one_at_a_time(row_of_kind().cries);
}

bool Humanoid::walks() const {
  return mode == Walking && !dead &&
         std::ranges::none_of(abilities(), [this](const auto& ability) { return ability->stands(*this); });
}

// Slower monsters swing more slowly; one that can't move keeps its legs as they are.
void Humanoid::swing_legs() {
  if (mode == OnShow) return;
  if (walks()) {
    const Gait gait = this->gait();
    // The phase grows with the speed, so at half speed a swing takes twice as long. The usual pace
    // of 0.2 gives a full swing in about 31 frames, the 0.4 of a runner in about 16.
    leg_phase += speed_modifier;
    leg_angle = gait.swing * std::sin(leg_phase * gait.pace);
  } else {
    leg_phase = 0;
    // At normal speed the angle halves in each frame, 25, 12.5, 6.25; at a speed of 0 the factor
    // is 1 and the legs stay as they are.
    leg_angle *= settling();
  }
}

void Humanoid::swing_arms() {
  const bool bites = mode == Attacking && !dead && !non_melee;
  // A bite moves the arms between -20 and 0 degrees, once in about 13 frames at a damage_modifier
  // of 1. At rest they sway by 5 degrees to either side, once in about 44 frames.
  hand_phase += bites ? damage_modifier : 1;
  hand_angle = bites ? -10 * (std::sin(hand_phase / 2) + 1) : 5 * std::sin(hand_phase / 7);
}

Bullet& Humanoid::shoot(const Kind& projectile, double damage, double speed, double from_height) {
  return shoot_ahead(*this, projectile, damage, speed, from_height);
}

// Thin enough to see who stands there.
void Humanoid::give_off_smoke() {
  if (!random_looks().chance(1, 3)) return;
  ParticleType smoke = black_smoke();
  smoke.alphas = {0.5, 0};
  particles().burst(over_body(), smoke, 1);
}

Emission Humanoid::over_body() const {
  const double half = sprite_width(sprite_index) / 2.0;
  return {x - half, y - drawn_height(), x + half, y};
}

void Humanoid::burn_around(double damage, double radius, const KindSet* spared) {
  give_off_smoke();
  const Blast heat{x, middle(), z, party, radius};
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    // Without a list nobody is spared but the invincible.
    if (!other.invincible && in_blast(other, heat) && !(spared && spared->holds(other)))
      other.take_damage(damage, DeathReason::Ordinary, DamageType::Plain, Body);
  });
}

void Humanoid::die_slowly() {
  xspeed = 0;
  // Only an ordinary death is shown. A death picture goes before sinking, and sinking before
  // toppling; with topples at 3, an upright body lies flat after 30 frames.
  if (death_reason == DeathReason::Ordinary) {
    if (const Sprite death = death_picture()) collapse(death);
    else if (in_water && row_of_kind().swims) sink_with_bubbles(*this);
    else image_angle = std::max(image_angle - row_of_kind().topples, -90.0);
  }
  if (boat && row_of_kind().boat != MonsterRow::Golden) break_boat(*this);
}

void Humanoid::collapse(Sprite death) {
  if (sprite_index != death) {
    sprite_index = death;
    image_index = 0;
  }
  // The picture is advanced by hand, 0.3 a frame, and held half a frame before the end, so that it
  // doesn't start over: with 10 frames it stops at 9.5.
  image_speed = 0;
  image_index = std::min(image_index + 0.3, sprite_frames(death) - 0.5);
}

const Figure* Humanoid::figure() const {
  // Shared by all monsters and sized at the first call, so all kinds have to be known by then. A
  // figure that isn't found is looked for again each time.
  static std::vector<const Figure*> by_kind(all_kinds().size());
  const Figure*& figure = by_kind[static_cast<size_t>(kind().index)];
  if (!figure) figure = find_figure(row_of_kind().figure ? row_of_kind().figure : kind().name);
  return figure;
}

Pose Humanoid::pose() const {
  Pose pose;
  pose.x = x, pose.y = y;
  pose.xscale = image_xscale, pose.yscale = image_yscale, pose.angle = image_angle;
  pose.blend = blood_red ? stain(colour::red) : image_blend;
  pose.alpha = image_alpha;
  pose.tint = tint(), pose.armour_tint = tint(true);
  pose.armour_blend = armour_blend;
  const double torn_from = row_of_kind().torn_from;
  pose.health = max_hp > 0 ? hp / max_hp : 0;
  // A torn_from in the row is a number of hp; without it, half the health counts, such as 150 of
  // 300.
  pose.torn = torn_from ? hp <= torn_from : pose.health <= 0.5;
  pose.variant = sort;
  pose.flag = flag;
  pose.flag_torn = hp <= 100;
  pose.boat = boat;
  pose.legs = !swimming;
  const EnemyController* waves = enemy_controller();
  // A head is missing only where the waves also send the loose ones, except on AprilFool, when
  // everyone loses it. Armour then slips down to the collar.
  if (global::AprilFool || (lost_head && waves && waves->sends(row_of_kind().loose_head))) {
    constexpr double from_head_to_collar = 20;
    pose.lost = row_of_kind().head;
    if (pose.lost) pose.armour_down = from_head_to_collar;
  }
  if (const Armour* worn = armour(armour_type)) {
    pose.armour = worn->sprite;
    // The row can give its helmet another full strength than the armour has by itself; the damage
    // shown is measured against that.
    const double whole = row_of_kind().helmet ? row_of_kind().helmet : worn->full;
    pose.armour_frame = armour_frame(armour_health, whole, sprite_frames(worn->sprite));
  }
  // If several entries hold, the last one wins.
  for (const auto& [levels, pictures] : row_of_kind().looks)
    if (levels.hold(situation())) pose.looks = pictures;
  pose[Joint::leg] = leg_angle;
  pose[Joint::hand] = pose[Joint::arm] = hand_angle;
  // Comes last, so that abilities can overwrite anything set above, as Nodding does with the head.
  for (const auto& ability : abilities()) ability->pose(*this, pose);
  return pose;
}

// Climbers and skulls come up bit by bit when they are called. Who lies on the water is seen whole.
bool Humanoid::hides_below_ground() const {
  const bool on_water = row_of_kind().swims || (above_water && has(Trait::NeverDrowns));
  return has(Trait::ClimbsOut) || (weightless && !on_water);
}

void Humanoid::draw_own_limb(const Limb& limb, const LimbPlace& place) const {
  // The first ability that draws the limb ends the search; if none does, the limb isn't seen.
  for (const auto& ability : abilities())
    if (ability->draw_limb(*this, limb, place)) return;
}

void Humanoid::draw_figure_of(const Pose& pose) const {
  // Once collapse() has put in the death picture, that sprite shows the whole body, and the limbs
  // must not be drawn over it.
  if (!figure() || (dead && sprite_index == death_picture())) {
    const ShaderScope shader(shdrEnemy, pose.tint);
    draw_sprite(sprite_index, image_index, pose.x, pose.y,
                {pose.xscale, pose.yscale, pose.angle, pose.blend, pose.alpha});
    return;
  }
  draw_figure(*figure(), pose, [this](const Limb& limb, const LimbPlace& place) { draw_own_limb(limb, place); });
}

void Humanoid::draw_limb(const Limb& limb, double frame, const LimbPlace& place) const {
  draw_sprite(limb.sprite, frame, place.x, place.y, {image_xscale, image_yscale, place.turn, image_blend, image_alpha});
}

// What it holds before it is a fighter of its own, but follows its arm.
void Humanoid::hold_shield() {
  Combatant* shield = reflection_barrier ? reflection_barrier.get() : coffin_barrier.get();
  const Limb* grip = shield && figure() ? find_limb(*figure(), shield->sprite_index) : nullptr;
  // Without a shield, a figure or a limb with the shield's picture, nothing is moved.
  if (!grip) return;
  const LimbPlace place = place_limb(*figure(), *grip, pose());
  shield->x = place.x, shield->y = place.y, shield->z = z;
  shield->image_angle = place.turn;
}

void Humanoid::draw() {
  // Has to come before the check of the canvas: the shield is a fighter on the field, and its
  // place mustn't depend on whether anything is drawn.
  hold_shield();
  if (!canvas::enabled()) return;
  const LightRow& light = row_of_kind().light;
  if (light.size && !dead)
    draw_light(x - light.ahead * image_xscale, y - drawn_height() * light.up, light.size, light.size, light.colour, 1);
  if (swimming && dead && row_of_kind().swims) draw_sinking_body(*this);
  else if (sunk() > 0 && hides_below_ground())
    draw_above_ground(*this, pose(), [this](const Pose& pose) { draw_figure_of(pose); });
  else draw_figure_of(pose());
  for (const auto& ability : abilities()) ability->draw(*this);
  Enemy::draw();
}

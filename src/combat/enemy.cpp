/*
 * Sets up a monster from its table row and then drives it one frame at a time. The step is a fixed
 * chain of small passes that hand results on through fields, so moving a pass changes what the
 * later ones see. take_pace starts speed_modifier afresh, suffer_poison_and_rage may double it,
 * take_speeds turns it into speeds and damage, and take_size scales it too late to alter those.
 * Death takes several frames: refresh notices that hp is 0, lie_dead starts the timer, and
 * run_timers later removes the body.
 */
#include "enemy.h"

#include "armour.h"
#include "assets.h"
#include "bursts.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "damage_table.h"
#include "factories.h"
#include "field.h"
#include "games.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "monster_table.h"
#include "runtime/random.h"
#include "runtime/world.h"

const MonsterKind kind::Enemy{{"Enemy", &kind::Object, make<::Enemy>, {}, {&kind::Bullet, &kind::Object, &kind::Cart}}};

namespace {

const LevelSet nobody_minds_cold{
    .levels = {{6.08_lv, 6.11_lv}, 6.14_lv, {6.16_lv, 6.18_lv}, 13.09_lv, 15.21_lv, 15.41_lv, 16.08_lv}};
constexpr OnLevels nobody_is_seen{5.13_lv, 14.03_lv, 15.08_lv}, hot_blooded{2.16_lv}, all_are_tiny{15.18_lv},
    nobody_stands_still{15.10_lv}, everybody_runs{15.10_lv, 15.17_lv}, each_dancer_counts{3.06_lv};

struct SizeClass {
  double scale, pace, shadow, height;  // `pace` is that of the limbs
  double speed, health;                // once
};
const SizeClass size_classes[] = {
    {},
    {1 / 2.5, 4, 0.3, 0.3, 3, 1 / 2.0},
    {1 / 1.5, 2, 0.5, 0.3, 2, 1 / 1.5},
    {1, 1, 1, 1, 1, 1},
    {1.5, 0.8, 1.5, 1, 1, 2},
    {2, 0.6, 2, 1, 1, 3},
};
constexpr double damage_by_size[] = {1, 0.42, 0.6, 1, 2, 3};

}  // namespace

void Enemy::create() {
  Combatant::create();
  const MonsterRow& row_here = row_of_kind();
  const LevelMain* level = level_main();
  const int difficulty = level ? level->difficulty : difficulty::normal;
  role = Role::Monster;
  party = original_party = 1 - global::OwnParty;
  // A monster starts as a mere exhibit of the monsters' side. enemy_create overwrites mode and
  // both parties right after creation, so nothing here may rely on the final side.
  mode = OnShow;
  const MonsterValues values = values_here();
  max_hp = values.hp;
  hp = values.first_hp ? values.first_hp : max_hp;
  material = row_here.material;
  attack_height = row_here.attack_height;
  has_limbs = row_here.has_limbs;
  flying = row_here.flying;
  harmless = row_here.harmless;
  non_melee = row_here.non_melee;
  monk = row_here.monk;
  fire_resistance = row_here.fire_resistance;
  fall_resistance = row_here.fall_resistance;
  cold_resistance = values.cold_resistance || (level && level->rolled_lava_hall) || nobody_minds_cold.hold(situation());
  blood_red = hot_blooded();
  size = all_are_tiny() ? tiny : usual_size;
  buried = has(Trait::ClimbsOut);  // until it stands on the ground for the first time

  // A speed of 0 in the row means that it stands still, except on the levels where nobody does.
  // Negative speeds lead left, towards the house.
  basic_xspeed = values.speed ? values.speed : nobody_stands_still() ? -4.0 / 3 : 0;
  // The truth value becomes 1 or 0, and take_pace multiplies by 1 + speed_boost, so running
  // doubles the pace.
  speed_boost = everybody_runs();
  own_pace = random_range(4 / 7.0, 1);
  // The factors pile up: the usual 10/3 a frame becomes 5 from hard upwards and 25 for a hero,
  // before the row's own factor. wear_equipment may multiply it once more.
  basic_damage = level && level->minigame == minigame::hungry_devourer ? 10.0 / 9 : 10.0 / 3;
  if (difficulty >= difficulty::hard) basic_damage *= 1.5;
  hero = heroes_come() && has(Trait::BecomesHero);
  if (hero) basic_damage *= 5;
  basic_damage *= values.damage;
  damage = basic_damage;

  position_init(y, 0);
  row = get_row(z);
  row_changing_z = z;
  shadow.x = x, shadow.y = ground;
}

// Starts from the row's usual values and lays over them each change whose levels hold now. A zero
// in a change means "leave as it is", so a change can't set a number to zero. Of two changes that
// hold, the later wins for hp, speed and protection, while damage factors multiply (2 and 1.5 give
// 3) and the yes-or-no values can only be switched on.
MonsterValues Enemy::values_here() const {
  const MonsterRow& usual = row_of_kind();
  MonsterValues values{usual.hp,         usual.first_hp,        usual.speed, 1,
                       usual.protection, usual.cold_resistance, usual.runs,  usual.boat != MonsterRow::NoBoat};
  if (usual.changes.empty()) return values;
  const Situation now = situation();
  for (const auto& [levels, other] : usual.changes) {
    if (!levels.hold(now)) continue;
    if (other.hp) values.hp = other.hp;
    if (other.first_hp) values.first_hp = other.first_hp;
    if (other.speed) values.speed = other.speed;
    values.damage *= other.damage;
    if (other.protection.walking) values.protection.walking = other.protection.walking;
    if (other.protection.biting) values.protection.biting = other.protection.biting;
    values.cold_resistance |= other.cold_resistance;
    values.runs |= other.runs;
    values.boat |= other.boat;
  }
  return values;
}

void Enemy::step() {
  const LevelMain* level = level_main();
  // Waits for the first step because enemy_create sets the type only after the monster exists.
  // wear_equipment sets `equipped`, so this happens once.
  if (!equipped && !(level && level->pausing)) wear_equipment();
  refresh();
  keep_to_field();
  let_go_of_links();
  // What stands above goes on even in a pause; the timers, statuses and movement below stand
  // still. The speed has to be cleared, or the last one would remain.
  if (pausing) {
    xspeed = 0;
    return;
  }
  // Here and after run_timers the step must end, as the monster has been removed.
  if (leave_field()) return;
  heal_by_life_emperor();
  check_target();
  if (run_timers()) return;
  fly_thrown();
  suffer();
  change_sides();
  meet_terrain();
  take_pace();
  suffer_poison_and_rage();
  take_speeds();
  feed_parasite();
  give_up_star();
  if (dead) lie_dead();
  lose_armour();
  walk();
  enter_house();
  wither();
  take_size();
  keep_house_rules();
  meet_lava();
}

void Enemy::refresh() {
  shape = shape_now();
  row = get_row(z - 40);
  if (immortal) hp = max_hp = instant_kill;
  if (nobody_is_seen()) image_alpha = shadow.alpha = 0;
  // Clamping first turns any overkill into exactly 0, which the next line tests for: hp of -95
  // would otherwise never equal 0. dies_now can still hold the death back.
  hp = std::clamp(hp, 0.0, max_hp);
  if (hp == 0 && dies_now()) dead = true;

  const LevelMain* level = level_main();
  // Without a shape nothing collides with it. Spectral ones keep their shape while on show and in
  // the storm game; the dead lose theirs in any case.
  const bool untouchable = spectral && mode != OnShow && !(level && level->minigame == minigame::storm);
  mask_index = untouchable || dead ? empty_shape : kind().look.shape;
  // Those shown before the battle go on moving.
  pausable = mode != OnShow && !entered_house && !has(Trait::GoesOnInPause);
  if (monk) {
    shocked = 0;
    loyal = true;
  }
  armour_material = armour_material_of(armour_type);
  is_paused();
  take_team();
  stopped = pausing || unable;
  depth = -z - 5;
  shadow.x = x, shadow.y = ground;
}

void Enemy::keep_to_field() {
  if (world().room() == roomDancingRoom) {
    if (x <= -100) remove();
  } else if (move_speed < 0 && mode != OnShow) {
    x = std::min(x, 1100.0);
  } else {
    x = std::max(x, 240.0);
  }
  constexpr double house = 260;
  if (being_thrown && !on_players_side()) x = std::max(x, house);  // nobody is thrown into it
}

void Enemy::let_go_of_links() {
  // A link counts as lost when it is empty, dead or now fights for another side, and the help that
  // came through it ends with it.
  auto gone = [this](const Ref<Enemy>& link) { return !link || link->dead || link->party != party; };
  if (gone(linked_emperor_zombie)) rallied = 0;
  if (gone(linked_life_emperor)) rally_healing = 0;
  // The id tells a bearer that has vanished from one that never was. Without that test, the boost
  // that create gives on running levels would be wiped out at once.
  if (speed_boost != 0 && flag_skeleton.id().number && gone(flag_skeleton)) {
    speed_boost = 0;
    image_blend = colour::white;
    flag_skeleton = nullptr;
  }
}

// Blown away, or walked out on the right.
bool Enemy::leave_field() {
  if (flying && blown_away && x > 1060) die(DeathReason::AtOnce);
  const double left = x - sprite_width(sprite_index) / 2.0;
  // Being beyond the right edge isn't enough: a newcomer out there that heads left has yet to walk
  // in and must be kept.
  if (left <= field_right || !(on_players_side() || move_speed > 0)) return false;
  remove();
  return true;
}

// Not the dead: they would be shot at again, and their parasites stay inside.
void Enemy::heal_by_life_emperor() {
  if (!rally_healing || dead || hp >= max_hp || has(Trait::LosesOnePoint)) return;
  // This may overshoot max_hp for the rest of the step; end_step clamps it.
  hp += rally_healing;
  burst_health_star(particles(), x, middle(), colour::lime);
}

void Enemy::check_target() {
  if (Combatant* target = attack_target.get()) {
    // Bites are aimed anew in each frame: a target that changed sides or row, died, rose above
    // attack_height, turned spectral or no longer touches is dropped.
    if (target->party == party || target->row != row || target->dead || target->height > attack_height ||
        target->spectral || !box().touches(target->box())) {
      attack_target = nullptr;
    } else if (target->role == Role::Machine && !stands_on_machine()) {
      Machine* fence = static_cast<Machine*>(target)->protector.get();
      // A machine behind a fence hands the bite over to the fence, provided both are on one side.
      // The fence itself is checked in the next step.
      if (fence && fence->party == target->party) attack_target = fence;
    }
  }
  // Relies on the order of the modes: those below Walking, such as being on show, are left alone.
  // Without a target a biter walks on.
  if (mode >= Walking && !unable && !attack_target && !has(Trait::MutantGiant)) mode = Walking;
}

// True when the body is gone.
bool Enemy::run_timers() {
  hurt_sound_timer = timer_go(hurt_sound_timer);
  death_timer = timer_go(death_timer);
  if (!alarm_triggered(death_timer)) return false;
  Particles smoke(depth - 1);
  smoke.burst({x, ground, x + 64, ground + 20}, global::partSmoke, 10);
  remove();
  return true;
}

void Enemy::suffer() {
  // Comes before `unable` is worked out, so that a corpse isn't held by what froze or stunned it
  // in life.
  if (dead) iced = stunned = under_gravel = poisoned = dazed = 0;
  if (cold_resistance) slowed = iced = 0;
  if (party != original_party) hero = false;
  if (golden_timer > 0) image_blend = stain(colour::yellow);
  unable = stops() || spinning > 0;
  count_down();
  // The dart's 2 becomes 1 here, which still halves the damage in take_speeds. Once the dart stops
  // writing, the next frame brings 0 and full strength.
  darted = std::max(darted - 1, 0);
  star_angle = std::fmod(star_angle + 6, 360);
}

void Enemy::change_sides() {
  // Read before run_charm, so that nothing that call does to the flag can lose the change of
  // sides.
  const bool was_charmed = charmed;
  run_charm();
  if (!was_charmed || party == charmer_party) return;
  // Must come before the party changes, so that the drop is still that of the old side.
  enemy_drop_item(*this);
  party = charmer_party;
  for (const Ref<Enemy>& companion : companions())
    if (companion) companion->follow_master_of(*this);
}

void Enemy::take_pace() {
  charmed_xscale = on_players_side() && !attacks_backwards() && !has(Trait::NeverTurns) ? -1 : 1;
  // Both scales are reset from the basic ones in each frame. take_size multiplies them later, and
  // without the reset a big monster would grow with every step.
  image_xscale = charmed_xscale * basic_xscale;
  image_yscale = basic_yscale;
  // With a flag's boost of 1 and an own pace of 0.8 this gives 1.6; slowed makes it 0.8, and a
  // shock on top about 0.13.
  speed_modifier = (1 + speed_boost) * (1 + own_speed_boost) * own_pace;
  if (slowed > 0) speed_modifier /= 2;
  if (shocked > 0) {
    speed_modifier /= 6;
    particles().burst(x, middle(), global::partStatic, 1);
  }
  // Has to come last: being unable beats all boosts, and the doubling by rage later leaves 0 at 0.
  if (unable) speed_modifier = 0;
}

void Enemy::suffer_poison_and_rage() {
  if (poisoned <= 0) {
    // Kept at 20 while it is healthy, so the first 25 points go in the 20th poisoned frame and the
    // next ones every 30 frames.
    poison_timer = 20;
  } else if (--poison_timer <= 0) {
    take_damage(25, DeathReason::Ordinary, DamageType::Plain, Body);
    hurt_sound_play(material, DamageType::Plain);
    poison_timer = 30;
  }
  if (enraged > 0) {
    speed_modifier *= 2;
    burst_health_star(particles(), x, middle(), colour::red);
  }
  if (health_boost > 0) {
    hp += 3;
    // Out of all rows for the rest of this frame; refresh puts it back in the next.
    row = no_row;
    burst_health_star(particles(), x, middle(), colour::lime);
  }
}

void Enemy::take_speeds() {
  // Damage follows the pace: a slowed monster bites half as hard, an enraged one twice, and an
  // unable one not at all.
  damage_modifier = speed_modifier * (1 + damage_boost) * (1 + own_damage_boost);
  if (darted) damage_modifier *= 0.5;
  damage_modifier *= damage_by_size[static_cast<int>(std::clamp(size, 1.0, 5.0))];
  damage = basic_damage * damage_modifier;

  const LevelMain* level = level_main();
  move_speed = facing() * basic_xspeed * speed_modifier;
  // In the house it walks at a fixed speed, whatever its kind, boosts or slowness.
  if (entered_house && level && level->death) move_speed = -0.8;
  zspeed = basic_zspeed * speed_modifier;
  yspeed = basic_yspeed * speed_modifier;
}

// It drinks its host's health, and bursts out when it is grown or the host is dead.
void Enemy::feed_parasite() {
  if (!parasitized) return;
  // Parasite health climbs from -50 to 50 by 1/6 a frame, so it takes about 600 frames and 100 of
  // the host's hp to grow up. A host that dies within the first 300 frames or so leaves it at or
  // below 0, and nothing comes out.
  if (hp > 0 && parasite_health < 50) {
    hp -= 1 / 6.0;
    parasite_health += 1 / 6.0;
    // Marks the death as ordinary while it drinks. If something else then kills the host with
    // another reason, the test below keeps the parasites in.
    death_reason = DeathReason::Ordinary;
    return;
  }
  parasitized = 0;
  hp -= 100;
  if (parasite_health <= 0 || death_reason != DeathReason::Ordinary) return;
  // Indexed directly, so the difficulty must lie between 0 and 3.
  constexpr int parasites[] = {1, 3, 5, 6};  // by difficulty
  for (int i = parasites[situation().difficulty]; i > 0; --i) {
    Enemy* parasite = enemy_create(x, z, MonsterId::ParasiteTerror);
    if (!parasite) break;
    parasite->hp = parasite_health;
    // The height is measured from the ground line to the host's middle, so they start out from
    // inside the body.
    parasite->position_init(z, z - middle());
    parasite->row = row;
  }
  ParticleType blood = global::partDotGravity;
  blood.colours = {has(Trait::GreenBlood) ? colour::green : colour::red};
  blood.direction = facing() > 0 ? Drift(150, 210) : Drift(-30, 30);
  blood.speed = {1, 8};
  blood.life = 15;
  particles().burst(x, middle(), blood, 50);
  sound_play(sndBloody, {.priority = 10});
}

void Enemy::give_up_star() {
  if (charmed && carries_star_shard) {
    carries_star_shard = false;
    star_shard_create(x, y);
  }
  if (golden_timer == 1) {  // it turns into one itself; what it carried falls as from anybody who dies
    die(DeathReason::AtOnce);
    star_shard_create(x, y);
  }
}

void Enemy::lie_dead() {
  // A monster that dies after suffer has run may still be iced, say at 90. It drops to 1 here, and
  // walk, which looks for exactly 1, shatters the ice in the same frame.
  for (double* status : {&iced, &stunned, &under_gravel, &dazed}) *status = std::min(*status, 1.0);
  mode = Fallen;
  mask_index = empty_shape;
  enemy_drop_item(*this);
  // lose_armour comes next in the step and drops whatever armour has no health left.
  if (armour_type) armour_health = 0;
  if (death_reason == DeathReason::AtOnce) {
    if (const LevelMain* level = level_main(); level && level->minigame == minigame::storm)
      world().create(kind::Pow, mouse_x(), mouse_y(), -740);
    lesson_sees_monster_go();
    // Death at once leaves no body: neither timer nor cry.
    remove();
  } else if (death_reason == DeathReason::Ordinary && death_timer == -1 && !has(Trait::MutantGiant)) {
    death_timer = row_of_kind().body;
    // However many of a kind die in one frame, they cry once.
    if (!death_cry_heard) play_one(enemy_get_death_sound(type));
    // Itself included; end_step clears the mark again for the next frame.
    world().each<Enemy>(kind(), [](Enemy& other) { other.death_cry_heard = true; });
  }
}

void Enemy::lose_armour() {
  if (armour_health > 0 || armour_type <= 0) return;
  if (Instance* piece = enemy_drop_armour(x, y, depth - 1, image_xscale, image_yscale, armour_type))
    piece->image_index = sprite_frames(piece->sprite_index) - 1;
  // Without this, a new piece would fall in every frame.
  armour_type = Armour::None;
}

void Enemy::walk() {
  const LevelMain* level = level_main();
  if (level && level->puzzle == puzzle::dance) move_speed = 0;
  // Biters and the fallen keep their move_speed but don't use it.
  xspeed = mode == Walking && !dead ? move_speed : 0;
  if (unable) {
    image_speed = 0;
    position_set_speed(0, 0, 0);
  }
  if (iced == 1 && !in_water) particles().burst({x - 16, y - 8, x + 16, y + 8}, global::partIceShard, 5);
}

void Enemy::enter_house() {
  LevelMain* level = level_main();
  if (!level) return;
  // The right edge of the sprite, whatever its origin: at x 150 with a width of 100 and an origin
  // of 40 it is 210, which is inside.
  const double right = x + sprite_width(sprite_index) - sprite_info(sprite_index).xorigin;
  const bool inside = right <= 220 && !on_players_side() && hp > 0 && !harmless && !level->victory;
  if (!level->puzzle && inside && !has(Trait::StaysOutside) && !entered_house) {
    level->death = LevelMain::MonsterInHouse;
    entered_house = true;
    // refresh will keep it so from the next frame on; until then a pause would catch it in the
    // doorway.
    pausable = false;
    // On through the door, where the view soon follows
    const bool crypt = level->stage == stage::tomb;
    z = crypt ? 300 : 340;
    x = std::min(x, crypt ? 120.0 : 180.0);
  } else if (level->puzzle && right <= 0) {
    // In puzzles nobody enters the house: monsters walk out on the left and vanish, which costs
    // the level only where each dancer counts.
    if (each_dancer_counts() && level->difficulty == difficulty::hardest) level->death = LevelMain::ObjectiveFailed;
    remove();
  }
  if (inside && level->minigame == minigame::falling_cards) level->death = LevelMain::ObjectiveFailed;
}

void Enemy::wither() {
  if (withered <= 0) return;
  burst_health_star(particles(), x, middle(), colour::black);
  if (!dead || wither_spent) return;
  // The body lies for many frames but may burst only once. The blast withers others for 300, so a
  // withered crowd can pass it on as its members die.
  wither_spent = true;
  explode_withering({x, middle(), z, party, 80}, 30, DamageType::Plain, DeathReason::Ordinary, 300);
  burst_black_cloud(x, middle(), 80);
}

void Enemy::take_size() {
  if (size == usual_size) return;
  // Size 5 doubles the figure and triples the health; size 1 shrinks it to 2/5, halves the health
  // and triples the walking speed.
  const SizeClass& now = size_classes[static_cast<int>(std::clamp(size, 1.0, 5.0))];
  image_xscale *= now.scale;
  image_yscale *= now.scale;
  speed_modifier *= now.pace;
  shadow.xscale = shadow.yscale = now.shadow;
  height *= now.height;
  if (size_taken) return;
  // What stands above is applied in each frame. What follows changes lasting values, so a second
  // pass would triple the health again. The new walking speed shows from the next frame, as
  // take_speeds has already run.
  size_taken = true;
  basic_xspeed *= now.speed;
  hp *= now.health;
  max_hp *= now.health;
}

// Modes in which monsters can't win by reaching the house.
void Enemy::keep_house_rules() {
  LevelMain* level = level_main();
  if (!level) return;
  static const Kind& vat = kind_called("BrainInVat");
  const bool harmless_house = player_sends_monsters() || world().exists(vat) ||
                              (one_machine_steered() && level->difficulty == difficulty::hardest);
  if (!harmless_house) return;
  // Takes back the defeat that enter_house may have set a moment ago, so it must run after it.
  level->death = 0;
  if (x <= 220) remove();
}

void Enemy::end_step() {
  if (pausing) return;
  position_set(Altitude::FollowsGround);
  // Within the step hp may fall below 0, as when a parasite takes 100, or rise above the maximum
  // by healing.
  hp = std::clamp(hp, 0.0, max_hp);
  if (touched_by_pearl > 0) --touched_by_pearl;
  death_cry_heard = false;
}

// A game of its own: every click freezes them all.
void Enemy::pressed_anywhere(MouseButton button) {
  if (button != MouseButton::Left || !clicks_freeze()) return;
  // Monsters that resist cold lose both again in their next suffer.
  iced = 175;
  slowed = 250;
}

int Enemy::shape_now() const {
  const MonsterType* row_here = monster_type(type);
  return row_here ? row_here->shape : MonsterType::Humanoid;
}

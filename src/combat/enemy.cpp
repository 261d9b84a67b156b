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
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/text_box.h"
#include "monster_table.h"
#include "runtime/random.h"
#include "runtime/world.h"

const MonsterKind kind::Enemy{{"Enemy", &kind::Object, make<::Enemy>, {}, {&kind::Bullet, &kind::Object, &kind::Cart}}};

namespace {

const LevelSet nobody_minds_cold{
    .levels = {{6.08_lv, 6.11_lv}, 6.14_lv, {6.16_lv, 6.18_lv}, 13.09_lv, 15.21_lv, 15.41_lv, 16.08_lv}};
constexpr OnLevels nobody_is_seen{5.13_lv, 14.03_lv, 15.08_lv}, hot_blooded{2.16_lv}, all_are_tiny{15.18_lv},
    nobody_stands_still{15.10_lv}, each_dancer_counts{3.06_lv};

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
  object_type = Monster;
  party = original_party = 1 - global::OwnParty;
  mode = OnShow;
  const MonsterValues values = values_here();
  maxHP = values.hp;
  HP = values.first_hp ? values.first_hp : maxHP;
  texture = row_here.texture;
  attack_height = row_here.attack_height;
  muti = row_here.muti;
  flying = row_here.flying;
  harmless = row_here.harmless;
  non_melee = row_here.non_melee;
  kongfu = row_here.kongfu;
  fire_resistance = row_here.fire_resistance;
  fall_resistance = row_here.fall_resistance;
  cold_resistance = values.cold_resistance || (level && level->R2) || nobody_minds_cold.hold(situation());
  HotBlooded = hot_blooded();
  size = all_are_tiny() ? tiny : usual_size;
  buried = has(Trait::ClimbsOut);  // until it stands on the ground for the first time

  basic_xspeed = values.speed ? values.speed : nobody_stands_still() ? -4.0 / 3 : 0;
  speedDifference = random_range(4 / 7.0, 1);
  basicDamage = level && level->minigame == minigame::hungry_devourer ? 10.0 / 9 : 10.0 / 3;
  if (difficulty >= difficulty::hard) basicDamage *= 1.5;
  hero = heroes_come() && has(Trait::BecomesHero);
  if (hero) basicDamage *= 5;
  basicDamage *= values.damage;
  damage = basicDamage;

  position_init(y, 0);
  row = get_row(z);
  row_changing_z = z;
  shadow.x = x, shadow.y = ground;
}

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
  if (!equipped) wear_equipment();
  refresh();
  keep_to_field();
  let_go_of_links();
  if (pausing) {
    xspeed = 0;
    return;
  }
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
  if (special) HP = maxHP = instant_kill;
  if (nobody_is_seen()) image_alpha = shadow.alpha = 0;
  HP = std::clamp(HP, 0.0, maxHP);
  if (HP == 0 && dies_now()) dead = true;

  const LevelMain* level = level_main();
  const bool untouchable = spectral && mode != OnShow && !(level && level->minigame == minigame::storm);
  mask_index = untouchable || dead ? empty_shape : kind().look.shape;
  // Those shown before the battle go on moving.
  pausable = mode != OnShow && !entered_house && !has(Trait::GoesOnInPause);
  if (kongfu) {
    Halt = 0;
    isLoyal = true;
  }
  armor_texture = armor_get_texture(armor_type);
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
}

void Enemy::let_go_of_links() {
  auto gone = [this](const Ref<Enemy>& link) { return !link || link->dead || link->party != party; };
  if (gone(linked_emperor_zombie)) rally_focus = 0;
  if (gone(linked_life)) rally_focus2 = 0;
  if (speedBoost != 0 && flag_skeleton.id().number && gone(flag_skeleton)) {
    speedBoost = 0;
    image_blend = colour::white;
    flag_skeleton = nullptr;
  }
}

// Blown away, or walked out on the right.
bool Enemy::leave_field() {
  if (flying && blover && x > 1060) die(DeathReason::AtOnce);
  const double left = x - sprite_width(sprite_index) / 2.0;
  if (left <= field_right || !(on_players_side() || move_speed > 0)) return false;
  remove();
  return true;
}

void Enemy::heal_by_life_emperor() {
  if (!rally_focus2 || HP >= maxHP || has(Trait::LosesOnePoint)) return;
  HP += rally_focus2;
  burst_health_star(particles(), x, middle(), colour::lime);
}

void Enemy::check_target() {
  if (Combatant* target = atkobj.get()) {
    if (target->party == party || target->row != row || target->dead || target->height > attack_height ||
        target->spectral || !box().touches(target->box())) {
      atkobj = nullptr;
    } else if (target->object_type == Machine && !stands_on_machine()) {
      Weapon* fence = static_cast<Weapon*>(target)->protector.get();
      if (fence && fence->party == target->party) atkobj = fence;
    }
  }
  if (mode >= Walking && !unable && !atkobj && !has(Trait::MutantGiant)) mode = Walking;
}

// True when the body is gone.
bool Enemy::run_timers() {
  get_hurt_timer = timer_go(get_hurt_timer);
  death_timer = timer_go(death_timer);
  if (!alarm_triggered(death_timer)) return false;
  Particles smoke(depth - 1);
  smoke.burst({x, ground, x + 64, ground + 20}, global::partSmoke, 10);
  remove();
  return true;
}

void Enemy::suffer() {
  if (dead) Freeze = Stunned = stop5 = Poison = Halt2 = 0;
  if (cold_resistance) Slow = Freeze = 0;
  if (party != original_party) hero = false;
  if (golden_timer > 0) image_blend = stain(colour::yellow);
  unable = stops() || spinning > 0;
  count_down();
  darted = std::max(darted - 1, 0);
  star_angle = std::fmod(star_angle + 6, 360);
}

void Enemy::change_sides() {
  const bool was_charmed = charmed;
  run_charm();
  if (!was_charmed || party == charmer_party) return;
  enemy_drop_item(*this);
  party = charmer_party;
  for (const Ref<Enemy>& companion : companions())
    if (companion) companion->follow_master_of(*this);
}

void Enemy::take_pace() {
  charmed_xscale = on_players_side() && !attacks_backwards() && !has(Trait::NeverTurns) ? -1 : 1;
  image_xscale = charmed_xscale * basic_xscale;
  image_yscale = basic_yscale;
  speedModifier = (1 + speedBoost) * (1 + privateSpeedBoost) * speedDifference;
  if (Slow > 0) speedModifier /= 2;
  if (Halt > 0) {
    speedModifier /= 6;
    particles().burst(x, middle(), global::partStatic, 1);
  }
  if (unable) speedModifier = 0;
}

void Enemy::suffer_poison_and_rage() {
  if (Poison <= 0) {
    Poison_timer = 20;
  } else if (--Poison_timer <= 0) {
    behurt(25, DeathReason::Ordinary, DamageType::Plain, Body);
    hurt_sound_play(texture, DamageType::Plain);
    Poison_timer = 30;
  }
  if (Rage > 0) {
    speedModifier *= 2;
    burst_health_star(particles(), x, middle(), colour::red);
  }
  if (health_boost > 0) {
    HP += 3;
    row = no_row;
    burst_health_star(particles(), x, middle(), colour::lime);
  }
}

void Enemy::take_speeds() {
  damageModifier = speedModifier * (1 + damageIncrease) * (1 + privateDamageIncrease);
  if (darted) damageModifier *= 0.5;
  damageModifier *= damage_by_size[static_cast<int>(std::clamp(size, 1.0, 5.0))];
  damage = basicDamage * damageModifier;

  const LevelMain* level = level_main();
  move_speed = facing() * basic_xspeed * speedModifier;
  if (entered_house && level && level->death) move_speed = -0.8;
  zspeed = basic_zspeed * speedModifier;
  yspeed = basic_yspeed * speedModifier;
}

// It drinks its host's health, and bursts out when it is grown or the host is dead.
void Enemy::feed_parasite() {
  if (!isParasitized) return;
  if (HP > 0 && ParasiteHealth < 50) {
    HP -= 1 / 6.0;
    ParasiteHealth += 1 / 6.0;
    deathReason = DeathReason::Ordinary;
    return;
  }
  isParasitized = 0;
  HP -= 100;
  if (ParasiteHealth <= 0 || deathReason != DeathReason::Ordinary) return;
  constexpr int parasites[] = {1, 3, 5, 6};  // by difficulty
  for (int i = parasites[situation().difficulty]; i > 0; --i) {
    Enemy* parasite = enemy_create(x, z, MonsterId::ParasiteTerror);
    if (!parasite) break;
    parasite->HP = ParasiteHealth;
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
  if (charmed && BEAN) {
    BEAN = false;
    star_shard_create(x, y);
  }
  if (golden_timer == 1) {  // it turns into one itself; what it carried falls as from anybody who dies
    die(DeathReason::AtOnce);
    star_shard_create(x, y);
  }
}

void Enemy::lie_dead() {
  for (double* status : {&Freeze, &Stunned, &stop5, &Halt2}) *status = std::min(*status, 1.0);
  mode = Fallen;
  mask_index = empty_shape;
  enemy_drop_item(*this);
  if (armor_type) armor_health = 0;
  if (deathReason == DeathReason::AtOnce) {
    if (const LevelMain* level = level_main(); level && level->minigame == minigame::storm)
      world().create(kind::Pow, mouse_x(), mouse_y(), -740);
    lesson_sees_monster_go();
    remove();
  } else if (deathReason == DeathReason::Ordinary && death_timer == -1 && !has(Trait::MutantGiant)) {
    death_timer = row_of_kind().body;
    // However many of a kind die in one frame, they cry once.
    if (!Dsounded) play_one(enemy_get_death_sound(type));
    world().each<Enemy>(kind(), [](Enemy& other) { other.Dsounded = true; });
  }
}

void Enemy::lose_armour() {
  if (armor_health > 0 || armor_type <= 0) return;
  if (Instance* piece = enemy_armor_drop(x, y, depth - 1, image_xscale, image_yscale, armor_type))
    piece->image_index = sprite_frames(piece->sprite_index) - 1;
  armor_type = Armour::None;
}

void Enemy::walk() {
  const LevelMain* level = level_main();
  if (level && level->puzzle == puzzle::dance) move_speed = 0;
  xspeed = mode == Walking && !dead ? move_speed : 0;
  if (unable) {
    image_speed = 0;
    position_set_speed(0, 0, 0);
  }
  if (Freeze == 1 && !inWater) particles().burst({x - 16, y - 8, x + 16, y + 8}, global::partIceShard, 5);
}

void Enemy::enter_house() {
  LevelMain* level = level_main();
  if (!level) return;
  const double right = x + sprite_width(sprite_index) - sprite_info(sprite_index).xorigin;
  const bool inside = right <= 220 && !on_players_side() && HP > 0 && !harmless && !level->clear;
  if (!level->puzzle && inside && !has(Trait::StaysOutside) && !entered_house) {
    level->death = LevelMain::MonsterInHouse;
    entered_house = true;
    pausable = false;
    // On through the door, where the view soon follows
    const bool crypt = level->stage == stage::tomb;
    z = crypt ? 300 : 340;
    x = std::min(x, crypt ? 120.0 : 180.0);
  } else if (level->puzzle && right <= 0) {
    if (each_dancer_counts() && level->difficulty == difficulty::hardest) level->death = LevelMain::ObjectiveFailed;
    remove();
  }
  if (inside && level->minigame == minigame::falling_cards) level->death = LevelMain::ObjectiveFailed;
}

void Enemy::wither() {
  if (Withered <= 0) return;
  burst_health_star(particles(), x, middle(), colour::black);
  if (!dead || stop2) return;
  stop2 = true;
  explode2({x, middle(), z, party, 80}, 30, DamageType::Plain, DeathReason::Ordinary, 300);
  burst_black_cloud(x, middle(), 80);
}

void Enemy::take_size() {
  if (size == usual_size) return;
  const SizeClass& now = size_classes[static_cast<int>(std::clamp(size, 1.0, 5.0))];
  image_xscale *= now.scale;
  image_yscale *= now.scale;
  speedModifier *= now.pace;
  shadow.xscale = shadow.yscale = now.shadow;
  height *= now.height;
  if (stop3) return;
  stop3 = true;
  basic_xspeed *= now.speed;
  HP *= now.health;
  maxHP *= now.health;
}

// Modes in which monsters can't win by reaching the house.
void Enemy::keep_house_rules() {
  LevelMain* level = level_main();
  if (!level) return;
  static const Kind& vat = kind_called("BrainInVat");
  const bool harmless_house = player_sends_monsters() || world().exists(vat) ||
                              (one_machine_steered() && level->difficulty == difficulty::hardest);
  if (!harmless_house) return;
  level->death = 0;
  if (x <= 220) remove();
}

void Enemy::end_step() {
  if (pausing) return;
  position_set(Altitude::FollowsGround);
  HP = std::clamp(HP, 0.0, maxHP);
  if (pearled > 0) --pearled;
  Dsounded = false;
}

// A game of its own: every click freezes them all.
void Enemy::pressed_anywhere(MouseButton button) {
  if (button != MouseButton::Left || !clicks_freeze()) return;
  Freeze = 175;
  Slow = 250;
}

int Enemy::shape_now() const {
  const MonsterType* row_here = monster_type(type);
  return row_here ? row_here->shape : MonsterType::Humanoid;
}

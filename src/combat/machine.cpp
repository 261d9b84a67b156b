/*
 * Runs a machine from its placing to its end. In each step the status flags are first gathered
 * into `unable`, then it moves, and then the countdowns run and set the flags that the next step
 * will gather. A pause or a status cuts the step short, so the order of calls decides what goes on
 * meanwhile. Touches come in separately: shots go to meet_bullet, hostile fighters in the same row
 * to touched_by. destroy gives back the cell and removes what was bound to the machine.
 */
#include "machine.h"

#include "assets.h"
#include "bursts.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "factories.h"
#include "field.h"
#include "games.h"
#include "hooks.h"
#include "level/camera.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "machine_sounds.h"
#include "runtime/random.h"
#include "runtime/world.h"

const MachineKind kind::Machine{{"Machine",
                                 &kind::Object,
                                 make<::Machine>,
                                 {},
                                 {&kind::Bullet, &kind::Enemy, &kind::StationaryEnemy, &kind::Boss}}};

static constexpr OnLevels unseen_machines{15.08_lv};

void Machine::create() {
  Combatant::create();
  const MachineRow& row_here = row_of_kind();
  image_speed = 0;  // a kind whose picture plays sets its own
  role = Role::Machine;
  party = original_party = global::OwnParty;
  hp = max_hp = row_here.hp;
  shoot_height = row_here.shoot_height;
  shoot_range = row_here.shoot_range;
  min_shoot_range = row_here.min_shoot_range;
  embedded = row_here.embedded;
  takes_no_star_shard = row_here.takes_no_star_shard;
  blast_resistance = row_here.blast_resistance;

  // Must come before `resting`, which reads `nocturnal` as it stands after this call.
  hook::take_card_attributes(*this);
  const LevelMain* level = level_main();
  resting = nocturnal && level && level->time == daytime::day;
  roams = machines_wander();

  position_init(y + 32, 0);
  shadow.x = x, shadow.y = y + 32;
  shadow.off = unseen_machines();
}

// On the water it rests on a lily pad.
void Machine::placed(Cell* cell) {
  auto* pad = cell ? static_cast<Machine*>(cell->lily_pad.get()) : nullptr;
  // The pad may itself be what is being placed, and must not carry itself.
  if (!pad || pad == this) return;
  // Both ends of the link are set, so that each can find the other.
  pad->passenger = *this;
  carrier = *pad;
}

// Its alarms wait for it. `pausing` is that of the frame before.
void Machine::begin_step() {
  if (pausing || !unable) return;
  // `unable` too is still what the last step found.
  for (Alarm& countdown : alarm) countdown.hold();
}

void Machine::step() {
  if (hp <= 0) dead = true;
  if (dead) break_down();
  if (unseen_machines()) image_alpha = shadow.alpha = 0;
  is_paused();
  take_team();
  find_protector();
  depth = -z;
  take_statuses();
  if (machines_wander() && !pausing && !has(Trait::NeverWanders)) wander();
  stopped = pausing || unable;
  shadow.x = x, shadow.y = ground - 8;
  // It has been removed by then, so nothing below may run.
  if (!pausing && rise_from_field()) return;
  position_update(-32 * image_yscale);
  if (pausing) return;

  above_water = over_water(x, row);
  if (in_water && !aquatic && !dead) drown();
  hp = std::min(hp, max_hp);
  // Flags set here count towards `unable` only from the next step on.
  run_statuses();
  shine_in_curtain();
  wake();
  look_for_glowstone(120);
  follow_side();
  if (levitated) {
    yspeed += 1;
    if (height >= 800) die(DeathReason::Ordinary);
  }
  // Has to stand before the return: ice makes a machine unable, and would never melt after it.
  thaw();
  if (unable) return;

  position_set(Altitude::FollowsGround, -32 * image_yscale);
  row = get_row(z - 32);
  // Half size at height 400, nothing left at 800. The whole shadow is replaced, so `off` is handed
  // on; otherwise hidden machines would show one.
  shadow = {.xscale = (800 - height) / 800,
            .yscale = (800 - height) / 800,
            .alpha = height / 64 + 1,
            .x = x,
            .y = ground - 8,
            .off = shadow.off};
  // Reached only by machines that are able: for the others the time of withering runs on in
  // run_statuses, but does no damage.
  wither();
}

void Machine::find_protector() {
  // Sought anew in every step, so a fence that is gone protects no longer.
  protector = nullptr;
  static const Kind& fence = kind_called("StoneFence");
  if (is(fence)) return;
  world().each<Machine>(fence, [&](Machine& other) {
    if (shares_cell(other)) protector = other;
  });
}

void Machine::take_statuses() {
  slime_health = std::max(slime_health, 0.0);
  unable = shorted || watered || sleeping || resting || frozen || cursed || slimed || iced > 0;
  slimed = slime_health > 0;
  invisible = spectral = cursed;
  const LevelMain* level = level_main();
  // Night ends the habit for good: run_statuses then clears `resting`, and a later day doesn't
  // bring it back.
  if (level && level->time == daytime::night) nocturnal = false;
}

bool Machine::may_go(int way) const {
  return way == Right ? x < 940 : way == Up ? row > 1 : way == Left ? x > 300 : row < last_row();
}

bool Machine::shares_cell(const Machine& other) const {
  return &other != this && other.row == row && std::abs(other.x - x) < Cell::width / 2;
}

void Machine::push_on() {
  x += Cell::width;
  // Only a machine that had a cell looks for its new one; beyond the field it is left with none.
  if (own_cell) own_cell = cell_at(x, row);
}

// Two pixels a frame; after every 20 frames it takes another way that stays on the field.
void Machine::wander() {
  if (distance_left <= 0) {
    // Drawn again until the way is open. Left or right is open at any x, so there is always one to
    // find.
    do moving_direction = random_whole(Right, Down);
    while (!may_go(moving_direction));
    distance_left = 80;
  }
  distance_left -= 4;
  // Outside the field the way back goes before the one that was drawn.
  if (row < 1) moving_direction = Down;
  else if (row > last_row()) moving_direction = Up;
  else if (x < 300) moving_direction = Right;
  else if (x > 940) moving_direction = Left;
  // Indexed by direction, which relies on the order Right, Up, Left, Down.
  constexpr double dx[] = {2, 0, -2, 0}, dz[] = {0, -2, 0, 2};
  x += dx[moving_direction];
  z += dz[moving_direction];
}

// What is lifted a little flies off for good. True when it is gone.
bool Machine::rise_from_field() {
  if (height <= 3 || has(Trait::StaysDown)) return false;
  // About 16 a frame: from a height of 4 it takes 77 frames to be gone, if nothing else moves it.
  height += 146 / 9.0;
  if (height < 1250) return false;
  remove();
  return true;
}

void Machine::run_statuses() {
  // What it is immune to is set to -1 and not 0, because wake takes 0 for a countdown that has
  // just ended.
  if (!mechanical || electric) shorted_timer = -1;
  if ((!mechanical && !fiery) || aquatic) watered_timer = -1;
  if (!sleepable) sleeping_timer = -1;
  if (fiery || cold_resistance) frozen_timer = -1;
  if (!nocturnal) resting = 0;

  for (double* countdown : {&shorted_timer, &watered_timer, &sleeping_timer, &frozen_timer, &curtain_timer})
    *countdown = alarm_go(*countdown);
  shorted = shorted_timer > 0;
  watered = watered_timer > 0;
  sleeping = sleeping_timer > 0;
  frozen = frozen_timer > 0;
  curtained = curtain_timer > 0;

  for (double* status : {&withered, &weakened, &slowed})
    if (*status > 0) *status -= 1;
}

void Machine::shine_in_curtain() {
  invincible = curtained;
  constexpr Colour glowing_red{255, 110, 110}, slimy_green{130, 225, 110}, icy_blue{130, 165, 255};
  // The curtain goes before slime, and slime before ice. In its last frame the ice no longer
  // colours, as thaw bursts it then.
  image_blend = curtained ? glowing_red : slimed ? slimy_green : iced > 1 ? icy_blue : colour::white;
  // One pulse takes 20 frames, and the alpha swings between 0 and 0.8.
  curtain_phase = curtained ? std::fmod(curtain_phase + std::numbers::pi / 10, 2 * std::numbers::pi) : 0;
  curtain_alpha = curtained ? (std::sin(curtain_phase) + 1) / 2.5 : 0;
}

void Machine::wake() {
  if (shorted_timer == 0 && !sound_is_playing(sndPowerOn)) sound_play(sndPowerOn, {.priority = 10});
  if (sleeping_timer == 0 && !global::TimeStopping) star_shard_create(x, y);
  if (sleeping && std::fmod(sleeping_timer, 8) == 0) particles().burst(x, y, global::partZ, 1);
}

void Machine::follow_side() {
  // Cleared before run_charm and the choice of party, so a loyal machine doesn't change sides even
  // for a frame.
  if (loyal) charmed = false;
  run_charm();
  party = charmed ? charmer_party : original_party;
  magenta_alpha = charmed ? 0.5 : 0;
  xscale_reverse_modifier = on_players_side() ? 1 : -1;
  image_xscale = basic_xscale * xscale_reverse_modifier;
  image_yscale = basic_yscale * yscale_modifier;
}

void Machine::thaw() {
  if (iced <= 0) return;
  if (iced == 1) {
    // A copy, so that the changes below don't reach other users of the shard.
    ParticleType shard = global::partIceShard;
    shard.life = 15;
    shard.speed = 2.5;
    particles().burst({x - 16, y - 8, x + 16, y + 8}, shard, 5);
  }
  iced -= 1;
}

void Machine::wither() {
  if (withered <= 0) return;
  // This comes to 24 points in 60 frames.
  take_damage(0.4, DeathReason::Ordinary, DamageType::Plain, Body);
  burst_health_star(particles(), x, y, colour::black);
  // The mark lets the blast happen only once, even if the dead machine goes through another step.
  if (!dead || wither_spent) return;
  wither_spent = true;
  explode_withering({x, middle(), z, party, 90}, 30, DamageType::Plain, DeathReason::Ordinary, 300);
  burst_black_cloud(x, middle(), 90);
}

void Machine::burst_sparks() {
  const double width = 40 * std::abs(image_xscale), tall = 40 * std::abs(image_yscale);
  particles().burst({x - width, y - tall, x + width, y + tall}, global::partStatic, 1);
}

void Machine::touch(Instance& other) {
  if (other.is(kind::Bullet)) {
    meet_bullet(static_cast<Bullet&>(other));
    return;
  }
  // The cast isn't checked: whatever isn't a Bullet has to be a Combatant, and one that charms by
  // touch an Enemy.
  auto& fighter = static_cast<Combatant&>(other);
  if (pausing || fighter.party == party || fighter.row != row) return;
  if (fighter.has(Trait::CharmsByTouch)) meet_charmer(static_cast<Enemy&>(fighter));
  touched_by(fighter);
}

void Machine::spend_star_shard(double& left, double frames) {
  // `left` is the caller's own countdown. It starts only when none is running, so more star power
  // meanwhile doesn't lengthen it; its end uses the power up.
  if (star_power && left <= 0) left = frames;
  left = timer_go(left);
  if (alarm_triggered(left)) star_power = 0;
}

void Machine::destroy() {
  if (auto* cell = static_cast<Cell*>(own_cell.get())) cell->machine_type = Cell::Free;
  // Removal for another reason leaves no debris and makes no sound, but the cell is freed all the
  // same.
  if (death_reason == DeathReason::Ordinary && cracks_on_leaving()) {
    machine_break(*this);
    play_machine_sound(sound, MachineSound::Broken);
  }
  if (curse_bound) curse_bound->remove();
  if (covers_mark) NamedKind("CellMark").create(x, y);
  if (LevelMain* level = level_main(); level && must_survive) level->death = LevelMain::ObjectiveFailed;
}

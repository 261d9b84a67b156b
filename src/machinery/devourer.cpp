/*
 * Works in two stages, told apart by roams. First come_down lowers it onto the spawner that placed
 * has found, and land removes that and clears the spot; without star power it ends there. With
 * star power it goes on to hunt through choose_target, choose_way, go and bite until roaming_timer
 * runs out, or in the minigame follows the keys with no such limit. run_sounds comes before the
 * pausing check in step, so the loops can be paused along with the machine.
 */
#include "assets.h"
#include "audio/sounds.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "hazards/kinds.h"
#include "kinds.h"
#include "level/level_main.h"
#include "runtime/input.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "steering.h"

// Comes down onto what releases monsters, saws it away and is gone. With a star shard it then roams the field for
// twenty seconds and bites all it meets. In one minigame the player steers it.
class Devourer : public Machine {
 public:
  Ref<FieldObject> spawner;  // what it was placed on
  double saw_sound_gain = 0, saw_sound_pitch = 0;
  Ref<Combatant> prey;
  double roaming_timer = 0;
  FIELDS(Machine, spawner, saw_sound_gain, saw_sound_pitch, prey, roaming_timer)

  void create() override;
  void placed(Cell*) override;
  void step() override;
  void destroy() override;
  void clean_up() override;

 private:
  static bool steered() { return level_main() && level_main()->minigame == minigame::hungry_devourer; }
  void run_sounds();
  void come_down();
  void spray();
  void land();
  void roam();
  void choose_target();
  void choose_way();
  void go();
  void follow_keys();
  void bite(double strength);
  bool within_reach(const Combatant& other) const {
    return other.party != party && other.total_height <= total_height + 48;
  }

  // Left out of FIELDS; a loop that is found not playing is started anew where it is needed.
  Playing saw_sound_ = 0, ghost_sound_ = 0, attack_sound_ = 0;
};

void Devourer::create() {
  Machine::create();
  roams = false;
  if (steered()) hp = max_hp = 2000;
  // Star power from the start makes the descent fast and lets land go on to roaming.
  star_power = steered() || machines_wander();
}

void Devourer::placed(Cell*) {
  height = 48;
  // If several are near enough, the last one visited counts. With none, spawner stays empty and
  // land has nothing to saw.
  world().each<FieldObject>(kind::Spawner, [this](FieldObject& other) {
    if (get_row(other.z) == row && std::abs(other.x - x) < 32) spawner = other;
  });
}

void Devourer::run_sounds() {
  auto hold = [&](Playing sound) {
    if (stopped) sound_pause(sound);
    else sound_resume(sound);
  };
  hold(ghost_sound_);
  if (roams || star_power) return;
  if (!sound_is_playing(saw_sound_)) saw_sound_ = sound_play(sndMetalSaw, {.loop = true, .gain = 0, .priority = 10});
  hold(saw_sound_);
  // The loop starts silent and is brought up here as come_down raises the gain, which is full
  // after 30 frames.
  sound_fade(saw_sound_, saw_sound_gain, 0);
  sound_set_pitch(saw_sound_, saw_sound_pitch);
}

void Devourer::step() {
  Machine::step();
  if (!alive()) return;
  run_sounds();
  depth = -z - 3;
  if (pausing) return;  // while it is merely unable it goes on
  if (!roams) come_down();
  else if (steered()) follow_keys();
  else roam();
}

void Devourer::come_down() {
  // From 48 this takes 87 frames, or 8 with star power. That is read on each frame, so it may also
  // come on the way down.
  height -= star_power ? 6 : 5.0 / 9;
  saw_sound_gain = std::min(saw_sound_gain + 1.0 / 30, 1.0);
  saw_sound_pitch = std::min(saw_sound_pitch + 1.0 / 30, 1.0);
  position_update(-32);
  spray();
  if (height <= 0) land();
}

void Devourer::spray() {
  if (!spawner) return;
  // A copy, so the changes below do not reach the shared particle type.
  ParticleType spark = global::partDot;
  spark.colours = {colour::orange};
  spark.speed = {3, 6};
  spark.direction = {225, 315};
  spark.life = {5, 10};
  spark.size = 0.5;
  const Emission edge{spawner->x - 24, y + 24, spawner->x + 24, y + 24, Area::Line};
  particles().burst(edge, spark, 10 * global::ParticleModifier);
  particles().burst(edge, chip({33, 49, 61}), 6 * global::ParticleModifier);
}

void Devourer::land() {
  height = 0;
  if (FieldObject* sawn = spawner.get()) {
    constexpr bool certain = true;
    // Has to come before the removal, while the place of the sawn object is still at hand.
    reward_item_create(sawn->x, sawn->z, std::max(sawn->height, 1.0), certain);
    sawn->remove();
  }
  // Ice goes wherever it lies, but a rack only in this row and closer than 64.
  world().each(kind::Ice, [](Instance& ice) { ice.remove(); });
  world().each<Combatant>(kind::WeaponRack, [this](Combatant& rack) {
    if (rack.row == row && std::abs(rack.x - x) < 64) rack.remove();
  });
  if (!star_power) {
    die(DeathReason::AtOnce);
    return remove();
  }
  if (saw_sound_) sound_die_away(saw_sound_, 0, 30);
  saw_sound_ = 0;
  sound_play(sndMuncherStart, {.priority = 10});
  roams = true;
  // Makes the first call of roam choose a way at once.
  distance_left = 0;
  moving_direction = Right;
  roaming_timer = 600;
}

void Devourer::roam() {
  invincible = true;
  if (!sound_is_playing(ghost_sound_)) ghost_sound_ = sound_play(sndMuncherGhost, {.loop = true, .priority = 10});
  choose_target();
  if (distance_left <= 0) choose_way();
  go();
  distance_left -= 4;
  bite(5);
  roaming_timer = alarm_go(roaming_timer);
  if (alarm_triggered(roaming_timer)) remove();
}

void Devourer::choose_target() {
  auto fit = [&](const Combatant& other) { return within_reach(other) && !other.invisible && other.x < 940; };
  auto distance = [&](const Combatant& other) { return point_distance(x, z, other.x, other.z); };
  // Prey is kept until it no longer fits or something strictly nearer turns up, so a tie does not
  // make it switch.
  if (prey && !fit(*prey)) prey = nullptr;
  double nearest = prey ? distance(*prey) : 1e9;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (!fit(other) || distance(other) >= nearest) return;
    prey = other;
    nearest = distance(other);
  });
}

void Devourer::choose_way() {
  // At 4 a frame this lasts 20 frames, and the way is not chosen again within them even if the
  // prey changes.
  distance_left = 80;
  int way = Right;
  if (const Combatant* target = prey.get()) {
    // The row comes first; only in the prey's own row does x decide.
    if (target->row != row) way = target->row < row ? Up : Down;
    else if (target->x <= x) way = Left;
    if (!may_go(way)) way = Right;
  } else {
    // Draws until a way is open, so at least one of them has to be.
    do way = random_whole(Right, Down);
    while (!may_go(way));
  }
  moving_direction = way;
}

void Devourer::go() {
  // Indexed by direction, in the order right, up, left, down.
  constexpr double dx[] = {4, 0, -4, 0}, dz[] = {0, -4, 0, 4};
  x += dx[moving_direction];
  z += dz[moving_direction];
  position_update(-32);
}

void Devourer::follow_keys() {
  constexpr std::pair<int, int> keys[] = {{'W', Up}, {'S', Down}, {'D', Right}, {'A', Left}};
  for (const auto& [key, way] : keys)
    if (::key_pressed(key)) {
      moving_direction = way;
      break;
    }
  // Without a key it keeps moving the way it last went.
  go();
  bite(30);
}

void Devourer::bite(double strength) {
  const Box teeth = box();
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (!within_reach(other) || other.spectral || other.row != row || !teeth.touches(other.box())) return;
    // Dealt on each frame of contact, so the 5 of a roaming one add up to 150 in 30 frames.
    other.take_damage(strength, DeathReason::AtOnce);
    if (!sound_is_playing(attack_sound_)) attack_sound_ = sound_play(sndMuncherAttack, {.priority = 10});
    if (other.dead) sound_play(sndMuncherKill, {.priority = 10});
  });
}

void Devourer::destroy() {
  Machine::destroy();
  if (saw_sound_) sound_die_away(saw_sound_, 0, 30);
  // Forgotten here so that clean_up does not cut off the sound while it fades.
  saw_sound_ = 0;
  if (steered()) steered_machine_lost();
}

void Devourer::clean_up() {
  sound_stop(saw_sound_);
  sound_stop(ghost_sound_);
}

const MachineKind kind::Devourer{{"Devourer", &kind::Machine, make<::Devourer>, {.sprite = sprDevourer}}};

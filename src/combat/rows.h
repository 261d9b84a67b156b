#pragma once

#include <memory>
#include <optional>

#include "core/monster_id.h"
#include "kind_set.h"
#include "level/level_table.h"
#include "runtime/instance.h"
#include "sound_sets.h"

class Ability;

// What stands in the rows of everything that fights. A new kind is a row; it gets a class of its own only for what no
// other does:
//   const MonsterKind kind::Zombie{{"Zombie", &kind::Enemy, make<::Zombie>, {.sprite = sprZombie}},
//                                  {.speed = -2.0 / 3}};

enum class Material : char {  // weighs damage by its type and gives the sound of a hit: damage_table
  None,
  Flesh,
  Bone,
  Stone,
  Metal,
  Soft,
  Crystal,
  Wood,
  Cloth,
  Diamond,
  Sand,
  Reflective,
  Rack
};
enum class DamageType : char { Plain, Fire, Blade, Smash, Electric };
enum class DeathReason : char {
  Held,      // nothing happens until the reason changes: a vortex still has it
  Ordinary,  // a body and a cry, cracks and a crash
  AtOnce,    // simply gone: drowned, swallowed, replaced
};
inline constexpr double instant_kill = 9223372036854774784.0;  // more than anything has

// The share of every blow that is ignored.
struct Protection {
  double walking = 0, biting = 0;  // nothing protects the dead and those that are only shown
};

// Some levels and difficulties give a monster other values; what is 0 stays. Later rows win.
struct MonsterValues {
  double hp = 0, first_hp = 0, speed = 0, damage = 1;
  Protection protection{};
  bool cold_resistance = false, runs = false, boat = false;
};
struct MonsterChange {
  LevelSet levels;
  MonsterValues values;
};

// Burns all of the other side round it, each frame.
struct BurningRow {
  enum When : char { Biting, Awake, UnderFlag };
  double damage = 0;  // 0: it doesn't burn
  When when = Biting;
  LevelSet levels{};
  double radius = 90;
  KindSet spares{};
};

struct LightRow {
  double size = 0;  // 0: none
  Colour colour;
  double ahead = 0, up = 0.5;  // pixels towards the left; share of its height
};

struct PictureSwap {
  Sprite usual, now;
};

enum class Wisps : char { None, White, Black, BlackInSmoke };  // of lost souls, round its chest

// Makes one of a monster's abilities: monsters/ability.h.
using AbilityMaker = std::function<std::unique_ptr<Ability>()>;

struct MonsterRow {
  double hp = 200;
  double first_hp = 0;  // with which it comes; 0: all of it
  double speed = 0;     // pixels a frame; below 0 towards the house
  std::vector<MonsterChange> changes{};
  Material material = Material::None;
  double attack_height = 75;  // what stands higher above the ground can't be bitten
  bool has_limbs = true;      // drawn from limbs; otherwise its sprite is shown
  bool flying = false, harmless = false, non_melee = false, monk = false;
  bool fire_resistance = false, cold_resistance = false;
  double fall_resistance = 0;  // 8848: never hurt by a fall

  // For those that monsters/humanoid.h draws and moves
  std::vector<AbilityMaker> abilities{};  // what it can besides, in the order in which they act
  double healing = 0;                     // a frame
  Protection protection{};
  BurningRow burning{};
  double drift = 0;  // pixels a frame while it bites, to the left on either side
  LightRow light{};
  Wisps wisps = Wisps::None;
  std::vector<LevelRow<std::vector<PictureSwap>>> looks{};  // other pictures for some of its limbs
  std::optional<LevelSet> absent{};                         // there it goes as soon as it comes
  int sorts = 1;                                            // it is one of so many, as its limbs marked `variant` show
  double torn_from = 0;          // health at which its body looks torn; 0: as figures.tsv has it
  const char* figure = nullptr;  // of assets/figures.tsv; none: the one of the kind's own name
  SoundSet cries{};              // one now and then, unless any of them is heard
  int first_cry = 0;             // frames; 0: drawn, 100 to 200
  int cries_every = 150;
  bool swims = false;      // up to the waist, or in a boat; the others sink as the water has it
  double swim_depth = 30;  // of the waist
  enum Boat : char {
    NoBoat,  // unless a wave gives it one
    Wooden,  // its own, which breaks when it dies
    Golden,  // which doesn't
  } boat = NoBoat;
  double body = 30;          // frames that it lies dead
  double topples = 5;        // degrees a frame, as it falls over
  Sprite death = no_sprite;  // plays instead of its falling over
  Sprite limp = no_sprite;   // its body in water; none: its own picture, or any zombie's
  bool runs = false;         // with long, quick strides
  double helmet = 0;         // health at which its armour looks whole; 0: as that piece is made
  Sprite head = no_sprite;   // missing on the first of April, and on half of them where heads of the type
  MonsterId loose_head{};    // `loose_head` crawl about by themselves
};
struct MonsterKind : Kind {
  MonsterRow row{};
};

// The same for bosses. Here, too, what is 0 stays, and later rows count on from earlier ones.
struct BossValues {
  double hp = 0, times = 1;      // health, and how many times as much of it
  double protection = 0;         // share of every blow that is ignored, until a rule of its own changes it
  bool cold_resistance = false;  // never slowed
};
struct BossChange {
  LevelSet levels;
  BossValues values;
};
struct BossRow {
  double hp = 10000;
  std::vector<BossChange> changes{};
  Material material = Material::Flesh;
  double protection = 0;
  bool cold_resistance = false, fire_resistance = false;
  bool aquatic = false;  // a creature of the water: fire does it half the harm
};
struct BossKind : Kind {
  BossRow row{};
};

// Light round a machine; no size: none. `Machine::lit` says when.
struct GlowRow {
  double size = 0;
  Colour colour;
  double strength = 1;
  bool while_unable = false;
  double reveals = 120;  // how far it shows those who hide in the dark, if the machine shines
};

// Price, material, sounds and the other attributes of a machine stand with its card: cards/card_table.h.
struct MachineRow {
  double hp = 300;
  double shoot_height = 32, shoot_range = 800, min_shoot_range = 12;  // where a target may stand: targets.cpp
  bool embedded = false;                                              // set into the ground: projectiles pass over it
  bool takes_no_star_shard = false;
  bool blast_resistance = false;
  GlowRow glow{};
};
struct MachineKind : Kind {
  MachineRow row{};
};

struct BulletRow {
  double damage = 0;  // where its firer sets none
  DamageType damage_type = DamageType::Plain;
  bool infinite_pierce = false;  // strikes every target in its way, each once
  bool keeps_striking = false;   // strikes in every frame of the overlap
  bool explosive = false;        // its own `hit` does all the harm
  bool directional = true;       // turned along its flight
  double spin = 0;               // degrees a frame, for those that aren't
  bool falls = false;            // under gravity
  double life = 0;               // frames; 0: no limit
  double shadow = 0.5;
  bool centred = false;  // its middle flies at its height: balls
};
struct BulletKind : Kind {
  BulletRow row{};
};

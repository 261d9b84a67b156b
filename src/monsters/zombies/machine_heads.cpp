// Zombies with one of the player's machines for a head. It goes on firing; none of them can groan.
#include "monsters/gun.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"

namespace {

using enum Material;

// Shared by the dispenser, tripenser, pulsenser and gatling kinds, so an edit here changes all
// four. On that level their different healths all become 15000. Objects in one file are built in
// order of definition, so this list and the next must stay above the kinds that take them.
const std::vector<MonsterChange> slow_heroes = {
    {{.levels = {0.03_lv}}, {.hp = 15000, .speed = -0.2, .cold_resistance = true}}};
// Used by three kinds. The gatling one spells out its own list because it adds a third projectile,
// so a new damage value has to be entered there as well.
const std::vector<ShotRow> arrows_and_knives = {{&kind::Arrow, 30},
                                                {.projectile = &kind::Knife, .damage = 100, .one_in = 7}};

// On level 0.03 two separate settings apply: slow_heroes replaces health and speed, while
// elsewhere replaces the shots, raising arrows from 30 to 100 and knives from 100 to 1000. The
// other kinds that share slow_heroes have no such second list and keep their ordinary damage
// there.
const MonsterKind dispenser_zombie{
    {"DispenserZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
    {.hp = 400,
     .speed = -23.0 / 60,
     .changes = slow_heroes,
     .material = Flesh,
     .abilities = {with<Gun>(
         {.shots = arrows_and_knives,
          .elsewhere = {{{.levels = {0.03_lv}},
                         {{&kind::Arrow, 100}, {.projectile = &kind::Knife, .damage = 1000, .one_in = 7}}}},
          .speed = 9,
          .muzzles = {{.x = 10, .up_to = -5, .flash = {-2, -77}}}})},
     .swims = true}};
// Three muzzles, one in its own lane and one in each lane beside it. The shots leave together, so
// one_sound keeps the noise from being played three times over.
const MonsterKind tripenser_zombie{
    {"TripenserZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
    {.hp = 500,
     .speed = -23.0 / 60,
     .changes = slow_heroes,
     .material = Flesh,
     .abilities = {with<Gun>(
         {.every = 24,
          .shots = arrows_and_knives,
          .muzzles = {{}, {.x = -12, .lane = 1, .flash = {-20, -3}}, {.x = -7, .lane = -1, .flash = {-12, 1}}},
          .one_sound = true})},
     .swims = true}};
// Has the same first and every as the gatling kind below; what sets their fire apart is burst and
// first_burst, 1 and 1 here against 3 and 7.
const MonsterKind pulsenser_zombie{
    {"PulsenserZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
    {.hp = 600,
     .speed = -23.0 / 60,
     .changes = slow_heroes,
     .material = Flesh,
     .abilities = {with<Gun>({.first = 20, .every = 20, .burst = 1, .first_burst = 1, .shots = arrows_and_knives})},
     .swims = true}};
// The crossbow row is filled in by position, unlike the knife row, so its last three values depend
// on the order of the members in ShotRow. A member added among them would shift those values
// without a word in this place.
const MonsterKind gatling_dispenser_zombie{
    {"GatlingDispenserZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
    {.hp = 400,
     .speed = -0.67,
     .changes = slow_heroes,
     .material = Flesh,
     .abilities = {with<Gun>({.first = 20,
                              .every = 20,
                              .burst = 3,
                              .first_burst = 7,
                              .shots = {{&kind::Arrow, 30},
                                        {.projectile = &kind::Knife, .damage = 100, .one_in = 7},
                                        {&kind::CrossbowBolt, 200, true, false, 31}}})},
     .swims = true}};
// Six muzzles 60 degrees apart close a full circle, so it fires behind itself and to the sides as
// well as ahead. Adding one means spacing them anew, seven at about 51 degrees. It has its own
// entry for level 0.03, with 8000 health where slow_heroes would give 15000. The empty flash is
// written out on purpose: leaving it out would take whatever default the muzzle has.
const MonsterKind beacon_zombie{{"BeaconZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
                                {.hp = 600,
                                 .speed = -2.0 / 3,
                                 .changes = {{{.levels = {0.03_lv}}, {.hp = 8000, .speed = -0.25}}},
                                 .material = Flesh,
                                 .abilities = {with<Gun>({.first = 42,
                                                          .every = 42,
                                                          .shots = {{&kind::NetherStar, 60}},
                                                          .muzzles = {{.x = 7, .direction = 60, .flash = {}},
                                                                      {.x = 7, .direction = 120, .flash = {}},
                                                                      {.x = 7, .direction = 180, .flash = {}},
                                                                      {.x = 7, .direction = 240, .flash = {}},
                                                                      {.x = 7, .direction = 300, .flash = {}},
                                                                      {.x = 7, .direction = 0, .flash = {}}}})},
                                 .swims = true}};

// Has no changes for any level, so 400 health and a speed of -0.2 hold everywhere. That speed is
// the one slow_heroes gives to the others.
const MonsterKind soul_furnace_zombie{{"SoulFurnaceZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
                                      {.hp = 400,
                                       .speed = -0.2,
                                       .material = Flesh,
                                       .abilities = {with<Gun>({.every = 40,
                                                                .shots = {{&kind::FireBall, 60}},
                                                                .speed = 14,
                                                                .height = 64,
                                                                .spread = 4,
                                                                .from_body = true,
                                                                .muzzles = {{.x = 10, .flash = {}}},
                                                                .sound = sndFire})},
                                       .swims = true}};

// Walls on legs. The double one answers whoever it has touched, even frozen or with its last breath.
const MonsterKind obsidian_zombie{{"ObsidianZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
                                  {.hp = 4000, .speed = -4.0 / 15, .material = Stone, .torn_from = 200, .swims = true}};
// Touch sets this gun off, and first = 1 makes the first answer come almost at once, with 26
// frames between later ones. It walks at the pace of the single one with more than twice its
// health, 9000 against 4000.
const MonsterKind double_obsidian_zombie{{"DoubleObsidianZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprZombie}},
                                         {.hp = 9000,
                                          .speed = -4.0 / 15,
                                          .material = Stone,
                                          .abilities = {with<Gun>({.first = 1,
                                                                   .every = 26,
                                                                   .shots = {{&kind::Danmaku, 50}},
                                                                   .height = 32,
                                                                   .spread = 4,
                                                                   .from_body = true,
                                                                   .when_touched = true,
                                                                   .sound = sndBonk3})},
                                          .torn_from = 200,
                                          .swims = true}};

}  // namespace

/*
 * Describes two chariots as rows of data that SiegeEngine runs, with no behaviour of their own.
 * Each row joins what any enemy has, such as health, speed and looks, with what an engine has:
 * whom it crushes, who rides in it and where it is manned. Both share one rule for the levels with
 * a crew.
 */
#include "level/minigames.h"
#include "siege_engine.h"

// Holds everywhere but on level 15.25 and in the puzzles on the monsters' side, so neither chariot
// is manned there.
static const LevelSet manned{.but_not = {{.levels = {15.25_lv}}, {.puzzles = {puzzle::monsters_side}}}};

// On level 15.25 it rolls at 1.6 instead of 0.4, four times as fast. Three skulls ride along, and
// the Reverser up to the hard difficulty gives way to the angry one on the hardest. The two giants
// bring it to a halt and take no harm, as `giants_take` is left at 0.
static const EngineKind hell_chariot{
    {{"HellChariot", &kind::Enemy, make<SiegeEngine>, {.sprite = sprHellChariot}},
     {.hp = 2900,
      .speed = -0.4,
      .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 4000}}, {{.levels = {15.25_lv}}, {.speed = -1.6}}},
      .material = Material::Stone,
      .looks = {{{.from_difficulty = difficulty::hardest},
                 {{sprReverserHead, sprBerserkerHead}, {sprReverseHelmet, sprDireReverseHelmet}}}},
      .cries = sounds::wither_skeleton_cries}},
    {.crushes = {.giants = KindSet("MutantZombie RedMuta")},
     .shakes_off_gravel = true,
     .spikes_cost = 2500,
     .tears_loose_from = 2,
     .rumbles = true,
     .crew = {{.type = MonsterId::Anubisand,
               .levels = {.but_not = {{.levels = {15.38_lv}}, {.minigames = {minigame::monsters_side}}}}},
              {.type = MonsterId::Reverser,
               .levels = {.to_difficulty = difficulty::hard, .but_not = {{.minigames = {minigame::monsters_side}}}}},
              {.type = MonsterId::Skull, .number = 3},
              {.type = MonsterId::AngryReverser, .levels = {.from_difficulty = difficulty::hardest}}},
     .manned = manned}};

// Light enough to cross spikes where the battle is hard.
static const EngineKind ghost_chariot{
    {{"GhostChariot", &kind::Enemy, make<SiegeEngine>, {.sprite = sprGhostChariot}},
     {.hp = 1350,
      .speed = -2.0 / 3,
      .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 2800}}, {{.levels = {15.25_lv}}, {.speed = -1.6}}},
      .material = Material::Stone,
      .light = {.size = 180, .ahead = -15, .up = 0.85},
      .wisps = Wisps::White,
      .cries = sounds::ghost_cries}},
    {.crushes = {.giants = KindSet("MutantZombie RedMuta Hostant"), .engines = KindSet("HellChariot NetherBallista")},
     .spikes_cost = 1,
     .tears_loose_from = 2,
     .trembles_from = 1400,
     .blast = 120,
     .crew = {{.type = MonsterId::Ghost, .seat = {40, -20}},
              {.type = MonsterId::Skeleton},
              {.type = MonsterId::WitherGhost, .one_in = 4, .seat = {42, -20}},
              {.type = MonsterId::GhostLeader, .one_in = 3, .seat = {40, -20}},
              {.type = MonsterId::GhostArcher, .one_in = 5, .seat = {39, -20}}},
     .manned = manned}};

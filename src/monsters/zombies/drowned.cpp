// Those that the lake sends. All of them swim.
#include "monsters/calls.h"
#include "monsters/kinds.h"
#include "monsters/ram.h"
#include "monsters/throws.h"
#include "projectiles/kinds.h"

namespace {

using enum Material;

// Shared by the two kinds that throw; the two with boats name no cries. It must stay above them,
// as globals are set up in the order they are written.
const SoundSet gurgles{sndMummy1, sndMummy2, sndMummy3};

// Like the three after it, a plain Humanoid without code of its own: what sets the four apart is
// the ability in the row, Throws for the first two, then Ram and Calls. A new drowned needs only
// another row.
const MonsterKind drowned{{"Drowned", &kind::Enemy, make<Humanoid>, {.sprite = sprDrowned1}},
                          {.hp = 600,
                           .speed = -2.0 / 3,
                           .material = Flesh,
                           .abilities = {with<Throws>({.missile = &kind::Trident})},
                           .cries = gurgles,
                           .swims = true}};

// Its hook drags machines into the water.
const MonsterKind fishing_drowned{{"FishingDrowned", &kind::Enemy, make<Humanoid>, {.sprite = sprDrowned1}},
                                  {.hp = 400,
                                   .speed = -0.43,
                                   .material = Flesh,
                                   .abilities = {with<Throws>({.missile = &kind::FishingBobber, .speed = 10})},
                                   .cries = gurgles,
                                   .swims = true}};

// The ram is the end of its boat.
const MonsterKind ship_drowned{{"ShipDrowned", &kind::Enemy, make<Humanoid>, {.sprite = sprShipDrowned}},
                               {.hp = 600,
                                .speed = -2.0 / 3,
                                .material = Flesh,
                                .abilities = {with<Ram>({.damage = 900, .afloat = 1800, .wrecked = 200})},
                                .swims = true,
                                .boat = MonsterRow::Wooden,
                                .limp = sprDrowned1}};

// The first wait is drawn from 200 to 350 and the later ones from 150 to 250, so the second call
// is due 350 to 600 after the start. No limp picture is named, unlike for the ship's: where a row
// has none, draw_sinking_body takes the monster's own sprite if that has several frames, and
// otherwise the plain zombie's.
const MonsterKind drowned_pro{
    {"DrownedPro", &kind::Enemy, make<Humanoid>, {.sprite = sprDrowned1}},
    {.hp = 500,
     .speed = -0.47,
     .material = Flesh,
     .abilities = {with<Calls>(
         {.first = {200, 350}, .then = {150, 250}, .called = {{MonsterId::TenguImp}}, .ahead = 10, .height = 2})},
     .swims = true,
     .boat = MonsterRow::Golden}};

}  // namespace

/*
 * Draws the machines that stand in a map's landscape, as many as the card count of its chapter
 * allows. draw_won_machines is the entry: it sends two rooms to functions of their own and serves
 * the others from a table, filtered by room and card count. Nothing is kept between calls; the
 * counts are read anew, and the look of the dream comes from the map passed in. Sprites are drawn
 * in the order of the code or table, so later ones cover earlier ones where they overlap.
 */
#include "assets.h"
#include "cards/card_table.h"
#include "core/progress.h"
#include "map.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

// What stands in the landscape of a map: a model of each machine that its chapter has brought.

namespace {

// Rows are filled by position and may stop early, which leaves shadow at 32 and scale at 1. A row
// that wants another scale must therefore write its shadow too, as sprGiantBowl does with 64, 2.
struct Model {
  RoomId map;
  int cards;  // stands there from so many of the chapter's cards on
  Sprite sprite;
  double x, y;
  double shadow = 32;  // so far below; 0: none
  double scale = 1;
  int frame = 0;
};
constexpr double no_shadow = 0;
// Row order is drawing order, not card order. sprStoneFenceBack, sprTeslaCoil and
// sprStoneFenceCover share the spot 1640, 1216, so the coil ends up between the two parts of the
// fence: at 6 cards it stands alone, at 7 the fence closes round it. Rows with 0 cards pass
// whatever the count is.
constexpr Model models[] = {
    {roomDavirovavurMap, 1, sprWoodenDropper, 1536, 896},
    {roomDavirovavurMap, 2, sprSpikeBlock, 1600, 928, no_shadow},
    {roomDavirovavurMap, 3, sprStoneDropper, 1504, 704},
    {roomDavirovavurMap, 8, sprGiantBowl, 1820, 990, 64, 2},
    {roomDavirovavurMap, 4, sprThunderDrum, 1760, 1088},
    {roomDavirovavurMap, 7, sprStoneFenceBack, 1640, 1216, no_shadow},
    {roomDavirovavurMap, 6, sprTeslaCoil, 1640, 1216},
    {roomDavirovavurMap, 7, sprStoneFenceCover, 1640, 1216, no_shadow},

    {roomMausoleumMap, 1, sprNoteBlock, 1516, 848},
    {roomMausoleumMap, 2, sprGravitationBomb, 1824, 844},
    {roomMausoleumMap, 3, sprDoublenser, 1012, 1100},
    {roomMausoleumMap, 4, sprDevourer, 1040, 1236},
    {roomMausoleumMap, 5, sprNecrotombstone, 2018, 1092},
    {roomMausoleumMap, 6, sprLightningOrb, 1514, 1344},
    {roomMausoleumMap, 7, sprHellFire, 1262, 1340},
    {roomMausoleumMap, 8, sprDesirePot, 2048, 944},

    {roomSeirensenMap, 1, sprGunpowderBarrel, 416, 576, 20},
    {roomSeirensenMap, 2, sprPulsenser, 496, 560},
    {roomSeirensenMap, 3, sprBeacon, 736, 368, 20},
    {roomSeirensenMap, 4, sprTripenser, 256, 640},
    {roomSeirensenMap, 5, sprWoodenFan, 672, 112, 40},
    {roomSeirensenMap, 6, sprFireWorkDispenser, 1184, 448, 40},
    {roomSeirensenMap, 7, sprElasticCloud, 832, 816, no_shadow},
    {roomSeirensenMap, 8, sprPagoda, 1440, 608, 40},

    {roomVododirorMap, 0, sprNuke, 1536, 896},
    {roomVododirorMap, 0, sprSuperFireworkDispenser, 1600, 928},
    {roomVododirorMap, 0, sprSilvenser, 1504, 1064},
    {roomVododirorMap, 0, sprBlueIce, 1820, 930, 24},
    {roomVododirorMap, 0, sprFireWorkDispenser, 1200, 600, 22},
    {roomVododirorMap, 0, sprInfectenser, 1300, 500},
    {roomVododirorMap, 0, sprGlowPowder, 1300, 495, no_shadow},
    {roomVododirorMap, 0, sprRandomDispenser, 1240, 1016},
    {roomVododirorMap, 0, sprBeacon, 1640, 750},
    {roomVododirorMap, 0, sprTripenser, 1760, 800, 20},
    {roomVododirorMap, 0, sprNetherBallista, 1440, 1016, no_shadow},
    {roomVododirorMap, 0, sprGoldenFurnace, 1140, 900},
    {roomVododirorMap, 0, sprGunpowderBarrel, 1040, 1116},
    {roomVododirorMap, 0, sprRealSmallDispenser, 1820, 830, 24},
    {roomVododirorMap, 0, sprSnipenser, 1488, 528, 22},
};

void draw_shadow(double x, double y, double scale = 1) {
  draw_sprite(sprShadow, 0, x, y, {.xscale = scale, .yscale = scale, .blend = colour::black, .alpha = 0.5});
}

// The shadow goes first so that the model covers it. It takes its size from yscale because a
// mirrored model has a negative xscale: with xscale -1 the shadow still gets scale 1. The distance
// is not scaled, so a large model needs a larger shadow value of its own.
void draw_model(Sprite sprite, double x, double y, double shadow = 32, const Look& look = {}) {
  if (shadow) draw_shadow(x, y + shadow, look.yscale);
  draw_sprite(sprite, 0, x, y, look);
}

// Eight, slanting across the meadow of the village.
void draw_village_models(int cards) {
  // The first model shows the card after these, so number 1 takes the sprite of card 5.
  constexpr int starting_cards = 4;
  // Each place lies 64 right and 32 down, each row 64 left and 32 down. Number 5 is row 1, place
  // 2: it shows card 9 at x = 128 + 1312 - 64 = 1376, y = 1056 + 64 + 32 = 1152, once cards is at
  // least 5.
  for (int row = 0; row < 3; ++row)
    for (int place = 1; place <= 3; ++place)
      if (const int number = 3 * row + place; number <= cards)
        draw_model(card_get_sprite(number + starting_cards), 64 * place + 1312 - 64 * row,
                   1056 + 32 * place + 32 * row);
}

// Its piston reaches for the sky while the dream is a good one.
void draw_raised_piston() {
  draw_model(sprPistenserLowerPillar, 1398, 1039);
  // Twelve pieces, 16 apart, run from y 1040 up to 864. The pillars and the head are drawn
  // afterwards and so lie over the ends of the arm.
  for (int part = 0; part < 12; ++part) draw_sprite(sprPistenserArm, 0, 1395, 1040 - 16 * part);
  draw_sprite(sprPistenserLowerPillar, 1, 1398, 1039);
  draw_sprite(sprPistenserUpperPillar, 0, 1398, 870);
  draw_sprite(sprPistenserHead, 0, 1398, 870);
}

void draw_dream(int cards, bool nightmare) {
  // The flag serves as frame number: 0 for the good dream, 1 for the nightmare.
  const int look = nightmare;
  draw_sprite(sprSleepingDispenser, look, 352, 2144);
  draw_sprite(sprDreamBubble, look, 470, 2081, {.xscale = 0.25, .yscale = 0.25});
  draw_sprite(sprDreamBubble, look, 488, 1993, {.xscale = 0.5, .yscale = 0.5});
  draw_sprite(sprDreamBubble, look, 514, 1853);
  // The one around the land would show the pixels of its rim
  draw_ellipse({22, 198, 2434, 1722}, {.colour = nightmare ? Colour(90, 12, 28) : Colour(228, 248, 250)});
  draw_sprite(bgDreamlandMap, look, 800, 600);

  if (cards >= 1) draw_sprite(sprLilyPad, 0, 1930, 1345);
  if (cards >= 3) draw_sprite(sprGravityBlock, 0, 1103, 1236);
  if (cards >= 4) {
    draw_shadow(2055, 1327);
    draw_sprite_part(sprVortexHopper, 0, {0, 0, 64, 40}, 2023, 1287);
  }
  // Both looks bring these three machines at the same card counts, only in other places. Here they
  // are drawn from the upper one to the lower, so that the nearer covers the one behind.
  if (nightmare) {
    if (cards >= 6) draw_model(sprTotenser, 1568, 1344);
    if (cards >= 5) draw_model(sprPistenser, 1520, 1376);
    if (cards >= 2) draw_model(sprDrivenser, 1472, 1408);
  } else {
    if (cards >= 2) draw_model(sprDrivenser, 1478, 866, 32, {.xscale = -1});
    if (cards >= 5) draw_raised_piston();
    if (cards >= 6) draw_model(sprTotenser, 1536, 832);
  }
  if (cards >= 7) draw_model(sprDreamCrystal, 2048, 1184);
  if (cards >= 8) draw_sprite(sprDreamSilk, 0, 448, 2208);
}

}  // namespace

void draw_won_machines(const Map& map) {
  const RoomId room = world().room();
  if (room == roomHalloweenMap) return draw_village_models(get_chapter_cards(1));
  if (room == roomDreamlandMap) return draw_dream(get_chapter_cards(2), map.nightmare);
  // A room not named here counts as 0 cards, so just the table's rows with 0 cards can appear in
  // it.
  const int cards = room == roomDavirovavurMap ? get_chapter_cards(3)
                    : room == roomMausoleumMap ? get_chapter_cards(4)
                    : room == roomSeirensenMap ? get_chapter_cards(5)
                                               : 0;
  for (const Model& model : models)
    if (model.map == room && model.cards <= cards)
      draw_model(model.sprite, model.x, model.y, model.shadow, {.xscale = model.scale, .yscale = model.scale});
  if (room == roomDavirovavurMap && cards >= 5) {  // hangs from the upper edge, as everything there
    // Drawn without draw_model, which would hand the yscale of -1 to the shadow as well.
    draw_shadow(1632, 926);
    draw_sprite(sprGoldenApple, 0, 1632, 32, {.yscale = -1});
  }
}

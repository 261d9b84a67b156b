#include "assets.h"
#include "core/progress.h"
#include "entry_book.h"

namespace {

template <int chapter, int level>
bool reached() {
  return get_next_level(chapter) >= level;
}
bool tomb_was_visited() {
  return reached<4, 1>() && global::MausoleumVisited;
}

constexpr double whole = 0;
constexpr Book::Place below_photograph{.name_y = 320, .text_y = 350};
constexpr Book::Place on_the_poster{.name_x = 600, .name_y = 71, .text_x = 440, .text_y = 102};

// A photograph hangs where others have their words.
Entry photograph(bool (*found)(), Sprite picture, const IconPart& icon) {
  return {found, {{picture, 460, 50}}, {icon}, below_photograph};
}
// Each chapter's sweets are a frame of one picture.
Entry sweets(bool (*found)(), int frame) {
  return {found, {{sprStarShard, 580, 176, frame}}, {{sprStarShard, frame, 0, 0, whole}}};
}

const std::vector<Entry> things = {
    {always_known, {{sprFurnaceCart}}, {{sprFurnaceCart, 0, 0, 0, whole}}},
    {always_known, {{sprMine, 564, 144}}, {{sprMine, 0, 0, 0, whole}}},
    {always_known, {{sprPumpkinWagon}}, {{sprPumpkinWagon, 0, 0, 0, whole}}},
    sweets(always_known, 0),
    {always_known, {{sprCoffinRoom, 580, 192}, {sprCoffinLid, 580, 192}}, {{sprCoffinRoom}, {sprCoffinLid}}},
    {always_known, {{sprZombie, 581, 186}, {sprCoffinLid, 565, 192}}, {{sprZombie}, {sprCoffinLid}}},
    {always_known, {{sprAlmanac}}, {{sprAlmanac, 0, 0, 0, whole}}},
    photograph([] { return global::FrankensteinFound != 0; }, sprFrankPhoto, {sprFrankHead}),
    {reached<1, 12>, {{sprDreamKey, 580, 128}}, {{sprDreamKey, 0, 0, 0, whole}}},
    {reached<2, 2>, {{sprRainbowCat, 580, 128}}, {{sprRainbowCat, 0, 0, 0, whole}}},

    {reached<2, 2>,
     {{sprBoat, 580, 186}, {sprZombie, 580, 186}, {sprBoat, 580, 186, 1}},
     {{sprBoat, 0, 0, 40}, {sprZombie, 0, 0, 40}, {sprBoat, 1, 0, 40}}},
    sweets(reached<2, 2>, 1),
    {reached<2, 3>,
     {{sprBlindness, 460, 50, 0, 0.46, {139, 16, 695, 572}}},
     {{sprBlindness, 0, 139, 16, 550}},
     below_photograph},
    photograph(reached<2, 4>, sprBlockIncident, {sprBlockIncidentIcon, 2, 0, 0, whole}),
    {[] { return global::StoreFound == 1; }, {{sprEnderChest, 580, 128}}, {{sprEnderChest, 0, 0, 0, whole}}},
    {reached<2, 9>, {{sprRainbowCat, 580, 128, 1}}, {{sprRainbowCat, 1, 0, 0, whole}}},
    photograph(reached<2, 11>, sprNightmarePhoto, {sprNightmare, 0, 4}),
    {[] { return global::KourindouFound != 0; },
     {{sprMissingOfRinnosuke, 422, 64, 0, 0.93}},
     {{sprMissingOfRinnosukeIcon}},
     on_the_poster},
    {reached<3, 2>, {{sprSkullChariot}}, {{sprSkullChariot, 0, 0, 0, whole}}},
    sweets(reached<3, 2>, 2),

    {reached<3, 2>, {{sprReverseSatellite, 581, 146}}, {{sprReverseSatellite, 0, 9, 18}}},
    {[] { return global::ClearedCrushers >= 1; }, {{sprRumourCandleIcon}}, {{sprRumourCandleIcon, 0, 0, 0, whole}}},
    photograph(reached<3, 12>, sprWitherPhoto, {sprWither, 0, 32, 16}),
    {tomb_was_visited, {{sprBallista}}, {{sprBallista, 0, 0, 0, whole}}},
    {tomb_was_visited,
     {{sprSpawnerBack}, {sprSpawnerZombie}, {sprSpawnerCover}},
     {{sprSpawnerBack, 0, 0, 0, whole}, {sprSpawnerZombie, 0, 0, 0, whole}, {sprSpawnerCover, 0, 0, 0, whole}}},
    sweets(tomb_was_visited, 3),
    {reached<4, 9>, {{sprNewspaperTheif, 460, 50, 0, 0.32}}, {{sprNewspaperTheifIcon}}, below_photograph, true},
};

}  // namespace

static const EntryBookKind book{{"OtherBook", nullptr, make<EntryBook>, {.shape = empty_shape}},
                                things,
                                kind::OtherButton,
                                global::OtherName,
                                global::OtherDescription};

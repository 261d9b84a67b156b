/*
 * Lists the things of the almanac and makes the book that shows them, with EntryBook doing the
 * work. A row gives the test, the pictures and, where needed, the pieces of the icon, a place for
 * the words and whether it can be read. Its position fixes the button's cell and the texts, so a
 * new row in the middle would shift the later ones.
 */
#include "assets.h"
#include "core/found.h"
#include "entry_book.h"

namespace {

constexpr Book::Place below_photograph{.name_y = 320, .text_y = 350};
// These words lie over the picture, since EntryBook::draw paints them last.
constexpr Book::Place on_the_poster{.name_x = 600, .name_y = 71, .text_x = 440, .text_y = 102};

// A photograph hangs where others have their words.
Entry photograph(bool (*found)(), Sprite picture, const IconPart& icon) {
  return {found, {{picture, 460, 50}}, {icon}, below_photograph};
}
// Each chapter's sweets are a frame of one picture.
Entry sweets(bool (*found)(), int frame) { return {found, {{sprStarShard, 580, 176, frame}}}; }

// Later pictures cover earlier ones: the zombie sits between frames 0 and 1 of the boat. Mind the
// order of the numbers: a picture has x, y, frame, scale, but a piece of an icon has frame, left,
// top, size, so {sprBoat, 1, 0, 40} is frame 1 cut from 40 down. Rows without pieces get their
// pictures fitted whole to the button.
const std::vector<Entry> things = {
    {always, {{sprFurnaceCart}}},
    {always, {{sprMine, 564, 144}}},
    {always, {{sprPumpkinWagon}}},
    sweets(always, 0),
    {always, {{sprCoffinRoom, 580, 192}, {sprCoffinLid, 580, 192}}, {{sprCoffinRoom}, {sprCoffinLid}}},
    {always, {{sprZombie, 581, 186}, {sprCoffinLid, 565, 192}}, {{sprZombie}, {sprCoffinLid}}},
    {always, {{sprAlmanac}}},
    photograph(seen<global::FrankensteinFound>, sprFrankPhoto, {sprFrankHead}),
    {reached<1, 12>, {{sprDreamKey, 580, 128}}},
    {reached<2, 2>, {{sprRainbowCat, 580, 128}}},

    {reached<2, 2>,
     {{sprBoat, 580, 186}, {sprZombie, 580, 186}, {sprBoat, 580, 186, 1}},
     {{sprBoat, 0, 0, 40}, {sprZombie, 0, 0, 40}, {sprBoat, 1, 0, 40}}},
    sweets(reached<2, 2>, 1),
    {reached<2, 3>,
     {{sprBlindness, 460, 50, 0, 0.46, {139, 16, 695, 572}}},
     {{sprBlindness, 0, 139, 16, 550}},
     below_photograph},
    photograph(reached<2, 4>, sprBlockIncident, {sprBlockIncidentIcon, 2, 0, 0, 64}),
    {seen<global::StoreFound>, {{sprEnderChest, 580, 128}}},
    {reached<2, 9>, {{sprRainbowCat, 580, 128, 1}}},
    photograph(reached<2, 11>, sprNightmarePhoto, {sprNightmare, 0, 4}),
    {seen<global::SecondStoreFound>,
     {{sprMissingOfRinnosuke, 422, 64, 0, 0.93}},
     {{sprMissingOfRinnosukeIcon}},
     on_the_poster},
    {reached<3, 2>, {{sprSkullChariot}}},
    sweets(reached<3, 2>, 2),

    {reached<3, 2>, {{sprReverseSatellite, 581, 146}}, {{sprReverseSatellite, 0, 9, 18}}},
    {seen<global::ClearedCrushers>, {{sprRumourCandleIcon}}},
    photograph(reached<3, 12>, sprWitherPhoto, {sprWither, 0, 32, 16}),
    {seen<global::MausoleumVisited>, {{sprBallista}}},
    {seen<global::MausoleumVisited>, {{sprSpawnerBack}, {sprSpawnerZombie}, {sprSpawnerCover}}},
    sweets(seen<global::MausoleumVisited>, 3),
    {reached<4, 9>, {{sprNewspaperTheif, 460, 50, 0, 0.32}}, {{sprNewspaperTheifIcon}}, below_photograph, true},
};

}  // namespace

// Keeps references to the table and the texts, not copies, so these must last as long as it does.
static const EntryBookKind book{{"OtherBook", nullptr, make<EntryBook>, {.shape = empty_shape}},
                                things,
                                kind::OtherButton,
                                global::OtherName,
                                global::OtherDescription};

/*
 * Turns the current wave into guests on cells. Two sources are asked about the same situation, the
 * schedules here and the level's own landings. Each entry that fits goes to bring_to_cells, which
 * draws colour, row and column for every single guest and calls the summon function for its sort.
 */
#include "cell_guests.h"
#include "level/level_main.h"
#include "runtime/random.h"

// Saucers and ghosts that come onto the field, wave by wave.

namespace {

const std::vector<LevelRange> saucer_levels = {0.15_lv, 5.06_lv, 6.24_lv}, fleet_levels = {5.11_lv, 5.15_lv, 15.16_lv};
constexpr auto Saucers = CellGuests::Saucers, SlimeSaucers = CellGuests::SlimeSaucers;

// Whatever holds for a wave adds up.
const EveryMatch<CellGuests> schedules{
    {{.levels = saucer_levels, .from_wave = 3, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .from_wave = 7, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .from_wave = 12, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .waves = {15}}, {Saucers, 8}},
    {{.levels = saucer_levels, .from_wave = 19, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .from_wave = 25, .to_wave = 39}, {Saucers}},
    {{.levels = saucer_levels, .waves = {25}}, {Saucers, 5}},
    {{.levels = saucer_levels, .waves = {30}}, {Saucers, 14}},

    {{.levels = fleet_levels, .from_wave = 4, .to_wave = 39, .but_not = {{.waves = {5, 15}}}}, {Saucers}},
    {{.levels = fleet_levels, .from_wave = 11, .to_wave = 39, .but_not = {{.waves = {15}}}}, {Saucers}},
    {{.levels = fleet_levels, .from_wave = 6, .to_wave = 39}, {Saucers}},
    {{.levels = fleet_levels, .from_wave = 21, .to_wave = 39}, {Saucers, 2}},
    {{.levels = fleet_levels, .waves = {5}}, {SlimeSaucers, 1, {8, 9}}},
    {{.levels = fleet_levels, .waves = {15}}, {SlimeSaucers, 3, {7, 9}}},
    {{.levels = fleet_levels, .waves = {21, 23, 25, 27, 29, 31, 33, 35, 37, 39, 41, 43, 45}}, {SlimeSaucers}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {1, 1}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {2, 2}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {3, 3}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {4, 4}}},
    {{.levels = fleet_levels, .waves = {28}}, {SlimeSaucers, 1, {9, 9}, {5, 5}}},
    {{.levels = fleet_levels, .waves = {30}}, {Saucers, 9}},
};

// Both ends belong to the span, so {9, 9} fixes the column. At wave 28 the fleet levels use this
// to line column 9 with slime saucers from row 1 to 5.
int draw(const CellGuests::Span& span) { return random_whole(span.from, span.to); }

}  // namespace

// A span whose end is 0 counts as not given, and the usual one takes its place. The usual columns
// are indexed by who, so their order must match that enum.
void bring_to_cells(const CellGuests& guests) {
  constexpr CellGuests::Span usual_columns[] = {{2, 8}, {6, 9}, {6, 9}, {3, 9}};
  const CellGuests::Span all_rows{1, level_main()->row_count},
      usual_rows = guests.who == CellGuests::SlimeSaucers ? CellGuests::Span{2, 4} : all_rows;
  for (int i = 0; i < guests.count; ++i) {
    const CellGuest guest{.colour = choose({1, 2, 3}),
                          .row = draw(guests.rows.to ? guests.rows : usual_rows),
                          .column = draw(guests.columns.to ? guests.columns : usual_columns[guests.who]),
                          .kind = guests.who == CellGuests::Saucers ? CellGuest::WithZombies : CellGuest::WithSlimes};
    // Both sorts of saucer go through summon_ufo and are told apart there by the guest's kind.
    if (guests.who == CellGuests::Ghosts) summon_ghost(guest);
    else if (guests.who == CellGuests::GloomGhosts) summon_gloom_ghost(guest);
    else summon_ufo(guest);
  }
}

void bring_scheduled_guests() {
  const Situation now = situation();
  // Every fitting row is used, not just the first: at wave 15 on the saucer levels the rows from
  // waves 3, 7 and 12 come on top of the row of 8.
  schedules.each(now, bring_to_cells);
  for (const Landing& landing : this_level().landings)
    if (landing.waves.hold(now.wave)) bring_to_cells(landing.guests);
}

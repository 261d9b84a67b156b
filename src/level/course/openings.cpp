/*
 * Opens the battle, or a lesson in its place. open_stage first asks starts_lesson, and if that
 * shows the lesson box, cards and waves are left untouched. Otherwise it frees the cards, opens
 * the waves and starts either the dance or the battle music, which comes from the level's row or
 * from the table here.
 */
#include "audio/music.h"
#include "core/progress.h"
#include "level/camera.h"
#include "level/dance.h"
#include "level/enemy_controller.h"
#include "level/hud/text_box.h"
#include "level/level_table.h"
#include "level/levels.h"
#include "level/named_kind.h"
#include "phases.h"

// How a battle opens: its music, the cards, the waves. A few levels have a lesson first.

namespace {

// Also the fallback of the search below, for a battlefield that no row matches.
constexpr Stream as_it_was = 0;

// By battlefield and by part of a chapter; what a level has for itself stands in its row.
const LastMatch<Stream> battle_music{
    {{.stages = {stage::home}}, global::mscDay},

    {{.stages = {stage::village}}, global::mscHalloween},
    {{.stages = {stage::village}, .minigames = {minigame::storm}}, global::mscMinigame1},

    {{.stages = {stage::dream}}, global::mscDreamland},
    {{.stages = {stage::dream}, .minigames = {minigame::pearl}}, global::mscMinigame1},

    {{.stages = {stage::castle, stage::garden, stage::dance_hall}}, global::mscDavirovavur},

    {{.stages = {stage::tomb}}, global::mscMausoleum},
    {{.stages = {stage::forecourt}}, global::mscMausoleumDay},

    {{.stages = {stage::ship}}, global::mscSeirensen},
    {{.levels = {{5.12_lv, 5.14_lv}, {5.16_lv, 5.17_lv}, 15.22_lv}, .stages = {stage::ship}},
     global::mscSeirensenNight},

    {{.stages = {stage::temple}}, global::mscVododiror},
    {{.levels = {{6.24_lv, 6.25_lv}}, .stages = {stage::temple}}, global::mscVododirorExtra},
    {{.levels = {{6.08_lv, 6.10_lv}, 6.14_lv, {6.16_lv, 6.17_lv}, 13.09_lv, 15.34_lv, 15.41_lv, 16.08_lv},
      .stages = {stage::temple}},
     global::mscVododiror2},
    {{.levels = {{6.01_lv, 6.03_lv}, 6.12_lv, 13.07_lv, 16.06_lv}, .stages = {stage::temple}}, global::mscVododiror4},
    {{.stages = {stage::temple}, .puzzles = {puzzle::monsters_side}}, global::mscVododiror1},

    {{.stages = {stage::mountain}}, global::mscFengshenlu2},
    {{.levels = {{7.07_lv, 7.10_lv}, 16.10_lv}, .stages = {stage::mountain}}, global::mscSanctuary},
    {{.levels = {{7.12_lv, 7.13_lv}}, .stages = {stage::mountain}}, global::mscPiratesea},
    {{.levels = {{7.18_lv, 7.19_lv}}, .stages = {stage::mountain}}, as_it_was},

    {{.stages = {stage::courtyard}}, global::mscEternityHouse},
    {{.stages = {stage::library}}, global::mscLibrary},
    {{.levels = {9.15_lv, {9.18_lv, 9.19_lv}}, .stages = {stage::courtyard, stage::library}}, as_it_was},

    {{.minigames = {minigame::brains_in_vats}}, as_it_was},
};

void play_battle_music(const LevelMain& level) {
  // The level's own stream wins over the table. The swap for a nightmare comes after this choice,
  // so it applies to mscDreamland from either source.
  const Stream own = this_level().music, music = own ? own : battle_music.find(situation(), as_it_was);
  music_play(music == global::mscDreamland && level.nightmare ? global::mscRepentant : music);
}

// The monsters come to the beat, so the waves stay closed. The song begins when the first of them is on its way.
void start_dance(LevelMain& level) {
  // The old song stops at once, and dance_lead sets how long the silence lasts before the new one.
  music_stop(global::music);
  level.dancing_started = true;
  level.dancing_music_timer = dance_lead;
  world().create(kind::FlagMeter, 624, world().view.y + 560);
  if (EnemyController* waves = enemy_controller()) {
    waves->open = false;
    waves->run_rhythm_chart();
  }
}

// The prologue and two more levels teach before they open.
bool starts_lesson(LevelMain& level) {
  // Home levels after 0.00 skip the prologue this way. Level 0.00 is taught while its branch is 0;
  // the end of the lesson sets it to 1, and the next opening passes this test.
  if (level.stage == stage::home && global::level > 0_lv) level.branch = 1;
  if (level.stage == stage::home && level.branch == 0) {
    play_battle_music(level);
    show_text_box(TextBox::Lesson);
    level.energy = 150;
    return true;
  }
  // end_lesson stores the matching found flag, so these two levels are not taught again. The box
  // is not asked for unless one of the lessons is due.
  return (star_shard_unknown() || drive_unknown()) && show_text_box(TextBox::Lesson);
}

const LevelSet cards_stay_closed{.levels = {0.15_lv, 0.18_lv, 5.20_lv, 14.10_lv, 14.13_lv, 15.07_lv, 15.12_lv},
                                 .stages = {stage::home}};

}  // namespace

void open_stage(LevelMain& level) {
  if (starts_lesson(level)) return;
  // On the other levels the cards keep the allowed_now they have.
  if (!cards_stay_closed.hold(situation())) NamedKind("Card").set("allowed_now", int64_t(1));
  // Has to come before start_dance, which closes the waves again for its chart.
  if (EnemyController* waves = enemy_controller()) waves->open = true;
  if (level.puzzle == puzzle::dance) start_dance(level);
  else play_battle_music(level);

  // Lets go of a machine that may have been placed with pausable 0; the mallet below is released
  // in the same way.
  if (global::level == 14.13_lv) NamedKind("SuperFireWorkDispenser").set("pausable", int64_t(1));
  if (this_level().boss.kind == "MiracleMallet") {
    NamedKind("MiracleMallet").set("pausable", int64_t(1));
    NamedKind("MiracleMallet").set("action_type", int64_t(2));  // it floats
  }
}

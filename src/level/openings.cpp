/*
 * Starts a battle once its stage is ready. open_stage first asks whether a lesson has to be shown,
 * and if so leaves cards, waves and the rest untouched. Otherwise it releases the cards, opens the
 * waves and starts either the dance or the battle music, which is looked up by stage, level,
 * minigame and puzzle. Special settings for two levels come last.
 */
#include "audio/music.h"
#include "camera.h"
#include "core/progress.h"
#include "dance.h"
#include "enemy_controller.h"
#include "level_table.h"
#include "named_kind.h"
#include "phases.h"
#include "text_box.h"

// How a battle opens: its music, the cards, the waves. A few levels have a lesson first.

namespace {

// Serves for rows that name no track and also as the answer when no row matches; play_battle_music
// hands it to music_play like any other stream.
constexpr Stream as_it_was = 0;

// First each battlefield's own music, then that of single levels.
const LastMatch<Stream> battle_music{
    {{.stages = {stage::home}}, global::mscDay},
    {{.levels = {0.03_lv, 0.15_lv, 5.20_lv, 14.10_lv, 14.13_lv, 15.07_lv, 15.12_lv}, .stages = {stage::home}},
     global::mscMinigame2_},
    {{.levels = {14.12_lv}, .stages = {stage::home}}, global::mscHigh_wind},
    {{.levels = {0.18_lv}, .stages = {stage::home}}, global::mscMinigame4},

    {{.stages = {stage::village}}, global::mscHalloween},
    {{.stages = {stage::village}, .minigames = {minigame::storm}}, global::mscMinigame1},
    {{.levels = {1.11_lv, 14.03_lv}, .stages = {stage::village}}, global::mscMinigame2_},
    {{.levels = {1.15_lv, 14.17_lv}, .stages = {stage::village}}, global::mscHalloweenExtra},
    {{.levels = {14.64_lv, 17.18_lv}, .stages = {stage::village}}, global::mscKeai},
    {{.levels = {15.46_lv}, .stages = {stage::village}}, global::mscMinigame4},

    {{.stages = {stage::dream}}, global::mscDreamland},
    {{.stages = {stage::dream}, .minigames = {minigame::pearl}}, global::mscMinigame1},
    {{.levels = {14.13_lv, 15.17_lv}, .stages = {stage::dream}}, global::mscMinigame1},
    {{.levels = {2.11_lv, 15.19_lv}, .stages = {stage::dream}}, global::mscSacrificial},
    {{.levels = {2.15_lv, 14.18_lv}, .stages = {stage::dream}}, global::mscAttheSpeedofLight},
    {{.levels = {15.20_lv}, .stages = {stage::dream}}, global::mscIdoratrize},
    {{.levels = {14.07_lv}, .stages = {stage::dream}}, global::mscDreamlandNight},
    {{.levels = {15.05_lv}, .stages = {stage::dream}}, global::mscFengshenluFinal},
    {{.levels = {18.11_lv}, .stages = {stage::dream}}, global::mscFengshenlu2},
    {{.levels = {15.14_lv, 15.23_lv}, .stages = {stage::dream}}, global::mscBoss},
    {{.levels = {15.13_lv}, .stages = {stage::dream}}, global::mscMinigame4},
    {{.levels = {14.49_lv, 16.11_lv}, .stages = {stage::dream}}, global::mscKeai},

    {{.stages = {stage::castle, stage::garden, stage::dance_hall}}, global::mscDavirovavur},
    {{.levels = {3.11_lv, 15.39_lv}, .stages = {stage::castle, stage::garden}}, global::mscDavirovavurFinal},
    {{.levels = {15.02_lv}, .stages = {stage::castle, stage::garden}}, global::mscDungeon},
    {{.levels = {15.18_lv}, .stages = {stage::castle, stage::garden}}, global::mscMinigame1},
    {{.levels = {3.15_lv, 14.19_lv}, .stages = {stage::castle, stage::garden}}, global::mscScourgeoftheUniverse},
    {{.levels = {15.04_lv, 15.15_lv}, .stages = {stage::castle, stage::garden}}, global::mscGardenoftheSun},
    {{.levels = {3.18_lv}, .stages = {stage::castle}}, global::mscEnsembleofFools},

    {{.stages = {stage::tomb}}, global::mscMausoleum},
    {{.stages = {stage::forecourt}}, global::mscMausoleumDay},
    {{.levels = {4.11_lv, 15.38_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscMausoleumFinal},
    {{.levels = {4.15_lv, 14.20_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscMausoleumExtra},
    {{.levels = {2.16_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscMachinery},
    {{.levels = {15.09_lv, 15.10_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscKeai},
    {{.levels = {15.08_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscMinigameBounce},
    {{.levels = {15.21_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscAelice},
    {{.levels = {15.43_lv}, .stages = {stage::tomb, stage::forecourt}}, global::mscMinigame1},

    {{.stages = {stage::ship}}, global::mscSeirensen},
    {{.levels = {5.11_lv, 5.18_lv, 15.11_lv}, .stages = {stage::ship}}, global::mscUFORomance},
    {{.levels = {14.21_lv}, .stages = {stage::ship}}, global::mscMausoleumExtra},
    {{.levels = {5.19_lv}, .stages = {stage::ship}}, global::mscMinigame1},
    {{.levels = {5.06_lv}, .stages = {stage::ship}}, global::mscMinigame3},
    {{.levels = {5.15_lv, 15.16_lv}, .stages = {stage::ship}}, global::mscUFO},
    {{.levels = {{5.12_lv, 5.14_lv}, {5.16_lv, 5.17_lv}, 15.22_lv}, .stages = {stage::ship}},
     global::mscSeirensenNight},

    {{.stages = {stage::temple}}, global::mscVododiror},
    {{.levels = {6.15_lv, 15.06_lv}, .stages = {stage::temple}}, global::mscVododiror3},
    {{.levels = {{6.24_lv, 6.25_lv}}, .stages = {stage::temple}}, global::mscVododirorExtra},
    {{.levels = {15.42_lv}, .stages = {stage::temple}}, global::mscKoishi},
    {{.levels = {{6.08_lv, 6.10_lv}, 6.14_lv, {6.16_lv, 6.17_lv}, 13.09_lv, 15.34_lv, 15.41_lv, 16.08_lv},
      .stages = {stage::temple}},
     global::mscVododiror2},
    {{.levels = {{6.01_lv, 6.03_lv}, 6.12_lv, 13.07_lv, 16.06_lv}, .stages = {stage::temple}}, global::mscVododiror4},
    {{.levels = {6.11_lv, 6.18_lv, 15.27_lv, 15.37_lv}, .stages = {stage::temple}}, global::mscVododirorFinal},
    {{.levels = {6.22_lv, 15.21_lv}, .stages = {stage::temple}}, global::mscAelice},
    {{.levels = {6.19_lv, 15.25_lv}, .stages = {stage::temple}}, global::mscVododiror5},
    {{.levels = {6.21_lv, 15.32_lv}, .stages = {stage::temple}}, global::mscMinigame1},
    {{.stages = {stage::temple}, .puzzles = {puzzle::monsters_side}}, global::mscVododiror1},

    {{.stages = {stage::mountain}}, global::mscFengshenlu2},
    {{.levels = {{7.07_lv, 7.10_lv}, 16.10_lv}, .stages = {stage::mountain}}, global::mscSanctuary},
    {{.levels = {7.11_lv, 15.01_lv}, .stages = {stage::mountain}}, global::mscFengshenlu},
    {{.levels = {15.36_lv}, .stages = {stage::mountain}}, global::mscBeach},
    {{.levels = {7.15_lv}, .stages = {stage::mountain}}, global::mscFengshenluFinal},
    {{.levels = {7.06_lv}, .stages = {stage::mountain}}, global::mscHuanxiangxiang},
    {{.levels = {{7.12_lv, 7.13_lv}}, .stages = {stage::mountain}}, global::mscPiratesea},
    {{.levels = {7.14_lv}, .stages = {stage::mountain}}, global::mscPirateSeaNight},
    {{.levels = {{7.18_lv, 7.19_lv}}, .stages = {stage::mountain}}, as_it_was},

    {{.stages = {stage::courtyard}}, global::mscEternityHouse},
    {{.stages = {stage::library}}, global::mscLibrary},
    {{.levels = {9.15_lv, {9.18_lv, 9.19_lv}}, .stages = {stage::courtyard, stage::library}}, as_it_was},
    {{.levels = {15.08_lv}, .stages = {stage::courtyard, stage::library}}, global::mscMinigameBounce},
    {{.levels = {9.11_lv, 15.05_lv}, .stages = {stage::courtyard, stage::library}}, global::mscEternityHouseFinal},
    {{.levels = {9.06_lv}, .stages = {stage::courtyard, stage::library}}, global::mscDreamlandNight},
    {{.levels = {15.47_lv}, .stages = {stage::library}}, global::mscMinigame1},

    {{.minigames = {minigame::brains_in_vats}}, as_it_was},
};

void play_battle_music(const LevelMain& level) {
  const Stream music = battle_music.find(situation(), as_it_was);
  // The nightmare swaps one track for another by comparing the result, not the stage. A dream
  // level with a track of its own therefore keeps it in the nightmare too.
  music_play(music == global::mscDreamland && level.nightmare ? global::mscRepentant : music);
}

// The monsters come to the beat, so the waves stay closed. The song begins when the first of them is on its way.
void start_dance(LevelMain& level) {
  // Silences what is playing, since this path does not go through play_battle_music; the song is
  // left to the timer set below, which begins at dance_lead.
  music_stop(global::music);
  level.dancing_started = true;
  level.dancing_music_timer = dance_lead;
  // The height is counted from the top of the camera's view, so the meter lands at the same place
  // on the screen wherever the view stands at this moment.
  world().create(kind::FlagMeter, 624, world().view.y + 560);
  if (EnemyController* waves = enemy_controller()) {
    // Takes back the opening that open_stage has just done, so this function must run after it.
    // The monsters come from the rhythm chart instead.
    waves->open = false;
    waves->run_rhythm_chart();
  }
}

// The prologue and two more levels teach before they open.
bool starts_lesson(LevelMain& level) {
  // At home, any level after the first is put on branch 1 before the next test. That leaves the
  // lesson below to level 0 while it is on branch 0; 0.01 can never enter it.
  if (level.stage == stage::home && global::level > 0_lv) level.branch = 1;
  if (level.stage == stage::home && level.branch == 0) {
    // The music has to start here, because open_stage returns as soon as this function says true
    // and does not reach its own call.
    play_battle_music(level);
    show_text_box(TextBox::Lesson);
    level.energy = 150;
    return true;
  }
  // The box is asked for only if one of the two checks holds. Its result is passed on: when
  // show_text_box returns false, no lesson counts as started and the stage opens at once. No music
  // is started on this way.
  return (star_shard_unknown() || drive_unknown()) && show_text_box(TextBox::Lesson);
}

// Level and stage must both fit, so 15.07 on another stage would have its cards released as usual.
const LevelSet cards_stay_closed{
    .levels = {0.15_lv, 0.18_lv, 5.20_lv, 14.10_lv, 14.13_lv, 15.07_lv, 15.12_lv}, .stages = {stage::home}};

}  // namespace

// The order matters: the lesson check sets the branch and may end the call, and the waves are
// opened before start_dance, which closes them again.
void open_stage(LevelMain& level) {
  if (starts_lesson(level)) return;
  // Reaches the cards that exist at this moment; one created later does not get the value from
  // here. int64_t is written out so that the Value holds an integer of that type.
  if (!cards_stay_closed.hold(situation())) NamedKind("Card").set("Sable", int64_t(1));
  // A stage without an EnemyController is allowed and simply has no waves to open.
  if (EnemyController* waves = enemy_controller()) waves->open = true;
  if (level.puzzle == puzzle::dance) start_dance(level);
  else play_battle_music(level);

  // Like the mallets below, these dispensers must already stand on the field, since set goes
  // through existing instances and remembers nothing for new ones.
  if (global::level == 14.13_lv) NamedKind("SuperFireWorkDispenser").set("pausable", int64_t(1));
  if (global::level == 3.18_lv) {
    NamedKind("MiracleMallet").set("pausable", int64_t(1));
    NamedKind("MiracleMallet").set("action_type", int64_t(2));  // it floats
  }
}

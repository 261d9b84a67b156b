/*
 * Holds the two cases as tables and answers for the one that CrusherLevel selects. The controller
 * looks up two chosen cards here and gets the number of the talk to start. Winning a case for the
 * first time saves the progress and queues the talk for the map.
 */
#include "rumour_cases.h"

#include "assets.h"
#include "audio/tracks.h"
#include "core/progress.h"
#include "core/saves.h"

namespace global {
GLOBALS(CrusherLevel)
}

namespace {

// clang-format off
const RumourCase who_informs_the_castle{
    .question = "谁在报信？",
    .cards = {0, 1, 2},
    .talk_of_loss = 16,
    .last_talk = 11,
    .plot = 3.12_lv,
    .map = roomDavirovavurMap,
    .stages = {{"~叛徒~", global::mscRumourCrusher}},
    .pairs = {{0, 1, 1}, {0, 2, 2}, {1, 2, 3}, {0, 3, 4}, {1, 3, 5}, {2, 3, 6}, {0, 4, 7}, {1, 4, 8}, {2, 4, 9},
              {3, 4, 10}, {0, 5, 11}, {1, 5, 12}, {2, 5, 13}, {3, 5, 14}, {4, 5, 15}},
};

// The same two cards can tell different things: 8 and 9 lead to talk 6 at first, to 9 once card 9
// is in state 1, and to 17 when the stage is 1 as well.
const RumourCase who_put_out_the_lamp{
    .question = "灯是谁灭的？",
    .cards = {6, 7, 8, 9},
    .talk_of_loss = 26,
    .last_talk = 0,
    .plot = 4.12_lv,
    .map = roomMausoleumMap,
    .stages = {{"~注意细节~", global::mscRumourCrusherMausoleum}, {"~死人不说谎~", global::mscRumourCrusherMausoleum2}},
    .pairs = {{6, 7, 1}, {7, 8, 2}, {6, 8, 3}, {7, 9, 4}, {6, 9, 5}, {8, 9, 6},
              // The lamp room has been searched
              {8, 9, 9, 1}, {6, 9, 10, 1}, {7, 9, 11, 1},
              // The snuffer has been looked at closely
              {6, 7, 12, 0, 1}, {7, 8, 13, 1, 1}, {7, 9, 14, 1, 1}, {6, 8, 15, 1, 1}, {6, 9, 16, 1, 1},
              {8, 9, 17, 1, 1}, {6, 10, 22, 0, 1}, {9, 10, 23, 0, 1}, {8, 10, 24, 0, 1}, {7, 10, 25, 0, 1}},
};
// clang-format on

const RumourQuestion questions[] = {
    {"谁能证明灯前打过一架？", {{{"戴具", 66}, {"莫崩", 42}, {"随便哪个常明", 54}}}},
    {"哪一句站不住？", {{{"我进门时灯已灭了", 190}, {"灯罩烫着了我的脸", 174}, {"我们抢过灯罩", 183}}}, 1},
};

}  // namespace

const RumourCase& rumour_case() { return global::CrusherLevel == 2 ? who_put_out_the_lamp : who_informs_the_castle; }

// All four values must match, and the tables list the smaller card first, so the caller has to
// sort the two.
int rumour_pair_talk(int lower, int higher, int state_of_higher, int stage) {
  for (const RumourPair& pair : rumour_case().pairs)
    if (pair.lower == lower && pair.higher == higher && pair.state == state_of_higher && pair.stage == stage)
      return pair.talk;
  return 0;
}

// Numbers count from 1, so 1 and 2 are the valid ones.
const RumourQuestion& rumour_question(int number) { return questions[number - 1]; }

void rumour_case_won() {
  // With case 1 cleared, replaying it ends here and changes nothing, while winning case 2 goes on
  // to save.
  if (global::ClearedCrushers >= global::CrusherLevel) return;
  save_number(global::ClearedCrushers, global::CrusherLevel);
  save_number(global::LevelLocked, 0);
  global::WaitingTalk = rumour_case().plot;
}

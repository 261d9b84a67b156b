/*
 * Gives the talk scripts the turns that steer the game itself: how a level goes on, bosses, maps,
 * the store and the story rooms. None of them uses the presenter; they reach the level, the
 * wallet, the map and the world directly, or set fields by name through NamedKind. level_main()
 * and world_map() are used without a test, so such a word may stand only in talks held where these
 * exist. Room changes are only requested here and happen when the frame is over.
 */
#include "assets.h"
#include "audio/music.h"
#include "cards/clear_item.h"
#include "cards/kinds.h"
#include "cards/wallet.h"
#include "combat/boss.h"
#include "core/progress.h"
#include "core/saves.h"
#include "level/camera.h"
#include "level/course/entry.h"
#include "level/enemy_controller.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "map.h"
#include "menus/dialog.h"
#include "presenter.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/hooks.h"
#include "waves/wave_controller.h"

// Turns that only one talk takes, or that only talks of one place know.

namespace {

// --- How a level goes on

const TalkDeed home{"home", [](Presenter&, const TalkWord&) { talk_over(TalkEnd::LeaveLevel); }};
// Like home and cards, it ends the talk; the three differ only in the end they pass on.
const TalkDeed monsters{"monsters", [](Presenter&, const TalkWord&) { talk_over(TalkEnd::ToMonsters); }};
const TalkDeed cards{"cards", [](Presenter&, const TalkWord&) { talk_over(TalkEnd::ToCardChoice); }};
// Only sets the mark; in the prologue, lesson takes it back.
const TalkDeed ready{"ready", [](Presenter&, const TalkWord&) { level_main()->ready_banner_due = true; }};
const TalkDeed taught{"taught", [](Presenter&, const TalkWord&) { level_main()->branch = 1; }};

const TalkDeed lesson{"lesson", [](Presenter&, const TalkWord&) {
                        constexpr OnLevels prologue{0_lv};
                        LevelMain& level = *level_main();
                        // In level 0 the camera moves towards the battle at once and no banner is
                        // due. Elsewhere an alarm of the level starts the battle after 60 frames,
                        // two seconds at the usual 30 a second.
                        if (prologue()) {
                          camera_move(30, Camera::IntoBattle);
                          level.ready_banner_due = false;
                        } else {
                          level.alarm[LevelMain::StartBattle] = 60;
                        }
                      }};

const TalkDeed ask{"ask", [](Presenter&, const TalkWord& word) {
                     // Any value other than "lesson" opens the question about the card slot.
                     dialog_create(word.value == "lesson" ? DialogType::Tutorial : DialogType::BuyCardSlot).unread = 20;
                   }};
const TalkDeed show_wallet{"wallet", [](Presenter&, const TalkWord&) {  // until the question is answered
                             constexpr double never = 7e17;
                             // Made only if there is none, so the word can be used again without a
                             // second wallet.
                             if (!wallet()) world().create(kind::Wallet, 0, 0);
                             wallet()->show();
                             // Set after show(), so that this value is the one that stays. At 30
                             // frames a second it would take hundreds of millions of years to run
                             // out.
                             wallet()->alarm[0] = never;
                           }};

// --- Bosses

struct Entrance {
  KindName boss;
  // Where the boss is made. In a room of the default 800 by 600, x = 900 lies beyond the right
  // edge and y = -100 above the top.
  double x, y;
  bool attended = false;
};
// The names must match the script's value exactly. The giant saucer is missing here because it
// comes through a hook of its own.
constexpr Entrance entrances[] = {{"Rodezuzureze", 900, 392, true},
                                  {"Vezidevad", 1000, 392, true},
                                  {"Dozudor", 1000, 392, true},
                                  {"Zuraz", 900, -100},
                                  {"SkeletonMagePro", 920, 392}};

const TalkDeed boss{"boss", [](Presenter&, const TalkWord& word) {
                      // Where there is no enemy controller, the boss still comes, only without the
                      // change of wave.
                      if (EnemyController* waves = enemy_controller()) {
                        waves->wave = WaveController::BossFights;
                        waves->alarm[EnemyController::NextWave] = 1;
                      }
                      if (word.value == "GiantUFO") return hook::summon_giant_saucer(random_whole(1, 3), 3, 5);
                      for (const Entrance& entrance : entrances) {
                        // A name that isn't in the table makes nobody. "Vezidevad" appears at
                        // 1000, 392 and brings a Reverser in row 3; "Zuraz" appears at 900, -100
                        // alone.
                        if (entrance.boss.text() != word.value) continue;
                        NamedKind(entrance.boss).create(entrance.x, entrance.y);
                        if (!entrance.attended) continue;
                        constexpr int middle_row = 3;
                        Instance* attendant = hook::summon_monster(MonsterId::Reverser, middle_row, 1);
                        // The hook may give nothing, so the mark is set only on an attendant that
                        // came.
                        if (attendant) set_field(*attendant, "with_boss", int64_t(1));
                      }
                    }};

// A beaten boss comes to and joins the talk: the talk waits for him.
const TalkDeed wake{"wake", [](Presenter&, const TalkWord& word) {
                      // Goes through all living bosses and wakes each whose own kind has that
                      // name; the name of a parent kind doesn't match.
                      world().each<Boss>(kind::Boss, [&](Boss& boss) {
                        if (boss.kind().name == word.value) boss.awake = true;
                      });
                    }};
const TalkDeed reward_fades{"reward_fades", [](Presenter&, const TalkWord&) {
                              world().each<ClearItem>(kind::ClearItem, [](ClearItem& reward) { reward.fading = true; });
                            }};

const TalkDeed card_battle{
    "card_battle", [](Presenter&, const TalkWord&) { NamedKind("WeaponChess").set("timeline_running", int64_t(1)); }};

// --- Maps

const TalkDeed unfold_map{"unfold_map", [](Presenter&, const TalkWord&) { world_map()->unfolding = true; }};
const TalkDeed portal{"portal", [](Presenter&, const TalkWord&) {
                        // The portal starts invisible, also when it was shown before.
                        world_map()->portal_alpha = 0;
                        world_map()->portal = Map::ThereAndBack;
                      }};
// He falls asleep, and the first chapter is over. Who leaves from now on finds himself in the dream.
const TalkDeed into_dream{"into_dream", [](Presenter&, const TalkWord&) {
                            world_map()->portal_alpha = 0;
                            world_map()->portal = Map::IntoDream;
                            // Set outright, not counted up, and saved together with the map, so
                            // both agree when the game is loaded again.
                            save_number(global::ClearedLevels, 12);
                            save_number(global::LastMap, room_to_map(roomDreamlandMap));
                          }};
const TalkDeed leave_castle{"leave_castle", [](Presenter&, const TalkWord&) { goto_plot_room(scene::castle_left); }};

// --- Store and its note

const TalkDeed read_note{"read_note", [](Presenter&, const TalkWord&) {
                           // Set in the same frame as the request, so the letter is chosen before
                           // the paper room's create events run.
                           global::NextLetter = 14;
                           world().go_to(roomPaper);
                           music_stop(global::music);
                           // After the stop, the volume starts at 0 and gains 1/60 a frame, so it
                           // is full again after 60 frames.
                           music_set_fade(0, 1.0 / 60);
                         }};
const TalkDeed back_to_store{"back_to_store", [](Presenter&, const TalkWord&) {
                               // As with the letter, the branch stands before the store is
                               // entered.
                               global::StoreBranch = 2;
                               world().go_to(roomStore);
                             }};
const TalkDeed story_told{"story_told", [](Presenter&, const TalkWord&) {
                            save_number(global::WaitingStoreStory, 0);
                            save_number(global::LevelLocked, 0);
                          }};

// --- Story rooms

const TalkDeed chapter_over{"chapter_over", [](Presenter&, const TalkWord&) {
                              NamedKind("PlotRoom").set("chapter_over", int64_t(1));
                              // Only assigned, not passed to save_number as story_told does with
                              // its numbers.
                              global::WaitingTalk = 13.03_lv;
                            }};
const TalkDeed down_the_stairs{"down_the_stairs", [](Presenter&, const TalkWord&) {
                                 // The music is down after at most 60 frames, and the room's alarm
                                 // 1 is set to 90, so about 30 quiet frames pass before its event.
                                 music_set_fade(-1, -1.0 / 60);
                                 NamedKind("PlotRoom").each([](Instance& room) { room.alarm[1] = 90; });
                               }};

}  // namespace

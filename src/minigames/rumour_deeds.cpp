/*
 * Gives the talks over the clue cards their words: each TalkDeed ties a name to a small function
 * that gets the running Presenter and the word itself. The word's number, where one is read, means
 * a card, picture, item, question or amount. The functions keep no state of their own; they call
 * the crusher, the details picture or the Presenter. Words that must wait for the player hide the
 * bubble, while conditional words that need no wait pass through go_on.
 */
#include "assets.h"
#include "audio/music.h"
#include "core/field_names.h"
#include "menus/dialog.h"
#include "rumour_crusher.h"
#include "rumour_details.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "story/presenter.h"

// What the talks over the clue cards do to the game: words of assets/talks/clues.txt.

namespace {

int number_of(const TalkWord& word) { return static_cast<int>(word.number); }

// --- How they end

const TalkDeed play{"play", [](Presenter&, const TalkWord&) { rumour_crusher().play_on(); }};
// Once first_talk_over is set, menu_hidden() answers false.
const TalkDeed begin{"begin", [](Presenter&, const TalkWord&) {
                       rumour_crusher().first_talk_over = true;
                       rumour_crusher().lay_cards_back();
                     }};
// The details picture only tests whether game_stage is nonzero, so from here on its zones lead to
// their later talks.
const TalkDeed next_half{"next_half", [](Presenter&, const TalkWord&) {
                           RumourCrusher& game = rumour_crusher();
                           ++game.game_stage;
                           game.lay_cards_back();
                           world().create(kind::CrushStartImage, -128, 300, before_people);
                         }};
const TalkDeed lost{"lost", [](Presenter&, const TalkWord&) {
                      rumour_crusher().lay_cards_back();
                      dialog_create(DialogType::Defeat);
                    }};
const TalkDeed won{"won", [](Presenter&, const TalkWord&) {
                     music_set_fade(-1, 0);
                     world().create(kind::CrushCompletedImage, 400, 300, before_people);
                   }};

// --- Cards and candle

const TalkDeed raise{"raise", [](Presenter&, const TalkWord& word) {  // the first so many cards, or all
                       // A number of 0 counts as none given and becomes card_count, so all 11 are
                       // asked for; 3 asks for the first three.
                       rumour_crusher().raise_cards(word.number ? number_of(word) : RumourCrusher::card_count);
                     }};
// The amount stays a double, unlike card numbers, which number_of cuts to whole ones.
const TalkDeed burn{"burn", [](Presenter&, const TalkWord& word) { rumour_crusher().burn(word.number); }};

// Nothing is told until the player has seen the card. Over an open picture it slides past instead.
void wait_for(Presenter& talk, int card, bool obtained) {
  RumourCrusher& game = rumour_crusher();
  // Hidden on both paths. When the card slides past a picture, UpdatingRumourCard shows the bubble
  // again as it is destroyed.
  talk.shows_bubble = false;
  if (obtained) game.obtain(card);
  else game.change(card);
  // A covered picture counts as not shown, so then no passing card is made either.
  if (!rumour_crusher_details().shown()) return;
  // Set at once, so that a second change of the same card finds a nonzero state and goes straight
  // on.
  if (!obtained) game.cards[card].state = 1;
  // Only the height of 192 matters, since its draw works out the horizontal place itself. The
  // class is local to rumour_details.cpp, so its fields are set by name and must be spelt as in
  // its FIELDS list.
  Instance& passing = world().create(kind::UpdatingRumourCard, 0, 192);
  set_field(passing, "updating_card", int64_t(card));
  set_field(passing, "obtained", int64_t(obtained));
}
void go_on(Presenter& talk) { talk.alarm[0] = 1; }

// A card is given only once: if it is owned already, the talk goes on with its bubble untouched.
const TalkDeed gift{"gift", [](Presenter& talk, const TalkWord& word) {
                      if (rumour_crusher().cards[number_of(word)].owned) go_on(talk);
                      else wait_for(talk, number_of(word), true);
                    }};
const TalkDeed change{"change", [](Presenter& talk, const TalkWord& word) {
                        if (rumour_crusher().cards[number_of(word)].state) go_on(talk);
                        else wait_for(talk, number_of(word), false);
                      }};

// --- Pictures and things

const TalkDeed picture{"picture",
                       [](Presenter&, const TalkWord& word) { rumour_crusher_details().show(number_of(word)); }};
const TalkDeed cover{"cover", [](Presenter&, const TalkWord&) { rumour_crusher_details().covered = true; }};
const TalkDeed uncover{"uncover", [](Presenter&, const TalkWord&) { rumour_crusher_details().covered = false; }};
const TalkDeed close_picture{"close_picture", [](Presenter&, const TalkWord&) { rumour_crusher_details().fade_out(); }};

// One value shifts the item both across and down: 0 for hold_up, -1 for hold_aside.
void hold(Presenter& talk, const TalkWord& word, int aside) {
  talk.showcase = {.open = true, .item = number_of(word), .across = aside, .down = aside};
  sound_play(sndShowCharacterItem);
}
const TalkDeed hold_up{"hold_up", [](Presenter& talk, const TalkWord& word) { hold(talk, word, 0); }};
const TalkDeed hold_aside{"hold_aside", [](Presenter& talk, const TalkWord& word) { hold(talk, word, -1); }};
const TalkDeed put_away{"put_away", [](Presenter& talk, const TalkWord&) {
                          // Without an open showcase the word is silent, so a talk may use it
                          // twice.
                          if (talk.showcase.open) sound_play(sndStopShowingCharacterItem);
                          talk.showcase.open = false;
                        }};

// --- The player is asked: his answer opens one of the lines further on.

const TalkDeed point{"point", [](Presenter& talk, const TalkWord&) {
                       // The talk now rests until a click in
                       // RumourCrusherDetails::pressed_anywhere opens one of two lines.
                       talk.shows_bubble = false;
                       rumour_crusher_details().start_presenting();
                     }};
const TalkDeed question{"question", [](Presenter& talk, const TalkWord& word) {
                          talk.shows_bubble = false;
                          rumour_crusher().ask(number_of(word));
                        }};

// --- What the game remembers, and what depends on it

const TalkDeed told{"told", [](Presenter&, const TalkWord&) { rumour_crusher().told = true; }};
const TalkDeed searchable{"searchable", [](Presenter&, const TalkWord&) { rumour_crusher().researchable = true; }};

// Otherwise the talk is over here.
void only_if(Presenter& talk, bool holds) {
  if (holds) return go_on(talk);
  talk.finish();
  rumour_crusher().play_on();
}
const TalkDeed if_told{"if_told", [](Presenter& talk, const TalkWord&) { only_if(talk, rumour_crusher().told); }};
// Asks for the candle's length and not its flame: one blown out with wax left still passes.
const TalkDeed if_lit{"if_lit",
                      [](Presenter& talk, const TalkWord&) { only_if(talk, !rumour_crusher().candle.is_out()); }};

}  // namespace

/*
 * Gives the talk scripts their general turns: light, shaking, music, and the look of bubble and
 * portraits. Each constant ties a script word to a function, which gets the presenter and the word
 * with its number or value. The functions only start something or set fields, and return at once.
 * Where a number divides, the script must give one other than 0.
 */
#include "audio/music.h"
#include "level/camera.h"
#include "level/effects/screen_colours.h"
#include "level/named_kind.h"
#include "map.h"
#include "presenter.h"

// What can happen while people talk, wherever they are. What only one talk does stands in deeds_of_the_story.cpp.

namespace {

// --- Light

const TalkDeed flash{"flash", [](Presenter&, const TalkWord&) { veil_white(1, 1, 0); }};
const TalkDeed white{"white", [](Presenter&, const TalkWord& word) {  // stays, or fades within so many frames
                       // With 20, the veil lasts 20 frames, starts at 1 and loses 1/20 a frame, so
                       // it is gone just as its time ends.
                       if (word.number) veil_white(word.number, 1, -1 / word.number);
                       else veil_white(ColorScreen::until_stopped, 1, 0);
                     }};
const TalkDeed dark{"dark", [](Presenter&, const TalkWord&) { veil_black(ColorScreen::until_stopped, 1, 0); }};
const TalkDeed dawn{"dawn", [](Presenter&, const TalkWord& word) { veil_black(word.number, 1, -1 / word.number); }};
// The mirror of dawn: with 40 it starts at 0 and gains 1/40 a frame. It has no end of its own, or
// the dark would vanish once reached.
const TalkDeed nightfall{
    "nightfall",  // and stays
    [](Presenter&, const TalkWord& word) { veil_black(ColorScreen::until_stopped, 0, 1 / word.number); }};

// --- The ground shakes.

void shake_room(const TalkWord& word, double size) {
  // Without a number it shakes for 15 frames; a fraction is cut off.
  const int frames = word.number ? static_cast<int>(word.number) : 15;
  // A talk may be held in a level, on a map or in a story room, so camera and map are each tested
  // first. The camera gets only the time, not the size.
  if (Camera* camera = ::camera()) camera->shake = frames;
  if (Map* map = world_map()) map->shake = frames, map->shake_size = size;
  static const NamedKind rooms[] = {"Store", "RumourCrusher", "PlotRoom"};
  for (const NamedKind& place : rooms) {
    place.set("shake", int64_t(frames));
    place.set("shake_size", size);
  }
}
// This and the next two differ only in size; the time comes from the word.
const TalkDeed tremble{"tremble", [](Presenter&, const TalkWord& word) { shake_room(word, 2); }};
const TalkDeed shake{"shake", [](Presenter&, const TalkWord& word) { shake_room(word, 5); }};
const TalkDeed quake{"quake", [](Presenter&, const TalkWord& word) { shake_room(word, 10); }};

// --- Music

const TalkDeed fade{"fade", [](Presenter&, const TalkWord& word) { music_set_fade(-1, -1 / word.number); }};
// With 50 the step is 0.02, where fade passes -0.02.
const TalkDeed rise{"rise", [](Presenter&, const TalkWord& word) { music_set_fade(-1, 1 / word.number); }};
const TalkDeed mute{"mute", [](Presenter&, const TalkWord&) { music_set_fade(0, 0); }};
const TalkDeed full{"full", [](Presenter&, const TalkWord&) { music_set_fade(1, 0); }};
const TalkDeed restart{"restart", [](Presenter&, const TalkWord&) { stream_set_position(global::music, 0); }};
const TalkDeed music{"music", [](Presenter&, const TalkWord& word) {
                       const Stream track = track_find(word.value);
                       // If no track is found for the value, the music that plays is stopped.
                       if (track) music_play(track);
                       else music_stop(global::music);
                     }};

// --- Bubble and scene

const TalkDeed jagged{"jagged", [](Presenter& talk, const TalkWord&) { talk.bubble_image = 1; }};
// Undoes jagged. The constant can't simply be called like its word, as `round` is also a function
// of the C library.
const TalkDeed round_again{"round", [](Presenter& talk, const TalkWord&) { talk.bubble_image = 0; }};
const TalkDeed top{"top", [](Presenter& talk, const TalkWord&) { talk.bubble_position = Presenter::Top; }};
const TalkDeed type{"type", [](Presenter& talk, const TalkWord& word) {  // characters a frame; 0: all at once
                      talk.letter_by_letter = word.number > 0;
                      // Kept with its fraction: 0.5 asks for half a character a frame.
                      talk.letters_per_frame = word.number;
                    }};
const TalkDeed painting{"painting", [](Presenter& talk, const TalkWord&) { talk.shows_painting = true; }};
const TalkDeed leave_left{"leave_left", [](Presenter& talk, const TalkWord&) {
                            // Marks all portraits of the left side, without asking whether they
                            // are shown.
                            for (Portrait& portrait : talk.portraits)
                              if (portrait.side < 0) portrait.motion = Presenter::Leaves;
                          }};
const TalkDeed fall{"fall", [](Presenter& talk, const TalkWord& word) {
                      // The result is used as an index right away, so the value must name one of
                      // the cast.
                      talk.portraits[cast_find(word.value)].motion = Presenter::Falls;
                    }};

}  // namespace

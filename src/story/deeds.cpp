#include "assets.h"
#include "audio/music.h"
#include "character.h"
#include "level/camera.h"
#include "level/effects/screen_colours.h"
#include "level/named_kind.h"
#include "map.h"

// What can happen while people talk, wherever they are. What only one talk does stands in deeds_of_the_story.cpp.

namespace {

// --- Light

const TalkDeed flash{"flash", [](Character&, const TalkWord&) { veil_white(1, 1, 0); }};
const TalkDeed white{"white", [](Character&, const TalkWord& word) {  // stays, or fades within so many frames
                       if (word.number) veil_white(word.number, 1, -1 / word.number);
                       else veil_white(ColorScreen::until_stopped, 1, 0);
                     }};
const TalkDeed dark{"dark", [](Character&, const TalkWord&) { veil_black(ColorScreen::until_stopped, 1, 0); }};
const TalkDeed dawn{"dawn", [](Character&, const TalkWord& word) { veil_black(word.number, 1, -1 / word.number); }};
const TalkDeed nightfall{
    "nightfall",  // and stays
    [](Character&, const TalkWord& word) { veil_black(ColorScreen::until_stopped, 0, 1 / word.number); }};
const TalkDeed blackout{"blackout",
                        [](Character&, const TalkWord& word) { veil_black(word.number, 0, 1 / word.number); }};

// --- The ground shakes.

void shake_room(const TalkWord& word, double size) {
  const int frames = word.number ? static_cast<int>(word.number) : 15;
  if (Camera* camera = ::camera()) camera->shake = frames;
  if (Map* map = world_map()) map->shake = frames, map->shake_size = size;
  static const NamedKind rooms[] = {"Store", "RumourCrusher", "PlotRoom"};
  for (const NamedKind& place : rooms) {
    place.set("shake", int64_t(frames));
    place.set("shake_size", size);
  }
}
const TalkDeed tremble{"tremble", [](Character&, const TalkWord& word) { shake_room(word, 2); }};
const TalkDeed shake{"shake", [](Character&, const TalkWord& word) { shake_room(word, 5); }};
const TalkDeed quake{"quake", [](Character&, const TalkWord& word) { shake_room(word, 10); }};

// --- Music

const TalkDeed fade{"fade", [](Character&, const TalkWord& word) { music_set_volume(-1, -1 / word.number); }};
const TalkDeed rise{"rise", [](Character&, const TalkWord& word) { music_set_volume(-1, 1 / word.number); }};
const TalkDeed mute{"mute", [](Character&, const TalkWord&) { music_set_volume(0, 0); }};
const TalkDeed full{"full", [](Character&, const TalkWord&) { music_set_volume(1, 0); }};
const TalkDeed restart{"restart", [](Character&, const TalkWord&) { stream_set_position(global::music, 0); }};
const TalkDeed music{"music", [](Character&, const TalkWord& word) {
                       const Stream track = track_find(word.value);
                       if (track) music_play(track);
                       else music_stop(global::music);
                     }};

// --- Bubble and scene

const TalkDeed jagged{"jagged", [](Character& talk, const TalkWord&) { talk.bubble_image = 1; }};
const TalkDeed round_again{"round", [](Character& talk, const TalkWord&) { talk.bubble_image = 0; }};
const TalkDeed top{"top", [](Character& talk, const TalkWord&) { talk.bubble_position = Character::Top; }};
const TalkDeed type{"type", [](Character& talk, const TalkWord& word) {  // characters a frame; 0: all at once
                      talk.text_gradual = word.number > 0;
                      talk.text_gradual_speed = word.number;
                    }};
const TalkDeed painting{"painting", [](Character& talk, const TalkWord&) { talk.showing_background = true; }};
const TalkDeed leave_left{"leave_left", [](Character& talk, const TalkWord&) {
                            for (Portrait& portrait : talk.portraits)
                              if (portrait.position < 0) portrait.motion = Character::Leaves;
                          }};
const TalkDeed fall{"fall", [](Character& talk, const TalkWord& word) {
                      talk.portraits[cast_find(word.value)].motion = Character::Falls;
                    }};

}  // namespace

#pragma once
#include "runtime/instance.h"

// How the story is told, and the way from the map into a level. This folder stands above menus/: it asks questions and
// makes buttons as any screen does.
namespace kind {
extern const Kind Presenter;     // shows all talks, lives for the whole run: presenter.h
extern const Kind SpeechBubble;  // its words, in front of the portraits

extern const Kind Map;                      // the controller of every map: map.h
extern const Kind LevelButton;              // leads into a level or to another page of the map: level_button.h
extern const Kind Enter;                    // the loading screen between a map and a level
extern const Kind Dreamkey;                 // joins the first two maps
extern const Kind NightmareBox, ButterFly;  // of the dream map
extern const Kind Place, MapSunflower;      // of the main map

extern const Kind Paper;      // shows a letter: global::NextLetter
extern const Kind Interlude;  // painted scenes before a chapter: global::NextInterlude
extern const Kind PlotRoom;   // a talk in a room of its own: global::StoryScene
}  // namespace kind

/*
 * Shows the still parts of a room's picture by day or by night. Decks and pictures read the
 * level's time again in their steps, so they follow a change made by show_night without being
 * told. The room's backgrounds do not, which is why show_night switches them one by one.
 */
#include "assets.h"
#include "battle_rooms.h"
#include "core/particle_types.h"
#include "level/level_main.h"
#include "position.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

// What belongs to a room's picture.

namespace {

// False without a level, so pictures then take frame 1.
bool is_day() {
  const LevelMain* level = level_main();
  return level && level->time == daytime::day;
}

class Backstage : public Instance {
 public:
  void step() override {
    // The depth is set again in every step of a level; outside one the particles are cleared, so
    // none linger there.
    if (level_main()) global::ps_above.set_depth(-700);
    else global::ps_above.clear();
  }
};

class Deck : public FieldObject {
 public:
  int row = 0;
  FIELDS(FieldObject, row)

  void create() override {
    image_speed = 0;
    // The foot line lies 32 below the y the room gave it; y itself is not changed here.
    position_init(y + 32, 0);
    row = get_row(z);
  }
  void step() override {
    // Found before the test for a pause, so the row is right even while the level stands still.
    row = get_row(z);
    if (is_paused()) return;
    image_index = is_day() ? 0 : 1;
    depth = 100;
  }
};

// Still pictures; where they have two, the second is for the night.
class Scenery : public Instance {
 public:
  void create() override { image_speed = 0; }
  void step() override { image_index = is_day() ? 0 : 1; }
  void draw() override {
    const bool stretched = image_xscale != 1;
    // draw_scenery is passed no scale, so a picture with another width has to draw itself.
    if (stretched) draw_self();
    else draw_scenery(sprite_index, image_index, x, y, {.blend = image_blend, .alpha = image_alpha});
  }
};

}  // namespace

void show_night(LevelMain& level) {
  const RoomId room = world().room();
  // Other rooms return before the time is touched. Calling this twice does no harm, since it sets
  // fixed values.
  if (room != roomPirateSea && room != roomMausoleumDay && room != roomSeirensen) return;
  if (Background* day = world().background("Background")) day->visible = false;
  if (Background* night = world().background("Night")) night->visible = true;
  // The same frames, 4 and 6, that the table gives the night rooms with a cottage. The ship has no
  // house there, hence the tests for null.
  if (Background* house = world().background("House")) house->frame = cottage_at_night.frame;
  if (Background* front = world().background("HouseCover")) front->frame = cottage_at_night.cover;
  level.time = daytime::night;
}

const Kind kind::Backstage{"Backstage", nullptr, make<::Backstage>, {.visible = false}};
const Kind kind::Deck{"Deck", &kind::LevelObject, make<::Deck>, {.sprite = sprDeck, .depth = 100}};

const Kind kind::PirateSea{"PirateSea", nullptr, make<Scenery>, {.sprite = sprPirateSea, .depth = 118}};
// A greater depth lies further back: these banks at 121 and 122 cover the pool at 130, and the
// deck at 100 covers them.
const Kind kind::SeirensenLeft{"SeirensenLeft", nullptr, make<Scenery>, {.sprite = sprSeirensenLeft, .depth = 121}};
const Kind kind::SeirensenRight{"SeirensenRight", nullptr, make<Scenery>, {.sprite = sprSeirensenRight, .depth = 122}};
const Kind kind::SeirensenDeck{"SeirensenDeck", nullptr, make<Scenery>, {.sprite = sprSeirensenDeck, .depth = 118}};
const Kind kind::SeirensenDeckNight{
    "SeirensenDeckNight", nullptr, make<Scenery>, {.sprite = sprSeirensenDeckNight, .depth = 118}};
const Kind kind::YoukaiMountainLeft{
    "YoukaiMountainLeft", nullptr, make<Scenery>, {.sprite = sprYoukaiMountainLeft, .depth = 121}};
const Kind kind::YoukaiMountainRight{
    "YoukaiMountainRight", nullptr, make<Scenery>, {.sprite = sprYoukaiMountainRight, .depth = 122}};
const Kind kind::YoukaiMountainNightLeft{
    "YoukaiMountainNightLeft", nullptr, make<Scenery>, {.sprite = sprYoukaiMountainNightLeft, .depth = 121}};
const Kind kind::YoukaiMountainNightRight{
    "YoukaiMountainNightRight", nullptr, make<Scenery>, {.sprite = sprYoukaiMountainNightRight, .depth = 122}};

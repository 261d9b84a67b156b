/*
 * Moves the camera along the field, shakes it and turns its position into the view. camera_move
 * sets a way and its alarm; move then eases x over 30 frames and calls arrive once, which starts
 * what comes next here or in LevelMain. In each frame step applies shakes and limits before
 * end_step writes the view.
 */
#include "camera.h"

#include "core/easing.h"
#include "level_main.h"
#include "named_kind.h"
#include "runtime/random.h"

const Kind kind::Camera{"Camera", nullptr, make<::Camera>};

Camera* camera() { return world().first<Camera>(kind::Camera); }

Point shaken_aside(int& frames, double size) {
  // Counts down in the caller's own variable; a size of 6 gives offsets from -3 to 3.
  if (frames <= 0) return {0, 0};
  --frames;
  return {random_looks().real(-size / 2, size / 2), random_looks().real(-size / 2, size / 2)};
}

Instance* show_in_view(const NamedKind& kind, double to_the_left, double above, double depth) {
  const Camera* camera = ::camera();
  return camera ? &kind.create(camera->x - to_the_left, camera->y - above, depth) : nullptr;
}

void camera_move(double delay, int way) {
  Camera* camera = ::camera();
  if (!camera) return;
  camera->alarm[Camera::Move] = std::max(1.0, delay);
  camera->mode = way;
  camera->origin_x = camera->x;
  camera->moving_time = 0;
  camera->arrival_done = false;
}

namespace {

constexpr double house = 400, battle = 620, monsters = 1000;  // where it stands to show them
constexpr int frames_of_way = 30;

}  // namespace

void Camera::create() {
  if (starts_at_battle()) x = battle;
  rest_x = x, rest_y = y;
}

void Camera::alarm_event(int number) {
  switch (number) {
    case Move: return move();
    case ChooseCards: return talk_or_choose_cards();
    case StartTalk: return talk();
    case CardsChosen: stage = Back; return camera_move(1, ToMonsters);
  }
}

// --- Along the field

double Camera::target() const {
  switch (mode) {
    case ToMonsters: return stage == There ? monsters : battle;
    case ToHouse: return house;
    case ToField: return stage == There ? battle : monsters;
    default: return battle;
  }
}

// Runs again each frame, even after arrival, and so keeps x at the target. ToField is the
// exception: once there, x is left alone and the camera can be moved by other means.
void Camera::move() {
  alarm[Move] = 1;
  if (shake_x != 0) return;  // a shake holds it up
  const bool on_its_way = moving_time < frames_of_way;
  if (on_its_way) ++moving_time;
  if (on_its_way || mode != ToField) x = ease_in_and_out(origin_x, target(), frames_of_way, moving_time);
  if (moving_time < frames_of_way || arrival_done) return;
  arrival_done = true;
  arrive();
}

void Camera::arrive() {
  constexpr double rest = 30;
  LevelMain* level = level_main();
  switch (mode) {
    case ToMonsters:
      if (stage == There) alarm[ChooseCards] = rest;
      else if (level) level->alarm[LevelMain::LayHazards] = rest;
      break;
    case IntoBattle:
      if (level) level->alarm[LevelMain::StartBattle] = rest;
      break;
    case ToField:
      if (stage == There) {
        viewing_field = true;
      } else {
        NamedKind("CardChooser").set("viewing_field", int64_t(0));
        // This turns target() from 1000 to 620, yet the camera stays where it is, since move no
        // longer writes x after arriving in this mode.
        stage = There;
      }
      break;
  }
}

// --- In every frame

void Camera::step() {
  if (shake > 0) {
    // The last frame has no offset, so that move, which waits while shake_x is not 0, can go on.
    const bool last = shake == 1;
    Random jolts(static_cast<uint64_t>(shake));
    shake_x = last ? 0 : jolts.real(-shake_size, shake_size);
    shake_y = last ? 0 : jolts.real(-shake_size, shake_size);
    --shake;
    x = rest_x, y = rest_y;
  } else {
    shake_size = 3;
    shake_x = shake_y = 0;
    rest_x = x, rest_y = y;
  }
  x = std::max(x, 400.0);
  y = std::max(y, 300.0);

  constexpr double monsters_in_sight = 950;
  const LevelMain* level = level_main();
  if (groan && x >= monsters_in_sight && level && level->puzzle != puzzle::monsters_side) {
    groan = false;
    let_monsters_groan();
  }
}

void Camera::end_step() {
  const auto left = [](double x) { return std::clamp(x - 400, 0.0, world().room_width - 800); };
  const auto top = [](double y) { return std::clamp(y - 300, 0.0, world().room_height - 600); };
  View& view = world().view;
  view.x = left(x), view.y = top(y);
  // The shaken position is clamped on its own, so a jolt cannot show what lies outside the room:
  // at x 400, an offset of -3 still gives 0.
  world().jolt = {left(x + shake_x) - view.x, top(y + shake_y) - view.y};
}

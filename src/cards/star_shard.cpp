/*
 * Lets a star drift over the field until it is clicked or its time runs out. create sets the
 * picture and speed by the stage and starts two alarms; step then drifts or, once pressed has set
 * moving, flies to the slots, where the star fades and is removed. The shard is counted at the
 * click and not on arrival, so the flight is mere show.
 */
#include "star_shard.h"

#include "assets.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/named_kind.h"
#include "picking.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "tool_slots.h"

const Kind kind::StarShard{"StarShard",
                           &kind::LevelObject,
                           make<::StarShard>,
                           {.sprite = sprStarShard, .shape = sprStarShardRing, .depth = -720}};

namespace {

enum Place { Village, Dream, Castle, Tomb, Ship, Temple };  // frames of the picture
Place place() {
  const double stage = level_main()->stage;
  return stage == stage::dream    ? Dream
         : stage == stage::castle ? Castle
         : stage == stage::tomb   ? Tomb
         : stage == stage::ship   ? Ship
         : stage == stage::temple ? Temple
                                  : Village;
}

}  // namespace

int star_shard_frame() { return place(); }

void StarShard::create() {
  const LevelMain* level = level_main();
  // Must stay first: place(), used below, reads the level without a check for null.
  if (!level || level->puzzle == puzzle::monsters_side || level->minigame == minigame::steered_machine) return remove();
  image_speed = 0;
  image_index = star_shard_frame();
  set_motion(random_range(0, 360), place() == Tomb ? 10 : 3);
  blink_phase = std::numbers::pi;
  alarm[Blink] = 210;
  alarm[Vanish] = 300;
  sound_play(sndStarShardAppear);
}

void StarShard::alarm_event(int number) {
  if (number == Vanish) return remove();
  // Rings again in each frame from here on. The phase starts at pi, so the first sine is about
  // -0.48 and is cut to 0: the star is out for six frames and comes back at 0.35.
  alarm[Blink] = 1;
  blink_phase += 0.5;
  image_alpha = std::max(0.0, std::sin(blink_phase));
}

void StarShard::step() {
  if (is_paused()) return set_speed(0);
  if (moving) fly_to_slots();
  else drift();
  rings.turn();
}

void StarShard::drift() {
  wobble_phase_x += std::numbers::pi / 10, wobble_phase_y += std::numbers::pi / 10;
  wobble_x = 0.15 * std::sin(wobble_phase_x), wobble_y = 0.15 * std::sin(wobble_phase_y);
  // Dream speeds up towards the top, Castle closes a circle in 120 frames, and Tomb brakes from 10
  // to 9, 8.1 and so on. The others keep their course.
  switch (place()) {
    case Dream: set_vspeed(vspeed() - 0.3); break;
    case Castle: set_direction(direction() + 3); break;
    case Tomb: set_speed(speed() * 0.9); break;
    default: break;
  }
  stay_in_view();
}

// Off the edges of the view and off the cards at its top.
void StarShard::stay_in_view() {
  constexpr double cards = 72;
  const View& view = world().view;
  const Box shape = box();
  const double left = view.x - shape.left, right = shape.right - (view.x + view.width);
  const double top = view.y + cards - shape.top, bottom = shape.bottom - (view.y + view.height);
  if (left > 0 || right > 0) {
    // Moved back by the overshoot and one more: 4 beyond the left edge gives x + 5. Left outside,
    // the star would have its speed reversed again in the next frame and stick to the edge.
    x += left > 0 ? left + 1 : -right - 1;
    set_hspeed(-hspeed());
  }
  if (top > 0 || bottom > 0) {
    y += top > 0 ? top + 1 : -bottom - 1;
    set_vspeed(-vspeed());
  }
}

void StarShard::fly_to_slots() {
  const Instance* slots = world().first(kind::StarShardSlot);
  if (!slots) return remove();
  wobble_x /= 2, wobble_y /= 2;
  const double to_x = slots->x + 16, to_y = slots->y + 16;
  // A tenth of the way that is left: 200 away it moves 20, then 18. Within 17 the pace is no more
  // than 1.7; the star stops there and fades in about ten frames.
  const double pace = point_distance(x, y, to_x, to_y) / 10;
  constexpr double arrived = 1.7;
  set_motion(point_direction(x, y, to_x, to_y), pace > arrived ? pace : 0);
  if (pace > arrived) return;
  image_alpha -= 0.1;
  image_xscale = image_yscale += 0.1;
  // Taking off 0.1 ten times needn't end at exactly 0, hence the small margin.
  if (image_alpha <= 1e-5) remove();
}

void StarShard::pressed(MouseButton button) {
  LevelMain* level = level_main();
  if (button != MouseButton::Left || is_pausing() || !level || !world().exists(kind::StarShardSlot)) return;
  const Picking* hand = picking();
  const bool hand_is_free = !hand || hand->type == Picking::Nothing;
  if (!moving && hand_is_free && !level->victory && level->shard_count < StarShardSlot::capacity()) {
    moving = 1;
    image_alpha = 1;
    // A blink still to come would overwrite the full alpha set above and disturb the fade at the
    // slots.
    alarm[Blink] = -1;
    depth = -800;
    ++level->shard_count;
    sound_play(sndStarShardUse);
  }
  constexpr int click_shard = 5;
  // Stands outside the condition above, so in 1.02 the talk moves on at the click even if the
  // shard couldn't be collected.
  if (TextBox* box = text_box(); box && global::level == 1.02_lv && box->order == click_shard) ++box->order;
}

void StarShard::draw() {
  // The rings take half the star's alpha, so they blink and fade along with it.
  rings.draw(StarRings::Far, {x, y}, image_index, colour::white, image_alpha / 2);
  draw_sprite(sprite_index, image_index, x, y,
              {.xscale = image_xscale + wobble_x,
               .yscale = image_yscale + wobble_y,
               .angle = image_angle,
               .blend = image_blend,
               .alpha = image_alpha});
  rings.draw(StarRings::Near, {x, y}, image_index, colour::white, image_alpha / 2);
}

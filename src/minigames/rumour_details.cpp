/*
 * Shows a picture over the table and lets the player point at it with a lens. In research a click
 * looks up a zone and begins its talk; while presenting, a waiting talk is sent to one of two
 * lines, by whether the proof was hit. The public methods mostly set flags, step turns these into
 * fading and lens growth, and a click counts only when both are complete. A second class slides a
 * new or changed card past while the picture covers the table.
 */
#include "rumour_details.h"

#include <algorithm>

#include "assets.h"
#include "core/easing.h"
#include "core/field_names.h"
#include "rumour_crusher.h"
#include "runtime/canvas.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "story/presenter.h"

namespace {

// --- What can be found

bool in_triangle(Point p, Point a, Point b, Point c) {
  // The sign of the cross product tells on which side of the edge p lies.
  const auto side = [&](Point from, Point to) {
    return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x) > 0;
  };
  // Inside means the same side of all three edges, whichever way round the corners are given. In
  // (0,0), (10,0), (0,10) the point (2,2) gives 20, 60 and 20, all positive; (9,9) gives -80 for
  // the second edge and is outside.
  return side(a, b) == side(b, c) && side(b, c) == side(c, a);
}

struct Zone {
  int picture;
  bool (*holds)(Point);
  int talk, later_talk;  // in the first and in the second half of the case
};
constexpr int lamp_room = 1, snuffer = 2;
// Two triangles that share the edge from (202,520) to (510,143) make up the slanting four-sided
// handle.
bool on_the_handle(Point p) {
  return in_triangle(p, {185, 504}, {202, 520}, {510, 143}) || in_triangle(p, {527, 158}, {202, 520}, {510, 143});
}
// The first that holds the lens
const Zone zones[] = {
    {lamp_room, [](Point p) { return p.x > 44 && p.x < 412 && p.y > 305 && p.y < 532; }, 7, 18},    // wax on the floor
    {lamp_room, [](Point p) { return p.x > 24 && p.x < 760 && p.y > 0 && p.y < 560; }, 8, 8},       // all the rest
    {snuffer, [](Point p) { return in_triangle(p, {455, 170}, {425, 129}, {511, 117}); }, 21, 21},  // cone
    {snuffer, [](Point p) { return point_distance(p.x, p.y, 548, 128) < 40; }, 19, 19},             // ring
    {snuffer, on_the_handle, 20, 20},
};
// The order of the table decides: the wax lies wholly within the lamp room's larger zone and must
// stand before it. At (100,400) both hold, and the wax wins. Null means that no zone of this
// picture holds the point.
const Zone* zone_at(int picture, Point p) {
  const auto found = std::ranges::find_if(zones, [&](const Zone& z) { return z.picture == picture && z.holds(p); });
  return found == std::end(zones) ? nullptr : found;
}
int talk_of(const Zone& zone) { return rumour_crusher().game_stage ? zone.later_talk : zone.talk; }
// These are also the talks of the large lamp room zone and of the handle, but a miss is not noted
// in found_.
int talk_about_nothing(int picture) { return picture == lamp_room ? 8 : 20; }

// The sequin under the wax.
bool is_proof(Point p) { return point_distance(p.x, p.y, 290, 324) <= 16; }
constexpr int proof_line = 17, no_proof_line = 10;  // of the talk that asks for it

Point mouse() { return {mouse_x(), mouse_y()}; }
bool on_back_button(Point p) { return p.x > 736 && p.y > 536; }

}  // namespace

const Kind kind::RumourCrusherDetails{"RumourCrusherDetails", nullptr, make<::RumourCrusherDetails>, {.depth = -740}};

// The instance must exist in the world, since the pointer is dereferenced at once.
RumourCrusherDetails& rumour_crusher_details() {
  return *world().first<RumourCrusherDetails>(kind::RumourCrusherDetails);
}

// --- Open and shut

void RumourCrusherDetails::show(int picture) {
  // The alpha is left alone, so step fades in from wherever it stands. The lens is not touched
  // either: a talk can show a picture without one.
  open_picture = picture;
  open = true;
  covered = false;
}

// The lens goes and clicks are refused at once, though the picture is still fading. The crusher's
// researching stays true until step reaches alpha 0.
void RumourCrusherDetails::fade_out() { open = clickable = presenting = false; }

void RumourCrusherDetails::start_research(int picture) {
  show(picture);
  clickable = true;
  release_lens();
  rumour_crusher().researching = true;
  sound_play(sndTap);
}

void RumourCrusherDetails::start_presenting() {
  clickable = presenting = true;
  release_lens();
}

// --- The lens

void RumourCrusherDetails::step() {
  // The clamp ends at exactly 0 and 1, which the comparisons with == here and in pressed_anywhere
  // need.
  details_alpha = std::clamp(details_alpha + (open ? 0.1 : -0.1), 0.0, 1.0);
  // Tested after the alpha has moved: a search begun at alpha 0 has already risen to 0.1 and is
  // not ended in its first step.
  if (details_alpha == 0) rumour_crusher().researching = false;
  // Full size takes about twenty steps while presenting, otherwise five.
  const double growth = presenting ? 0.05 : 0.2;  // slowly after a talk: its last clicks point at nothing
  if (!clickable) lens_scale = 0;
  else if (!lens_fixed) lens_scale = std::min(lens_scale + growth, 1.0);
  else lens_frame = std::min(lens_frame + 1, 30);
}

// The lens stays where it was clicked, and lens_frame starts its closing animation. Until
// release_lens is called, no further click is accepted.
void RumourCrusherDetails::fix_lens() {
  sound_play(sndResearch);
  lens_fixed = true;
  lens_frame = 0;
  lens_x = mouse_x(), lens_y = mouse_y();
}

void RumourCrusherDetails::pressed_anywhere(MouseButton button) {
  RumourCrusher& game = rumour_crusher();
  const bool ready = clickable && !lens_fixed && lens_scale == 1 && details_alpha == 1 && !game.pausing;
  if (button != MouseButton::Left || !ready) return;
  // Pointing at the proof belongs to a talk, so this branch does not ask for game.running as the
  // others do.
  if (presenting) {
    fix_lens();
    presenting = false;
    presenter().open_later(is_proof(mouse()) ? proof_line : no_proof_line, 30);
  } else if (game.running && on_back_button(mouse())) {
    // The button comes before the zones because its corner overlaps the large lamp room zone:
    // (750,550) lies in both and closes the picture.
    fade_out();
    sound_play(sndTap);
  } else if (game.running) {
    fix_lens();
    const Zone* zone = zone_at(open_picture, mouse());
    // Keyed by talk and not by zone, so the wax counts as new again in the second half, when its
    // talk changes from 7 to 18.
    if (zone) found_.insert(talk_of(*zone));
    game.begin_talk(zone ? talk_of(*zone) : talk_about_nothing(open_picture), 30);
  }
}

// --- Pictures

void RumourCrusherDetails::draw() {
  if (!shown()) return;
  const Sprite picture = open_picture == lamp_room ? sprRumourDetails1
                         : open_picture == snuffer ? sprRumourDetails2
                                                   : sprRumourDetailsDefault;
  draw_sprite(picture, 0, 0, 0, {.alpha = details_alpha});
  if (rumour_crusher().researching)
    draw_sprite(sprRumourCrusherResearchingBackButton, 0, 800, 600, {.alpha = details_alpha});
  if (presenting) draw_task("是哪样？", "扫地以后，蜡淌以前，地上多了它");
}

// The lens is held over everything, the small cards too.
void RumourCrusherDetails::draw_gui() {
  if (shown() && !rumour_crusher().pausing) draw_lens();
}

void RumourCrusherDetails::draw_lens() const {
  if (!clickable) return;
  if (!lens_fixed) {
    // While presenting, the zone is withheld, so the lens does not betray where something is.
    const Zone* zone = presenting ? nullptr : zone_at(open_picture, mouse());
    // 0 is nothing here, 1 something new, 2 something already come upon.
    const int image = !zone ? 0 : found_.contains(talk_of(*zone)) ? 2 : 1;
    draw_sprite(sprRumourCrusherResearchingAim, image, mouse_x(), mouse_y(),
                {.xscale = lens_scale, .yscale = lens_scale, .alpha = details_alpha});
    return;
  }
  struct Beat {
    int until;
    double from, to;
  };
  static constexpr Beat beats[] = {{3, 0.8, 1}, {6, 1, 1.2}, {9, 1.2, 1}, {15, 1, 1}, {20, 1, 0}, {30, 0, 0}};
  int since = 0;
  for (const Beat& beat : beats) {
    // Frame 18 falls into the beat from 15 to 20: 3 of its 5 frames have passed, and the scale is
    // 0.4. The last beat ends at 30, where step stops lens_frame.
    if (lens_frame <= beat.until) {
      const double scale = linear(beat.from, beat.to, beat.until - since, lens_frame - since);
      draw_sprite(sprRumourCrusherResearchingAimConfirmed, lens_frame / 3, lens_x, lens_y,
                  {.xscale = scale, .yscale = scale, .alpha = details_alpha});
      return;
    }
    since = beat.until;
  }
}

// --- A card that comes, or changes, while a picture covers the table

namespace {

// Slides in for 20 frames, turns into its changed face for 20 more if it is not a new card, waits
// for a click, then slides out and removes itself.
class UpdatingRumourCard : public Instance {
 public:
  int updating_card = 0;
  bool obtained = false;  // otherwise it is there already and changes
  int moving_frame = 0, changing_frame = 0;
  bool clicked = false;

  FIELDS(Instance, updating_card, obtained, moving_frame, changing_frame, clicked)

  void step() override {
    moving_frame = std::min(moving_frame + 1, there);
    if (moving_frame < there) return;
    // The click has set moving_frame back to 0, so arriving a second time means that it has left.
    if (clicked) return remove();
    if (!obtained) changing_frame = std::min(changing_frame + 1, there);
  }

  void pressed_anywhere(MouseButton button) override {
    if (button != MouseButton::Left || clicked || moving_frame < there || (!obtained && changing_frame < there)) return;
    clicked = true;
    moving_frame = 0;
    // A new card joins the small row only now; a changed one is there already.
    if (obtained) set_field(world().create(kind::RumourCard, 0, 0), "type", int64_t(updating_card));
  }

  // The line that brought the card is read to its end.
  void destroy() override { presenter().shows_bubble = true; }

  void draw() override {
    const double share = double(moving_frame) / there, way = ease_in_and_out(share);
    // The card runs from 800 to 328 and, once clicked, on to -144. The alpha fades only the news
    // text, not the card.
    const double left = clicked ? 328 - 472 * way : 800 - 472 * way, alpha = clicked ? 1 - share : share;
    // The face is swapped behind the white flash: at frame 10 the sine is 1 and the card fully
    // white, from 11 on the changed face is drawn.
    const bool changed = !obtained && changing_frame > there / 2;
    const Sprite face = rumour_card_face(updating_card);
    draw_sprite(face, rumour_card_get_image(updating_card, changed), left, y);
    if (!obtained && changing_frame < there) {
      const ShaderScope white(shdrPureColor, {255, 255, 255});
      draw_sprite(face, 0, left, y, {.alpha = std::sin(changing_frame * std::numbers::pi / there)});
    }
    draw_card_news(rumour_crusher().news, updating_card, !obtained, alpha);
  }

 private:
  static constexpr int there = 20;
};

}  // namespace

// In front of the small cards, whose depths start at -821.
const Kind kind::UpdatingRumourCard{"UpdatingRumourCard", nullptr, make<::UpdatingRumourCard>, {.depth = -823}};

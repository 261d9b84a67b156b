/*
 * Energy on the field is credited to the level the moment it is pressed; the flight to the counter
 * that follows is only for show. EnergyItem holds the common course of falling, fading and flying,
 * while Gunpowder swaps the fading for a fuse and sets a worth of its own. Steps build on the base
 * class: Item::step moves the thing, EnergyItem::step decides whether it is collected, and
 * Gunpowder::step burns the fuse of what still lies there. Mine is separate and throws Redstone by
 * its name.
 */
#include "energy_items.h"

#include "assets.h"
#include "audio/sounds.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/enemy_controller.h"
#include "level/hud/text_box.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "picking.h"

// In front of the house and of the carts that stand round it
const Kind kind::Mine{"Mine", &kind::LevelObject, make<::Mine>, {.sprite = sprMine, .depth = -600}};

namespace {

EnergyKind energy(const char* name, Sprite sprite, const EnergyRow& row) {
  return {{name, &kind::Item, make<EnergyItem>, {.sprite = sprite, .depth = -720}}, row};
}
const EnergyKind redstone = energy("Redstone", sprRedstone, {50, true});
const EnergyKind ingots[] = {energy("CopperIngot", sprCopperIngot, {25}), energy("IronIngot", sprIronIngot, {100})};

const EnergyKind gunpowder{{"Gunpowder", &kind::Item, make<Gunpowder>, {.sprite = sprGunpowder, .depth = -720}},
                           {75, true}};

}  // namespace

void EnergyItem::create() {
  Item::create();
  image_speed = 0;
  // Fading begins after 300 steps; collecting the item sets this alarm to -1 and so calls it off.
  alarm[0] = 300;
}

void EnergyItem::alarm_event(int) {
  if (fade_by(1.0 / 15)) alarm[0] = 1;
}

void EnergyItem::step() {
  Item::step();
  if (pausing) return;
  if (is(redstone) && world().exists(kind::Belt)) return remove();  // cards of a belt are free
  if (moving) return fly_to_counter();
  const LevelMain* level = level_main();
  // With no hand free the item presses itself. Copper and iron do so while still in the air,
  // redstone and gunpowder once Item::step has brought yspeed to 0.
  if (level && hands_are_full(*level) && (yspeed == 0 || !row_of_kind().waits_for_landing)) pressed(MouseButton::Left);
}

void EnergyItem::fly_to_counter() {
  const Instance* counter = world().first(kind::Energy);
  if (!counter) return remove();
  const double to_x = counter->x + 23, to_y = counter->y + 23;
  fly_to(to_x, to_y, 0.2);
  // A fifth of the way per step leaves 80 of 100 pixels, then 64; after fifteen steps about 3.5
  // are left, and it begins to grow and fade.
  if (std::hypot(to_x - x, to_y - y) >= 4) return;
  image_xscale = image_yscale += 0.1;
  fade_by(0.1);
}

void EnergyItem::pressed(MouseButton button) {
  if (button != MouseButton::Left || is_pausing()) return;
  const Picking* hand = picking();
  LevelMain* level = level_main();
  if (level && !moving && (!hand || hand->type == Picking::Nothing)) {
    // Keeps a second press from paying again and ends the fall, since falls() asks for 0. The
    // flight starts at full opacity even if the item was half faded.
    moving = 1;
    no_shadow = true;
    image_alpha = 1;
    alarm[0] = -1;
    depth = -800;
    if (world().exists(kind::Energy)) level->energy += worth();
    points_sound_pitch_raise(sound_play(sndPoints));
  }
  constexpr int click_energy = 4;
  if (TextBox* box = text_box(); box && global::level == 0_lv && box->order == click_energy) ++box->order;
}

// --- Gunpowder

static constexpr int nobody = 2;  // everybody is against that side

void Gunpowder::create() {
  EnergyItem::create();
  alarm[0] = -1;  // it doesn't fade
  party = nobody;
}

// Reads the level without a check when dangerous: pressed() calls this with a level at hand.
int Gunpowder::worth() const { return !dangerous ? 75 : level_main()->difficulty == difficulty::easy ? 100 : 125; }
double Gunpowder::longest_fuse() const {
  const bool hard = level_main()->difficulty >= difficulty::hard;
  return hard ? (dangerous ? 30 : 45) : dangerous ? 100 : 200;
}

void Gunpowder::step() {
  EnergyItem::step();
  if (pausing || !level_main()) return;
  image_index = dangerous;
  if (moving) return;
  // The cap is applied in each step: a fuse of 180 drops to 45 at once on hard levels, stays as it
  // is on easier ones, and is cut to 100 there when the barrel is dangerous.
  disappear_timer = alarm_go(std::min(disappear_timer, longest_fuse()));
  if (alarm_triggered(disappear_timer)) go_off();
}

// All round it are hurt, and those against the barrel's side more.
void Gunpowder::go_off() {
  remove();
  const double radius = dangerous ? 180 : 100;
  const Blast blast{x, y, z, party, radius};
  explode(blast, dangerous ? 700 : 350);
  explode({x, y, z, nobody, radius}, 100);
  burst_explosion(x, y, radius, radius / 2);
}

// --- The mine

void Mine::create() {
  position_init(y + 32, 0);
  position_update(-32);  // on a slope the wall's mines hang higher, from the first talk on
  image_speed = 0;
}

void Mine::step() {
  const LevelMain* level = level_main();
  const EnemyController* waves = enemy_controller();
  const bool paused = is_paused();
  const int number = global::level.level();
  const bool waves_are_over = waves && waves->wave > waves->total_waves && waves->enemies_left == 0;
  static const LevelSet without_mine{.minigames = {minigame::pearl, minigame::steered_machine, minigame::beach}};
  open = !paused && level && level->time != daytime::night && !without_mine.hold(situation()) && number != 11 &&
         number != 15 && !waves_are_over;
  image_speed = open;
  if (paused) return;

  constexpr double first = 120, next = 900;
  produce_timer = alarm_go(produce_timer);
  if (alarm_triggered(produce_timer)) {
    produce_timer = next;
    if (open) {
      item_create(x + 16, z, 1, "Redstone");
      sound_play(sndThrow);
    }
  }
  // A shut mine goes back to the first wait of 120, so it doesn't throw as soon as it reopens. A
  // pause returns further up and keeps the count.
  if (!open || produce_timer == -1) produce_timer = first;
  position_set(Altitude::FollowsGround, -32);
  if (waves_are_over && level && level->minigame == minigame::called_waves) NamedKind("Furnace").remove_all();
}

void Mine::pre_draw() {
  shadow.x = x + 16, shadow.y = ground;
  shadow.draw();
}

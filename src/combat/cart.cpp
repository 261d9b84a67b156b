/*
 * Places, moves and draws the carts that guard the rows. summon_cart gives one to rows that have
 * none, and step rolls it in until it has passed rest_x. There it waits until touch clears still,
 * and from then on step drives it to the right. step also picks the sprite by stage, and touch and
 * draw go by that sprite to tell whether this cart is a crossbow.
 */
#include "cart.h"

#include "assets.h"
#include "audio/sounds.h"
#include "enemy.h"
#include "factories.h"
#include "level/field/cell.h"
#include "level/hooks.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"

const Kind kind::Cart{"Cart", &kind::LevelObject, make<::Cart>, {.sprite = sprCartDefault}, {&kind::Enemy}};

namespace {

const FirstMatch<Sprite> looks{
    {{.stages = {stage::home}}, sprFurnaceCart},
    {{.stages = {stage::village, stage::courtyard}}, sprPumpkinWagon},
    {{.stages = {stage::dream, stage::mountain}}, sprRainbowCat},
    {{.stages = {stage::castle, stage::temple}}, sprSkullChariot},
    {{.stages = {stage::tomb}}, sprBallista},
};

constexpr double rest_x = 220, feet = -32;
constexpr double before_the_house = -361;  // it stands at the front wall

bool is_dream(const LevelMain& level) { return level.stage == stage::dream; }

}  // namespace

void summon_cart() {
  for (int row = 1; row <= level_main()->row_count; ++row) {
    const bool has_cart = world().any<Cart>(kind::Cart, [&](Cart& cart) { return cart.row == row; });
    if (has_cart) continue;
    world().each<Cell>(kind::Cell, [&](Cell& cell) {  // the first one of the row
      if (cell.row != row) return true;
      // The start lies 32 further left for each row, so the carts arrive one after another: row 1
      // starts at 156 and row 2 at 124. In steps of 8 both come to rest at 228, the first place
      // past rest_x.
      world().create<Cart>(kind::Cart, 188 - 32 * row, cell.z + feet);
      return false;
    });
  }
}
static const bool answered = hook::summon_cart.answer(summon_cart);

void Cart::create() {
  party = global::OwnParty;
  image_speed = 0;
  position_init(y - feet, 0);
  take_place();
}

void Cart::take_place() {
  position_update(feet);
  row = get_row(z);
}

void Cart::step() {
  const LevelMain& level = *level_main();
  sprite_index = looks.find(situation(), sprCartDefault);
  image_index = is_dream(level) && level.nightmare;
  if (enter && !level.pausing && !level.death && x <= rest_x) {  // also while cards are chosen
    x += 8;
    // Set here too, since a pause returns before the depth below is reached.
    depth = std::min(-z - 6, before_the_house);
    take_place();
  }
  if (is_paused()) return;

  if (!still) {
    x += 10;
    if (is_dream(level) && !level.nightmare) height = 2 * std::sin(x / 16);
  }
  take_place();
  if (x > rest_x) enter = false;
  world().each<Cart>(kind::Cart, [&](Cart& other) {
    if (other.row == row && other.x < x) other.remove();
  });
  draw_string();
  // A lower depth is nearer the viewer. At z 200 a waiting cart gets -361 in place of -206, and a
  // rolling one -206.
  depth = still ? std::min(-z - 6, before_the_house) : -z - 6;
}

void Cart::touch(Instance& other) {
  auto& monster = static_cast<Enemy&>(other);
  constexpr double reach = 64;
  if (!still || monster.party == party || monster.harmless || monster.row != row || level_main()->death ||
      monster.total_height >= total_height + reach)
    return;
  still = false;
  // Written straight to hp and not through take_damage, so armour, resistance and invincible don't
  // count.
  monster.hp = 0;
  monster.death_reason = DeathReason::Ordinary;
  const LevelMain& level = *level_main();
  sound_play(!is_dream(level) ? sndLawnmower : level.nightmare ? sndCatScream : sndMeow);
  if (sprite_index == sprBallista) shoot_bolt();
}

void Cart::alarm_event(int) {
  Instance& coin = NamedKind("CollectedMoney").create(x, y, -720);
  coin.sprite_index = sprRuby;
  coin.alarm[1] = 1;
  points_sound_pitch_raise(sound_play(sndPoints));
  remove();
}

void Cart::pre_draw() {
  shadow.x = x, shadow.y = ground;
  shadow.draw();
  if (level_main()->stage == stage::village) draw_light(x, y, 120, 120, colour::yellow, 1);
}

// --- The large crossbow: put together from its parts, so that it can be drawn and shot

void Cart::draw_string() {
  constexpr double drawn = 10, loose = 24;
  // Waiting takes a fifth off the distance to 10 in each frame, 24 then 21.2 and so on; once the
  // cart rolls, the length grows by 2 a frame up to 24.
  string_length = still ? drawn + (string_length - drawn) * 4 / 5 : string_length + 2;
  string_length = std::clamp(string_length, 0.0, loose);
}

void Cart::shoot_bolt() {
  has_bolt = false;
  const Kind& bolt = NamedKind("CrossbowBolt").kind();
  constexpr double damage = 1200, speed = 20, rail = 4;
  // The height is the ground less the y of the drawn bolt: with y at z - 32 it is 36.
  bullet_create(x + 8 + string_length, z, z - (y - rail), bolt, damage, speed, 0, 0, party);
}

void Cart::draw() {
  position_update(feet);
  if (sprite_index != sprBallista) return draw_self();
  const double string_x = x - 11 + string_length, string_y = y - 5;
  // A loose string of 24 gives the reels a full turn, one of 10 gives 150 degrees.
  const Look turned{.angle = string_length / 24 * 360};
  draw_sprite(sprBallistaReel, 0, x - 10, y - 4, turned);
  draw_sprite(sprBallistaBody, 0, x, y);
  draw_line(x - 11, y - 5, string_x, string_y);
  draw_sprite(sprBallistaReel, 0, x - 13, y - 1, turned);
  draw_line(x + 21, y - 13, string_x, string_y, {.colour = colour::black});
  draw_line(x + 5, y + 3, string_x, string_y, {.colour = colour::black});
  if (has_bolt) draw_sprite(sprCrossbowBolt, 0, x + 6 + string_length, y - 4);
}

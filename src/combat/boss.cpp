/*
 * Gives bosses their values and their common upkeep in each frame. create copies the kind's row,
 * after values_here has adjusted it for the level; step then keeps depth, row and shadow in place,
 * wears off slowness and weakness, and decides on death. Before he is drawn, pre_draw cuts his
 * shape out of the dark and light surfaces, using the same draw_body that child classes can
 * override.
 */
#include "boss.h"

#include "bullet.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/progress.h"
#include "field.h"

const BossKind kind::Boss{{"Boss", &kind::Object, make<::Boss>, {}, {&kind::Bullet}}};

void Boss::create() {
  Combatant::create();
  role = Role::Boss;
  // Parties are 0 and 1, so this is the side that the player isn't on.
  party = original_party = 1 - global::OwnParty;
  const BossValues values = values_here();
  hp = max_hp = values.hp;
  damage_resistance = values.protection;
  cold_resistance = values.cold_resistance;
  material = row_of_kind().material;
  fire_resistance = row_of_kind().fire_resistance;
  aquatic = row_of_kind().aquatic;
  charm_breakable = false;
  position_init(y, 0);
  shadow.x = x, shadow.y = y;
}

BossValues Boss::values_here() const {
  const BossRow& usual = row_of_kind();
  BossValues values{usual.hp, 1, usual.protection, usual.cold_resistance};
  const Situation now = situation();
  // Every entry that holds is applied, in the order of the row, and a 0 keeps the value so far.
  // From 1000, an entry with only `times` 2 gives 2000; a later one with hp 5000 and `times` 1
  // then gives 5000. Cold resistance can be switched on here but not off.
  for (const auto& [levels, other] : usual.changes) {
    if (!levels.hold(now)) continue;
    if (other.hp) values.hp = other.hp;
    values.hp *= other.times;
    if (other.protection) values.protection = other.protection;
    values.cold_resistance |= other.cold_resistance;
  }
  return values;
}

void Boss::step() {
  // The answer is dropped because depth, team, row and position are kept up even for a boss that
  // waits. The test of `pausing` below ends the step for him.
  is_paused();  // a boss that waits doesn't walk
  depth = -z - 5;
  take_team();
  row = get_row(z);
  position_set(Altitude::Kept);
  if (pausing) return;
  shadow.x = x, shadow.y = ground;
  above_water = over_water(x, row);
  hurt_sound_timer = alarm_go(hurt_sound_timer);

  // Cleared before speed_modifier is worked out, so a resistant boss isn't slowed for even one
  // step.
  if (cold_resistance) slowed = 0;
  for (double* status : {&slowed, &weakened})
    if (*status > 0) *status -= 1;
  iced = stunned = 0;
  unable = false;
  speed_modifier = slowed > 0 ? 0.5 : 1;

  // dies_now is asked again in each step in which hp is at 0 or below, also after the fall, so an
  // override must bear repeated calls.
  if (hp <= 0 && dies_now()) {
    dead = true;
    mode = Fallen;
    mask_index = empty_shape;
  }
  hp = std::clamp(hp, 0.0, max_hp);
}

void Boss::touch(Instance& other) { meet_bullet(static_cast<Bullet&>(other)); }

void Boss::pre_draw() {
  flash();
  if (canvas::enabled() && image_alpha > 0 && !invisible && height >= 0) stand_in_limelight();
}

void Boss::draw_body(double at_x, double at_y) const {
  const ShaderScope shader(shdrEnemy, tint());
  draw_sprite(sprite_index, image_index, at_x, at_y,
              {image_xscale, image_yscale, image_angle, image_blend, image_alpha});
}

// The star of the battle: the dark leaves him out, no light that falls on the field washes him out, and a thin line of
// light runs round him. It is only seen; nobody finds or hits him any better for it.
void Boss::stand_in_limelight() const {
  constexpr double size = 512, feet = 378;  // so that most of them lie in few of the squares that a surface keeps
  constexpr Point line[] = {{0, -2.2}, {-2, 1.2}, {2, 1.2}};
  constexpr Colour moonlight{214, 226, 255};
  // One surface serves all bosses. It is cleared and drawn anew for each, and made again whenever
  // it no longer exists.
  static Surface shape;
  if (!shape.exists()) shape = Surface(size, size);
  {
    const DrawInto into(shape);
    clear(colour::black, 0);
    draw_body(size / 2, feet);
  }
  const double left = x - size / 2, top = y - feet;
  if (global::darkSurface.exists()) {
    const DrawInto into(global::darkSurface);
    const BlendScope subtract(Blend::Subtract);
    draw_surface(shape, left, top);
  }
  if (!global::AllowLighting || !global::lightSurface.exists()) return;
  const DrawInto into(global::lightSurface);
  {
    const ShaderScope light(shdrPureColor, {double(moonlight.red), double(moonlight.green), double(moonlight.blue)});
    // Three copies, each shifted by about 2 pixels, make a shape slightly larger than his.
    // Subtracting the unshifted one afterwards leaves just the rim, so the subtraction must come
    // last.
    for (const Point& aside : line) draw_surface(shape, left + aside.x, top + aside.y);
  }
  const BlendScope subtract(Blend::Subtract);
  draw_surface(shape, left, top);
}

void Boss::end_step() { shadow.draw(); }

/*
 * Lays a new card at the right end of the belt when the Feed alarm runs out, then sets the alarm
 * by the pace of the wave. The cards travel by their own step; the belt moves just its drawn
 * surface.
 */
#include "belt.h"

#include "assets.h"
#include "belt_rules.h"
#include "card.h"
#include "core/progress.h"
#include "hud.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "runtime/canvas.h"
#include "runtime/world.h"

const Kind kind::Belt{"Belt", &kind::GUI, make<::Belt>, {.sprite = sprBelt}};

void Belt::create() {
  image_speed = 0;
  depth = frame_depth;
  alarm[Feed] = 30;
}

bool Belt::has_room() const {
  constexpr int most_cards = 10;
  if (world().count(kind::Card) >= most_cards) return false;
  // Looks one pixel inside the right edge: while a card covers that point, a new one would overlap
  // it.
  const auto in_entry = [&](const Instance& card) { return card.box().holds(x + window_right - 1, y + 40); };
  return !world().any(kind::Card, in_entry);
}

void Belt::alarm_event(int) {
  if (!has_room()) {
    alarm[Feed] = level_main()->difficulty == difficulty::easy ? 75 : 150;
    return;
  }
  const EnemyController* waves = enemy_controller();
  const int wave = waves ? waves->wave : 0;
  const Level& level = belt_level(global::level);
  auto& card = world().create<Card>(kind::Card, x + window_right, y + 12, depth - 1);
  card.on_belt = true;
  card.type = belt_card(level, wave);
  alarm[Feed] = belt_pace(level, wave);
}

void Belt::step() {
  if (is_paused()) return;
  // From 13 the offset runs 10, 7, 4, 1, and then 1 + 12 - 3 = 10 again.
  if (belt_x <= 1) belt_x += 12;
  belt_x -= 3;
  // A stopped alarm would end the supply for good, so it is started again here.
  if (!alarm[Feed].running()) alarm[Feed] = 1;
}

void Belt::draw() {
  constexpr int parts = 45;
  constexpr double apart = 11;
  for (int i = 0; i < parts; ++i) {
    const double left = x + belt_x + i * apart;
    draw_sprite_part(sprBeltPart, 0, {0, 0, std::min(12.0, x + window_right - left), 72}, left, y + 12);
  }
  draw_self();
}

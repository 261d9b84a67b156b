/*
 * Chooses afresh whom an emperor strengthens and draws the bonds on the ground. begin_step()
 * rebuilds linked_monsters and marks those in it, act() moves the two counters of the animation,
 * and draw_on_ground() reads all three when the hook at the end calls it.
 */
#include "links.h"

#include "level/hooks.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

void Links::begin_step(Humanoid& emperor) {
  // Emptied before the check, so an emperor who is dead or on show ends with a count of 0 and,
  // where they protect him, no resistance.
  linked_monsters.clear();
  if (emperor.mode != Enemy::OnShow && !emperor.dead)
    world().each<Enemy>(kind::Enemy, [&](Enemy& other) {
      // Leaving out his own kind also leaves out the emperor himself.
      if (&other.kind() == &emperor.kind() || other.party != emperor.party || other.dead) return true;
      linked_monsters.push_back(other);
      if (row.gift == LinkRow::Guards) {
        other.linked_emperor_zombie = emperor;
        other.rallied = 1;
      } else {
        other.linked_life_emperor = emperor;
        other.rally_healing = world().count(emperor.kind());
      }
      // False ends the search once the list is full.
      return std::ssize(linked_monsters) < row.most;
    });
  linked_number = static_cast<int>(linked_monsters.size());
  // The cast keeps the fraction: 3 of 15 give 0.2, where whole numbers would give 0.
  if (row.protected_by_them) emperor.damage_resistance = linked_number / static_cast<double>(row.most);
}

void Links::act(Humanoid& emperor) {
  if (emperor.mode == Enemy::OnShow) return;
  // One pulse takes 1.2 / 0.03 = 40 calls.
  pulse_front = std::fmod(pulse_front + 0.03, 1.2);
  polygon_angle = std::fmod(polygon_angle + 1, 360);
}

// --- Marks under who strengthens others, and under the others

// Flat on the ground, turning.
static void draw_pentagon(Point middle, double angle, Colour colour) {
  // 72 is 360 / 5, so corner 5 falls on corner 0 and closes the figure.
  constexpr double radius = 24, corner = 72;
  auto at = [&](int i) {
    return Point{middle.x + along_x(radius, angle + i * corner), middle.y + along_y(radius, angle + i * corner) / 2};
  };
  for (int i = 0; i < 5; ++i) draw_line(at(i).x, at(i).y, at(i + 1).x, at(i + 1).y, {.width = 2, .colour = colour});
}

// Runs from the one to the other as `front` grows from 0 to 1.2.
static void draw_pulse(Point from, Point to, double front, Colour colour) {
  const double length = point_distance(from.x, from.y, to.x, to.y);
  const double direction = point_direction(from.x, from.y, to.x, to.y);
  if (length < 1) return;
  // A dot for each pixel, from the front back over a fifth of the way: at 0.5 from 0.5 down to
  // 0.3. Beyond 1 only the tail is left, which runs in until 1.2.
  for (double share = std::min(front, 1.0); share >= std::max(0.0, front - 0.2); share -= 1 / length) {
    const double aside = 10 * std::sin(3 * std::numbers::pi * share) + 2;
    for (const double side : {-90, 90})
      draw_point(from.x + along_x(share * length, direction) + along_x(aside, direction + side),
                 from.y + along_y(share * length, direction) + along_y(aside, direction + side),
                 {.width = 2, .colour = colour});
  }
}

void Links::draw_on_ground(const Humanoid& emperor) const {
  if (emperor.mode == Enemy::OnShow) return;  // not on the field yet
  const Point place{emperor.x, emperor.ground};
  draw_pentagon(place, polygon_angle, colour::white);
  for (const Ref<Enemy>& monster : linked_monsters) {
    if (!monster || monster->dead) continue;
    const Point other{monster->x, monster->ground};
    draw_pentagon(other, polygon_angle, row.mark);
    draw_line(other.x, other.y, place.x, place.y, {.width = 3, .colour = {224, 255, 255}});
    draw_pulse(other, place, pulse_front, row.pulse);
  }
}

static const bool answered = hook::draw_on_ground.answer([] {
  world().each<Enemy>(kind::Enemy, [](const Enemy& monster) {
    if (monster.row_of_kind().abilities.empty()) return;
    // Holds only as long as every kind with abilities makes a Humanoid.
    const auto& emperor = static_cast<const Humanoid&>(monster);
    if (const Links* links = emperor.ability<Links>()) links->draw_on_ground(emperor);
  });
});

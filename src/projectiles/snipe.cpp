/*
 * Makes a blade that cuts along a line and fades, and a mark for aiming. The cut waits for an
 * alarm set in create(), so the maker can first give the new blade its angle, length, damage and
 * party.
 */
#include "snipe.h"

#include "assets.h"
#include "combat/combatant.h"
#include "combat/kind_set.h"
#include "kinds.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

namespace {

// Marks what is aimed at. Its maker moves and removes it.
class Target : public LevelObject {
 public:
  void create() override { image_xscale = image_yscale = 1.5; }
  void step() override {
    if (is_paused()) return;
    // From 1.5 at 0.025 a step the mark reaches its plain size in about 20 unpaused steps; max
    // holds it there while it goes on turning.
    image_xscale = std::max(image_xscale - 0.025, 1.0);
    image_yscale = std::max(image_yscale - 0.025, 1.0);
    image_angle += 3;
  }
};

}  // namespace

void SnipeBlade::create() {
  position_init(y, 0);
  party = global::OwnParty;
  image_yscale = 15;
  alarm[Cut] = 1;
}

void SnipeBlade::alarm_event(int) {
  static const KindSet spared("Brain");
  const double length = 2 * image_xscale;
  const double end_x = x + along_x(length, image_angle), end_y = y + along_y(length, image_angle);
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party == party || spared.holds(other)) return;
    if (other.box().touches_line(x, y, end_x, end_y))
      other.take_damage(damage, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
  });
}

void SnipeBlade::step() {
  if (is_paused()) return;
  fade_by(1.0 / 30);
}

const Kind kind::SnipeBlade{"SnipeBlade", &kind::LevelObject, make<::SnipeBlade>, {.sprite = sprSnipeBlade}};
const Kind kind::Target{"Target", &kind::LevelObject, make<::Target>, {.sprite = sprTarget}};

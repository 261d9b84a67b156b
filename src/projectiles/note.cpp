/*
 * Bounces a note between its owner and those it meets. Both hit and comes_home go through
 * turn_back, which notes in last_struck who sent it back, so that may_hit refuses the same one
 * twice running. Size follows the damage left.
 */
#include "note.h"

#include "assets.h"
#include "combat/machine.h"
#include "kinds.h"
#include "runtime/random.h"

double Note::play() {
  const double high = random_range(1, 3);
  const bool low = chance(1, 2);
  // Pitch and hue move together away from the middle: with high at 2, a low note has pitch 0.5 and
  // hue 63.5, a high one pitch 2 and hue 191.
  image_blend = colour_hsv(low ? 127 - (high - 1) / 2 * 127 : 127 + (high - 1) / 2 * 128, 255, 255);
  return low ? 1 / high : high;
}

void Note::step() {
  Bullet::step();
  constexpr double loudest = 7;  // louder ones don't look any bigger
  image_xscale = 0.2 + basic_xscale * std::min(damage, loudest) / 6;
  image_yscale = 0.2 + basic_yscale * std::min(damage, loudest) / 6;
  shadow.xscale = image_xscale / 2;
  shadow.yscale = image_yscale / 2;
}

void Note::hit(Combatant& target) {
  x -= 8;
  turn_back(target);
  damage = std::max(damage - 0.2, 0.0);  // below that it would heal
  if (damage <= 0) remove();
}

bool Note::comes_home(Machine& machine) {
  // A note this machine has just sent back can't come home again yet.
  if (party != machine.party || owner != machine || last_struck == machine) return false;
  turn_back(machine);
  static const Kind& block = kind_called("NoteBlock");  // which shrinks again
  if (machine.is(block)) machine.basic_xscale = machine.basic_yscale = 1.1;
  return true;
}

void Note::turn_back(Combatant& from) {
  position_set_speed(-xspeed, -yspeed, -zspeed);
  last_struck = from;
}

const BulletKind kind::Note{{"Note", &kind::Bullet, make<::Note>, {.sprite = sprNote}},
                            {.keeps_striking = true, .directional = false}};

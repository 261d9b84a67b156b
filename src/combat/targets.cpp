// What a machine aims at. There is no preference for the nearest: of all that it could hit the last one counts.
#include "field.h"
#include "machine.h"
#include "runtime/numbers.h"
#include "runtime/world.h"

// Most look along their row only.
static bool looks_across_rows(const Machine& machine) {
  return machine.has(Trait::AimsFreely) || machine.has(Trait::AimsUp) || machine.has(Trait::AimsAround) ||
         machine.has(Trait::AimsAtNearRows);
}

// Who lies in both middle rows is seen from both, whichever of them he is hit in just now.
static bool in_row(const Machine& machine, const Combatant& target) {
  return target.row == machine.row || target.row == Combatant::every_row ||
         (target.row > 0 && target.has(Trait::StandsInMiddleRows));
}

void Machine::update_targets() {
  if (!keeps(attack_target.get(), false)) attack_target = nullptr;
  if (!keeps(back_target.get(), true)) back_target = nullptr;
  measure_reach();
  const bool across = looks_across_rows(*this);
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.party != party && (across || in_row(*this, other))) consider(other);
  });
  // A slimed friend comes last, so it is shot at before any enemy: that washes the slime off.
  world().each<Machine>(kind::Machine, [&](Machine& other) {
    if (other.party == party && other.slimed) consider(other);
  });
  attacking = static_cast<bool>(attack_target);
  back_attacking = static_cast<bool>(back_target);
}

// How far ahead of the machine, or behind it.
static bool within(const Machine& machine, const Combatant& target, bool behind) {
  const double ahead = (target.x - machine.x) * sign(machine.image_xscale) * (behind ? -1 : 1);
  return ahead > machine.min_shoot_range && ahead <= machine.shoot_range;
}

bool Machine::keeps(const Combatant* target, bool behind) const {
  if (!target || target->dead || target->party == party || target->x >= field_right ||
      target->total_height > shoot_height + total_height ||
      (target->invisible && !(has(Trait::AimsAtHidden) && !behind)))
    return false;
  return has(Trait::AimsFreely) || (within(*this, *target, behind) && in_row(*this, *target));
}

// How far some of them look for another target.
void Machine::measure_reach() {
  const bool freely = has(Trait::AimsFreely), up = has(Trait::AimsUp);
  if (!freely && !up && !has(Trait::AimsAround)) return;
  const Combatant* target = attack_target.get();
  if (target) search_range = point_distance(target->x + (freely ? 0 : 30), target->ground - 32, x, y);
  else search_range = freely ? 1200 : up ? 200 : 150;
}

bool Machine::in_reach(const Combatant& target) const {
  if (!looks_across_rows(*this)) {
    if (!in_row(*this, target) || (target.height > 0 && target.has(Trait::TooHighToAimAt))) return false;
    return within(*this, target, false) || (has(Trait::AimsBothWays) && within(*this, target, true));
  }
  auto near = [&] {
    return attack_target == target || point_distance(target.x, target.ground - 32, x, y) <= search_range;
  };
  if (has(Trait::AimsFreely)) return near();
  if (has(Trait::AimsUp)) return (target.height > height + 40 && near()) || target.row == Combatant::every_row;
  if (has(Trait::AimsAround)) return in_row(*this, target) || near();
  if (target.height > 0 && target.has(Trait::TooHighToAimAt)) return false;
  return target.x > x + min_shoot_range && target.x <= x + shoot_range &&
         (std::abs(target.row - row) <= 1 || target.row == Combatant::every_row);
}

void Machine::consider(Combatant& target) {
  if (target.x >= field_right || target.hp <= 0 || target.total_height > shoot_height + total_height ||
      !in_reach(target))
    return;
  if ((target.invisible && !has(Trait::AimsAtHidden)) || !would_aim_at(target)) return;
  const bool right_of_it = target.x > x;
  if (target.has(Trait::StandsInMiddleRows)) {  // too big for one row
    if (row != 2 && row != 3) return;
    if (right_of_it) attack_target = target;
    else if (has(Trait::AimsBothWays)) back_target = target;
    return;
  }
  if (has(Trait::AimsBothWays) && !right_of_it && image_xscale > 0) back_target = target;
  else attack_target = target;
}

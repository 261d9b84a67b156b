#include "combat/boss.h"
#include "level/levels.h"
#include "phases.h"

// Levels that change on the way: who joins and who stays away from a wave on, and waves whose size is set, as the row
// of the level says; then what depends on more than the wave.

namespace {

using enum MonsterId;

// Nobody comes while a boss gets up again.
enum Revival { Unhurt, GetsUp, Revived };
double attendants(Revival boss, double before, double after) {
  return boss == Unhurt ? before : boss == GetsUp ? 0 : after;
}
Revival revival(const Instance& boss) { return static_cast<Revival>(static_cast<const Boss&>(boss).revive); }

// Budgets that depend on more than the row of the level can say
double special_budget(const WaveController& waves, double budget) {
  static const LevelSet frankenstein{.levels = {1.11_lv}, .waves = {WaveController::BossFights}},
      grows_by_wave{.levels = {1.14_lv}, .from_wave = 26, .to_wave = 36},
      steered{.minigames = {minigame::steered_machine}, .from_difficulty = difficulty::hardest, .to_wave = 30};
  const Situation now = situation();
  if (grows_by_wave.hold(now)) return 4 * waves.wave - 44;
  if (steered.hold(now)) return 20;
  const Instance* boss = frankenstein.hold(now) ? NamedKind("Frankenstein").first() : nullptr;
  return boss ? attendants(revival(*boss), 25, 45) : budget;
}

// Whom the mallet brings along changes with its second life.
double follow_mallet(WaveController& waves, double budget) {
  static const LevelSet fight{.waves = {WaveController::BossFights}, .bosses = {"MiracleMallet"}};
  static const NamedKind miracle_mallet("MiracleMallet");
  const Instance* mallet = fight.hold(situation()) ? miracle_mallet.first() : nullptr;
  if (!mallet) return budget;
  const bool unhurt = revival(*mallet) == Unhurt;
  const MonsterIds beasts = {Gargoyle, LifeEmp, Ghast, Dullahan, Werewolf};
  waves.set_roster({HelmetZombie}, true);
  waves.set_roster({Zombie}, unhurt);
  waves.set_roster(beasts, !unhurt);
  return attendants(revival(*mallet), 30, 45);
}

}  // namespace

double change_waves(WaveController& waves, double budget) {
  const Level& level = this_level();
  for (const Latecomers& late : level.later) waves.set_roster(late.who, waves.wave >= late.wave);
  double times = 1;
  for (const Change& change : level.changes) {
    if (!change.waves.hold(waves.wave) || level_main()->difficulty > change.to_difficulty) continue;
    waves.set_roster(change.joins, true);
    waves.set_roster(change.leaves, false);
    if (change.budget != Change::as_reckoned) budget = change.budget;
    times *= change.times;
  }
  budget = follow_mallet(waves, special_budget(waves, budget)) * times;

  static const LevelSet pearl_at_hardest{.levels = {2.06_lv}, .from_difficulty = difficulty::hardest};
  if (pearl_at_hardest.hold(situation())) {
    waves.set_roster({Werewolf}, waves.wave >= 12);
    waves.set_roster({CaveSpider}, waves.wave >= 23);
  }
  // Slimes come in larger sizes.
  if (waves.sends(Slime) && waves.wave > 6) waves.set_roster({MiddleSlime}, true);
  if (waves.sends(Slime) && waves.wave > 15) waves.set_roster({BigSlime}, true);
  return budget;
}

// Hovering priests, and the blocks of haunted sand that one of them drops before his side.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "level/enemy_controller.h"
#include "level/level_table.h"
#include "level/minigames.h"
#include "monsters/hover.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "waves/summon.h"

static constexpr Colour sand_brown{70, 53, 41};

static HoverRow cruising(double height) { return {.height = height, .enters_house = true, .body_falls = true}; }

// Something comes out of the black hole at the tip of their staff every so often.
class Priest : public Humanoid {
 public:
  // Runs down to the next thing that falls. 230 is the wait before the first one, unless create()
  // sets another after Priest::create().
  double hole_timer = 230;
  double black_hole_alpha = 0, black_hole_angle = 0;
  FIELDS(Humanoid, hole_timer, black_hole_alpha, black_hole_angle)

 protected:
  // Called by open_hole() when the timer is spent, and the answer becomes the new timer. So 0
  // leaves it spent, and the hole stays open instead of closing.
  virtual double empty_hole() = 0;  // tells the frames to the next time

  void act() override {
    black_hole_angle = std::fmod(black_hole_angle - 15, 360);
    open_hole();
    xspeed = mode >= Walking && !unable && !dead ? move_speed : 0;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    const bool hole = limb.sprite == sprAnubisandBlackHole;
    // The Bobbing ability is used unchecked, so a kind made from this class has to list it. The
    // hole turns by its own angle, and its alpha is multiplied by the priest's, so it fades along
    // with him.
    draw_sprite(limb.sprite, 0, place.x, place.y - 4 * std::sin(ability<Bobbing>()->float_phase),
                {image_xscale, image_yscale, place.turn + (hole ? black_hole_angle : 0), image_blend,
                 hole ? image_alpha * black_hole_alpha : image_alpha});
  }
  // The scale decides the side: at x 500 and an image_xscale of 1 the thing falls from 471, and
  // with -1 from 529. The caller gets null if nothing was made.
  Enemy* drop(MonsterId type) {
    constexpr double reach = 29, above = 78;
    Enemy* fallen = enemy_create(x - reach * image_xscale, z, type, party);
    if (fallen) fallen->position_init(z, height + above);
    return fallen;
  }

 private:
  void open_hole() {
    constexpr double opens = 45;
    const EnemyController* waves = enemy_controller();
    // Off the field, dead or in wave 0, the timer and the hole both stand still. Without a
    // controller there is no wave to wait for, and the timer may run.
    if (!on_field() || dead || (waves && waves->wave == 0)) return;
    hole_timer = alarm_go(hole_timer, speed_modifier);
    // At a speed_modifier of 1 the hole gains 1/90 a step over the last 45, so it reaches about
    // 0.5. Once the timer is set anew it loses 1/15 a step and is gone after about 8. Only the
    // opening follows speed_modifier, not the closing.
    black_hole_alpha = std::max(black_hole_alpha + (hole_timer <= opens ? speed_modifier / 90 : -1 / 15.0), 0.0);
    if (hole_timer <= 0) hole_timer = empty_hole();
  }
};

// Haunted sand falls out of it.
class Anubisand : public Priest {
 public:
  void create() override {
    Priest::create();
    height = 80;
    if (only_once()) own_speed_boost = 2;
    else sound_play(sndOdd, {.priority = 10});
  }

 protected:
  double empty_hole() override {
    // So large that a double can't show a step of 1 taken from it: 1e17 - 1 is 1e17 again.
    constexpr double never = 1e17;
    const Situation now = situation();
    if (now.minigame == minigame::monsters_side) return 0;
    sound_play(sndCave, {.priority = 10});
    constexpr OnLevels without_sand{15.07_lv};
    // The sound has been played by now, so where no sand may fall, the priest still opens his hole
    // and is heard.
    if (!without_sand() && !tombstones_fight() && !only_once() && !player_sends_monsters()) drop(MonsterId::SoulSand);
    // On the player's side, or on the beach, this was the last time. Elsewhere the next wait is
    // 130 from hard upwards and 230 below that.
    return on_players_side() || only_once() ? never : now.difficulty >= difficulty::hard ? 130 : 230;
  }

 private:
  static bool only_once() { return situation().minigame == minigame::beach; }
};

// Rolling heads do, and each time another comes in behind them. No spell keeps him from calling.
class AnubiGod : public Priest {
 public:
  void create() override {
    Priest::create();
    height = 70;
    // Nearly spent from the start, so the first head falls before the hole has had time to open.
    hole_timer = 1;
    sound_play(sndOdd, {.priority = 10});
  }

 protected:
  double empty_hole() override {
    sound_play(sndCave, {.priority = 10});
    if (Enemy* head = drop(MonsterId::DullahanHead)) head->weightless = true;
    if (!tombstones_fight() && !one_machine_steered() && !on_players_side()) summon_monster(MonsterId::Skull, row, 1);
    return one_machine_steered() ? 300 : 120;
  }
};

// Takes the shots that are meant for those behind it.
class SoulSand : public Enemy {
 public:
  void create() override {
    Enemy::create();
    // It starts at nothing, its shadow too, and step() adds 0.1 at a time: after ten steps it has
    // its full size.
    basic_xscale = basic_yscale = image_xscale = image_yscale = 0;
    shadow.xscale = shadow.yscale = 0;
    image_speed = 0;
  }
  void step() override {
    if (!is_pausing()) basic_xscale = basic_yscale = std::min(basic_xscale + 0.1, 1.0);
    Enemy::step();
    constexpr double off_field = 1040;
    if (x > off_field) return remove();
    if (pausing) return;
    image_index = cracked();
    shadow.xscale = std::abs(image_xscale), shadow.yscale = std::abs(image_yscale);
    if (fall_speed != 0) burst_rubble(*this, sand_brown, 30 * image_yscale);
    if (!dead || death_reason != DeathReason::Ordinary) return;
    burst_rubble(*this, sand_brown);
    remove();
  }
};

const MonsterKind kind::Anubisand{{"Anubisand", &kind::Enemy, make<::Anubisand>, {.sprite = sprAnubisand}},
                                  {.hp = 420,
                                   .speed = -0.5,
                                   .material = Material::Bone,
                                   .flying = true,
                                   .non_melee = true,
                                   .abilities = {with<Hovering>(cruising(70)), with<Bobbing>()},
                                   .cries = sounds::wither_skeleton_cries,
                                   .cries_every = 65}};
static const MonsterKind anubi_god{{"AnubiGod", &kind::Enemy, make<AnubiGod>, {.sprite = sprAnubiGod}},
                                   {.hp = 880,
                                    .speed = -0.24,
                                    .material = Material::Bone,
                                    .flying = true,
                                    .non_melee = true,
                                    .abilities = {with<Hovering>(cruising(80)), with<Bobbing>()},
                                    .cries = sounds::wither_skeleton_cries,
                                    .cries_every = 65}};
// It is made high above the ground, so the large fall_resistance matters: the block has to outlive
// its own drop.
const MonsterKind kind::SoulSand{{"SoulSand", &kind::Enemy, make<::SoulSand>, {.sprite = sprSoulSand}},
                                 {.hp = 1000,
                                  .speed = -0.08,
                                  .material = Material::Sand,
                                  .has_limbs = false,
                                  .harmless = true,
                                  .fall_resistance = 10000}};

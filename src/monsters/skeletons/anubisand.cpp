// A hovering priest, and the blocks of haunted sand that he drops before his side.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "monsters/hover.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

static constexpr Colour sand_brown{70, 53, 41};

class Anubisand : public Humanoid {
 public:
  double sand_timer = 230;
  double black_hole_alpha = 0, black_hole_angle = 0;
  FIELDS(Humanoid, sand_timer, black_hole_alpha, black_hole_angle)

  void create() override {
    Humanoid::create();
    height = 80;
    if (only_once())
      privateSpeedBoost = 2;
    else
      sound_play(sndOdd, {.priority = 10});
  }

 protected:
  void act() override {
    constexpr double cruising = 70;
    black_hole_angle = std::fmod(black_hole_angle - 15, 360);
    open_hole();
    hover(*this, height_before_house(*this, cruising));
    xspeed = mode > 0 && !unable && !dead ? move_speed : 0;
  }
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    const bool hole = limb.sprite == sprAnubisandBlackHole;
    draw_sprite(limb.sprite, 0, place.x, place.y - 4 * std::sin(ability<Bobbing>()->float_a),
                {image_xscale, image_yscale, place.turn + (hole ? black_hole_angle : 0), image_blend,
                 hole ? image_alpha * black_hole_alpha : image_alpha});
  }

 private:
  static bool only_once() { return global::level == 15.36_lv; }

  // At the tip of its staff; the sand falls out of it.
  void open_hole() {
    constexpr double never = 1e17, opens = 45;
    const EnemyController* waves = enemy_controller();
    const LevelMain* level = level_main();
    const bool counts = x > 260 && x < 1040 && !dead && (!waves || waves->wave > 0);
    if (counts) sand_timer = alarm_go(sand_timer, speedModifier);
    black_hole_alpha = std::max(black_hole_alpha + (sand_timer <= opens ? speedModifier / 90 : -1 / 15.0), 0.0);
    if (!counts || sand_timer > 0 || (level && level->minigame == 10)) return;
    sand_timer = on_players_side() || only_once() ? never : level && level->difficulty >= 2 ? 130 : 230;
    sound_play(sndCave, {.priority = 10});
    static const LevelSet without_sand{.levels = {15.07_lv, 15.21_lv, 6.21_lv, 15.34_lv, 15.36_lv}};
    if (without_sand.hold(situation()) || player_sends_monsters()) return;
    if (Enemy* sand = enemy_create(x - 29 * image_xscale, z, MonsterId::SoulSand, party)) sand->position_init(z, height + 78);
  }
};

// Takes the shots that are meant for those behind it.
class SoulSand : public Enemy {
 public:
  void create() override {
    Enemy::create();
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
    if (fallSpeed != 0) burst_rubble(*this, sand_brown, 30 * image_yscale);
    if (!dead || deathReason != DeathReason::Ordinary) return;
    burst_rubble(*this, sand_brown);
    remove();
  }
};

const MonsterKind kind::Anubisand{{"Anubisand", &kind::Enemy, make<::Anubisand>, {.sprite = sprAnubisand}},
                                  {.hp = 420,
                                   .speed = -0.5,
                                   .texture = Material::Bone,
                                   .flying = true,
                                   .non_melee = true,
                                   .abilities = {with<Bobbing>()},
                                   .cries = sounds::wither_skeleton_cries,
                                   .cries_every = 65}};
const MonsterKind kind::SoulSand{
    {"SoulSand", &kind::Enemy, make<::SoulSand>, {.sprite = sprSoulSand}},
    {.hp = 1000, .speed = -0.08, .texture = Material::Sand, .muti = false, .harmless = true, .fall_resistance = 10000}};

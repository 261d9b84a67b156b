/*
 * A wagon with a great crossbow that draws, shoots and reloads while a foe stands in its line, and
 * drives on when aim() finds none. After the common SiegeEngine step, attack_timer lets aim() look
 * for a target; aim() stops the wagon and draws the cord, shoot_bolt() lets go, and slacken()
 * brings the cord back and starts the timer again. string_length carries the state of the draw
 * through these and into the drawing.
 */
#include "combat/bullet.h"
#include "core/countdown.h"
#include "monsters/aim.h"
#include "projectiles/kinds.h"
#include "siege_engine.h"

// Drives and shoots to the right, whoever has it.
class NetherBallista : public SiegeEngine {
 public:
  double string_length = 0;  // how far the cord is drawn: 0 to -35 pixels
  bool has_bolt = true, shooting = false;
  double attack_timer = 20;  // frames until it may aim
  double float_phase = 0;    // of its rocking
  FIELDS(SiegeEngine, string_length, has_bolt, shooting, attack_timer, float_phase)

 protected:
  void act() override {
    SiegeEngine::act();
    // The common step may have removed the wagon in fall_apart().
    if (!alive()) return;
    if (mode == Walking) float_phase = std::fmod(float_phase + 0.5 * speed_modifier, 2 * std::numbers::pi);
    attack_timer = alarm_go(attack_timer);
    if (attack_timer <= 0 && mode != OnShow && !unable && !dead) aim();
    // While it drives, a half-drawn cord loses half of what is left: -20, -10, -5 at a
    // speed_modifier of 1.
    if (mode == Walking) string_length -= string_length / 2 * speed_modifier;
    if (shooting) slacken();
    constexpr double loads = 80;
    // The test is for equality, so the countdown from 110 must land on 80 exactly for the new bolt
    // to appear.
    if (attack_timer == loads) has_bolt = true;
  }

  Pose pose() const override {
    Pose pose = SiegeEngine::pose();
    pose.y += 0.5 * std::sin(float_phase);
    return pose;
  }

  // In the picture's own measure, the cord's end lies 11 before its middle, and the bow ends right of that.
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    const double drawn = string_length;
    if (limb.sprite == sprBallistaReel) {
      draw_limb(limb, 0, {place.x, place.y, place.turn + drawn / 24 * 360});
    } else if (limb.sprite == sprCrossbowBolt) {
      const LimbPlace rail{place.x - 6 * image_xscale, place.y + 4 * image_yscale, place.turn};
      const auto at = [&](double dx, double dy) { return beside(rail, image_xscale, image_yscale, dx, dy); };
      const Point hook = at(drawn - 11, -5);
      for (const Point& end : {at(-11, -5), at(21, -13), at(5, 3)})
        draw_line(end.x, end.y, hook.x, hook.y, {.colour = colour::red, .alpha = image_alpha});
      const Point bolt = at(6 + drawn, -4);
      if (has_bolt) draw_limb(limb, 0, {bolt.x, bolt.y, place.turn});
    }
  }

 private:
  void aim() {
    constexpr double full = 35, enough = 32;
    const bool seen = target_towards(*this, 1, [this](const Combatant& other) { return level_with(*this, other); });
    if (!seen) {
      mode = Walking;
      return;
    }
    stand();
    // It still stands while the cord runs back, but must not draw against slacken().
    if (shooting) return;
    // The pull grows with the draw: from 0 the first step is 10/15, the next about 0.71. With a
    // damage_modifier of 1 the cord passes -32 in the 23rd step.
    string_length -= (10 - string_length) / 15 * damage_modifier;
    string_length = std::clamp(string_length, -full, 0.0);
    if (string_length <= -enough) shoot_bolt();
  }

  void shoot_bolt() {
    shooting = true;
    has_bolt = false;
    Bullet& bolt = shoot(kind::CrossbowBolt, 200, -14, 20);
    bolt.x = x;
    bolt.basic_xscale = bolt.image_xscale = -image_xscale;
  }

  void slacken() {
    constexpr double reload = 110;
    // Begins in the same step as the shot. Six pixels a frame bring a cord at -34 back in six
    // frames, and min() keeps it from passing 0.
    string_length = std::min(string_length + 6 * speed_modifier, 0.0);
    if (string_length < 0) return;
    shooting = false;
    attack_timer = reload;
  }
};

static const EngineKind nether_ballista{
    {{"NetherBallista", &kind::Enemy, make<NetherBallista>, {.sprite = sprNetherBallista}},
     {.hp = 4000,
      .speed = 0.5,
      .changes = {{{.levels = {0.03_lv}}, {.damage = 2 / 7.0}}},
      .material = Material::Stone}},
    {.crushes = {.damage = 35,
                 .giants = KindSet("MutantZombie RedMuta Hostant"),
                 .giants_take = 30,
                 .engines = KindSet("HellChariot NetherBallista"),
                 .stops = true,
                 .ahead = 20},
     .spikes_cost = 1000,
     .wears_from = 200,
     .shake = 2,
     .chimney = false,
     .blast_from = 0,
     .shadow = 1}};

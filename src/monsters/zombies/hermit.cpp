// A pair: one carries a coffin's lid before it and grows strong by biting, the other hides behind it.
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/games.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/numbers.h"

class SpellZombie : public Humanoid {
 public:
  // The bite goes straight onto hp with no cap at max_hp, so health can climb past the starting
  // 450: a bite of 100 at full health leaves 550.
  void bitten(Combatant&, double amount) override {
    hp += amount;
    burst_health_star(particles(), x, middle(), colour::lime);
  }
};

class WickedHermitZombie : public Humanoid {
 public:
  // Set on the first call even if nothing gets created, so the call is made once and not repeated.
  bool summoned = false;
  // Emptied in act when the companion is gone, dead, in another party or in another row. An empty
  // reference is what sets off warp.
  Ref<Enemy> summoned_monster;
  bool standing = false;               // lets the other one lead
  bool back_attack = false;            // has come out behind the machines
  double robe_angle = 270;             // where its hem trails
  std::array<double, 8> previous_x{};  // over the last frames, oldest first
  FIELDS(Humanoid, summoned, summoned_monster, standing, back_attack, robe_angle, previous_x)

  void create() override {
    Humanoid::create();
    // Left at zero, the old positions would lie far to the left and hold the robe at its 225
    // degree limit for the first seven frames.
    previous_x.fill(x);
  }
  std::vector<Ref<Enemy>> companions() const override { return {summoned_monster}; }
  bool attacks_backwards() const override { return back_attack; }

 protected:
  void act() override {
    if (mode != OnShow && !summoned) call_companion();
    const Enemy* companion = summoned_monster.get();
    // Has to come before keep_distance and warp, which both take an empty reference to mean that
    // it is alone.
    if (!companion || companion->dead || companion->party != party || companion->row != row) summoned_monster = nullptr;
    trail_robe();
    keep_distance();
    // Cleared every frame and set again by warp while it folds or unfolds, so the protection ends
    // by itself with the last step of the warp, or at death.
    spectral = invincible = false;
    if (!summoned_monster && mode != OnShow && !dead) warp();
  }

  bool walks() const override { return Humanoid::walks() && !standing; }

  // The robe: strips of cloth whose hem stays behind.
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    const SpriteInfo& cloth = sprite_info(limb.sprite);
    const double length = limb.x > 0 ? 51 : 46, width = cloth.width;
    const bool mirrored = image_xscale < 0;
    // The hem's sideways shift, in the limb's unmirrored coordinates. At 315 degrees it is 51 *
    // 0.707, about 36; at 270 it is 0 and the cloth hangs straight.
    const double trail = 51 * std::cos(robe_angle * degrees) * (mirrored ? -1 : 1);
    const bool behind = trail > 0;
    // Only the bottom corner on the trailing side moves, so the cloth widens instead of sliding. A
    // strip under 4 wide gives both corners the same shift and keeps its width.
    const double left = behind ? 0 : trail, right = width < 4 ? left : behind ? trail : 0;
    const double frame = sprite_frames(limb.sprite) > 1 && hp <= max_hp / 2 ? 1 : 0;
    std::array<Vertex, 4> strip;
    // Top pair first, then bottom pair, left before right: the order a triangle strip needs, and
    // the one the texture coordinates below are worked out from.
    const Point corners[] = {{0, 0}, {width, 0}, {left, length}, {width + right, length}};
    for (size_t i = 0; i < 4; ++i) {
      const Point at = beside(place, image_xscale, image_yscale, corners[i].x, corners[i].y);
      strip[i] = {at.x, at.y, i % 2 ? 1.0 : 0.0, i > 1 ? 1.0 : 0.0, image_blend, image_alpha};
    }
    draw_strip(limb.sprite, frame, strip);
  }

 private:
  void call_companion() {
    summoned = true;
    if (!player_sends_monsters()) summoned_monster = enemy_create(x, z, MonsterId::SpellZombie, party);
  }

  void trail_robe() {
    std::shift_left(previous_x.begin(), previous_x.end(), 1);
    previous_x.back() = x;
    // Points from the present x to the one seven frames back, 51 lower. Standing still gives 270;
    // walking left at 2/3 a frame gives about 275. The clamp also tames the jump in x that warp
    // makes.
    robe_angle = std::clamp(point_direction(x, 0, previous_x.front(), 51), 225.0, 315.0);
  }

  void keep_distance() {
    constexpr double near = 80, far = 120;
    const Enemy* companion = summoned_monster.get();
    const double lead = companion ? x - companion->x : far;
    if (!companion) standing = false;
    else if (facing() < 0) standing = lead >= far;  // on the way back it goes first, and waits
    else if (lead < near) standing = true;
    else if (lead > far) standing = false;
    if (standing) xspeed = 0;
  }

  // Alone it squeezes itself into a line, and unfolds near the house, facing the other way.
  void warp() {
    constexpr double pace = 0.1, behind_machines = 300;
    if (!back_attack) {
      if (basic_xscale >= 1) sound_play(sndWarp, {.priority = 10});
      spectral = invincible = true;
      basic_xscale -= pace;
      // Width shrinks by 0.1 a frame while height grows. Only when the width is used up does x
      // change, so the jump happens while it is too thin to be seen.
      basic_yscale += pace;
      if (basic_xscale > 0) return;
      x = behind_machines;
      back_attack = true;
    } else if (basic_xscale > -1 || basic_yscale > 1) {
      spectral = invincible = true;
      // Carries the width on from about 0 to -1, which mirrors it, and brings the height back to
      // 1. Once both are reached neither branch runs.
      basic_xscale = std::max(basic_xscale - pace, -1.0);
      basic_yscale = std::max(basic_yscale - pace, 1.0);
    }
  }
};

const MonsterKind kind::SpellZombie{{"SpellZombie", &kind::Enemy, make<::SpellZombie>, {.sprite = sprSpellZombie}},
                                    {.hp = 450,
                                     .speed = -37.0 / 60,
                                     .material = Material::Flesh,
                                     .cold_resistance = true,
                                     .cries = sounds::zombie_groans,
                                     .first_cry = 150}};
// Slightly faster than its companion, 40/60 against 37/60 a frame, so it keeps catching up and
// needs the pauses of keep_distance.
const MonsterKind kind::WickedHermitZombie{
    {"WickedHermitZombie", &kind::Enemy, make<::WickedHermitZombie>, {.sprite = sprWickedHermitZombie}},
    {.hp = 250, .speed = -2.0 / 3, .material = Material::Flesh, .cries = sounds::zombie_groans, .first_cry = 150}};

/*
 * Moves a crawler that climbs the walls in its way, and a second kind that can also fly.
 * climbs_over() only remembers the wall; climb() tests in each act whether the body still touches
 * it and sets the flags that walks() and stands_on_machine() answer from. The retreat is shared:
 * act() runs it with the numbers from way_of_retreat(), which the second kind overrides. Climbing
 * comes last in act(), so it can still stop the walk.
 */
#include "combat/bursts.h"
#include "combat/field.h"
#include "combat/games.h"
#include "combat/machine.h"
#include "level/effects/field_effects.h"
#include "level/level_table.h"
#include "machinery/kinds.h"
#include "monsters/crawler.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"

// Climbs over walls and bites what stands behind them. Badly hurt it runs back once, heals, and returns the faster.
class Spider : public Crawler {
 public:
  // The first is never taken back, which is why it runs away only once.
  bool has_returned = false, retreats = false;
  bool treading = false, on_gravity_block = false, climbing = false;
  Ref<Machine> wall_ahead;
  FIELDS(Crawler, has_returned, retreats, treading, on_gravity_block, climbing, wall_ahead)

  void create() override {
    Crawler::create();
    shadow.xscale = 2;
  }

  bool climbs_over(Machine& wall) override {
    if (!can_climb()) return false;
    wall_ahead = wall;
    return true;
  }
  bool stands_on_machine() const override { return treading; }

 protected:
  bool walks() const override { return Crawler::walks() && !climbing; }
  void act() override {
    if (dead) {
      weightless = false;  // off the wall
      return;
    }
    const Retreat way = way_of_retreat();
    // The edge at its back, whichever way it faces.
    const bool at_edge = facing() > 0 ? x >= 940 : x <= 300;
    // Stays set until the edge is reached, so healing above the limit on the way doesn't turn it
    // round.
    if (hp <= way.health && !at_edge && !has_returned) retreats = true;
    if (retreats) retreat(at_edge, way.heals);
    if (has_returned) basic_xspeed = way.return_speed;
    climb();
  }

  struct Retreat {
    double health;  // with so little it runs
    double return_speed;
    bool heals;
  };
  // With 500 health it runs at about 166. When heroes come it returns at -0.8, slower than its
  // usual -1.6.
  virtual Retreat way_of_retreat() const { return {max_hp / 3, heroes_come() ? -0.8 : -2.8, true}; }

 private:
  // Whom a spell has made small is kept near the ground: he would hang at the foot of the wall for ever.
  bool can_climb() const { return !on_gravity_block && size >= usual_size; }

  void retreat(bool at_edge, bool heals) {
    if (heals) {
      hp += 3;
      burst_health_star(particles(), x, middle(), colour::lime);
    }
    basic_xspeed = 3.2;
    if (!at_edge) return;
    retreats = false;
    has_returned = true;
    // On the hardest the maximum doubles too: 500 becomes 1000.
    if (heals) hp = max_hp = situation().difficulty == difficulty::hardest ? 2 * max_hp : max_hp;
    for (int i = 0; i < 3; ++i) play_one(sounds::spider_cries);
    force_wave_create(*this);
  }

  void climb() {
    // Cleared first, so that each early return below leaves it off the wall and with its weight.
    treading = climbing = weightless = false;
    // Has to be known before can_climb() is asked below.
    on_gravity_block = stands_on(*this, kind::GravityBlock);
    const Machine* wall = wall_ahead.get();
    if (!wall || !can_climb() || wall->party == party || wall->row != row) return;
    const double reach = sprite_width(sprite_index) / 2.0;
    const Box front{facing() > 0 ? x - reach : x, y - drawn_height(), facing() > 0 ? x : x + reach, y};
    if (!front.touches(wall->box())) return;
    // On a wall whose top is at 60, with scale 1, it climbs below 50, treads from 50 to just under
    // 60, and from 60 on has its weight again.
    const double top = wall->total_height + wall->body_height(), edge = top - 10 * wall->image_yscale;
    climbing = total_height < edge;
    treading = !climbing && total_height < top;
    weightless = climbing || treading;
    if (!climbing) return;
    // From the ground to an edge at 50 takes 17 acts at normal speed.
    height += 3 * speed_modifier;
    xspeed = 0;
  }
};

// Keeps its wounds, and takes to the air when they get worse. Whom it touches changes sides: combat/melee.cpp.
class EightbitSpainder : public Spider {
 protected:
  void act() override {
    Spider::act();
    constexpr double lifts_off = 200, cruising = 70;
    // Comes after the base act, where climb() has just reset weightless.
    if (hp < lifts_off && !dead) hover(*this, height_before_house(*this, cruising));
  }
  Retreat way_of_retreat() const override { return {700, -1.8, false}; }
};

const MonsterKind kind::Spider{
    {"Spider", &kind::Enemy, make<::Spider>, {.sprite = sprSpider}},
    {.hp = 500,
     .speed = -1.6,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 10000, .speed = -0.5, .cold_resistance = true}}},
     .material = Material::Flesh,
     .attack_height = 48,
     .cries = sounds::spider_cries,
     .death = sprSpiderDeath}};
static const MonsterKind eightbit_spainder{
    {"EightbitSpainder", &kind::Enemy, make<::EightbitSpainder>, {.sprite = spr8bitSpainder}},
    {.hp = 1000,
     .speed = -1.1,
     .material = Material::Flesh,
     .attack_height = 48,
     .cries = sounds::spider_cries,
     .death = spr8bitSpainderDeath}};

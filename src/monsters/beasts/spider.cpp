#include "combat/bursts.h"
#include "combat/field.h"
#include "combat/games.h"
#include "combat/weapon.h"
#include "level/field_effects.h"
#include "level/level_table.h"
#include "machinery/kinds.h"
#include "monsters/crawler.h"
#include "monsters/hover.h"
#include "monsters/kinds.h"
#include "runtime/world.h"

// Climbs over walls and bites what stands behind them. Badly hurt it runs back once, heals, and returns the faster.
class Spider : public Crawler {
 public:
  bool back = false, run = false;  // has returned; retreats
  bool treading = false, inGravity = false, climbing = false;
  Ref<Weapon> clmobj;  // the wall before it
  FIELDS(Crawler, back, run, treading, inGravity, climbing, clmobj)

  void create() override {
    Crawler::create();
    shadow.xscale = 2;
  }

  bool climbs_over(Weapon& wall) override {
    if (inGravity) return false;
    clmobj = wall;
    return true;
  }
  bool stands_on_machine() const override { return treading; }

 protected:
  bool walks() const override { return Crawler::walks() && !climbing; }
  void act() override {
    if (dead) {
      NoGravity = false;  // off the wall
      return;
    }
    const Retreat way = way_of_retreat();
    const bool at_edge = facing() > 0 ? x >= 940 : x <= 300;
    if (HP <= way.health && !at_edge && !back) run = true;
    if (run) retreat(at_edge, way.heals);
    if (back) basic_xspeed = way.return_speed;
    climb();
  }

  struct Retreat {
    double health;  // with so little it runs
    double return_speed;
    bool heals;
  };
  virtual Retreat way_of_retreat() const { return {maxHP / 3, heroes_come() ? -0.8 : -2.8, true}; }

 private:
  void retreat(bool at_edge, bool heals) {
    if (heals) {
      HP += 3;
      burst_health_star(particles(), x, middle(), colour::lime);
    }
    basic_xspeed = 3.2;
    if (!at_edge) return;
    run = false;
    back = true;
    if (heals) HP = maxHP = situation().difficulty == difficulty::hardest ? 2 * maxHP : maxHP;
    for (int i = 0; i < 3; ++i) play_one(sounds::spider_cries);
    force_wave_create(*this);
  }

  void climb() {
    treading = climbing = NoGravity = false;
    inGravity = stands_on(*this, kind::GravityBlock);
    const Weapon* wall = clmobj.get();
    if (!wall || inGravity || wall->party == party || wall->row != row) return;
    const double reach = sprite_width(sprite_index) / 2.0;
    const Box front{facing() > 0 ? x - reach : x, y - drawn_height(), facing() > 0 ? x : x + reach, y};
    if (!front.touches(wall->box())) return;
    const double top = wall->Theight + wall->body_height(), edge = top - 10 * wall->image_yscale;
    climbing = Theight < edge;
    treading = !climbing && Theight < top;
    NoGravity = climbing || treading;
    if (!climbing) return;
    height += 3 * speedModifier;
    xspeed = 0;
  }
};

// Keeps its wounds, and takes to the air when they get worse. Whom it touches changes sides: combat/melee.cpp.
class EightbitSpainder : public Spider {
 protected:
  void act() override {
    Spider::act();
    constexpr double lifts_off = 200, cruising = 70;
    if (HP < lifts_off && !dead) hover(*this, height_before_house(*this, cruising));
  }
  Retreat way_of_retreat() const override { return {700, -1.8, false}; }
};

const MonsterKind kind::Spider{
    {"Spider", &kind::Enemy, make<::Spider>, {.sprite = sprSpider}},
    {.hp = 500,
     .speed = -1.6,
     .changes = {{{.levels = {0.03_lv}}, {.hp = 10000, .speed = -0.5, .cold_resistance = true}}},
     .texture = Material::Flesh,
     .attack_height = 48,
     .cries = sounds::spider_cries,
     .death = sprSpiderDeath}};
static const MonsterKind eightbit_spainder{
    {"EightbitSpainder", &kind::Enemy, make<::EightbitSpainder>, {.sprite = spr8bitSpainder}},
    {.hp = 1000,
     .speed = -1.1,
     .texture = Material::Flesh,
     .attack_height = 48,
     .cries = sounds::spider_cries,
     .death = spr8bitSpainderDeath}};

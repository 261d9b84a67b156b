// A mother that plants her young in the flesh of her own side, and the young.
#include "combat/factories.h"
#include "combat/games.h"
#include "combat/hooks.h"
#include "level/level_table.h"
#include "monsters/crawler.h"
#include "monsters/kinds.h"
#include "runtime/world.h"

static constexpr MonsterId young = MonsterId::ParasiteTerror;

// Planting and dying hang on can_plant. infect() clears it and starts plant_timer, act() sets it
// again when the timer is out, and release() reads it to tell how many young come out: three if
// she was ready to plant, one if she had just done so.
class MotherTerror : public Crawler {
 public:
  bool can_plant = true;
  double plant_timer = 0;
  bool three_let_out = false, one_let_out = false;
  FIELDS(Crawler, can_plant, plant_timer, three_let_out, one_let_out)

  void create() override {
    Crawler::create();
    shadow.xscale = 2;
    // Where clicks freeze she loses the resistance her kind gives her, except from hard upwards.
    if (clicks_freeze() && situation().difficulty < difficulty::hard) cold_resistance = false;
    hook::almanac_unlock(young);
  }

 protected:
  void act() override {
    if (killed()) release();
    if (!dead && mode != OnShow && can_plant) infect();
    // Runs at her own pace: 300 frames at normal speed, 600 at half. It starts at 0, so she can
    // plant at once.
    if (plant_timer > -1) plant_timer -= speed_modifier;
    if (plant_timer <= 0) can_plant = true;
  }

 private:
  void release() {
    // act() calls this again as long as killed() holds, and the two flags keep the same brood from
    // coming out twice.
    const int count = can_plant && !three_let_out ? 3 : !can_plant && !one_let_out ? 1 : 0;
    three_let_out |= can_plant;
    one_let_out = true;
    for (int i = 0; i < count; ++i)
      if (Enemy* parasite = enemy_create(x, z, young, party)) parasite->position_init(z, 0);
  }

  void infect() {
    // Returning true goes on to the next monster, false ends the search, so one planting takes one
    // host even if she touches several.
    world().each<Enemy>(kind::Enemy, [this](Enemy& host) {
      const bool fit = !host.dead && host.party == party && host.row == row && host.material == Material::Flesh &&
                       host.mode != Enemy::OnShow && !host.is(kind::MotherTerror) && !host.is(kind::ParasiteTerror) &&
                       box().touches(host.box());
      if (!fit) return true;
      host.parasitized = 1;
      host.parasite_health = -50;
      can_plant = false;
      plant_timer = 300;
      sound_play(sndParasitize, {.priority = 10});
      return false;
    });
  }
};

class ParasiteTerror : public Crawler {
 public:
  void create() override {
    Crawler::create();
    // After the base create, so that it starts with 1 and not with the health of its kind.
    hp = 1;
  }

 protected:
  Gait gait() const override { return {11, 1}; }
};

const MonsterKind kind::MotherTerror{{"MotherTerror", &kind::Enemy, make<::MotherTerror>, {.sprite = sprMotherTerror}},
                                     {.hp = 480,
                                      .speed = -4.0 / 3,
                                      .material = Material::Flesh,
                                      .attack_height = 48,
                                      .cold_resistance = true,
                                      .cries = sounds::terror_cries,
                                      .death = sprMotherTerrorDeath}};
const MonsterKind kind::ParasiteTerror{
    {"ParasiteTerror", &kind::Enemy, make<::ParasiteTerror>, {.sprite = sprParasiteTerror}},
    {.hp = 100,
     .speed = -8.0 / 3,
     .material = Material::Flesh,
     .attack_height = 20,
     .cries = sounds::terror_cries,
     .death = sprParasiteTerrorDeath}};

// A mother that plants her young in the flesh of her own side, and the young.
#include "combat/factories.h"
#include "combat/games.h"
#include "combat/hooks.h"
#include "level/level_table.h"
#include "monsters/crawler.h"
#include "monsters/kinds.h"
#include "runtime/world.h"

static constexpr MonsterId young = MonsterId::ParasiteTerror;

class MotherTerror : public Crawler {
 public:
  bool isSpawnable = true;  // can plant one
  double spawntimer = 0;
  bool summon = false, summon1 = false;  // let out three when she died; one
  FIELDS(Crawler, isSpawnable, spawntimer, summon, summon1)

  void create() override {
    Crawler::create();
    shadow.xscale = 2;
    if (clicks_freeze() && situation().difficulty < difficulty::hard) cold_resistance = false;
    hook::almanac_unlock(young);
  }

 protected:
  void act() override {
    if (killed()) release();
    if (!dead && mode != OnShow && isSpawnable) infect();
    if (spawntimer > -1) spawntimer -= speedModifier;
    if (spawntimer <= 0) isSpawnable = true;
  }

 private:
  void release() {
    const int count = isSpawnable && !summon ? 3 : !isSpawnable && !summon1 ? 1 : 0;
    summon |= isSpawnable;
    summon1 = true;
    for (int i = 0; i < count; ++i)
      if (Enemy* parasite = enemy_create(x, z, young, party)) parasite->position_init(z, 0);
  }

  void infect() {
    world().each<Enemy>(kind::Enemy, [this](Enemy& host) {
      const bool fit = !host.dead && host.party == party && host.row == row && host.texture == Material::Flesh &&
                       host.mode != Enemy::OnShow && !host.is(kind::MotherTerror) && !host.is(kind::ParasiteTerror) &&
                       box().touches(host.box());
      if (!fit) return true;
      host.isParasitized = 1;
      host.ParasiteHealth = -50;
      isSpawnable = false;
      spawntimer = 300;
      sound_play(sndParasitize, {.priority = 10});
      return false;
    });
  }
};

class ParasiteTerror : public Crawler {
 public:
  void create() override {
    Crawler::create();
    HP = 1;
  }

 protected:
  Gait gait() const override { return {11, 1}; }
};

const MonsterKind kind::MotherTerror{{"MotherTerror", &kind::Enemy, make<::MotherTerror>, {.sprite = sprMotherTerror}},
                                     {.hp = 480,
                                      .speed = -4.0 / 3,
                                      .texture = Material::Flesh,
                                      .attack_height = 48,
                                      .cold_resistance = true,
                                      .cries = sounds::terror_cries,
                                      .death = sprMotherTerrorDeath}};
const MonsterKind kind::ParasiteTerror{
    {"ParasiteTerror", &kind::Enemy, make<::ParasiteTerror>, {.sprite = sprParasiteTerror}},
    {.hp = 100,
     .speed = -8.0 / 3,
     .texture = Material::Flesh,
     .attack_height = 20,
     .cries = sounds::terror_cries,
     .death = sprParasiteTerrorDeath}};

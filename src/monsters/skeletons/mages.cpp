// Mages of other schools: skeleton_mage.cpp has the robed ones.
#include "combat/factories.h"
#include "combat/field.h"
#include "core/countdown.h"
#include "level/minigames.h"
#include "monsters/kinds.h"
#include "monsters/mage.h"
#include "projectiles/charges.h"
#include "projectiles/kinds.h"
#include "projectiles/meteors.h"
#include "runtime/world.h"

namespace {

// Calls a meteor every few seconds, and after a while a skull for whoever is ahead.
class WitherMage : public Mage {
 public:
  enum Spell { Falling, Flying };
  double attack_timer = 360;
  int attack = Falling;
  int meteors_since_skull = 0;
  FIELDS(Mage, attack_timer, attack, meteors_since_skull)

  void create() override {
    Mage::create();
    loyal = true;
  }

 protected:
  // Stays true from the moment the timer runs out until cast sets it to 300 again, and through
  // walks it holds the mage in place meanwhile.
  bool casts() const override { return attack_timer <= 0 && mode != OnShow; }
  bool walks() const override { return Mage::walks() && !casts(); }
  double pace() const override { return attack == Falling ? 0.8 : 0.2; }

  void act() override {
    constexpr double field = 1040;
    Mage::act();
    // The wait runs only while x is below 1040, so a mage still further out does not begin a
    // spell.
    if (x < field) attack_timer = alarm_go(attack_timer);
    if (alarm_triggered(attack_timer)) choose();
    if (!casts()) return;
    position_set_speed(0, 0, 0);
    // Undoes the choice of a skull when there is nobody to attack: choose runs first, so a Flying
    // spell lasts only while the mode is Attacking.
    if (mode != Attacking) attack = Falling;
  }

  void cast() override {
    attack_timer = 300;
    if (attack == Falling) {
      const double column = column_x(random_whole(1, 9));
      drop_meteor(kind::WitherMeteor, column, z, party);
      ++meteors_since_skull;
      return;
    }
    constexpr double lowest = 28;  // lower ones burst at once: those of who wades or has been made tiny
    auto& skull = static_cast<::WitherSkull&>(shoot(kind::WitherSkull, 400, 10, 32 + random_whole(-4, 4)));
    skull.height = std::max(skull.height, lowest);
    skull.withers = true;
    if (monsters_are_cards()) {
      skull.damage = 65535;
      attack_timer = 150;
    }
    play_one({sndWither1, sndWither2, sndWither3, sndWither4});
    meteors_since_skull = 0;
  }

 private:
  static bool monsters_are_cards() { return situation().minigame == minigame::monsters_side; }

  void choose() {
    constexpr int most = 3;
    // Unless monsters are cards, a meteor is certain right after a skull, when the count is 0; at
    // 1 to 3 it is an even chance; at 4 the skull is forced. act may still turn it back into a
    // meteor, so the count can pass 4.
    const bool may = meteors_since_skull >= 1, must = meteors_since_skull > most || monsters_are_cards();
    attack = must || (may && random_whole(0, 1)) ? Flying : Falling;
  }
};

// Comes as a mage of fire, ice or lightning, and drifts on while it casts.
class RealSkeletonMage : public Mage {
 protected:
  // Compared with sort, so the order here decides which number means which bolt and light; the
  // three values match .sorts = 3 in the row below.
  enum Element { Fire, Ice, Lightning };

  Combatant* find_target() const override {
    Combatant* target = Mage::find_target();
    constexpr double furthest = 940;
    // A target found the usual way wins. The search below is only for rows 2 and 3 and for x up to
    // 940; it does not compare rows, and of several that fit, the last one visited is kept.
    if (target || (row != 2 && row != 3) || x > furthest) return target;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.has(Trait::StandsInMiddleRows) && !other.dead && facing() * (x - other.x) > 0) target = &other;
    });
    return target;
  }
  double pace() const override { return 1; }
  double swing() const override { return usual_swing + 5; }
  Colour light() const override { return sort == Fire ? colour::orange : sort == Ice ? colour::aqua : colour::white; }

  void act() override {
    constexpr double drift = 2.0 / 3;
    Mage::act();
    // After Mage::act, so that this speed replaces whatever the base has set for a mage that is
    // casting.
    if (mode == Attacking && !unable && !dead) xspeed = -drift;  // on either side
  }
  void cast() override {
    if (sort == Fire) throw_magic(kind::FireBolt, 25, 14);
    if (sort == Ice) throw_magic(kind::IceBolt, 15, 14);
    if (sort == Lightning) throw_magic(kind::ChargedBolt, 10, 3, 3);
  }
};

// All elements at once, and after every fifth time fire from the sky. Behind a shield once it is hurt.
class AncientMage : public Mage {
 public:
  // cast spends one for each volley; at 0 it does nothing more, and act tries call_fire until that
  // finds a machine and puts the count back to 5.
  int volleys_left = 5;  // volleys before the fire
  FIELDS(Mage, volleys_left)

  void draw() override {
    Mage::draw();
    if (shielded() && !dead) draw_sprite(sprEmperorZombieShield, 0, x, middle(), {.alpha = 0.5});
  }

 protected:
  double pace() const override { return shielded() ? 0.8 : 0.5; }

  void act() override {
    // Set anew in each act before the base runs, so the resistance follows hp both ways; with a
    // max_hp of 2500 the shield is up from 1250 downwards.
    damage_resistance = shielded() ? 0.3 : 0;
    if (shielded()) stunned = 0;
    Mage::act();
    if (volleys_left == 0 && !dead) call_fire();
  }
  void cast() override {
    if (volleys_left == 0) return;
    throw_magic(kind::FireBolt, 25, 14);
    throw_magic(kind::IceBolt, 15, 14);
    throw_magic(kind::ChargedBolt, 10, 3, 3);
    --volleys_left;
  }
  // Charmed, it glides along with stiff limbs.
  void swing_arms() override {
    if (!on_players_side()) Mage::swing_arms();
  }
  void swing_legs() override {
    if (!on_players_side()) Mage::swing_legs();
  }

 private:
  bool shielded() const { return hp <= max_hp / 2; }

  void call_fire() {
    constexpr double sky = 1280;
    std::vector<const Machine*> machines;
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      if (!machine.spectral && machine.party != party) machines.push_back(&machine);
    });
    // one_of needs something to choose from. Leaving here keeps volleys_left at 0, so the next act
    // searches again and no bolts fly in the meantime.
    if (machines.empty()) return;
    const Machine& struck = *one_of(machines);
    auto& coal = static_cast<FireCharge&>(
        bullet_create(struck.x, struck.z, sky, kind::FallingFireCharge, 250, 0, -10, 0, party));
    coal.range = 120;
    sound_play(sndBolt, {.priority = 10});
    volleys_left = 5;
  }
};

const MonsterKind wither_mage{{"WitherMage", &kind::Enemy, make<WitherMage>, {.sprite = sprWitherMage}},
                              mage_row(1400, sounds::wither_skeleton_cries)};
// Where the hardest difficulty meets one of the three levels, all three changes match; the one
// that names both conditions and gives 3000 stands last.
const MonsterKind real_skeleton_mage{
    {"RealSkeletonMage", &kind::Enemy, make<RealSkeletonMage>, {.sprite = sprRealSkeletonMage}},
    {.hp = 950,
     .speed = -2.0 / 3,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 1425}},
                 {{.levels = {6.11_lv, 6.15_lv, 15.27_lv}}, {.hp = 2000}},
                 {{.levels = {6.11_lv, 6.15_lv, 15.27_lv}, .from_difficulty = difficulty::hardest}, {.hp = 3000}}},
     .material = Material::Bone,
     .non_melee = true,
     .fire_resistance = true,
     .cold_resistance = true,
     .wisps = Wisps::White,
     .sorts = 3,
     .cries = sounds::skeleton_cries,
     .topples = 6}};
const MonsterKind ancient_mage{{"AncientMage", &kind::Enemy, make<AncientMage>, {.sprite = sprAncientMage}},
                               mage_row(2500, sounds::skeleton_cries)};

}  // namespace

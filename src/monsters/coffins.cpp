// Coffins that rise in the middle of the field. A zombie waits behind the lid: it comes out when the coffin breaks or
// the final wave begins, and carries the lid before it; when the lid breaks first, it comes without.
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "hazards/obstacle.h"
#include "kinds.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "projectiles/kinds.h"
#include "projectiles/lightning.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

// Lid and coffin start this deep and are both drawn with it; a height below 0 means still
// underground.
constexpr double depth_of_grave = 109;

bool hard_coffins() {
  const LevelMain* level = level_main();
  return harder_stone() || (level && level->rolled_coffins >= 2);
}

// On one level any of eight monsters may lie inside, each entry as likely as the others; elsewhere
// the helmet goes by the hardness of the coffin.
MonsterId sleeper() {
  using enum MonsterId;
  constexpr MonsterId surprises[] = {Skeleton, NetherWarrior, NetherArcher, NetherLeader,
                                     Ghost,    Berserker,     Reverser,     AngryReverser};
  constexpr OnLevels anybody{15.46_lv};
  if (anybody()) return one_of(surprises);
  return hard_coffins() ? HelmetRedZombie : HelmetZombie;
}

// Belongs first to its coffin, which moves it, then to the zombie that carries it. `carried` tells
// which: alarm_event() turns it from false to true, sets `owner` and clears `coffin`, and from
// then on follow_owner() places the lid.
class CoffinLid : public Carried {
 public:
  Ref<Combatant> coffin;
  bool carried = false;  // a zombie carries it: its `owner`
  FIELDS(Carried, coffin, carried)

  enum LidAlarm { Release = 0 };  // the banner of the final wave sets it, too

  void create() override {
    Carried::create();
    hp = max_hp = hard_coffins() ? 2000 : 1100;
    material = Material::Stone;
    height = -depth_of_grave;
    image_speed = 0;
    shadow.off = true;
  }

  void alarm_event(int) override {
    // A second alarm would bring a second zombie, and one underground has nowhere to come out yet.
    // If no zombie can be made, the lid stays with its coffin.
    if (carried || height < 0) return;
    Enemy* zombie = release();
    if (!zombie) return;
    zombie->position_init(z, height);
    owner = zombie;
    carried = true;
    coffin = nullptr;
  }

  void step() override {
    Carried::step();
    // The lid is drawn just in front of whoever is behind it, coffin or zombie.
    const Instance* before = carried ? static_cast<Instance*>(owner.get()) : coffin.get();
    if (before) depth = before->depth - 1;
    if (is_paused()) return;
    image_index = fifths_lost(*this);
    // The coffin broke before it had risen: nobody comes out and the lid goes with it.
    const bool left_behind = !carried && !coffin && height < 0;
    if (left_behind) die(DeathReason::Ordinary);
    if (dead) {
      const LevelMain* level = level_main();
      // The lid broke first, so the zombie comes without it. Once carried, `coffin` is null and no
      // second one appears.
      if (coffin && height >= 0 && !(level && level->rolled_coffins >= 2)) release();
      return crumble(*this);
    }
    if (carried) follow_owner();
  }
  void draw() override { draw_above_ground(*this, depth_of_grave); }

 private:
  // The sleeper takes over the lid's row and master, and stands 16 to the left of the lid.
  Enemy* release() {
    Enemy* zombie = enemy_create(x - 16, z + 8, sleeper());
    if (!zombie) return nullptr;
    zombie->row = row;
    zombie->follow_master_of(*this);
    return zombie;
  }

  void follow_owner() {
    // The lid doesn't outlive its bearer.
    if (!owner || owner->hp <= 0) hp = 0;
    if (!owner) return;
    x = owner->x - 10 * owner->image_xscale;
    z = owner->z;
    height = owner->height;
    follow_master_of(*owner);
    position_update();
  }
};

const Kind coffin_lid{"CoffinLid", &kind::StationaryEnemy, make<CoffinLid>, {.sprite = sprCoffinLid}};

// Makes its lid in create() and moves it along in act() until a zombie carries it. Its end wakes
// the sleeper through the lid's alarm, unless lightning turns the coffin into a gargoyle.
class Coffin : public Obstacle {
 public:
  Ref<CoffinLid> own_lid;
  FIELDS(Obstacle, own_lid)

  void create() override {
    Obstacle::create();
    if (hard_coffins()) hp = max_hp = 3000;
    auto& lid = world().create<CoffinLid>(coffin_lid, x, y, depth - 0.01);
    // Each holds a reference to the other: the coffin places the lid, and the lid sees from this
    // when the coffin is gone.
    lid.coffin = this;
    own_lid = lid;
  }
  void destroy() override {
    if (own_lid && !own_lid->carried) own_lid->alarm[CoffinLid::Release] = 1;
  }

  // What comes from the open side hits the lid.
  void meet_bullet(Bullet& bullet) override {
    if (pausing) return;
    CoffinLid* lid = own_lid && !own_lid->carried ? own_lid.get() : nullptr;
    // From the front means flying to the right and still left of the middle a frame ago. A bullet
    // that pierces goes to the coffin itself even then.
    const bool from_front = bullet.xspeed > 0 && bullet.xprevious < x;
    const bool pierces = bullet.infinite_pierce || bullet.pierce_times > 0;
    if (lid && from_front && !pierces && lid->box().touches(bullet.box())) lid->meet_bullet(bullet);
    else Obstacle::meet_bullet(bullet);
  }

 protected:
  double worn() const override { return fifths_lost(*this) + (hard_coffins() ? 5 : 0); }
  void act() override {
    // Runs while the coffin rises, too, so that the lid comes up with it and its height passes 0
    // in step.
    if (CoffinLid* lid = own_lid.get(); lid && !lid->carried) {
      lid->x = x, lid->z = z, lid->height = height;
      lid->position_update();
    }
    if (height >= 0) meet_lightning();
  }

 private:
  void meet_lightning() {
    const bool struck = world().any<Bolt>(kind::Bolt, [&](const Bolt& bolt) {
      // Only a bolt of its own side and row wakes it.
      return bolt.party == party && bolt.row == row && box().touches(bolt.box());
    });
    if (struck) become_gargoyle();
  }

  void become_gargoyle() {
    const LevelMain* level = level_main();
    const bool strong = level && level->difficulty >= difficulty::hard;
    if (Enemy* woken = enemy_create(x - 16, z + 8, MonsterId::Gargoyle, party)) {
      woken->hp = woken->max_hp = strong ? 2800 : 1400;
      woken->basic_xspeed = strong ? -19.0 / 15 : -61.0 / 90;
    }
    burst_rubble(*this, colour::dark_grey);
    sound_play(sndLightningAttack, {.priority = 10});
    const Ref<CoffinLid> lid = own_lid;
    // Cleared before remove(), so that destroy() finds no lid whose alarm would bring the sleeper
    // as well. The copy above keeps hold of the lid to remove it; one already carried stays with
    // its zombie.
    own_lid = nullptr;
    if (lid && !lid->carried) lid->remove();
    remove();
  }
};

const ObstacleKind coffin{{"Coffin", &kind::StationaryEnemy, make<Coffin>, {.sprite = sprCoffinRoom}},
                          {.buried = depth_of_grave, .breaks_machines = true}};

}  // namespace

// Graves that rise in the middle of the field. A zombie waits behind the lid: it comes out when the coffin breaks or
// the final wave begins, and carries the lid before it; when the lid breaks first, it comes without.
#include "combat/bullet.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/machine_sounds.h"
#include "combat/soild_enemy.h"
#include "core/easing.h"
#include "core/progress.h"
#include "kinds.h"
#include "level/level_main.h"
#include "projectiles/kinds.h"
#include "projectiles/lightning.h"
#include "runtime/random.h"
#include "runtime/world.h"

namespace {

constexpr double depth_of_grave = 109;

bool hard_coffins() {
  const LevelMain* level = level_main();
  return global::level == 1.14_lv || global::level == 1.15_lv || global::level == 14.16_lv || (level && level->CF >= 2);
}

MonsterId sleeper() {
  using enum MonsterId;
  constexpr MonsterId surprises[] = {Skeleton, NetherWarrior, NetherArcher, NetherLeader,
                                     Ghost,    Berserker,     Reverser,     AngryReverser};
  if (global::level == 15.46_lv) return surprises[random_whole(0, std::ssize(surprises) - 1)];
  return hard_coffins() ? HelmetRedZombie : HelmetZombie;
}

class Grave : public Carried {
 public:
  void draw() override {
    const ShaderScope shader(shdrEnemy, {hurt_alpha, 0, Freeze_alpha, charm_alpha});
    if (height >= 0) return draw_sprite(sprite_index, image_index, x, y, {.xscale = image_xscale});
    const SpriteInfo& sprite = sprite_info(sprite_index);
    const double shown = depth_of_grave + height;
    if (shown > 0)
      draw_sprite_part(sprite_index, image_index, {0, 0, double(sprite.width), shown}, x - sprite.xorigin,
                       y - depth_of_grave);
    draw_sprite(sprDirtGround, 5, x, ground - 24);
  }

 protected:
  void start(double hp, double hard_hp) {
    height = -depth_of_grave;
    HP = maxHP = hard_coffins() ? hard_hp : hp;
    texture = Material::Stone;
    image_speed = 0;
  }
  void show_damage(int first = 0) { image_index = first + std::trunc((maxHP - HP) / (maxHP * 0.2)); }
  void fall_apart() {
    if (deathReason == DeathReason::Ordinary) {
      burst_rubble(*this, colour::dark_grey);
      weapon_play_sound(1, MachineSound::Placed);
    }
    remove();
  }
};

class CoffinLid : public Grave {
 public:
  Ref<Combatant> coffinRoom;
  bool handed = false;  // a zombie carries it: its `owner`
  FIELDS(Grave, coffinRoom, handed)

  enum LidAlarm { Release = 0 };  // the banner of the final wave sets it, too

  void create() override {
    Grave::create();
    start(1100, 2000);
    shadow.off = true;
  }

  void alarm_event(int) override {
    if (handed || height < 0) return;
    Enemy* zombie = release();
    if (!zombie) return;
    zombie->position_init(z, height);
    owner = zombie;
    handed = true;
    coffinRoom = nullptr;
  }

  void step() override {
    Grave::step();
    const Instance* before = handed ? static_cast<Instance*>(owner.get()) : coffinRoom.get();
    if (before) depth = before->depth - 1;
    if (is_paused()) return;
    show_damage();
    const bool left_behind = !handed && !coffinRoom && height < 0;
    if (left_behind) die(DeathReason::Ordinary);
    if (dead) {
      const LevelMain* level = level_main();
      if (coffinRoom && height >= 0 && !(level && level->CF >= 2)) release();
      return fall_apart();
    }
    if (handed) follow_owner();
  }

 private:
  Enemy* release() {
    Enemy* zombie = enemy_create(x - 16, z + 8, sleeper());
    if (!zombie) return nullptr;
    zombie->row = row;
    zombie->follow_master_of(*this);
    return zombie;
  }

  void follow_owner() {
    if (!owner || owner->HP <= 0) HP = 0;
    if (!owner) return;
    x = owner->x - 10 * owner->image_xscale;
    z = owner->z;
    height = owner->height;
    follow_master_of(*owner);
    position_update();
  }
};

const Kind coffin_lid{"CoffinLid", &kind::SoildEnemy, make<CoffinLid>, {.sprite = sprCoffinLid}};

class CoffinRoom : public Grave {
 public:
  double risingtime = 0;
  Ref<CoffinLid> coffinLid;
  FIELDS(Grave, risingtime, coffinLid)

  void create() override {
    Grave::create();
    start(900, 3000);
    pausable = false;
    clear_the_place();
    auto& lid = world().create<CoffinLid>(coffin_lid, x, y, depth - 0.01);
    lid.coffinRoom = this;
    coffinLid = lid;
  }
  void destroy() override {
    if (coffinLid && !coffinLid->handed) coffinLid->alarm[CoffinLid::Release] = 1;
  }

  void step() override {
    const LevelMain* level = level_main();
    pausable = !(level && level->choosing);  // those that stand there from the start rise while cards are chosen
    Grave::step();
    if (is_paused()) return;
    show_damage(hard_coffins() ? 5 : 0);
    if (dead) return fall_apart();
    if (height < 0) rise();
    if (CoffinLid* lid = coffinLid.get(); lid && !lid->handed) {
      lid->x = x, lid->z = z, lid->height = height;
      lid->position_update();
    }
    if (height >= 0) meet_lightning();
  }

  // What comes from the open side hits the lid.
  void meet_bullet(Bullet& bullet) override {
    if (pausing) return;
    CoffinLid* lid = coffinLid && !coffinLid->handed ? coffinLid.get() : nullptr;
    const bool from_front = bullet.xspeed > 0 && bullet.xprevious < x;
    const bool pierces = bullet.infinite_pierce || bullet.pierce_times > 0;
    if (lid && from_front && !pierces && lid->box().touches(bullet.box()))
      lid->meet_bullet(bullet);
    else
      Grave::meet_bullet(bullet);
  }

 private:
  void clear_the_place() {
    world().each<Weapon>(kind::Weapon, [this](Weapon& machine) {
      if (machine.row == row && machine.x > x - 34 && machine.x < x + 36) machine.remove();
    });
  }

  void rise() {
    constexpr double steps = 30;
    particles().burst({x - 28, ground - 5, x + 28, ground - 5, Area::Line}, thrown_up_dirt(), 4);
    height = ease_out(-depth_of_grave, 0, steps, risingtime++);
  }

  void meet_lightning() {
    bool struck = false;
    world().each<Bolt>(kind::Bolt, [&](const Bolt& bolt) {
      struck |= bolt.party == party && bolt.row == row && box().touches(bolt.box());
    });
    if (struck) become_gargoyle();
  }

  void become_gargoyle() {
    const LevelMain* level = level_main();
    const bool strong = level && level->difficulty >= 2;
    if (Enemy* woken = enemy_create(x - 16, z + 8, MonsterId::Gargoyle, party)) {
      woken->HP = woken->maxHP = strong ? 2800 : 1400;
      woken->basic_xspeed = strong ? -19.0 / 15 : -61.0 / 90;
    }
    burst_rubble(*this, colour::dark_grey);
    sound_play(sndLightningAttack, {.priority = 10});
    const Ref<CoffinLid> lid = coffinLid;
    coffinLid = nullptr;
    if (lid && !lid->handed) lid->remove();
    remove();
  }
};

const Kind coffin_room{"CoffinRoom", &kind::SoildEnemy, make<CoffinRoom>, {.sprite = sprCoffinRoom}};

}  // namespace

/*
 * Keeps an archer on the back of his mount: sit copies the mount's place, depth and tilt to him,
 * and is_thrown_off reports when its spinning sheds him. Both use mount without a test, so they
 * may only be called while there is one.
 */
#include "monsters/bow.h"
#include "monsters/kinds.h"
#include "monsters/rider.h"

// Shoots from the back of a spider. There are three sorts: a plain one, one who burns with rage and one who is quick.
class SpiderJockey : public Rider {
 public:
  void create() override {
    Rider::create();
    // Sort 0 is the plain one; the other two withstand fire.
    fire_resistance = sort != 0;
  }

 protected:
  MonsterId comes_on() const override {
    return choose({MonsterId::Spider, MonsterId::CaveSpider, MonsterId::MotherTerror});
  }
  bool is_thrown_off() const override { return mount->spinning > 0; }  // a whirl has it
  void sit() override {
    constexpr double seat = 10;
    // The shift follows the way the mount faces: with the mount at 500 he sits at 490, or at 510
    // when it is mirrored.
    x = mount->x - seat * mount->image_xscale;
    height = mount->height + seat;
    z = mount->z;
    depth = mount->depth - 1;
    image_angle = mount->image_angle;
    // A speed of his own would carry him off the seat. The update comes last, when the whole new
    // place is set.
    xspeed = 0;
    position_update();
  }
};

static const MonsterKind spider_jockey{
    {"SpiderJockey", &kind::Enemy, make<SpiderJockey>, {.sprite = sprSpiderJockey}},
    {.hp = 500,
     .speed = -2.0 / 3,
     .material = Material::Bone,
     .non_melee = true,
     .fall_resistance = 8848,
     .abilities = {with<Bow>({.others = {{.pull = 13,
                                          .speed = 19,
                                          .slack = 1.3,
                                          .arrow = {.fire_type = Bullet::Burning},
                                          .nervous = 300,
                                          .last_arrows = {.damage = 180, .fire_type = Bullet::Cursed}},
                                         {.pull = 5}}})},
     .sorts = 3,
     .cries = sounds::skeleton_cries,
     .swims = true,
     .limp = sprSpiderJockey,
     .helmet = 600}};

// What is thrown in an arc and does its work where it comes down. Nothing is struck on the way.
#include "thrown.h"

#include "assets.h"
#include "combat/factories.h"
#include "kinds.h"
#include "level/cell.h"
#include "machinery/kinds.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// Plants a mine on the free cell where it lands.
class TNTSeed : public FieldObject {
 public:
  GroundShadow shadow{.xscale = 0.5, .yscale = 0.5};
  FIELDS(FieldObject, shadow)

  void create() override {
    position_init(y, 0);
    yspeed = 20;
    image_speed = 0;
  }
  void step() override {
    if (is_paused()) return;
    position_set(Altitude::Kept);
    depth = -z;
    yspeed -= 2;
    if (height >= 0) return;
    remove();
    plant();
  }
  void end_step() override {
    shadow.x = x, shadow.y = z;
    shadow.draw();
  }

 private:
  void plant() const {
    const int row = get_row(z);
    world().each<Cell>(kind::Room, [&](Cell& cell) {
      if (!cell.holds(x, row) || cell.weaponType != 0) return true;
      Weapon* mine = weapon_create(cell.x + Cell::width / 2, cell.z, kind::MineTNT);
      if (!mine) return false;
      mine->alarm[0] = 1;  // it comes up at once
      cell.weaponType = mine->type;
      return false;
    });
  }
};

}  // namespace

void SpikeBall::create() {
  position_init(y + 20, 0);
  zspeed = 10;
  party = global::OwnParty;
}

void SpikeBall::step() {
  if (is_paused()) return;
  image_angle += 10;
  depth = -z - 6;
  if (height <= 0 && flytime > 0) {
    auto& needle = world().create<GiantNeedle>(kind::GiantNeedle, x, ground, 0);
    needle.position_init(z, 0);
    needle.party = party;
    return remove();
  }
  flytime += 1;
  const double t = flytime / 10;
  height = 400 * t - 156.8 * t * t;
  position_set(Altitude::Kept);
}

void GiantNeedle::create() {
  position_init(y, 0);
  party = global::OwnParty;
  alarm[Strike] = 10;
  image_xscale = image_yscale = 0;
}

void GiantNeedle::alarm_event(int) {
  image_xscale = image_yscale = 1;  // the whole spike strikes at once
  const Box spike = box();
  image_xscale = image_yscale = 0;
  const int row = get_row(z);
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.row == row && other.party != party && other.box().touches(spike))
      other.behurt(180, DeathReason::Ordinary, DamageType::Plain, Combatant::Body);
  });
  start = true;
  if (!sounded) sound_play(sndGiantNeedle, {.priority = 10});
  world().each<GiantNeedle>(kind::GiantNeedle, [](GiantNeedle& other) { other.sounded = true; });
}

void GiantNeedle::step() {
  if (is_paused()) return;
  sounded = false;
  position_set(Altitude::FollowsGround);
  depth = -z - 6;
  if (!start) return;
  image_xscale = image_yscale = std::min(image_xscale + 0.2, 1.0);
  image_alpha -= 0.1;
  if (image_alpha <= 1e-5) remove();
}

const Kind kind::TNTSeed{"TNTSeed", &kind::LevelObject, make<::TNTSeed>, {.sprite = sprTNTSeed}};
const Kind kind::SpikeBall{"SpikeBall", &kind::LevelObject, make<::SpikeBall>, {.sprite = sprSpikeBall}};
const Kind kind::GiantNeedle{"GiantNeedle", &kind::LevelObject, make<::GiantNeedle>, {.sprite = sprGiantNeedle}};

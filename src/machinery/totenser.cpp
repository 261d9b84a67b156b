/*
 * After the common work of a shooter, each step tends a flame that burns while somebody is near.
 * With a star shard the darts pause and act() takes the throwing arm through its stages, one count
 * of spear_time per call. The stages only change a few positions and angles; throw_spear() and
 * compose() both work from these, so the bullet starts where the drawn spear was. The last stage
 * uses up the shard and brings the darts back.
 */
#include "combat/factories.h"
#include "combat/machine_painter.h"
#include "core/easing.h"
#include "kinds.h"
#include "projectiles/flame.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// Shoots darts and breathes fire at those who come near. A star shard brings an arm out of its top that throws a spear
// through the whole row.
class Totenser : public RowShooter {
 public:
  Ref<Flame> own_flame;
  // Played in this order, as next_stage() just adds one. Close has no case of its own in act() and
  // falls to `default`, which goes back to Raise.
  enum Stage { Raise, Draw, Throw, Return, Lower, Close };
  int spear_stage = Raise;
  double spear_time = 0;  // frames of this stage
  bool shows_spear = false;
  // The values at rest. Each throw must end on them again, or the next one would start from a
  // wrong pose; Raise itself lays the spear back along the arm.
  double pillar_y = hidden, atlatl_angle = -90, spear_angle = -90, hole_y = closed;
  FIELDS(RowShooter, own_flame, spear_stage, spear_time, shows_spear, pillar_y, atlatl_angle, spear_angle, hole_y)

  void step() override {
    RowShooter::step();
    // breathe() doesn't run for a stopped machine, so the flame is put out from here.
    if (unable && own_flame) own_flame->goes_out = true;
    if (!stopped && alive()) breathe();
  }

  void compose(MachinePainter& paint) const override;

 protected:
  bool fires_now() const override { return attacking && !star_power; }
  void act() override;

 private:
  static constexpr double mouth = 38;  // above the ground
  static constexpr double hidden = 25, out = -64, closed = -14, open = -11;

  void next_stage() { ++spear_stage, spear_time = 0; }
  void throw_spear();
  bool anyone_near() const;
  void breathe();
  // Of a point on the throwing arm, or on the spear
  static Point turned(double x, double y, double angle) {
    // y grows downwards, so a positive angle lifts a point that lies to the right: (1, 0) turned
    // by 90 becomes (0, -1).
    const double c = std::cos(angle * degrees), s = std::sin(angle * degrees);
    return {x * c + y * s, y * c - x * s};
  }
  Point spear_tail() const {
    // At the resting angle of -90 the hook comes to (7, -28), which is 28 above the pivot.
    const Point hook = turned(-28, -7, atlatl_angle);
    return {recoil_x - 5 + hook.x, pillar_y + hook.y};
  }
};

bool Totenser::anyone_near() const {
  constexpr double reach = 280;
  // Without limits up or down: row and height are compared on their own below.
  const Box before = image_xscale > 0 ? Box{x, -1e9, x + reach, 1e9} : Box{x - reach, -1e9, x, 1e9};
  return world().any<Combatant>(kind::Object, [&](const Combatant& other) {
    // Slimed machines light the flame too, even those of its own party, but not the Totenser
    // itself.
    const bool burns = other.party != party || (other.role == Role::Machine && other.slimed && &other != this);
    return burns && other.row == row && other.hp > 0 && other.total_height <= total_height + 20 * image_yscale &&
           other.box().touches(before);
  });
}

void Totenser::breathe() {
  const bool near = anyone_near();
  if (near && !own_flame)
    own_flame = world().create<Flame>(kind::Flame, x - 12 * image_xscale, y - 21 * image_yscale, depth - 6);
  Flame* flame = own_flame.get();
  if (!flame) return;
  // Written in every frame, so a flame that is going out is kept if somebody comes back before it
  // has gone.
  flame->goes_out = !near;
  if (!near) return;
  flame->party = party;
  flame->z = z;
  flame->height = height + mouth;
  flame->source = this;
  flame->facing = facing();
}

void Totenser::act() {
  if (!star_power) {
    // Keeps the count at zero, so that the first frame with a shard is frame 1, on which the sound
    // depends.
    spear_time = 0;
    return;
  }
  spear_time += 1;
  switch (spear_stage) {
    case Raise:
      if (spear_time == 1) sound_play(sndBrick, {.priority = 10});
      shows_spear = true;
      // Opens in three frames, from -14 to -11.
      hole_y = std::min(hole_y + 1, open);
      pillar_y = ease_out(hidden, out, 6, spear_time);
      spear_angle = atlatl_angle;
      if (spear_time == 6) next_stage();
      break;
    case Draw:
      atlatl_angle = spear_angle = ease_in_and_out(-90, 45, 5, spear_time);
      pillar_y = ease_in_and_out(out, -19, 5, spear_time);
      if (spear_time == 5) next_stage();
      break;
    case Throw:
      atlatl_angle = ease_in(45, -180, 8, spear_time);
      // The spear follows the arm down to level and stays there: with the arm at 20 it is at 20,
      // with the arm at -30 it is at 0.
      spear_angle = std::max(atlatl_angle, 0.0);
      // shows_spear is cleared by the throw, so the later frames of this stage don't throw again.
      if (atlatl_angle <= -90 && shows_spear) throw_spear();
      if (spear_time == 8) next_stage();
      break;
    case Return:
      atlatl_angle = ease_in_and_out(-180, -90, 6, spear_time);
      if (spear_time == 6) next_stage();
      break;
    case Lower:
      // The limit makes the pillar land exactly on `hidden`, which the comparison below needs.
      // From -19 it goes to -9, 1, 11, 21 and 25.
      pillar_y = std::min(pillar_y + 10, hidden);
      if (pillar_y == hidden) next_stage();
      break;
    default:
      if (spear_time == 1) sound_play(sndBrick, {.priority = 10});
      hole_y -= 1;
      if (hole_y > closed) break;
      hole_y = closed;
      // Only now may darts be fired again: fires_now() refuses them while the shard lasts.
      star_power = 0;
      spear_stage = Raise;
      spear_time = 0;
  }
}

void Totenser::throw_spear() {
  shows_spear = false;
  sound_play(sndFling, {.priority = 10});
  // The bullet is placed by its middle, 48 from the tail along the spear, just as compose() draws
  // it.
  const Point tail = spear_tail(), middle = turned(48, 0, spear_angle);
  const double at_x = x + (tail.x + middle.x) * image_xscale, at_y = y + (tail.y + middle.y) * image_yscale;
  Bullet& spear = bullet_create(at_x, z, ground - at_y, kind::Spear, 1200, 28 * facing(), 0, 0, party);
  spear.owner = this;
  spear.row = row;
  spear.image_xscale = image_xscale;
  spear.image_yscale = image_yscale;
}

void Totenser::compose(MachinePainter& paint) const {
  const double pivot_x = recoil_x - 5, side = facing();
  const PartLook arm{.angle = atlatl_angle * side}, spear{.angle = spear_angle * side};
  paint.part(sprTotenserHead, 0, recoil_x - 15, -18);
  // Pieces 10 apart, more of them the higher the pillar stands: eight at -64, three at -19, none
  // at 25.
  for (int i = 0; i <= -pillar_y / 10 + 1; ++i) paint.part(sprAtlatlPillar, 0, pivot_x, pillar_y + 10 * i - 2);
  paint.part(sprAtlatlAxis, 0, pivot_x, pillar_y, arm);
  paint.part(sprAtlatlMain, 0, pivot_x, pillar_y, arm);
  if (shows_spear && spear_stage == Raise) {  // as far as it has left the pillar
    const Point tail = spear_tail(), edge = turned(0, -5, spear_angle);
    // At -90 the spear hangs from the hook with its tail up, so it comes out tail first. The
    // visible length is 25 - pillar_y: nothing at 25, 89 at -64.
    paint.cut(sprSpear, 0, {0, 0, 25 - pillar_y, 10}, tail.x + edge.x, tail.y + edge.y, spear);
  } else if (shows_spear) {
    const Point tail = spear_tail(), middle = turned(48, 0, spear_angle);
    paint.part(sprSpear, 0, tail.x + middle.x, tail.y + middle.y, spear);
  }
  const Point clasp = turned(-18, 0, atlatl_angle);
  paint.part(sprAtlatlHandle, 0, pivot_x + clasp.x, pillar_y + clasp.y, arm);
  paint.part(sprTotenserHole, 0, pivot_x, hole_y);
  paint.part(sprTotenserBottom, 1, -15, 1);
  paint.part(sprTotenserHead, 1, recoil_x - 15, -18);
}

const ShooterKind totenser{{{"Totenser", &kind::Machine, make<::Totenser>, {.sprite = sprTotenser}}},
                           {.first_shot = 31, .reload = 18, .shots = {{.projectile = &kind::Dart, .damage = 30}}}};
const MachineKind& kind::Totenser = totenser;

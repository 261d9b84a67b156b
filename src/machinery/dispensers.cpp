/*
 * Defines three shooting machines as data tables plus small subclasses of RapidShooter. Each table
 * names the class to build and the shots it may draw, and the subclasses override only the hooks
 * where they differ, such as the drawn shot, the launched bullet or the whole act of firing.
 */
#include "kinds.h"
#include "projectiles/kinds.h"
#include "rapid_shooter.h"

// --- The first card of all

const ShooterKind dispenser{
    {{"Dispenser", &kind::Machine, make<RapidShooter>, {.sprite = sprDispenser}}},
    {.shots = {{.projectile = &kind::Arrow, .damage = 30}, {.projectile = &kind::Knife, .damage = 100, .one_in = 7}},
     .post = sprPlankPillar,
     .head = sprDispenserHead,
     .special = 120,
     .special_speed = 20}};
// Bound by reference, since a copy as MachineKind would slice off the shooter's row.
const MachineKind& kind::Dispenser = dispenser;

namespace {

// --- Its arrows burn, the hotter the further it is driven.

class FireDispenser : public RapidShooter {
 protected:
  double reload() const override { return attacking && !star_power ? shooter().reload : 10; }
  void launched(Bullet& shot) override {
    // Undriven arrows get 1, once driven 2, twice or more 3; knives keep the type they came with.
    if (!shot.is(kind::Knife)) shot.fire_type = std::min(times_driven, 2) + 1;
  }
  const ShotRow& drawn_shot() const override {
    // Static because a reference to it is returned. Its damage equals the plain arrow's 40 in the
    // table below, so the swap changes the kind of shot and not its strength; a drawn knife stays
    // a knife.
    static const ShotRow ice{.projectile = &kind::IceArrow, .damage = 40};
    const ShotRow& shot = RapidShooter::drawn_shot();
    return times_driven >= 2 && shot.projectile == &kind::Arrow ? ice : shot;
  }
};

// --- Three at once: into its own row and both beside it. The special swings them like a fan.

class Tripenser : public RapidShooter {
 public:
  Fan fan;
  FIELDS(RapidShooter, fan)

  void create() override {
    RapidShooter::create();
    material = Material::Stone;  // knives bounce off it
  }

 protected:
  void fire() override { fire_three(fan); }
};

}  // namespace

const ShooterKind fire_dispenser{
    {{"FireDispenser", &kind::Machine, make<FireDispenser>, {.sprite = sprFireDispenser}}},
    {.shots = {{.projectile = &kind::Arrow, .damage = 40}, {.projectile = &kind::Knife, .damage = 100, .one_in = 7}},
     .post = sprFireDispenserZhuzi,
     .head = sprFireDispenserHead,
     .special = 120,
     .special_speed = 20}};
const MachineKind& kind::FireDispenser = fire_dispenser;

const ShooterKind tripenser{
    {{"Tripenser", &kind::Machine, make<Tripenser>, {.sprite = sprTripenser}}},
    {.first_shot = 28,
     .reload = 24,
     .shots = {{.projectile = &kind::Arrow, .damage = 30}, {.projectile = &kind::Knife, .damage = 100, .one_in = 7}},
     .post = sprPlankPillar,
     .head = sprTripenserHead,
     .head_up = 10,
     .special = 180}};
const MachineKind& kind::Tripenser = tripenser;

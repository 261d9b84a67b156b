/*
 * Throws a random projectile, drawn by weight, after each pause of 84, and one after another while
 * a spell lasts. act counts down to the spell and only sets alarms; alarm_event does the throwing,
 * so the two work through the shared alarm slots and spell_timer. Hurry keeps the Throw alarm
 * short until CalmDown stops it. The companions are called once, by the first act that finds it
 * alive and not on show.
 */
#include "combat/factories.h"
#include "combat/field.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "monsters/dark_magic.h"
#include "monsters/kinds.h"
#include "monsters/links.h"
#include "monsters/spheres.h"
#include "projectiles/charges.h"
#include "projectiles/kinds.h"
#include "projectiles/note.h"

namespace {

struct Thrown {
  const Kind& what;
  int lots;  // in the draw
  double damage;
};
const Thrown remembered[] = {
    {kind::Arrow, 5, 30},         {kind::Needle, 5, 30},     {kind::LargeArrow, 2, 400},  {kind::Knife, 4, 100},
    {kind::SmallRocket, 3, 40},   {kind::Dart, 3, 30},       {kind::Spear, 1, 160},       {kind::WoodenBall, 3, 40},
    {kind::Boulder, 3, 60},       {kind::GoldenBall, 2, 80}, {kind::WitherSkull, 2, 160}, {kind::Note, 3, 20},
    {kind::FireBolt, 2, 50},      {kind::IceBolt, 2, 20},    {kind::ChargedBolt, 3, 40},  {kind::Danmaku, 3, 80},
    {kind::Cobble, 2, 20},        {kind::PoisonBall, 3, 60}, {kind::FireCharge, 2, 160},  {kind::Parabots, 3, 80},
    {kind::CrossbowBolt, 2, 160}, {kind::Bandage, 1, 0},     {kind::NetherStar, 3, 40},
};

const Thrown& draw_lot() {
  int lots = 0;
  for (const Thrown& one : remembered) lots += one.lots;
  // The table holds 62 lots, so the draw goes up to 61 and the walk below can't pass the last
  // entry. A lot of 11 loses 5 for Arrow and 5 for Needle, and the 1 that is left falls within the
  // 2 of LargeArrow.
  int64_t lot = random_whole(0, lots - 1);
  const Thrown* drawn = remembered;
  while (lot >= drawn->lots) lot -= drawn++->lots;
  return *drawn;
}

// Reads the minds of machines: it throws what they would, charms them, and comes with two companions. Those of its side
// protect it, wherever they are. Now and then a spell has it throw without a pause.
class SatoriSkeleton : public Humanoid {
 public:
  double spell_timer = 210;
  bool summoned = false;  // its companions
  FIELDS(Humanoid, spell_timer, summoned)

  void create() override {
    Humanoid::create();
    alarm[Throw] = usual_pause;
  }

  void alarm_event(int number) override {
    if (number == Throw) {
      if (x < 1040 && !dead && !unable && !entered_house) throw_something();
      // Set again even when nothing was thrown, so that one who was unable goes on throwing
      // afterwards.
      alarm[Throw] = usual_pause;
    } else if (number == Hurry) {
      // Hurry sets itself again each time and pulls Throw down to 1, which overrides the usual
      // pause that the last throw has set.
      alarm[Hurry] = 1;
      alarm[Throw] = 1;
    } else if (number == CalmDown) {
      // Ends the chain of Hurry, which would otherwise go on by itself. The next pause of 600 to
      // 700 counts from here and replaces the one drawn when the spell began.
      alarm[Hurry] = -1;
      spell_timer = pause_between_spells();
    }
  }

 protected:
  void act() override {
    if (mode == OnShow || dead) return;
    if (!summoned) call_companions();
    spell_timer = alarm_go(spell_timer);
    if (!alarm_triggered(spell_timer)) return;
    sound_play(sndMagicCharge, {.priority = 50});
    sweep_smoke(*this, {x, y}, 8);
    alarm[CalmDown] = 180;
    alarm[Hurry] = 2;
    spell_timer = pause_between_spells();
  }

 private:
  enum Alarm { Throw, Hurry, CalmDown };
  static constexpr double usual_pause = 84;
  static double pause_between_spells() { return random_whole(600, 700); }

  void call_companions() {
    constexpr double between_rows = 80;
    summoned = true;
    auto call = [this](MonsterId type, int way) {
      // Where there is no row on that side, the companion shares the caller's own: from row 1 the
      // ghost comes at z itself, not at z - 80.
      const double ground_line = row + way < 1 || row + way > last_row() ? z : z + way * between_rows;
      if (Enemy* companion = enemy_create(x, ground_line, type, party)) companion->position_init(ground_line, 0);
    };
    call(MonsterId::SatoriGhost, -1);
    call(MonsterId::KoishiSkeleton, 1);
  }

  void throw_something() {
    constexpr double large = 60;
    const Thrown& thrown = draw_lot();
    Bullet& shot = shoot(thrown.what, thrown.damage, 9, 32 + random_whole(-4, 4));
    shot.x = x - 10 * image_xscale;
    if (shot.is(kind::WitherSkull)) static_cast<WitherSkull&>(shot).range = large;
    if (shot.is(kind::FireCharge)) static_cast<FireCharge&>(shot).range = large;
    if (shot.is(kind::Note)) static_cast<Note&>(shot).play();
    sound_play(sndShot, {.priority = 10});
    particles().burst(x + 16 * image_xscale, y - image_yscale, global::partFlash, 1);
  }
};

// Weak means 500 health or less for Spheres, here half of the 1000. From then on the pause between
// casts is set to 50 frames of walking, not 150.
const MonsterKind satori_skeleton{{"SatoriSkeleton", &kind::Enemy, make<SatoriSkeleton>, {.sprite = sprSatoriSkeleton}},
                                  {.hp = 1000,
                                   .speed = -0.97,
                                   .material = Material::Bone,
                                   .fire_resistance = true,
                                   .fall_resistance = 8848,
                                   .abilities = {with<Links>({.protected_by_them = true}),
                                                 with<Spheres>({.first = 150, .every = 150, .every_when_weak = 50})},
                                   .cries = sounds::skeleton_cries,
                                   .swims = true}};

}  // namespace

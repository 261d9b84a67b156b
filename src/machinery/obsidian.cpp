/*
 * Implements the walls that strike back, and the machines of the bowling alley. Obsidian::step()
 * keeps hardness, maximum health and picture in line with hp, while answer() is the part that the
 * variants replace: a shot, a crushing blow or an explosion. The rolling ones also move themselves
 * to the right and leave beyond 1050. Healths, hardened healths and skins come from the
 * ObsidianKind tables at the end, read through wall().
 */
#include "obsidian.h"

#include "anvil.h"
#include "assets.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/kind_set.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/named_kind.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"

void Obsidian::step() {
  Touchy::step();
  if (stopped || !alive()) return;
  if (star_power) harden();
  // Hardening lasts until hp drops below usual(), and at exactly that value it still holds. This
  // must come after harden(), which fills hp first, and before max_hp is chosen from the flag.
  if (hp < usual()) hardened = false;
  max_hp = hardened ? wall().hard : usual();
  const auto& skins = wall().skins;
  // Takes the first skin whose limit lies below hp, so the lists must run from high to low. An
  // obsidian with 4000 isn't above the limit of 4000 and gets frame 0 from the 2666 entry. The
  // last limit of -1e9 makes sure that something is found, as the result is dereferenced
  // unchecked.
  image_index = std::ranges::find_if(skins, [&](const ObsidianKind::Skin& skin) { return hp > skin.above; })->frame;
  remove_marks();
}

const std::vector<Colour>& Obsidian::crack_colours() const {
  static const std::vector<Colour> crystal = {colour::white}, glass = {colour::black};
  return hp > usual() ? crystal : glass;
}

void Obsidian::harden() {
  star_power = 0;
  hp = max_hp = wall().hard;
  hardened = true;
  particles().burst(around(x, y, 20), global::partCrack, 8);
  sound_play(sndGem, {.priority = 10});
}

// On a cell that needs a wall. The wall's end puts the mark back.
void Obsidian::remove_marks() {
  NamedKind("CellMark").each([&](Instance& mark) {
    if (mark.x <= x - 34 || mark.x >= x + 36 || get_field(mark, "row").number() != row) return;
    covers_mark = true;
    mark.remove();
  });
}

void Obsidian::answer() {
  // Start, speed and size are multiplied by the wall's own scales, so a mirrored wall shoots the
  // other way and a bigger one throws bigger shots.
  Bullet& shot = bullet_create(x + 10 * image_xscale, z, (28 + random_whole(0, 8)) * image_yscale + height,
                               kind::Danmaku, 50, 10 * image_xscale, 0, 0, party);
  shot.owner = this;
  shot.row = row;
  shot.image_xscale = image_xscale;
  shot.image_yscale = image_yscale;
  shot.can_strike = true;
  sound_play(sndBonk3, {.priority = 25});
  particles().burst(x + 16 * image_xscale, y - image_yscale, global::partFlash, 1);
}

namespace {

// Leaves an anvil behind, whatever has removed it but a new wall in its place: the anvil would smash that.
class DoubleObsidian : public Obsidian {
 public:
  void destroy() override {
    Obsidian::destroy();
    static const KindSet new_wall("DoubleObsidian CommandBlock");  // the block becomes one
    // Without this check, replacing a damaged wall would drop the anvil on its successor in the
    // same cell.
    const bool mended = world().any<Machine>(
        kind::Machine, [this](const Machine& other) { return new_wall.holds(other) && shares_cell(other); });
    if (!mended) drop_anvil(*this, 1800);
  }
};

// --- Those of the bowling alley: they roll to the right.

class RollingObsidian : public Obsidian {
 public:
  void create() override {
    Obsidian::create();
    invincible = true;
  }
  void step() override {
    Obsidian::step();
    if (stopped || !alive()) return;
    // Set again at each step, so that nothing which clears it lasts longer than that.
    invincible = true;
    x += 8;
    if (x > 1050) remove();
  }
};

class BigObsidian : public RollingObsidian {
 public:
  void create() override {
    RollingObsidian::create();
    basic_xscale = basic_yscale = 1.15;
  }

 protected:
  double pause_between_answers() const override { return 2; }
  // Strikes every monster of the other party that walks_over() accepts, and rolls on afterwards,
  // since it doesn't remove itself.
  void answer() override {
    world().each<Combatant>(kind::Enemy, [&](Combatant& monster) {
      if (monster.party != party && walks_over(monster, *this, row))
        monster.take_damage(1800, DeathReason::Ordinary, DamageType::Plain, Body);
    });
    sound_play(sndBonk3, {.priority = 25});
  }
};

class BoomObsidian : public RollingObsidian {
 protected:
  double pause_between_answers() const override { return 1; }
  void answer() override {
    constexpr double range = 120;
    burst_explosion(x, y, range, 64, 64);
    // Position and party are copied into the blast first, so that explode() needs nothing from the
    // wall after remove().
    const Blast blast{x, y, z, party, range};
    remove();
    explode(blast, 1800);
  }
};

// Turns into a rolling ball at once.
class Bowling : public Machine {
 public:
  // Doesn't call Machine::step(): the machine exists only to put a ball in its row, facing its own
  // way, and is gone within its first step.
  void step() override {
    Bullet& ball =
        bullet_create(x + 10 * image_xscale, z, height, kind::GoldenBall, 650, 10 * image_xscale, 0, 0, party);
    ball.owner = this;
    ball.row = row;
    die(DeathReason::AtOnce);
    remove();
  }
};

// Shared by the three kinds with 4000 health. It has to stand above them: objects in one source
// file are initialised from top to bottom, and they copy this list.
const std::vector<ObsidianKind::Skin> skins = {{8000, 5}, {6000, 4}, {4000, 3}, {2666, 0}, {1333, 1}, {-1e9, 2}};

}  // namespace

const ObsidianKind obsidian{
    {{"Obsidian", &kind::Machine, make<::Obsidian>, {.sprite = sprObsidian}}, {.hp = 4000}}, 10000, skins};
// Has limits of its own to suit 9000 health: unharmed it shows frame 0 through the 5122 entry, and
// hardened to 15000 it shows frame 5.
const ObsidianKind double_obsidian{
    {{"DoubleObsidian", &kind::Machine, make<::DoubleObsidian>, {.sprite = sprDoubleObsidian}}, {.hp = 9000}},
    15000,
    {{10000, 5}, {9000, 3}, {5122, 0}, {2666, 1}, {-1e9, 2}}};
const ObsidianKind big_obsidian{
    {{"BigObsidian", &kind::Machine, make<::BigObsidian>, {.sprite = sprObsidian}}, {.hp = 4000}}, 10000, skins};
const ObsidianKind boom_obsidian{
    {{"BoomObsidian", &kind::Machine, make<::BoomObsidian>, {.sprite = sprBoomObsidian}}, {.hp = 4000}}, 10000, skins};
const MachineKind &kind::Obsidian = obsidian, &kind::DoubleObsidian = double_obsidian,
                  &kind::BigObsidian = big_obsidian, &kind::BoomObsidian = boom_obsidian;
const MachineKind kind::Bowling{{"Bowling", &kind::Machine, make<::Bowling>, {.sprite = sprBowling}}};

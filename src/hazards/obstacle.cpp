/*
 * Lets statues, ice and the like rise out of the ground, wear down in five stages and break, all
 * driven by the ObstacleRow of their kind. Creation copies the row's health and sinks the obstacle
 * by its buried depth; each step then picks the worn picture, ends it if it is dead, or raises it
 * further. One that releases a monster removes itself once it is up, and the monster comes from
 * destroy(). The free functions serve other things that come out of the ground too.
 */
#include "obstacle.h"

#include "combat/bursts.h"
#include "combat/factories.h"
#include "core/easing.h"
#include "kinds.h"
#include "level/level_main.h"
#include "runtime/world.h"

void draw_above_ground(const Combatant& risen, double buried) {
  const ShaderScope shader(shdrEnemy, {risen.hurt_alpha, 0, risen.cold_alpha, risen.charm_alpha});
  const Sprite picture = risen.sprite_index;
  if (risen.height >= 0)
    return draw_sprite(picture, risen.image_index, risen.x, risen.y, {.xscale = risen.image_xscale});
  const SpriteInfo& sprite = sprite_info(picture);
  // With 90 buried and a height of -60, the top 30 pixel rows are shown. The cut picture starts
  // buried pixels above y, so buried must match the picture's height above its origin, or it jumps
  // when it is fully out.
  const double shown = buried + risen.height;
  if (shown > 0)
    draw_sprite_part(picture, risen.image_index, {0, 0, double(sprite.width), shown}, risen.x - sprite.xorigin,
                     risen.y - buried);
  constexpr double foot = 24;  // of the heap, below its origin
  draw_sprite(sprDirtGround, 5, risen.x, risen.ground - foot);
}

// Rounded down: with 500 of 900 left, 400 / 180 gives 2. The maximum must not be 0.
double fifths_lost(const Combatant& worn) { return std::trunc((worn.max_hp - worn.hp) / (worn.max_hp * 0.2)); }

void crumble(Combatant& broken) {
  // Any other cause of death takes it away without rubble or sound.
  if (broken.death_reason == DeathReason::Ordinary) {
    burst_rubble(broken, colour::dark_grey);
    play_one(sounds::stone);
  }
  broken.remove();
}

void break_machines_at(double x, int row) {
  world().each<Machine>(kind::Machine, [=](Machine& machine) {
    if (machine.row == row && machine.x > x - 34 && machine.x < x + 36) machine.remove();
  });
}

void Obstacle::create() {
  // Comes first, since it would otherwise overwrite the health set below, and the row is needed
  // for breaking machines.
  StationaryEnemy::create();
  const ObstacleRow& here = row_of_kind();
  hp = max_hp = here.hp;
  material = here.material;
  height = -here.buried;
  image_speed = 0;
  pausable = false;
  if (here.breaks_machines) break_machines_at(x, row);
}

void Obstacle::step() {
  const LevelMain* level = level_main();
  // Must be settled before the base class steps, as pausing is read right after it.
  pausable = !(level && level->choosing);  // those that stand there from the start rise while cards are chosen
  StationaryEnemy::step();
  if (pausing) return;
  image_index = worn();
  // Checked before rising, so one that is broken halfway out does not come up any further.
  if (dead) return break_apart();
  if (height < 0) rise();
  act();
  if (height >= 0 && row_of_kind().releases != MonsterId{}) remove();
}

// Two fifths lost show picture 2, or picture 7 where the stone is harder.
double Obstacle::worn() const { return fifths_lost(*this) + (row_of_kind().two_stones && harder_stone() ? 5 : 0); }

void Obstacle::rise() {
  constexpr int frames = 30;
  particles().burst({x - 28, ground - 5, x + 28, ground - 5, Area::Line}, thrown_up_dirt(), 4);
  // Taken before the clock moves on, so the first step still has it at full depth. The clock stops
  // at 30, where the height is 0, whatever the pace.
  height = ease_out(-row_of_kind().buried, 0, frames, rising_time);
  rising_time = std::min(rising_time + row_of_kind().pace, frames);
}

void Obstacle::break_apart() { crumble(*this); }

void Obstacle::destroy() {
  const MonsterId type = row_of_kind().releases;
  if (type == MonsterId{}) return;
  // The monster inherits the party, and is put on the ground line even if the obstacle ended half
  // buried. Creation can yield nothing.
  if (Enemy* released = enemy_create(x, z, type, party)) released->position_init(z, 0);
}

void Obstacle::draw() { draw_above_ground(*this, row_of_kind().buried); }

// So much health that damage hardly shows: these statues are meant to end by being up, not by
// being broken.
constexpr double beyond_breaking = 845212356456;

const ObstacleKind kind::MonkStatue{{"MonkStatue", &kind::StationaryEnemy, make<Obstacle>, {.sprite = sprSummonZombie}},
                                    {.hp = beyond_breaking, .two_stones = true, .releases = MonsterId::MonkZombie}};
const ObstacleKind kind::BomberStatue{
    {"BomberStatue", &kind::StationaryEnemy, make<Obstacle>, {.sprite = sprSummonSelfexplode}},
    {.hp = beyond_breaking, .buried = 100, .two_stones = true, .releases = MonsterId::KongfuSelfexplode}};
const ObstacleKind kind::BigIce{{"BigIce", &kind::StationaryEnemy, make<Obstacle>, {.sprite = sprBigIce}}, {.hp = 700}};

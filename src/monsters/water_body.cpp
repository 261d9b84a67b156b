/*
 * Moves monsters into, through and out of the water by changing their height, which is 0 on the
 * ground and negative below the surface. run_water_body takes one step of this at each call and
 * keeps swimming and weightless in line with the height; every change of swimming goes through
 * swim, which splashes. The rest shows bodies sinking with bubbles, cut off at the surface, and
 * boats breaking up.
 */
#include "water_body.h"

#include "assets.h"
#include "combat/bursts.h"
#include "combat/field.h"
#include "combat/monster_table.h"
#include "core/particle_types.h"
#include "runtime/canvas.h"
#include "runtime/sound.h"

void splash(Enemy& monster) {
  monster.particles().burst({monster.x - 10, monster.ground - 5, monster.x + 10, monster.ground + 5, Area::Ellipse},
                            falling_drop(water_is_blood() ? colour::red : colour::aqua), 10);
  sound_play(sndWater, {.priority = 10});
}

static void swim(Enemy& monster, bool swims) {
  // Callers may repeat the same answer every frame; without this return each repeat would splash
  // again.
  if (monster.swimming == swims) return;
  monster.swimming = swims;
  splash(monster);
}

void run_water_body(Enemy& monster, double depth) {
  const double waist = -depth;
  // Sinks 3 a call: from 0 to a waist of -30 takes ten calls, and the tenth sets swimming, which
  // ends this branch.
  if (monster.above_water && !monster.swimming) {
    monster.height -= 3;
    if (monster.height <= waist) swim(monster, true);
  }
  // The way out, also 3 a call. Swimming ends at the first step up, not at the top. What is buried
  // has a negative height too and must not be lifted by this.
  if (!monster.above_water && monster.height < 0 && !monster.buried) {
    monster.height += 3;
    swim(monster, false);
  }
  if (monster.swimming) {
    if (monster.height <= waist) monster.weightless = true;
    // Holds the living at the waist. The dead are left out, or they could not sink any deeper.
    if (!monster.dead) monster.height = std::max(monster.height, waist);
  }
  if (monster.height >= 0) {
    swim(monster, false);
    monster.weightless = false;
  }
  // Once the whole drawn height is under the surface, the monster dies.
  if (monster.in_water && monster.height <= -monster.drawn_height()) monster.die(DeathReason::Ordinary);
}

void sink_with_bubbles(Enemy& monster, double bottom) {
  // The last step is cut short: from -95 with a bottom of -96 it goes down 1, not 3. What is
  // already deeper stays where it is.
  if (monster.height > bottom) monster.height = std::max(monster.height - 3, bottom);
  if (monster.height <= bottom)  // a whirl may have pulled it deeper
    monster.particles().burst(monster.x, monster.ground, water_is_blood() ? global::partBubbleRed : global::partBubble,
                              1);
}

// Its limp picture, cut off at the surface. A human body without one looks like any other zombie by then.
void draw_sinking_body(const Enemy& monster) {
  const Sprite limp = monster.row_of_kind().limp;
  const bool own = sprite_frames(monster.sprite_index) > 1 || monster.shape != MonsterType::Humanoid;
  const Sprite picture = limp ? limp : own ? monster.sprite_index : sprZombie;
  const SpriteInfo& body = sprite_info(picture);
  // A picture 100 high at a height of -40 keeps its upper 60 rows. They are drawn from 60 scaled
  // rows above the ground, so the cut edge lies on the surface and the body seems to slide under.
  const double shown = body.height + monster.height;
  if (shown <= 0) return;
  const std::array<double, 4> strengths = monster.tint();
  const ShaderScope shader(shdrEnemy, strengths);
  draw_sprite_part(picture, 1, {0, 0, double(body.width), shown}, monster.x - body.width / 2.0 * monster.image_xscale,
                   monster.ground - shown * monster.image_yscale,
                   {.xscale = monster.image_xscale, .yscale = monster.image_yscale, .blend = monster.image_blend});
}

// Doesn't ask whether there is a boat: a second call would throw planks again.
void break_boat(Enemy& monster) {
  monster.boat = false;
  const Emission hull{monster.x - 12, monster.y - 48, monster.x + 12, monster.y - 48, Area::Line};
  monster.particles().burst(hull, global::partWoodPlank, 3);
  monster.particles().burst(hull, global::partWoodStick, 2);
}

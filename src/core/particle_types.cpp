/*
 * Defines the shared particle constants, some through builder functions and some directly. A
 * builder such as limb or flame returns by value what a family has in common, and fields left out
 * keep the defaults of ParticleType. The constants need their extern declarations from the header,
 * since a const at namespace scope would otherwise be private to its source file. They are built
 * in the order written, so the values and sprites' builders they share stand above them.
 */
#include "particle_types.h"

#include "assets.h"

namespace global {
namespace {

using Playing = ParticleType::Playing;
constexpr double up = 90, down = 270;
// Opacity from full to nothing. The vector is filled at program start, so it must stay above the
// constants that copy it.
const std::vector<double> fading = {1, 0};

// clang-format off
// Limbs and bones that fly off spin on their own.
ParticleType limb(Sprite sprite, double life, double widest_direction) {
  // A widest direction of 180 covers the whole upper half, while 135 leaves out the flattest
  // throws to the left. The 3 in angle is the turn for each step, added to a random starting
  // angle.
  return {.sprite = sprite, .random_frame = true, .life = life, .speed = {0, 10},
          .direction = {0, widest_direction, 0, 5}, .angle = {0, 360, 3}, .gravity = 0.4};
}
ParticleType bone(Sprite sprite) { return limb(sprite, 30, 135); }

ParticleType scrap(Sprite sprite) {
  return {.sprite = sprite, .random_frame = true, .life = 15, .speed = 2, .direction = {0, 360},
          .angle = {0, 360, 0, 1}, .gravity = 1, .alphas = fading};
}

ParticleType droplet(Sprite sprite) {
  return {.sprite = sprite, .random_frame = true, .life = 15, .size = 2, .speed = {2, 2, -0.1}, .direction = {45, 135},
          .gravity = 0.3};
}

ParticleType flame(Sprite sprite) {
  return {.sprite = sprite, .playing = Playing::Plays, .life = 15, .size = {1.5, 2}, .gravity = 0.1,
          .gravity_direction = up};
}

ParticleType splinter(Sprite sprite) {  // of wood
  return {.sprite = sprite, .life = 15, .speed = {1, 5}, .direction = {45, 135}, .gravity = 0.7};
}

ParticleType bubble(Sprite sprite) {
  // Sets off downwards and is pulled up: at 0.5 a step even the fastest, with speed 3, has turned
  // after about 6 steps and rises for the rest of its 15.
  return {.sprite = sprite, .life = 15, .speed = {1, 3}, .direction = {225, 315}, .gravity = 0.5,
          .gravity_direction = up};
}

ParticleType spike(Sprite sprite) {  // out of the ground
  // Loses a fifteenth of its speed of 1 in each of 15 steps, so it comes to rest just as it has
  // faded. Whoever changes the life must change that divisor too.
  return {.sprite = sprite, .random_frame = true, .life = 15, .speed = {1, 1, -1.0 / 15}, .direction = up,
          .alphas = fading};
}

}  // namespace

const ParticleType partIceShard{.sprite = sprPartIceShard, .random_frame = true, .size = {0.25, 1},
                                .direction = {45, 135, 0, 5}, .angle_follows = true, .gravity = 0.4};
const ParticleType partStar{.sprite = sprPartStar, .random_frame = true, .speed = {-2, 2}, .direction = {45, 135, 0, 5},
                            .gravity = 0.4};
const ParticleType partWeldingFlash{.sprite = sprPartWeldingFlash, .random_frame = true, .life = 2, .size = {0.2, 0.3}};
const ParticleType partDirt{.sprite = sprPartDirt, .random_frame = true, .direction = {45, 135, 0, 5}, .gravity = 0.4};
// A speed below zero runs against the direction, so souls set off upwards as well as downwards
// before gravity takes them.
const ParticleType partSoul{.sprite = shapeSmoke, .life = 15, .size = 0.1, .speed = {-2, 2}, .direction = down,
                            .gravity = 0.2, .alphas = {0.5}};
const ParticleType partCrack{.sprite = sprPartCrack, .random_frame = true, .life = 15, .size = 0.5, .speed = {-2, 5},
                             .direction = {45, 135}, .gravity = 0.5};
const ParticleType partSmoke{.sprite = sprPartSmoke, .playing = Playing::OverLife, .behind = true, .life = 50,
                             .speed = {1, 1, 0, 0.1}, .direction = {85, 95, 0, 5}};
const ParticleType partExplosion{.sprite = sprPartExplosion, .playing = Playing::OverLife, .layers = 3, .life = 10};
const ParticleType partFire = flame(sprFire);
const ParticleType partCursedFire = flame(sprCursedFire);
const ParticleType partEmber{.sprite = sprPartEmber, .random_frame = true, .size = {2, 2, -0.1}};
const ParticleType partDotOutlineGravity{.sprite = sprPartDotOutline, .random_frame = true, .gravity = 0.5};
const ParticleType partDot{.sprite = sprPartDot, .random_frame = true};
const ParticleType partDotGravity{.sprite = sprPartDot, .random_frame = true, .gravity = 0.5};
const ParticleType partStatic{.sprite = sprPartStatic, .playing = Playing::OverLife, .random_frame = true,
                              .size = {2, 2, -0.1}};
const ParticleType partWoodPlank = splinter(sprPartWoodPlank);
const ParticleType partWoodStick = splinter(sprPartWoodStick);
const ParticleType partBubble = bubble(sprPartBubble);
const ParticleType partBubbleRed = bubble(sprPartBubbleRed);
const ParticleType partFlash{.sprite = sprPartFlash, .life = 5};
const ParticleType partPoolSpark{.sprite = sprPartPoolSpark, .life = {10, 60}, .size = {0.2, 1}, .speed = {0.5, 2},
                                 .direction = 180};
const ParticleType partFleshPart = scrap(sprPartFlesh);
const ParticleType partMagicFall{.sprite = sprPartTwinkle, .random_frame = true, .life = {15, 30}, .speed = 3,
                                 .direction = down, .angle = {0, 360, 6}, .alphas = fading};
const ParticleType partHealthStar{.sprite = sprPartTwinkle, .random_frame = true, .life = {15, 30}, .speed = 2,
                                  .direction = up, .alphas = fading};
const ParticleType partZ{.sprite = sprPartZ, .random_frame = true, .speed = 1, .gravity = 0.1, .gravity_direction = up,
                         .alphas = fading};
const ParticleType partSpike = spike(sprPartSpike);
const ParticleType partDiamondSpike = spike(sprPartDiamondSpike);
const ParticleType partPsychicSmoke{.sprite = sprPartSmoke, .random_frame = true, .speed = {3, 3, -0.1},
                                    .direction = {0, 360}, .colours = {colour::fuchsia}, .alphas = fading};
const ParticleType partDroplet = droplet(sprPartDroplet);
const ParticleType partDroplet2 = droplet(sprPartDroplet2);
const ParticleType partWitherFragment = scrap(sprPartWitherFragment);
// Loses 0.4 a step, 8 over its life of 20, so the fastest, starting at 9, ends with a speed of 1.
const ParticleType partBinary{.sprite = sprPartBinary, .playing = Playing::Plays, .random_frame = true, .life = 20,
                              .size = {1, 2}, .speed = {4.5, 9, -0.4}, .direction = {0, 360}, .alphas = fading};
// The lambda lets the copy that limb returns be changed before it becomes const. Life 90 and
// direction 180 make these limbs last longer and spread wider than the bones.
const ParticleType partZombie = [] {
  ParticleType part = limb(sprPartZombie, 90, 180);
  part.playing = Playing::Plays;
  return part;
}();
const ParticleType partSkeleton = bone(sprPartSkeleton), partSkeleton1 = bone(sprPartSkeleton1),
                   partSkeleton2 = bone(sprPartSkeleton2), partSkeleton3 = bone(sprPartSkeleton3);
// The first of the four takes its picture from sprDullahanHead; all of them fly as bone sets it.
const ParticleType partWitherSkeleton = bone(sprDullahanHead), partWitherSkeleton1 = bone(sprPartWitherSkeleton1),
                   partWitherSkeleton2 = bone(sprPartWitherSkeleton2),
                   partWitherSkeleton3 = bone(sprPartWitherSkeleton3);
// clang-format on

}  // namespace global

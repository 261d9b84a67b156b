/*
 * Looks up pieces of armour by number in a fixed table, and from that gives their material or
 * creates the fallen piece. The picture of wear is worked out from health alone.
 */
#include "armour.h"

#include "assets.h"
#include "factories.h"
#include "level/kinds.h"
#include "runtime/world.h"

const Kind kind::ZombieCap{"ZombieCap", &kind::Ornaments, nullptr};
const Kind kind::Flag{"Flag", &kind::Ornaments, nullptr};

// The rows follow the order of Armour::Piece, starting with Cap; None has no row. A new piece must
// go in at the same place in both.
static const Armour armour_table[] = {
    {sprCap, Material::Cloth, -7, -95, 370},
    {sprHelmet, Material::Metal, -7, -95, 1110},
    {sprFlag, Material::None, -24, -66, 200},
    {sprReverseHelmet, Material::Metal, 15, -86, 1500},
    {sprBerserkerHelmet, Material::Stone, 15, -86, 340},
    {sprWickedHermitZombieHat, Material::Cloth, 10, -96, 50},
    {sprSkeletonWarriorHelmet, Material::Metal, 9, -81, 300},
    {sprDireReverseHelmet, Material::Metal, 9, -81, 1500},
    {sprNetherHelmet1, Material::Metal, 9, -81, 600},
    {sprNetherHelmet2, Material::Metal, 9, -81, 800},
};

const Armour* armour(int type) {
  return type >= 1 && type <= static_cast<int>(std::size(armour_table)) ? &armour_table[type - 1] : nullptr;
}

Instance* enemy_drop_armour(double x, double y, double depth, double xscale, double yscale, int type) {
  const Armour* piece = armour(type);
  if (!piece) return nullptr;
  const Kind& kind = type == Armour::Flag ? kind::Flag : kind::ZombieCap;
  // The offsets are scaled with the wearer, so a mirrored one with xscale -1 loses a cap 7 pixels
  // to the right of x and not to the left.
  Instance& fallen = world().create(kind, x + piece->x * xscale, y + piece->y * yscale, depth);
  fallen.sprite_index = piece->sprite;
  fallen.image_xscale = xscale, fallen.image_yscale = yscale;
  return &fallen;
}

Material armour_material_of(int type) {
  const Armour* piece = armour(type);
  return piece ? piece->material : Material::None;
}

int armour_frame(double health, double full, int frames) {
  // With 3 frames and full 370, health 370 to 247 gives frame 0, 246 to 124 frame 1, and 123 down
  // to 0 frame 2. The clamp keeps health above full at frame 0.
  const double thirds = std::trunc((frames * health - 1) / full);
  return static_cast<int>(std::clamp(frames - 1 - thirds, 0.0, frames - 1.0));
}

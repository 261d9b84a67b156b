/*
 * Draws and sets up two robed monsters whose Links ability ties them to others. Emperor holds what
 * both share, the skirts and the way their boat sinks, and serves as it is for LifeEmp.
 * EmperorZombie adds a shield on top of that, drawn from the number of links its ability counts.
 */
#include <utility>

#include "monsters/kinds.h"
#include "monsters/links.h"

// Two that strengthen the others of their side.
class Emperor : public Humanoid {
 protected:
  void die_slowly() override {  // a golden boat goes down whole
    // Humanoid::die_slowly must find no boat while it runs; the flag is put back right after it,
    // so the boat is still there for whatever comes later.
    const bool afloat = std::exchange(boat, false);
    Humanoid::die_slowly();
    boat = afloat;
  }

  // The skirts of its robe follow its legs.
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    if (swimming) return;
    const bool front = limb.x < 0;
    constexpr double length = 28;
    const double swing = leg_angle * facing();
    // Only one edge of a flap turns at a time while the other hangs. A swing of 20 gives 0 and -20
    // for the front flap, -20 and 0 for the rear one; a swing of -20 gives -20 and 0, then 0 and
    // 20.
    const double flaps[] = {front ? std::min(swing, 0.0) : -std::max(swing, 0.0),
                            front ? -std::max(swing, 0.0) : -std::min(swing, 0.0)};
    const Point top[] = {
        {place.x, place.y},
        front ? beside(place, image_xscale, image_yscale, 7, 7) : beside(place, image_xscale, image_yscale, 12, 0)};
    std::array<Vertex, 4> cloth;
    // Each pass makes a top corner and the hem below it, stored two places on, so that the strip
    // has both top corners first.
    for (size_t i = 0; i < 2; ++i) {
      const Point hem = beside({top[i].x, top[i].y, place.turn + flaps[i]}, image_xscale, image_yscale, 0, length);
      const double u = static_cast<double>(i);
      cloth[i] = {top[i].x, top[i].y, u, 0, image_blend, image_alpha};
      cloth[i + 2] = {hem.x, hem.y, u, 1, image_blend, image_alpha};
    }
    draw_strip(limb.sprite, 0, cloth);
  }
};

class EmperorZombie : public Emperor {
 public:
  void draw() override {
    Emperor::draw();
    // The ability is used without a check, so every kind made from this class has to carry Links
    // in its row.
    const int guards = ability<Links>()->linked_number;
    if (mode == OnShow || dead || guards == 0) return;
    draw_sprite(sprEmperorZombieShield, 0, x, middle(), {.alpha = 0.5});
    // One guard shows frame 0, and ten or more share frame 9.
    draw_sprite(sprEmperorZombieShieldWord, std::min(guards - 1, 9), x, middle(), {.xscale = 0.8, .yscale = 0.8});
  }
};

const MonsterKind kind::EmperorZombie{
    {"EmperorZombie", &kind::Enemy, make<::EmperorZombie>, {.sprite = sprEmperorZombie}},
    {.hp = 600,
     .speed = -7.0 / 6,
     .material = Material::Flesh,
     .abilities = {with<Links>({.protected_by_them = true})},
     .cries = sounds::zombie_groans,
     .first_cry = 150,
     .swims = true}};
const MonsterKind kind::LifeEmp{
    {"LifeEmp", &kind::Enemy, make<Emperor>, {.sprite = sprLife}},
    {.hp = 300,
     .speed = -0.5,
     .material = Material::Flesh,
     .abilities = {with<Links>({.most = 10, .gift = LinkRow::Heals, .mark = colour::green, .pulse = colour::green})},
     .swims = true}};

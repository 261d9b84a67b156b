/*
 * Swaps the weapon in his hand to match his ammunition. The Marksman ability tells whether he
 * still shoots, and the drawing code picks the limb from that.
 */
#include "monsters/kinds.h"
#include "monsters/marksman.h"
#include "projectiles/kinds.h"

// Has ten bullets. Then it draws its sword.
class PirateZombie : public Humanoid {
 protected:
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    constexpr double upright = 45;
    const bool shoots = ability<Marksman>()->shoots();
    // Skips the gun once he has stopped shooting, and any other own limb before that, so the two
    // weapons don't show together.
    if (shoots != (limb.sprite == sprPirateZombieGun)) return;
    draw_limb(limb, 0, {place.x, place.y, place.turn + (shoots ? 0 : upright * facing())});
  }
};

// The Marksman entry must stay, because the drawing code uses that ability without checking that
// it exists.
static const MonsterKind pirate_zombie{
    {"PirateZombie", &kind::Enemy, make<::PirateZombie>, {.sprite = sprPirateZombie}},
    {.hp = 600,
     .speed = -2.0 / 3,
     .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 800}},
                 {{.levels = {0.03_lv}}, {.hp = 8000, .speed = -0.25}}},
     .material = Material::Flesh,
     .non_melee = true,
     .abilities = {with<Marksman>({.shot = &kind::SmallBullet,
                                   .damage = 500,
                                   .every = {150, 150},
                                   .shots = 10,
                                   .furthest = 980,
                                   .in_time_stop = true})},
     .cries = sounds::zombie_groans,
     .first_cry = 150}};

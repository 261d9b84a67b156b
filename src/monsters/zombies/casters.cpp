// Zombies who have learnt from the masters of fire and lightning. Each calls spirits (spirits.cpp) and has one blow of
// his own.
#include "combat/factories.h"
#include "monsters/casting.h"
#include "monsters/dark_magic.h"
#include "monsters/kinds.h"
#include "projectiles/charges.h"
#include "projectiles/kinds.h"
#include "projectiles/lightning.h"
#include "runtime/canvas.h"

namespace {

// The spirit joins the caster's party, so a caster who has changed sides calls help for his new
// one. enemy_create may give back nothing, and then there is nothing to place.
void call_spirit(const Humanoid& caster, MonsterId spirit) {
  constexpr double overhead = 80;
  if (Enemy* called = enemy_create(caster.x, caster.z, spirit, caster.party)) called->position_init(caster.z, overhead);
}

// left counts down to the cast. The sound needs it to be exactly 30 once; in steps of one, the
// smoke then comes from any higher count down to 28.
void gather_smoke(Humanoid& caster, double left) {
  if (left == 30) sound_play(sndMagicCharge, {.priority = 50});
  if (left > 27) sweep_smoke(caster, {caster.x - 26 * caster.facing(), caster.y - 78}, 2);
}

void call_fire(Humanoid& caster) { call_spirit(caster, MonsterId::FutoCharge); }
void hurl_fire(Humanoid& caster) {
  constexpr double size = 1.5;
  sound_play(sndFireBall, {.priority = 10});
  // The cast is unchecked and holds only as long as the kind named here makes a FireCharge; change
  // both together.
  auto& coal = static_cast<FireCharge&>(caster.shoot(kind::FireCharge, 300, 10, 65));
  coal.x = caster.x - 10 * caster.image_xscale;
  coal.range = 110;
  coal.shorts_machines = true;
  // Read from right to left: the image is scaled first and the basic scale takes the result, so a
  // coal shot at -1 gets -1.5 in both and keeps its direction.
  coal.basic_xscale = coal.image_xscale *= size;
  coal.basic_yscale = coal.image_yscale *= size;
}

void call_lightning(Humanoid& caster) { call_spirit(caster, MonsterId::TozikoBolt); }
// Only the party is passed on, so it doesn't matter where the caster stands or which way he faces.
void hurl_lightning(Humanoid& caster) { strike_any_machine(caster.party); }

// His robe trails behind him.
class FutoZombie : public Humanoid {
 public:
  double robe_x = 0;  // where its hem would hang
  FIELDS(Humanoid, robe_x)

  void create() override {
    Humanoid::create();
    // Has to follow Humanoid::create and start at his own x, or the hem would stream off to one
    // side until it had caught up.
    robe_x = x;
  }

 protected:
  void act() override {
    constexpr double lag = 7;  // frames
    // The hem makes up a seventh of its distance each time: 70 behind, it moves 10 and is 60
    // behind. While he is unable to act it stays where it is.
    if (!unable) robe_x += (x - robe_x) / lag;
  }

  // Draws a piece of the robe as a strip whose top is fixed to the limb while its hem is shifted
  // by the trail, turned into the limb's own direction by facing and kept within 36.
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    constexpr double length = 51, furthest = 36, middle = 3;
    const double trail = std::clamp((robe_x - x) * facing(), -furthest, furthest);
    const bool panel = limb.sprite == sprFutoRobePanel, front = limb.x >= middle;
    const double width = panel ? 12 : 3, hem = front ? length : length - 5;
    // A panel widens to the side it trails to: at -20 the hem of a front one runs from -20 to 12,
    // at 20 from 0 to 32. The narrow pieces keep their width of 3 and lean with a negative trail
    // only, so at -20 their hem runs from -20 to -17.
    const double left = std::min(trail, 0.0), right = panel ? std::max(trail, 0.0) : left;
    const Point corners[] = {{0, 0}, {width, 0}, {left, hem}, {width + right, hem}};
    std::array<Vertex, 4> cloth;
    for (size_t i = 0; i < cloth.size(); ++i) {
      const Point at = beside(place, image_xscale, image_yscale, corners[i].x, corners[i].y);
      // The corners go top left, top right, bottom left, bottom right, which gives the texture
      // coordinates from i and is the order a strip needs.
      cloth[i] = {at.x, at.y, double(i % 2), double(i / 2), image_blend, image_alpha};
    }
    // The panel changes to its second frame at half health; the other pieces keep the first.
    draw_strip(limb.sprite, panel && hp <= max_hp / 2, cloth);
  }
};

// The spell rows stand above the kinds that use them, since the globals of a file are set up from
// top to bottom.
const CastingRow fire_spells{.spells = {call_fire, hurl_fire}, .gather = gather_smoke, .lift = -1, .highest = 40};
// The order of the spells is the reverse of the fire row: here the blow is listed first and the
// call second.
const CastingRow lightning_spells{
    .spells = {hurl_lightning, call_lightning}, .gather = gather_smoke, .lift = -1, .highest = 40};

const MonsterKind futo_zombie{{"FutoZombie", &kind::Enemy, make<FutoZombie>, {.sprite = sprFutoZombie}},
                              {.hp = 950,
                               .speed = -5.0 / 12,
                               .material = Material::Flesh,
                               .fire_resistance = true,
                               .abilities = {with<Casting>(fire_spells)},
                               .cries = sounds::zombie_groans,
                               .first_cry = 150}};
// Has no robe to trail, so Humanoid does without a class of its own; the spells come from the
// Casting row.
const MonsterKind toziko_zombie{{"TozikoZombie", &kind::Enemy, make<Humanoid>, {.sprite = sprTozikoZombie}},
                                {.hp = 950,
                                 .speed = -5.0 / 12,
                                 .material = Material::Flesh,
                                 .fire_resistance = true,
                                 .abilities = {with<Casting>(lightning_spells)},
                                 .wisps = Wisps::White,
                                 .cries = sounds::zombie_groans,
                                 .first_cry = 150}};

}  // namespace

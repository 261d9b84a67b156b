#include "cards/picking.h"
#include "monsters/haunting.h"
#include "monsters/kinds.h"

// Harms nobody and never dies. But whoever strikes it with a mallet gets a shock and can't strike again for a while.
class GloomGhost : public Humanoid {
 public:
  void draw() override {
    Humanoid::draw();
    const Picking* hand = picking();
    if (hand && hand->ban_timer >= 1)
      draw_sprite(sprGloomGhost1, 0, x, y, {image_xscale, image_yscale, image_angle, image_blend, image_alpha});
  }

 protected:
  void act() override {
    constexpr double off_field = 1040, charge = 500, banned = 60;
    if (x > off_field) return remove();
    if (damage_taken <= charge) return;
    damage_taken -= charge;
    if (Picking* hand = picking()) hand->ban_timer = banned;
    sound_play(sndShock, {.priority = 10});
  }
};

static const MonsterKind gloom_ghost{
    {"GloomGhost", &kind::Enemy, make<::GloomGhost>, {.sprite = sprGloomGhost}},
    {.hp = instant_kill,
     .speed = 0.67,
     .material = Material::Stone,
     .harmless = true,
     .fall_resistance = 10000,
     .abilities = {with<Haunting>({.hides = HauntingRow::Untouchable, .shuns_daylight = true, .haste = {0, 0}})},
     .wisps = Wisps::White}};

/*
 * A column that rises from the ground, falls back and removes itself, killing what it reaches in
 * its row. Each step settles its place first, because depth, row, spray and burning build on it,
 * and changes the length last. Its sound is stopped on pause and on clean-up, and a later step
 * starts it again.
 */
#include "assets.h"
#include "core/particle_types.h"
#include "named_kind.h"
#include "position.h"
#include "runtime/canvas.h"
#include "runtime/particles.h"
#include "runtime/sound.h"

// A column of lava that shoots out of the ground. Nothing that it reaches lives on, whatever protects it.

namespace {

constexpr double half_width = 32;

class WaterColumn2 : public FieldObject {
 public:
  double length = 0, expand_speed = 27;
  int position = 0;  // of its picture, which runs upwards
  int row = 0;
  FIELDS(FieldObject, length, expand_speed, position, row)

  void create() override { position_init(y, 0); }

  void step() override {
    if (is_paused()) return sound_stop(hiss);
    if (!sound_is_playing(hiss)) hiss = sound_play(sndFlame, {.loop = true});
    position = (position + 13) % sprite_height(sprlava);
    position_set(Altitude::FollowsGround);
    depth = -z;
    row = get_row(z);
    spray();
    burn();
    // The length grows by 25, 23 and so on to 169 after 13 steps, is back at 0 after 26, drops to
    // -27 and leads to the removal in step 28.
    expand_speed -= 2;
    if (length < 0) return remove();
    length += expand_speed;
  }

  void clean_up() override { sound_stop(hiss); }

  void draw() override {
    if (length <= 0) return;
    const double tile = sprite_height(sprlava), tip = y - length;
    // Tiles are laid from the ground upwards and cut at the ground and at the tip. With position
    // 13 only the top 13 rows of the lowest tile show, so the picture climbs as position grows.
    for (double top = y - position; top + tile > tip; top -= tile) {
      const Box part{0, std::max(tip - top, 0.0), double(sprite_width(sprlava)), std::min(tile, y - top)};
      if (!part.empty()) draw_sprite_part(sprlava, 0, part, x - part.right / 2, top + part.top);
    }
    const Box foam{0, 0, double(sprite_width(sprLavaEnd)), std::min(length, double(sprite_height(sprLavaEnd)))};
    draw_sprite_part(sprLavaEnd, 0, foam, x - half_width, tip - 8);
  }

 private:
  void spray() {
    ParticleType drop = global::partDotGravity;
    drop.direction = {0, 360};
    drop.speed = {3, 9};
    drop.life = {10, 15};
    drop.colours = {colour::white};
    drops.set_depth(depth - 0.01);
    drops.burst({x - half_width, y - length - 20, x + half_width, y - length + 20}, drop,
                20 * global::ParticleModifier);
  }

  // Sets HP to 0 directly instead of dealing damage. The height has no lower limit: whatever is in
  // this row, within the width and not above the tip is reached.
  void burn() {
    const NamedKind spared[] = {"GatlingDispenser", "GiantBowl"};
    for (const NamedKind kind : {NamedKind("Weapon"), NamedKind("Enemy")})
      kind.each([&](Instance& instance) {
        const auto& victim = static_cast<const FieldObject&>(instance);
        const bool reached =
            victim.x >= x - half_width && victim.x < x + half_width && victim.Theight <= Theight + length;
        if (!reached || get_field(instance, "row").number() != row) return;
        for (const NamedKind& one : spared)
          if (one.find() && instance.is(*one.find())) return;
        set_field(instance, "HP", 0.0);
      });
  }

  Playing hiss = 0;
  Particles drops;
};

}  // namespace

const Kind kind::WaterColumn2{"WaterColumn2", &kind::LevelObject, make<::WaterColumn2>, {.depth = -711}};

/*
 * Moves and draws a column that shoots up from its foot, slows and sinks back, and is removed once
 * its length has gone below zero. The base class does the growth, the scrolling picture, the foam
 * and the looping hiss, while a subclass supplies pictures and sound through matter() and the
 * effect on others through strike(). Each step settles depth and row before strike() runs, because
 * the lava strike compares rows.
 */
#include "water_column.h"

#include "assets.h"
#include "core/particle_types.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/random.h"

static constexpr double half_width = 32;

void RisingColumn::step() {
  // Silences the loop while paused; the first step afterwards finds nothing playing and starts it
  // again.
  if (is_paused()) return sound_stop(hiss_);
  const Matter& own = matter();
  if (!sound_is_playing(hiss_)) hiss_ = sound_play(own.hiss, {.loop = true});
  position = (position + 13) % sprite_height(own.body);
  position_set(Altitude::FollowsGround);
  depth = -z;
  row = get_row(z);
  drops_.set_depth(depth - 0.01);
  burst_foam(drops_, x, y - length, half_width);
  strike();
  // From a speed of 27 the length goes 25, 48 and so on to a peak of 169 after 13 steps and is
  // back at 0 after 26. Step 27 makes it negative and step 28 removes the column, since the test
  // comes before the new length is added.
  if (falls()) {
    expand_speed -= 2;
    if (length < 0) return remove();
  }
  length += expand_speed;
}

void RisingColumn::draw() {
  if (length <= 0) return;
  const Matter& own = matter();
  constexpr double out_of_sight = -100;
  const double tip = std::max(y - length, out_of_sight), half_body = sprite_width(own.body) / 2.0;
  draw_sprite_tiled(own.body, 0, x - half_body, y - position, {x - half_body, tip, x + half_body, y});
  const double breadth = sprite_width(own.foam), height = sprite_height(own.foam), seen = std::min(length, height);
  constexpr double before_it = 8;
  // While the column is shorter than the foam picture only the lowest rows are drawn, so the
  // splash keeps its lower edge 8 below the foot.
  draw_sprite_part(own.foam, 1, {0, height - seen, breadth, height}, x - half_width, y + before_it - seen);  // splash
  draw_sprite_part(own.foam, 0, {0, 0, breadth, seen}, x - half_width, tip - std::min(length, own.foam_rises));
}

bool RisingColumn::reaches(const FieldObject& victim) const {
  // Half open: a column at x 500 reaches from 468 up to, but not including, 532.
  return victim.x >= x - half_width && victim.x < x + half_width && victim.total_height <= total_height + length;
}

void burst_foam(Particles& particles, double x, double y, double half_width) {
  ParticleType drop = global::partDotGravity;
  drop.direction = {0, 360};
  drop.speed = {3, 9};
  drop.life = {10, 15};
  drop.colours = {colour::white};
  particles.burst({x - half_width, y - 20, x + half_width, y + 20}, drop, 20 * global::ParticleModifier);
}

namespace {

// Of lava: nothing that it reaches lives on, whatever protects it.
class LavaColumn : public RisingColumn {
 protected:
  const Matter& matter() const override {
    static const Matter lava{sprlava, sprLavaEnd, 8, sndFlame};
    return lava;
  }

  void strike() override {
    const NamedKind spared[] = {"GatlingDispenser", "GiantBowl"};
    for (const NamedKind kind : {NamedKind("Machine"), NamedKind("Enemy")})
      kind.each([&](Instance& instance) {
        const auto& victim = static_cast<const FieldObject&>(instance);
        if (!reaches(victim) || get_field(instance, "row").number() != row) return;
        for (const NamedKind& one : spared)
          if (instance.is(one.kind())) return;
        set_field(instance, "hp", 0.0);
      });
  }
};

}  // namespace

const Kind kind::LavaColumn{"LavaColumn", &kind::LevelObject, make<::LavaColumn>, {.depth = -711}};

void raise_lava_columns(int count) {
  for (int i = 0; i < count; ++i) {
    const double z = random_range(150, 600), x = random_range(240, 1000);
    world().create(kind::LavaColumn, x, z);
  }
}

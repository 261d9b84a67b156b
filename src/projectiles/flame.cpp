/*
 * A standing jet of fire that hurts opponents in its row at intervals and lives only as long as
 * its source can feed it. step counts down to burn, grows or shrinks the jet through scale, and
 * removes it once it has shrunk away or source_burns says no. The blue variant changes that test,
 * the damage and the light, and leaves the rest to the base class.
 */
#include "flame.h"

#include "assets.h"
#include "combat/enemy.h"
#include "combat/machine.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

void Flame::create() {
  position_init(y, 11);
  party = global::OwnParty;
  // Nothing shows until the first step has taken the drawn size from scale, which itself starts at
  // 1.
  image_xscale = image_yscale = 0;
}

bool Flame::source_burns() const { return source && source->party == party && !source->unable; }

void Flame::step() {
  if (is_paused()) return;
  position_set(Altitude::Kept);
  row = get_row(z);
  depth = -z - 6;
  if (--damage_timer <= 0) burn();
  // Once goes_out is set, a full jet runs through 0.7, 0.4 and 0.1 and is gone on the fourth step;
  // clearing the flag before that lets it grow back.
  scale = goes_out ? scale - 0.3 : std::min(scale + 0.3, 1.0);
  image_xscale = scale * facing * 1.5;
  image_yscale = scale;
  // A source that is lost, unable or on another side ends the jet at once, without the shrinking.
  if (scale <= 0 || !source_burns()) remove();
}

// Friends lose only the slime that lies on them.
void Flame::burn() {
  damage_timer = 15;
  const Box jet = box();
  bool any = false;
  world().each<Combatant>(kind::Object, [&](Combatant& other) {
    if (other.row != row || !other.box().touches(jet)) return;
    if (other.party != party) other.take_damage(damage, DeathReason::Ordinary, DamageType::Fire);
    else if (other.role == Role::Machine && other.slimed) static_cast<Machine&>(other).slime_health -= damage;
    else return;
    any = true;
    sparks_.burst(other.x, y, global::partFire, 1);
  });
  if (any) sound_play(sndFire, {.priority = 10});
}

void Flame::pre_draw() {
  draw_light(x + 100 * image_xscale, y, 160 * std::abs(image_xscale), 40 * std::abs(image_xscale), light(), 1);
}

void Flame::draw() {
  // The jet flickers by up to a tenth in each drawn frame, but holds still while paused.
  const double wide = image_xscale * (pausing ? 1 : random_looks().real(0.9, 1));
  const double high = image_yscale * (pausing ? 1 : random_looks().real(0.9, 1));
  draw_sprite(sprite_index, image_index, x, y, {wide, high});
  if (pausing) return;
  sparks_.set_depth(depth);
  const double end = x + length * wide, top = y - 5 * high;
  // Facing left makes wide negative and puts end left of x: from x = 300 with wide = -1 it is 100,
  // hence the min and max.
  const Emission jet{std::min(x, end), top, std::max(x, end), top, Area::Line};
  ParticleType falling = global::partDotGravity, rising = global::partDot;
  falling.colours = rising.colours = {colour::orange};
  falling.life = 10;
  rising.life = 15;
  rising.speed = 2;
  rising.direction = 90;
  for (const ParticleType* type : {&std::as_const(falling), &std::as_const(rising), &global::partSmoke})
    sparks_.burst(jet, *type, 1);
}

// A monster's, in blue. It burns only while the monster stands still.
class BlueFlame : public Flame {
 public:
  void create() override {
    Flame::create();
    damage = 100;
  }

 protected:
  bool source_burns() const override {
    // Must come first: it also makes sure that there is a source to look at. That source has to be
    // an Enemy for the cast below to hold.
    if (!Flame::source_burns()) return false;
    const auto& monster = static_cast<const Enemy&>(*source);
    return !monster.xspeed && !monster.fall_speed && !monster.knockback_speed;
  }
  Colour light() const override { return colour::blue; }
};

const Kind kind::Flame{"Flame", &kind::LevelObject, make<::Flame>, {.sprite = sprFlame}};
const Kind kind::BlueFlame{"BlueFlame", &kind::LevelObject, make<::BlueFlame>, {.sprite = sprFlame2}};

/*
 * Shows a hero from its hidden start to the crater it leaves. When its displayed health is gone
 * and no scene is running, it cracks, counts down and explodes. The explosion sets the battle's
 * slow motion and the timer that show_end follows to the result screen.
 */
#include "assets.h"
#include "core/particle_types.h"
#include "effects.h"
#include "images.h"
#include "portraits.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "weapon_chess.h"

const Kind kind::HeroImage{"HeroImage", &kind::ChessImage, make<::HeroImage>, {.shape = sprChessHeroFrameMask}};

HeroImage& hero_image_create(Hero& hero) {
  auto& image = world().create<HeroImage>(kind::HeroImage, hero.x, hero.y);
  image.original = &hero;
  // The original has to be set by now, or the hero would begin as dead.
  image.synchronise();
  image.z = hero.z;
  image.image_alpha = 0;  // the opening brings it in
  image.arrival_scale = 2;
  image.dead_timer = 20;
  return image;
}

void HeroImage::step() {
  ChessImage::step();
  // The shared step sets depth each time, so these two lines must come after it.
  if (!arrived) depth = chess_depth::before_veil;
  if (exploded) depth = 100;
  // Waiting for the animator to go lets the fatal scene finish before the hero cracks.
  if (exploded || current_health > 0 || world().exists(kind::ChessAnimator)) return;
  constexpr int villager = 0, last_crack = 9;
  // The frame leaves 0 in this same step, so these sounds play once.
  if (crack_frame == 0) {
    sound_play(sndChessHeroCrack);
    if (type == villager) sound_play(sndCrazy);
  }
  dead = true;
  crack_frame = std::min<double>(last_crack, crack_frame + 1);
  // From 20, the ninth step reaches the last crack and the twentieth explodes, so the full crack
  // stays in sight for a while.
  if (--dead_timer <= 0) explode();
}

// Everything goes on slowly for a while, then the end is shown.
void HeroImage::explode() {
  WeaponChess& battle = weapon_chess();
  battle.shake(30, 16);
  sound_play(sndChessHeroExplode);
  sound_play(battle.victory ? sndChessVictoryJingle : sndChessDefeatJingle);
  for (int i = 0; i < 50 * global::ParticleModifier; ++i)
    chess_particle_create(x, y, depth, ChessParticleKind::Dust, 0.5, random_looks().real(0, 360), 30);
  for (int i = 0; i < 10 * global::ParticleModifier; ++i)
    chess_particle_create(x, y, depth, ChessParticleKind::Crack, 4, random_looks().real(0, 360),
                          random_looks().real(20, 30));
  // This stops step before the countdown, so the explosion can't repeat.
  exploded = true;
  battle.animation_speed = 0.1;
  battle.slow_timer = 6;
  // show_end advances this timer by animation_speed, which has just been lowered, so the slow
  // motion also delays the result.
  battle.game_over_timer = 90;
}

void HeroImage::draw() {
  if (exploded) return draw_sprite(sprChessCrater, 0, x, y);
  draw_lights();
  const double frame = on_board * image_xscale;
  const Look look{.xscale = image_xscale, .yscale = image_yscale, .alpha = image_alpha};
  draw_hero_portrait(type, x, y, frame, image_alpha);
  if (dead) draw_sprite(sprChessHeroCrackle, crack_frame, x, y, look);
  draw_sprite(sprChessHeroFrameLarge, 0, x, y, {.xscale = frame, .yscale = frame, .alpha = image_alpha});
  if (arrived) draw_numbers(32);
}

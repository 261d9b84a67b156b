#pragma once
#include "kinds.h"
#include "runtime/asset.h"

// Short-lived things that the rules know nothing of. They keep the battle's pace, also in slow motion.

enum class ChessParticleKind { Dust, Crack, Gear, Saw, Ember, WhiteSmoke, BlackSmoke, YourTurn };

class ChessParticle : public Instance {
 public:
  ChessParticleKind type = ChessParticleKind::Dust;
  double xspeed = 0, yspeed = 0, passed_time = 0;
  FIELDS(Instance, type, xspeed, yspeed, passed_time)

  void step() override;
};
ChessParticle& chess_particle_create(double x, double y, double depth, ChessParticleKind kind, double size,
                                     double direction = 0, double speed = 0);

void chess_hurt_image_create(const Instance& hurt, double damage);

// It reaches its target after `time` frames.
void chess_bullet_create(const Instance& from, const Instance& to, Sprite sprite, double time);

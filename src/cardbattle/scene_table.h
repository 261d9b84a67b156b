#pragma once
#include <span>

#include "effects.h"
#include "runtime/asset.h"
#include "scenes.h"

class ChessAnimator;

// Particles that fly out of a point, or off a ring around it.
struct Burst {
  ChessParticleKind particle = ChessParticleKind::Dust;
  int count = 0;
  double size = 0.5;
  double slowest = 0, fastest = 0;
  double ring = 0;
};

// What strikes at one moment of a scene, where its object stands, or else its subject.
struct Beat {
  double at = 0;
  Sound sound = no_sound;
  Burst first = {}, second = {};
  double shake_time = 0, shake_size = 0;
};

struct SceneRow {
  double depth = 0;       // of its particles
  double length = -1;     // it is over once its frame is beyond; -1: at once
  double hands_on = -1;   // when the next scene may begin; -1: when this one is over
  double inner_at = -1;   // when what happens within it begins
  bool destroys = false;  // at its end whoever was in it is gone, if the rules say so
  std::vector<Beat> beats = {};
  // What moves or changes: in every frame, told the frame and how far time goes on.
  void (*play)(ChessAnimator& scene, double frame, double speed) = nullptr;
};
const SceneRow& scene_row(ChessAnimation animation);

#pragma once
#include "scenes.h"
#include "weapon_chess.h"

// One scene being shown, or waiting for its turn. Scenes play one after the other; an attack lets the next one begin
// while its fighter still goes back.
class ChessAnimator : public Instance {
 public:
  ChessAnimation animation = ChessAnimation::None;  // None: it is over
  Ref<Instance> subject, object;                    // copies
  std::vector<Ref<Instance>> struck;
  double value0 = 0, value1 = 0;
  bool playing = false;
  double frame = 0;
  Ref<ChessAnimator> inserted_animator;  // the scene within which this one happens
  bool begun = false;

  FIELDS(Instance, animation, subject, object, struck, value0, value1, playing, frame, inserted_animator, begun)

  void step() override;

 private:
  bool waits_for_inner() const;
  void hand_on();
};

#pragma once
#include "runtime/instance.h"

// Kinds of this folder that are rows of data.

// A picture that announces something: it appears, stands for a while and goes.
struct BannerRow {
  double life = 0;              // frames until it goes
  double appears = 0;           // frames in which it reaches its full opacity and size
  double alpha = 1, scale = 1;  // at first
  double full_scale = 1;        // in the end
  double fades = 0;             // frames in which it vanishes; 0: at once
  int shakes = 0;               // frames
  Sound sound = no_sound;       // as it comes
  bool stands_still_with_level = true;
};
struct BannerKind : Kind {
  BannerRow row;
};

struct PoolRow {
  Box area;               // on the screen; its upper and lower edge are compared with ground lines
  Sprite surface, still;  // the moving surface, and the picture for those who want no moving one
};
struct PoolKind : Kind {
  PoolRow row;
};

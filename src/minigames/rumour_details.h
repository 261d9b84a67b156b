#pragma once
#include <set>

#include "kinds.h"

// A picture over the table, to be looked at in a talk or to be searched for clues with a lens.
class RumourCrusherDetails : public Instance {
 public:
  int open_picture = 0;
  bool open = false;
  double details_alpha = 0;
  bool covered = false;     // for a while, in a talk
  bool clickable = false;   // the lens is there
  bool presenting = false;  // a talk waits for the proof to be pointed at
  double lens_scale = 0;
  bool lens_fixed = false;
  double lens_x = 0, lens_y = 0;
  int lens_frame = 0;

  FIELDS(Instance, open_picture, open, details_alpha, covered, clickable, presenting, lens_scale, lens_fixed, lens_x,
         lens_y, lens_frame)

  void step() override;
  void pressed_anywhere(MouseButton button) override;
  void draw() override;
  void draw_gui() override;

  void show(int picture);
  void fade_out();
  void start_research(int picture);
  void start_presenting();
  void release_lens() { lens_fixed = false, lens_scale = 0; }  // after a find, for the next one
  bool shown() const { return details_alpha > 0 && !covered; }

 private:
  std::set<int> found_;  // talks that the player has come upon
  void fix_lens();
  void draw_lens() const;
};
RumourCrusherDetails& rumour_crusher_details();

#pragma once
#include <string>

#include "core/pages.h"
#include "kinds.h"

// Pictures on a button lie in a square field of this size.
inline constexpr double icon_size = 44;

// A page of the almanac: entries at the left, the one that is open at the right.
class Book : public Instance, public Pages {
 public:
  int type = 1;  // the entry that is open

  FIELDS(Instance, type, page)

  void room_start() override;  // its music, and the way back to the first page

  virtual void draw_icon(int /*entry*/, double /*x*/, double /*y*/) const {}
  virtual int first_on_page() const { return 0; }  // added to the entries of all buttons
  virtual bool answers() const { return true; }    // the buttons

  struct Place {
    double name_x = 580, name_y = 200, text_x = 440, text_y = 230;
  };

 protected:
  void lay_button(const Kind& button, int entry);  // in the cell of its number
  static void draw_words(const std::string& name, const std::string& text, const Place& place);
};

// On the button at x, y: the square of a picture from `left`, `top` on, or all of it.
void draw_icon_part(double x, double y, Sprite sprite, double frame, double left, double top, double size = icon_size);
void draw_icon_whole(double x, double y, Sprite sprite, double frame);

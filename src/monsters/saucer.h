#pragma once
#include "combat/enemy.h"
#include "runtime/canvas.h"

// How saucers fly, the bosses among them: out of the sky down to their height, where nothing pulls at them, and up
// again to come down elsewhere. Shot down, they crash.
namespace saucer {

inline constexpr double sky = 800;  // nobody sees what is up there

void arrive(Combatant& saucer);  // it was made so far above its ground line, and still has to come down
void hover(Combatant& saucer, double at);
bool fly_off(Combatant& saucer, double out_of_sight = sky);  // true: it has got there
void appear_over(Combatant& saucer, int row, int column);    // column 1 is next to the house
void take_place(Combatant& saucer);                          // its picture and its shadow

struct Crash {
  std::array<double, 4> damage;  // by difficulty
  double radius, clouds;
};
void crash(Combatant& saucer, const Crash& crash);  // only a splash where there is water; then it is gone

}  // namespace saucer

// A small one. It flies as above; what it came for is up to its child.
class Saucer : public Enemy {
 public:
  enum { Red, Green, Blue };
  int trim = Red;
  int window_index = 0;
  FIELDS(Enemy, trim, window_index)

  void create() override;
  void step() override;
  void draw() override;

  struct Pulse {
    double coming = 0;  // 0 none, 1 now
    double reach = 0;
  };
  virtual Pulse next_pulse() const { return {}; }

 protected:
  virtual double hovering() const = 0;  // at this height
  virtual bool stays() const = 0;       // otherwise `work` moves it
  virtual void work() = 0;
  virtual void shine() const;  // also in a pause
  virtual saucer::Crash crash() const { return {{0, 150, 200, 0}, 40, 64}; }

  Colour lamp_colour() const;
  virtual double drawn_scale() const { return 1; }
  virtual int hull() const { return trim; }
  virtual void draw_hull_marks(const Look&) const {}
  virtual void draw_lamps(const Look&) const {}
};

#pragma once
#include "combat/factories.h"
#include "monsters/crushing.h"
#include "monsters/humanoid.h"

// Who climbs out of the wreck.
struct PassengerRow {
  MonsterId type{};
  int number = 1, one_in = 1;
  Point seat{42, -26};  // of a wagon that faces left
  LevelSet levels{};
};

// Wagons that roll over whatever is in their row. Nothing holds them but spikes, which grind them to pieces; the worse
// off they are, the more they shake and smoke, until they fall apart by themselves. A new one is a row and a figure.
struct EngineRow {
  CrushRow crushes{};
  bool shakes_off_slowness = true, shakes_off_gravel = false;
  double spikes_cost = 0;              // health a frame, as long as it can tear itself loose; 0: they are its end
  int tears_loose_from = 0;            // difficulty
  double wears_from = 600, wears = 1;  // the health from which it loses so much a frame
  double shakes_from = 600, shake = 4;
  double trembles_from = 0;  // half as much
  bool chimney = true, smokes = true, rumbles = false;
  double blast = 80;            // radius; 0: none
  int blast_from = 2;           // difficulty
  bool works_standing = false;  // grinds, smokes and crushes on while it stands to shoot
  double shadow = 2;
  std::vector<PassengerRow> crew{};
  LevelSet manned{};  // where anybody is inside
};
struct EngineKind : MonsterKind {
  EngineRow engine{};
};

class SiegeEngine : public Humanoid {
 public:
  double wheel_angle = 0, shake_x = 0, shake_y = 0;
  bool standing = false;   // to shoot: it doesn't roll, and what grinds it waits
  bool on_spikes = false;  // caught by spikes
  double destroy_timer = -4, original_hp = 0;
  FIELDS(Humanoid, wheel_angle, standing, on_spikes, destroy_timer, original_hp)

  void step() override;
  void clean_up() override;

 protected:
  void act() override;
  Pose pose() const override;
  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override;  // the rod that couples the wheels
  virtual void let_crew_out();
  void fall_apart();
  Enemy* let_out(MonsterId type, Point seat = {42, -26});
  void stand();  // in this frame

 private:
  const EngineRow& engine() const { return static_cast<const EngineKind&>(kind()).engine; }
  void roll();
  void grind();
  void shake_and_smoke();
  void smoke(double dx, double dy, Colour colour);

  Playing rolling_ = 0;
};

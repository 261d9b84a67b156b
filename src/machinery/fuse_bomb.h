#pragma once
#include "combat/factories.h"

// Bombs that stand about until somebody lights them. Then they flash, swell and are gone; whoever destroys a burning
// one only sets it off. A child says what the blast does.
struct BombRow {
  double fuse = 105;  // frames
  double range = 120;
  bool lit = false;  // from the start
};
struct BombKind : MachineKind {
  BombRow bomb{};
};

double flash_of_fuse(int frames);  // how white it is, so long after it was lit

class FuseBomb : public Machine {
 public:
  bool ready = false;  // it burns
  double blast_timer = 105;
  double range = 120;   // of what is seen of its blast, and of the blocks that it throws
  int flash_timer = 0;  // phase of its flashes
  FIELDS(Machine, ready, blast_timer, range, flash_timer)

  void create() override;
  void light_fuse() override;
  void break_down() override;
  void step() override;
  void compose(MachinePainter& paint) const override;

 protected:
  virtual void burst() = 0;
  double reach() const { return static_cast<const BombKind&>(kind()).bomb.range; }
  Blast blast() const { return {x, y, z, party, reach()}; }
  void throw_four_more();  // for a star shard, to all sides
};

#pragma once
#include "touchy.h"

// Walls of obsidian. A star shard hardens them until they are back to what an ordinary one has.
struct ObsidianKind : MachineKind {
  double hard = 10000;  // health of a hardened one; an ordinary one has that of its row
  struct Skin {
    double above;  // this health
    int frame;
  };
  std::vector<Skin> skins;  // the healthiest first
};

class Obsidian : public Touchy {
 public:
  bool hardened = false;
  FIELDS(Touchy, hardened)

  void step() override;
  const std::vector<Colour>& crack_colours() const override;

 protected:
  void answer() override;  // a shot

 private:
  const ObsidianKind& wall() const { return static_cast<const ObsidianKind&>(kind()); }
  double usual() const { return wall().row.hp; }
  void harden();
  void remove_marks();
};

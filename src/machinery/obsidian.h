#pragma once
#include "combat/weapon.h"

// Walls of obsidian. They answer whoever touches them. A star shard hardens them until they are back to what an
// ordinary one has.
struct ObsidianKind : WeaponKind {
  double hard = 10000;                // health of a hardened one; an ordinary one has that of its row
  struct Skin {
    double above;                     // this health
    int frame;
  };
  std::vector<Skin> skins;            // the healthiest first
};

class Obsidian : public Weapon {
 public:
  bool hardened = false;
  bool attack = false;                // touched since the last answer
  FIELDS(Weapon, hardened, attack)

  enum ObsidianAlarm { Answer = 0 };

  void create() override;
  void step() override;
  void alarm_event(int) override;
  void touched_by(Combatant&) override { attack = true; }
  const std::vector<Colour>& crack_colours() const override;

 protected:
  virtual double pause_between_answers() const { return 26; }
  virtual void answer();              // a shot

 private:
  const ObsidianKind& wall() const { return static_cast<const ObsidianKind&>(kind()); }
  double usual() const { return wall().row.hp; }
  void harden();
  void remove_markers();
};

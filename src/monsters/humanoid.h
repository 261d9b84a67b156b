#pragma once
#include "ability.h"
#include "combat/enemy.h"
#include "combat/kind_set.h"
#include "riser.h"

class Bullet;

struct Gait {
  double swing = 25;  // degrees to either side
  double pace = 0.2;  // radians a frame
};

// The body that most monsters share: limbs that swing in a walk, idle or bite, a cry now and then, a boat or a swim
// over water, a fall when it dies. A new one is a row and a figure:
//   const MonsterKind kind::Mummy{{"Mummy", &kind::Enemy, make<Humanoid>, {.sprite = sprMummy}},
//                                 {.hp = 300, .speed = -2.0 / 3, .material = Material::Flesh, .swims = true}};
// with its limbs in assets/figures.tsv. What it can besides is told by the abilities of its row, and a child overrides
// what nobody else does.
class Humanoid : public Enemy {
 public:
  double leg_angle = 0, leg_phase = 0, hand_angle = 0, hand_phase = 0;  // degrees, and how far the swing has come
  double cry_timer = 150;
  int lost_head = 0;          // 1: its own is one of those that crawl about
  int sort = 0;               // of `sorts` in its row
  double music_position = 0;  // on the rhythm stage: the frame of the song at which it is at the line

  void each_field(const FieldCallback& visit) override;

  void create() override;
  void begin_step() override;
  void alarm_event(int number) override;
  void touch(Instance& other) override;
  void step() override;
  void end_step() override;
  void draw() override;
  void destroy() override;
  void clean_up() override { riser_.fall_silent(); }

  template <typename T>
  T* ability() const {  // nullptr: it has none of that sort
    for (const auto& one : abilities())
      if (T* found = dynamic_cast<T*>(one.get())) return found;
    return nullptr;
  }

  bool on_field() const { return x > 260 && x < 1040; }                          // between the house and the edge
  bool killed() const { return dead && death_reason == DeathReason::Ordinary; }  // and not only gone

  // For its abilities
  Bullet& shoot(const Kind& projectile, double damage, double speed,
                double from_height = 53);                                                // ahead, from its breast
  void burn_around(double damage, double radius = 90, const KindSet* spared = nullptr);  // all others, in smoke
  Emission over_body() const;                                                  // where its smoke and embers rise
  double settling() const { return std::pow(0.5, std::abs(speed_modifier)); }  // what a frame of rest leaves of a swing
  void draw_limb(const Limb& limb, double frame, const LimbPlace& place) const;  // like any other

 protected:
  virtual void act() {}  // its own rules, in every frame but those of a pause
  virtual void swing_legs();
  virtual void swing_arms();   // the near and the far arm alike
  virtual bool walks() const;  // moves its legs
  virtual Gait gait() const { return values_here().runs ? Gait{50, 0.4} : Gait{}; }
  virtual void die_slowly();                                             // in every frame that it lies dead
  virtual int cries_every() const { return row_of_kind().cries_every; }  // frames
  virtual Sprite death_picture() const { return row_of_kind().death; }
  virtual bool hides_below_ground() const;  // what is under the ground or water line
  virtual const Figure* figure() const;
  virtual Pose pose() const;
  virtual void draw_own_limb(const Limb&, const LimbPlace&) const;  // those marked `own` in figures.tsv

 private:
  const std::vector<std::unique_ptr<Ability>>& abilities() const;
  void protect_heal_and_burn();
  void give_off_smoke();
  void dance();
  void cry();
  void collapse(Sprite death);
  void draw_figure_of(const Pose& pose) const;
  void hold_shield();

  Riser riser_;
  // Made when first asked for: a resumed monster has them before its fields are read.
  mutable std::vector<std::unique_ptr<Ability>> abilities_;
};

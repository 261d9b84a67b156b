// What is left of one who was two. Whoever touches one of them for the first time is passed by a phantom.
#include "core/countdown.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/canvas.h"

namespace {

class Twin : public Humanoid {
 public:
  bool can_dash = true;  // hasn't passed anybody yet
  // Frames left of the dash. The full value of 40 also marks its first frame, when act() plays the
  // sound, so land() has to put it back.
  double fly_timer = dash;
  FIELDS(Humanoid, can_dash, fly_timer)

  void touch(Instance& other) override {
    Humanoid::touch(other);
    // Touching just raises flying; act() does the moving. The kind is tested before the cast,
    // which checks nothing itself.
    if (!can_dash || dead || unable || !other.is(kind::Object)) return;
    const auto& fighter = static_cast<const Combatant&>(other);
    flying |= fighter.party != party && fighter.row == row && !fighter.invisible;
  }
  void draw() override {
    if (flying) draw_trail();
    Humanoid::draw();
  }

 protected:
  void act() override {
    // Water starts a flight too, even after can_dash is spent.
    flying = !dead && (flying || above_water);
    if (!flying) return;
    // Landing here leaves can_dash as it was, so one stopped in mid-dash may still pass the next
    // fighter it touches.
    if (unable) return land();
    constexpr double pace = 10, before_house = 520;
    if (fly_timer == dash) sound_play(sndFlame, {.priority = 10});
    turn_phantom(true);
    x -= pace * image_xscale;
    fly_timer = alarm_go(fly_timer);
    // Forty frames at 10 make about 400 at scale 1, less where x gets down to 520 off the players'
    // side. If above_water still holds in the next frame, act() takes off again.
    if (alarm_triggered(fly_timer) || (!on_players_side() && x <= before_house)) {
      can_dash = false;
      land();
    }
  }
  void swing_arms() override {
    if (mode == Attacking && !dead) hand_phase += damage_modifier / 2;  // they bite in a hurry
    Humanoid::swing_arms();
  }

  const Figure* figure() const override {
    return flying ? find_figure(std::string(kind().name) + ".flying") : Humanoid::figure();
  }
  Pose pose() const override {
    Pose pose = Humanoid::pose();
    if (!flying) return pose;
    pose[Joint::leg] = 0;
    pose.torn = false;
    pose.alpha /= 2;
    return pose;
  }

 private:
  static constexpr double dash = 40;  // frames

  // The three go together, so that land() undoes them all at once.
  void turn_phantom(bool phantom) { invisible = spectral = weightless = phantom; }
  void land() {
    flying = false;
    fly_timer = dash;
    turn_phantom(false);
  }
  void draw_trail() const {
    constexpr double apart = 20;
    constexpr Colour moonlight{180, 187, 224}, ink{43, 36, 48};
    const Colour shade = sprite_index == sprWhiteZombie ? moonlight : ink;
    const ShaderScope silhouette(shdrPureColor, {double(shade.red), double(shade.green), double(shade.blue)});
    // The faintest is drawn first, under the others. Shape 4 trails by 80 at 0.05 of the opacity
    // and appears after 8 frames; shape 1 trails by 20 at 0.35 and appears after 2.
    for (int shape = 4; shape > 0; --shape)
      if (dash - fly_timer >= 2 * shape)
        draw_sprite(sprite_index, 0, x + apart * shape * image_xscale, y,
                    {image_xscale, image_yscale, image_angle, colour::white, image_alpha * (0.45 - 0.1 * shape)});
  }
};

const MonsterKind white_zombie{{"WhiteZombie", &kind::Enemy, make<Twin>, {.sprite = sprWhiteZombie}},
                               {.hp = 600,
                                .speed = -0.9,
                                .material = Material::Flesh,
                                .healing = 1,
                                .cries = sounds::zombie_groans,
                                .first_cry = 150}};
const MonsterKind black_zombie{{"BlackZombie", &kind::Enemy, make<Twin>, {.sprite = sprBlackZombie}},
                               {.hp = 600,
                                .speed = -0.9,
                                .material = Material::Flesh,
                                .protection = {.walking = 0.5, .biting = 0.5},
                                .cries = sounds::zombie_groans,
                                .first_cry = 150}};

}  // namespace

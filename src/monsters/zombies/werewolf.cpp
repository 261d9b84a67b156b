/*
 * Changes a walking monster into a running one at half health. act() watches the health and calls
 * change(), which tips body_angle a little further each frame, and figure() turns that angle into
 * one of seven ready-made bodies. swing_arms() works out the angles of hands and head, which
 * pose() hands on for drawing. low() is true from the first frame of the change, so shape, attack
 * height and death picture switch before the wolf is complete. Nothing here turns wolf back.
 */
#include "combat/games.h"
#include "core/game_state.h"
#include "level/level_table.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"

// Walks upright until it has lost half its health. Then it drops on all fours and runs and bites four times as fast.
class Werewolf : public Humanoid {
 public:
  bool wolf = false, changing = false;
  double body_angle = 0;  // 90 on all fours
  double head_angle = 0, head_phase = 0, right_hand_angle = 0, right_hand_phase = 0;
  FIELDS(Humanoid, wolf, changing, body_angle, head_angle, head_phase, right_hand_angle, right_hand_phase)

  int shape_now() const override { return low(); }

 protected:
  void act() override {
    if (dead) return;
    if (hp <= max_hp / 2) {
      // From 0 the boost goes 0.2, 0.44, 0.728 and meets its cap of 3 in the eighth frame. If hp
      // rises over half during the change, the body stays at its angle until hp falls again.
      own_speed_boost = std::min(own_speed_boost + (own_speed_boost + 1) / 5, 3.0);
      change();
    }
    attack_height = low() ? 45 : 75;
  }

  // The arms swing against each other; the back one strikes, as a wolf the head bites.
  void swing_arms() override {
    const double calm = settling();
    const bool swings = mode == OnShow || (mode == Walking && !dead), bites = mode == Attacking && !dead;
    const double wide = mode == Attacking ? 45 : mode == Walking ? 25 : 5;
    // The phase starts over at 0 while the angle fades, so the next swing begins from the middle.
    auto settle = [calm](double& phase, double& angle) { phase = 0, angle *= calm; };
    if (swings) {
      hand_phase += speed_modifier;
      hand_angle = wide * std::sin(hand_phase / 5);
      right_hand_phase += speed_modifier;
      right_hand_angle = -hand_angle;
    } else {
      settle(hand_phase, hand_angle);
    }
    if (bites && !wolf) {
      right_hand_phase += 1.25 * damage_modifier;
      right_hand_angle = -12.5 * (std::sin(right_hand_phase / 2) + 1);
    } else if (!swings) {
      settle(right_hand_phase, right_hand_angle);
    }
    if (bites && wolf) {
      head_phase += 0.75 * damage_modifier;
      head_angle = 12.5 * (1 + std::sin(head_phase / 2));
    } else {
      settle(head_phase, head_angle);
    }
  }

  Sprite death_picture() const override { return low() ? sprWolfDeath : no_sprite; }
  const Figure* figure() const override {
    static const std::vector<Figure> steps = half_way();
    // At 45 degrees the index is 3. The bodies are built on first use and shared by all
    // werewolves.
    return changing || wolf ? &steps[static_cast<size_t>(body_angle / turn)] : Humanoid::figure();
  }

  Pose pose() const override {
    static constexpr PictureSwap pumpkin[] = {{sprWerewolfHead, sprPumpkinHead}};
    // Order counts: once he is low, first(2) leaves out the body, so it must stay last.
    static constexpr PictureSwap mask[] = {
        {sprWerewolfHead, sprMervikHead}, {sprWerewolfPanel, sprMervikPanel}, {sprWerewolfBody, sprMervikBody}};
    Pose pose = Humanoid::pose();
    if (global::AprilFool || situation().difficulty == difficulty::hardest)
      pose.looks = std::span(mask).first(low() ? 2 : 3);
    else if (pumpkin_feast() && !low()) pose.looks = pumpkin;
    pose[Joint::head] = head_angle;
    pose[Joint::rhand] = right_hand_angle;
    return pose;
  }

  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    // 45 at 300 hp; from 1000 hp on it stays at 150.
    const double wag = std::min(0.15 * hp, 150.0) * facing();
    draw_sprite(limb.sprite, limb.frame, place.x, place.y, {image_xscale, image_yscale, place.turn + wag, image_blend});
  }

 private:
  static constexpr double turn = 15;
  bool low() const { return wolf || changing; }

  void change() {
    if (!wolf) changing = true;
    if (changing && body_angle >= 90) {
      wolf = true;
      changing = false;
      sprite_index = sprWolf;
    }
    if (changing) body_angle += turn;
  }

  // Every limb on its way from the one form to the other
  static std::vector<Figure> half_way() {
    // One for each 15 degrees from 0 to 90. It has to follow turn, or figure() reads past the end.
    constexpr int count = 7;
    const Figure &upright = *find_figure("Werewolf"), &low = *find_figure("Werewolf.wolf");
    static std::array<std::vector<Limb>, count> limbs;
    std::vector<Figure> steps;
    for (int step = 0; step < count; ++step) {
      // The array is static and is added to, so a second call would double the limbs.
      std::vector<Limb>& here = limbs[static_cast<size_t>(step)];
      const double share = step / (count - 1.0);
      for (Limb limb : low.limbs) {
        // Limbs without a match upright take their wolf's place from the start; those found only
        // upright are dropped at once.
        const auto before = std::ranges::find_if(upright.limbs, [&](const Limb& other) {
          return other.sprite == limb.sprite && other.joint == limb.joint && other.against == limb.against;
        });
        if (before != upright.limbs.end()) {
          limb.x = std::lerp(before->x, limb.x, share);
          limb.y = std::lerp(before->y, limb.y, share);
          limb.angle = std::lerp(before->angle, limb.angle, share);
        }
        here.push_back(limb);
      }
      steps.push_back({low.name, here});
    }
    return steps;
  }
};

const MonsterKind kind::Werewolf{{"Werewolf", &kind::Enemy, make<::Werewolf>, {.sprite = sprWerewolf}},
                                 {.hp = 1400,
                                  .speed = -29.0 / 30,
                                  .changes = {{{.from_difficulty = difficulty::hardest}, {.hp = 2000}}},
                                  .material = Material::Flesh,
                                  .cries = {sndWolf1, sndWolf2, sndWolf3}}};

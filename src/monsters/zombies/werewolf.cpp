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
  double head_angle = 0, head_a = 0, rhand_angle = 0, rhand_a = 0;
  FIELDS(Humanoid, wolf, changing, body_angle, head_angle, head_a, rhand_angle, rhand_a)

  int shape_now() const override { return low(); }

 protected:
  void act() override {
    if (dead) return;
    if (HP <= maxHP / 2) {
      privateSpeedBoost = std::min(privateSpeedBoost + (privateSpeedBoost + 1) / 5, 3.0);
      change();
    }
    attack_height = low() ? 45 : 75;
  }

  // The arms swing against each other; the back one strikes, as a wolf the head bites.
  void swing_arms() override {
    const double calm = settling();
    const bool swings = mode == OnShow || (mode == Walking && !dead), bites = mode == Attacking && !dead;
    const double wide = mode == Attacking ? 45 : mode == Walking ? 25 : 5;
    auto settle = [calm](double& phase, double& angle) { phase = 0, angle *= calm; };
    if (swings) {
      hand_a += speedModifier;
      hand_angle = wide * std::sin(hand_a / 5);
      rhand_a += speedModifier;
      rhand_angle = -hand_angle;
    } else {
      settle(hand_a, hand_angle);
    }
    if (bites && !wolf) {
      rhand_a += 1.25 * damageModifier;
      rhand_angle = -12.5 * (std::sin(rhand_a / 2) + 1);
    } else if (!swings) {
      settle(rhand_a, rhand_angle);
    }
    if (bites && wolf) {
      head_a += 0.75 * damageModifier;
      head_angle = 12.5 * (1 + std::sin(head_a / 2));
    } else {
      settle(head_a, head_angle);
    }
  }

  Sprite death_picture() const override { return low() ? sprWolfDeath : no_sprite; }
  const Figure* figure() const override {
    static const std::vector<Figure> steps = half_way();
    return changing || wolf ? &steps[static_cast<size_t>(body_angle / turn)] : Humanoid::figure();
  }

  Pose pose() const override {
    static constexpr PictureSwap pumpkin[] = {{sprWerewolfHead, sprPumpkinHead}};
    static constexpr PictureSwap mask[] = {
        {sprWerewolfHead, sprMervikHead}, {sprWerewolfPanel, sprMervikPanel}, {sprWerewolfBody, sprMervikBody}};
    Pose pose = Humanoid::pose();
    if (global::AprilFool || situation().difficulty == difficulty::hardest)
      pose.looks = std::span(mask).first(low() ? 2 : 3);
    else if (pumpkin_feast() && !low()) pose.looks = pumpkin;
    pose[Joint::head] = head_angle;
    pose[Joint::rhand] = rhand_angle;
    return pose;
  }

  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    const double wag = std::min(0.15 * HP, 150.0) * facing();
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
    constexpr int count = 7;
    const Figure &upright = *find_figure("Werewolf"), &low = *find_figure("Werewolf.wolf");
    static std::array<std::vector<Limb>, count> limbs;
    std::vector<Figure> steps;
    for (int step = 0; step < count; ++step) {
      std::vector<Limb>& here = limbs[static_cast<size_t>(step)];
      const double share = step / (count - 1.0);
      for (Limb limb : low.limbs) {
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
                                  .texture = Material::Flesh,
                                  .cries = {sndWolf1, sndWolf2, sndWolf3}}};

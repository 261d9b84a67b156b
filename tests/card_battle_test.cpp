#include <gtest/gtest.h>

#include "battlefield.h"
#include "cardbattle/images.h"
#include "cardbattle/legality.h"
#include "cardbattle/weapon_chess.h"

// Battles without a frame: nothing here draws, sounds or waits.

namespace {

// Looks at everything that happens, at the moment at which it does.
class Referee : public ChessBattle {
 public:
  int fouls = 0;

  void show(const ChessScene& scene) override {
    const auto* subject = static_cast<Familiar*>(find_instance(scene.subject));
    const auto* object = static_cast<Chess*>(find_instance(scene.object));
    using enum ChessAnimation;
    if (scene.animation == MeleeAttack || scene.animation == RangedAttack)
      fouls += !allowed(chess_why_not_attack(*subject, *object));
    if (scene.animation == SummonDrop) {
      const bool own_half = (subject->cell.rank <= 4) == (subject->side == own_side);
      fouls += !own_half && !subject->card().infiltration;
      fouls += familiar_at(subject->cell) != subject;
    }
    for (const int left : energy) fouls += left < 0;
  }
};
const Kind referee_kind{"Referee", &kind::ChessBattle, make<Referee>};

class CardBattle : public Battlefield {
 protected:
  static Referee& begin(int difficulty = 1) {
    clear_field();
    global::Difficulty = difficulty;
    auto& battle = world().create<Referee>(referee_kind, 0, 0);
    battle.row_count = 4;
    battle.time = 0;
    chess_start_turn(battle.current_side);
    return battle;
  }
};

int play_out(Referee& battle, void (*player)()) {
  int turns = 0;
  for (; !battle.game_over && turns < 2000; ++turns) {
    if (battle.current_side == own_side)
      player();
    else
      chess_ai_execute();
    chess_switch_turn();
  }
  return turns;
}

// Any one thing that the rules allow now; false: there was none.
bool act_at_random() {
  const ChessBattle& battle = chess_battle();
  const int side = battle.current_side;
  std::vector<std::function<void()>> choices;
  std::vector<Familiar*> familiars;
  world().each<Familiar>(kind::Familiar, [&](Familiar& familiar) { familiars.push_back(&familiar); });
  for (int order = 0; order < hand_size; ++order) {
    if (!chess_card_playable(side, order)) continue;
    const int card = battle.chess_card_type[side][order];
    for (int rank = 1; rank <= rank_count; ++rank)
      for (int row = 1; row <= battle.row_count; ++row)
        if (const ChessCell cell{rank, row}; allowed(chess_why_not_place(card, cell)))
          choices.push_back([=] { chess_play_card(side, order, cell); });
    for (const Familiar* target : familiars)
      if (chess_card(card).kind == ChessCardKind::Spell &&
          allowed(chess_why_not_target(chess_card(card).target, *target)))
        choices.push_back([=] { chess_play_card(side, order, target->cell); });
  }
  for (Familiar* familiar : familiars) {
    if (familiar->side != side || !allowed(chess_why_not_act(*familiar))) continue;
    if (familiar->card().shape == RangeShape::Area) choices.push_back([=] { chess_aoe(*familiar); });
    world().each<Chess>(kind::Chess, [&](Chess& target) {
      if (allowed(chess_why_not_attack(*familiar, target)))
        for (int i = 0; i < 8; ++i) choices.push_back([=, &target] { chess_attack(*familiar, target); });
    });
    for (int rank = 1; rank <= rank_count; ++rank)
      for (int row = 1; row <= battle.row_count; ++row)
        if (const ChessCell cell{rank, row}; allowed(chess_why_not_move(*familiar, cell)))
          choices.push_back([=] { familiar_move(*familiar, cell); });
  }
  world().each<HeroPower>(kind::HeroPower, [&](HeroPower& power) {
    if (power.side != side || !allowed(chess_why_not_use(power))) return;
    for (Familiar* target : familiars)
      if (allowed(chess_why_not_target(chess_power_target(power.type), *target)))
        choices.push_back([=, &power] { chess_use_hero_power(power, target); });
  });
  if (choices.empty()) return false;
  one_of(choices)();
  return true;
}

void play_at_random() {
  while (!chance(1, 6) && act_at_random()) {
  }
}

struct Pairing {
  const char* name;
  void (*player)();
  int battles;
};

// Whoever plays whom, on every difficulty: each battle ends, and nobody does what he may not. Who only ends his turns
// has lost before his cards could tire anybody.
TEST_F(CardBattle, ends_and_is_fair) {
  for (const Pairing& pairing : {Pairing{"computer", chess_ai_execute, 40}, Pairing{"chance", play_at_random, 100},
                                 Pairing{"nobody", [] {}, 10}})
    for (int difficulty = 0; difficulty < 4; ++difficulty)
      for (int i = 0; i < pairing.battles; ++i) {
        Referee& battle = begin(difficulty);
        play_out(battle, pairing.player);
        ASSERT_TRUE(battle.game_over) << pairing.name << " on difficulty " << difficulty;
        ASSERT_EQ(battle.fouls, 0) << pairing.name << " on difficulty " << difficulty;
        ASSERT_TRUE(pairing.player == play_at_random || !battle.victory) << pairing.name;
      }
}

// Made before the controller, so that it sees each frame before anything is put right.
class Witness : public Instance {
 public:
  int compared = 0;

  void end_step() override {
    const WeaponChess& battle = weapon_chess();
    if (!battle.playing || world().exists(kind::ChessAnimator)) return;
    ++compared;
    for (const int side : {0, 1}) {
      EXPECT_EQ(battle.display_energy[side], battle.energy[side]);
      EXPECT_EQ(battle.display_used_cards_count[side], battle.used_cards_count[side]);
    }
    world().each<ChessImage>(kind::ChessImage, [](const ChessImage& image) {
      const Chess* piece = image.obj.get();
      EXPECT_TRUE(piece || image.dead) << "card " << image.type;
      if (!piece) return;
      EXPECT_EQ(image.current_health, piece->current_health) << "card " << image.type;
      EXPECT_EQ(image.origin_x, piece->x);
      EXPECT_EQ(image.origin_z, piece->z);
      if (piece->is_hero()) return;
      const auto& familiar = static_cast<const Familiar&>(*piece);
      const auto& shown = static_cast<const FamiliarImage&>(image);
      EXPECT_EQ(shown.mirror_shield, familiar.mirror_shield);
      EXPECT_EQ(shown.stealth, familiar.stealth);
      EXPECT_EQ(shown.moon_phase, familiar.moon_phase);
    });
  }
};
const Kind witness_kind{"Witness", nullptr, make<Witness>};

// Someone plays at random and in haste, also while his last deeds are still being shown.
TEST_F(CardBattle, is_shown_as_it_is) {
  for (int difficulty : {1, 3, 1, 3, 1, 3}) {
    clear_field();
    global::Difficulty = difficulty;
    auto& witness = world().create<Witness>(witness_kind, 0, 0);
    auto& battle = world().create<WeaponChess>(kind::WeaponChess, 0, 0);
    battle.row_count = 4;
    battle.time = 0;
    for (int frame = 0; frame < 40000 && !battle.game_over; ++frame) {
      run(1);
      if (!battle.operable_now() || !chance(1, 20)) continue;
      if (chance(5, 6) && act_at_random()) continue;
      chess_switch_turn();
      battle.display_current_side = battle.current_side;
    }
    run(200);
    EXPECT_TRUE(battle.game_over);
    EXPECT_GT(witness.compared, 20);
    if (HasFailure()) return;
  }
}

}  // namespace

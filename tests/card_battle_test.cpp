/*
 * Tests the card game in two ways. Single rules are checked on small boards set up by hand, and
 * whole battles are played by the computer, by chance or by somebody who does nothing, while a
 * referee checks every scene against the rules. A last test runs the full game frame by frame and
 * compares what is shown with what is true. All of it goes through the battle that is current in
 * the world, so a battle has to be created before any of the chess functions are called.
 */
#include <gtest/gtest.h>

#include "battlefield.h"
#include "cardbattle/images.h"
#include "cardbattle/legality.h"
#include "cardbattle/weapon_chess.h"
#include "core/card_numbers.h"

// Battles without a frame: nothing here draws, sounds or waits.

namespace {

// Looks at everything that happens, at the moment at which it does.
class Referee : public ChessBattle {
 public:
  // Counted and not reported at once; the test that plays the battle expects 0 at its end.
  int fouls = 0;

  // Takes the place of showing a scene. It runs in the middle of the deed, so an attack is judged
  // by the board as it is at that moment.
  void show(const ChessScene& scene) override {
    using enum ChessAnimation;
    const bool attack = scene.animation == MeleeAttack || scene.animation == RangedAttack;
    const Ref<Familiar> subject(scene.subject);
    if (attack) fouls += !allowed(chess_why_not_attack(*subject, *Ref<Chess>(scene.object)));
    if (scene.animation == SummonDrop) {
      // Ranks 1 to 4 are the half of `own_side`, the others belong to the opponent. Only cards
      // with infiltration may come down in the other half.
      const bool own_half = (subject->cell.rank <= 4) == (subject->side == own_side);
      fouls += !own_half && !subject->card().infiltration;
      // The board must find the newcomer in its cell, and nobody else there.
      fouls += familiar_at(subject->cell) != subject.get();
    }
    for (const int left : energy) fouls += left < 0;
  }
};
// Descends from ChessBattle, so the rules find the referee where they look for the current battle.
const Kind referee_kind{"Referee", &kind::ChessBattle, make<Referee>};

class CardBattle : public Battlefield {
 protected:
  // The difficulty is set before the battle is created and its first turn starts, so that both can
  // already depend on it.
  static Referee& begin(int difficulty = difficulty::normal) {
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
  // The limit on turns ends a battle that would go on for ever; the caller sees it by `game_over`
  // still being false.
  for (; !battle.game_over && turns < 2000; ++turns) {
    if (battle.current_side == own_side) player();
    else chess_ai_execute();
    chess_switch_turn();
  }
  return turns;
}

// Any one thing that the rules allow now; false: there was none.
bool act_at_random() {
  const ChessBattle& battle = chess_battle();
  const int side = battle.current_side;
  // Deeds are only collected here and one is done at the very end, so the board doesn't change
  // while it is being searched.
  std::vector<std::function<void()>> choices;
  std::vector<Familiar*> familiars;
  world().each<Familiar>(kind::Familiar, [&](Familiar& familiar) { familiars.push_back(&familiar); });
  for (int order = 0; order < hand_size; ++order) {
    if (!chess_card_playable(side, order)) continue;
    const int card = battle.hands[side][order];
    for (int rank = 1; rank <= rank_count; ++rank)
      for (int row = 1; row <= battle.row_count; ++row)
        if (const ChessCell cell{rank, row}; allowed(chess_why_not_place(card, cell)))
          choices.push_back([=] { chess_play_card(side, order, cell); });
    // A spell is played on the cell of its target, so each possible target is a choice of its own.
    for (const Familiar* target : familiars)
      if (chess_card(card).kind == ChessCardKind::Spell &&
          allowed(chess_why_not_target(chess_card(card).target, *target)))
        choices.push_back([=] { chess_play_card(side, order, target->cell); });
  }
  for (Familiar* familiar : familiars) {
    if (familiar->side != side || !allowed(chess_why_not_act(*familiar))) continue;
    if (familiar->card().shape == RangeShape::Area) choices.push_back([=] { chess_set_off(*familiar); });
    world().each<Chess>(kind::Chess, [&](Chess& target) {
      // Eight entries for each attack make it eight times as likely as a single step; otherwise
      // the many possible steps would crowd the attacks out. The target is captured by reference
      // because the piece itself must be hit, not a copy.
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
  // One chance in six to stop before each deed, which makes five deeds a turn on average if there
  // is enough to do.
  while (!chance(1, 6) && act_at_random()) {
  }
}

using namespace card;
constexpr int player = own_side, opponent = 1 - own_side;

// On an empty board, and awake. The player has the turn.
class CardBattleRules : public CardBattle {
 protected:
  void SetUp() override {
    CardBattle::SetUp();
    battle = &begin();
    // Either side may have been given the first turn, but these tests are written for the
    // player's.
    battle->current_side = player;
  }
  // A familiar normally has to wait after it arrives; this one may act at once. Auras are worked
  // out anew, since a newcomer can change those around it.
  static Familiar& put(int card, ChessCell cell, int side = player) {
    Familiar& familiar = familiar_create(card, cell, side);
    familiar.just_arrived = false;
    chess_apply_auras();
    return familiar;
  }
  static Hero& hero(int side) {
    Hero* found = nullptr;
    world().each<Hero>(kind::Hero, [&](Hero& hero) {
      if (hero.side == side) found = &hero;
    });
    return *found;
  }
  // The place in the hand, as chess_play_card wants it. The card must be there.
  int order_of(int card) const {
    const auto& hand = battle->hands[player];
    return static_cast<int>(std::find(hand.begin(), hand.end(), card) - hand.begin());
  }
  Referee* battle = nullptr;
};

TEST_F(CardBattleRules, aims) {
  // A cell is rank, then row: the shooter and `far` share row 2, six ranks apart. The dispenser
  // shoots along its row, the small one up to three cells, and a fist reaches the cells next to
  // it.
  const Familiar& shooter = put(Dispenser, {2, 2});
  const Familiar& small = put(SmallDispenser, {4, 3});
  const Familiar& fist = put(Impiston, {8, 4});
  const Familiar& far = put(Dispenser, {8, 2}, opponent);
  const Familiar& other_row = put(Dispenser, {7, 3}, opponent);
  const Familiar& hidden = put(MoonlightSensor, {7, 4}, opponent);
  const Familiar& lurks = put(MoonlightSensor, {5, 2}, opponent);
  using enum ChessAdvice;
  struct Aim {
    const char* what;
    const Chess &from, &at;
    ChessAdvice advice;
  };
  auto check = [](std::initializer_list<Aim> aims) {
    for (const Aim& aim : aims) EXPECT_EQ(chess_why_not_attack(aim.from, aim.at), aim.advice) << aim.what;
  };
  check({{"along its row", shooter, far, Allowed},
         {"into another row", shooter, other_row, OutOfRange},
         {"at the hero, from any row", shooter, hero(opponent), Allowed},
         {"at a friend", shooter, small, ChooseAnEnemy},
         {"at who hides", shooter, lurks, Stealth},
         {"three cells", small, other_row, Allowed},
         {"further", small, hero(opponent), OutOfRange},
         {"a fist finds who hides", fist, hidden, Allowed},
         {"and the hero before it", fist, hero(opponent), Allowed},
         {"diagonally", fist, other_row, Allowed},
         {"but no further", fist, far, OutOfRange}});
  // A guard only protects its own row from the shooter: in row 3 it changes nothing, in row 2 it
  // covers both the familiar and the hero behind it.
  put(Obsidian, {6, 3}, opponent);
  check({{"a guard in another row", shooter, far, Allowed}});
  put(Obsidian, {6, 2}, opponent);
  check({{"past a guard", shooter, far, BehindTaunt}, {"also at the hero", shooter, hero(opponent), BehindTaunt}});
}

TEST_F(CardBattleRules, strikes_and_walks) {
  Familiar& fist = put(Impiston, {4, 1});
  Familiar& target = put(Dispenser, {5, 1}, opponent);
  chess_attack(fist, target);
  EXPECT_EQ(target.current_health, 1);
  EXPECT_EQ(fist.current_health, 5);  // only fists answer fists
  // The attack is spent but the step is not: straight along the rank is allowed, diagonally is
  // not, and a guard in 4, 3 bars the way to 4, 4.
  EXPECT_EQ(chess_why_not_attack(fist, target), ChessAdvice::JobsDone);
  EXPECT_EQ(chess_why_not_move(fist, {4, 4}), ChessAdvice::Allowed);
  EXPECT_EQ(chess_why_not_move(fist, {3, 2}), ChessAdvice::InvalidTarget);
  put(Obsidian, {4, 3}, opponent);
  EXPECT_EQ(chess_why_not_move(fist, {4, 4}), ChessAdvice::BehindTaunt);

  Familiar& boxer = put(Impiston, {3, 1}, opponent);
  fist.current_health = 3;
  boxer.current_health = 3;
  // Gives the fist another attack. Both are down to 3 health and answer each other, so both die of
  // one exchange.
  fist.actions_taken = 0;
  // The references are worthless once the pieces are gone, so their ids are taken beforehand.
  const InstanceId both[] = {fist.id(), boxer.id()};
  chess_attack(fist, boxer);
  for (const InstanceId id : both) EXPECT_FALSE(world().exists(id));

  // The mine and the walker are both the player's: a mine goes off under friends too, and is used
  // up by it.
  chess_play_card(player, order_of(MineTNT), {2, 2});
  Familiar& walker = put(Impiston, {2, 4});
  const InstanceId id = walker.id();
  familiar_move(walker, {2, 2});
  EXPECT_FALSE(world().exists(id));
  EXPECT_TRUE(battle->mines.empty());
}

TEST_F(CardBattleRules, bombs_spare_friends) {
  const InstanceId bomb = put(TNT, {5, 2}).id();
  const Familiar& friendly = put(Obsidian, {4, 2});
  const Familiar& near = put(Obsidian, {6, 3}, opponent);
  const Familiar& far = put(Obsidian, {7, 2}, opponent);
  chess_set_off(static_cast<Familiar&>(*find_instance(bomb)));
  EXPECT_FALSE(world().exists(bomb));
  // The friend next to the bomb keeps its 10, the enemy diagonally next to it loses 3, and the one
  // two ranks away is out of reach.
  EXPECT_EQ(friendly.current_health, 10);
  EXPECT_EQ(near.current_health, 7);
  EXPECT_EQ(far.current_health, 10);
}

TEST_F(CardBattleRules, light_shields_and_betrays) {
  const Familiar& foe = put(MoonlightSensor, {5, 2}, opponent);
  Familiar& lamp = put(Glowstone, {4, 1});
  // The light takes away the sensor's stealth but gives it a shield against being targeted. When
  // the lamp breaks, the shield goes with it.
  EXPECT_TRUE(foe.mirror_shield);
  EXPECT_FALSE(foe.stealth);
  EXPECT_EQ(chess_why_not_target(ChessTarget::AnyFamiliar, foe), ChessAdvice::MirrorShielded);
  chess_deal_damage(lamp, 3);
  EXPECT_FALSE(foe.mirror_shield);
  EXPECT_FALSE(foe.stealth);  // who has been seen stays seen
}

TEST_F(CardBattleRules, energy) {
  // Moonlight: 15 at five starts of a turn, then 25
  battle->energy = {0, 0};
  put(MoonlightSensor, {1, 1});
  for (int turn = 0; turn < 6; ++turn) chess_start_turn(player);
  EXPECT_EQ(battle->energy[player], 5 * 15 + 25);

  // The opponent's saving ends with any card, also with the player's; a collector of moonlight pays for itself
  battle->discount = {0, 50};
  chess_play_card(player, order_of(MoonlightSensor), {1, 2});
  // From 100 to 125: the card leaves the player with 25 more than before.
  EXPECT_EQ(battle->energy[player], 125);
  EXPECT_EQ(battle->discount[opponent], 0);

  // From here on each card tires the hero, the first by 1 and the next by 2.
  battle->used_cards_count[player] = fatigue_limit;
  chess_play_card(player, order_of(MoonlightSensor), {1, 3});
  chess_play_card(player, order_of(MoonlightSensor), {1, 4});
  EXPECT_EQ(hero(player).current_health, 30 - 1 - 2);
}

// The first turn of the computer, which saves on its dispenser.
TEST_F(CardBattle, computer_begins) {
  for (const int difficulty : {1, 3}) {
    const Referee& battle = begin(difficulty);
    chess_ai_execute();
    std::vector<std::array<int, 3>> placed;
    // The familiars are compared in the order in which the world lists them, so the list below has
    // an order as well.
    world().each<Familiar>(kind::Familiar, [&](const Familiar& familiar) {
      placed.push_back({familiar.type, familiar.cell.rank, familiar.cell.row});
    });
    std::vector<std::array<int, 3>> expected = {{MoonlightSensor, 6, 1}, {Dispenser, 8, 1}, {Impiston, 8, 2}};
    // The loop variable has the same name as the namespace, but before `::` only namespaces and
    // types are looked up.
    if (difficulty == difficulty::hardest) expected.push_back({SmallDispenser, 5, 1});
    EXPECT_EQ(placed, expected);
    EXPECT_EQ(battle.energy[1], 0);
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
  // Each pairing plays its number of battles on each of four difficulties, 600 in all. Only chance
  // may win: the computer in the player's seat has to lose, like the one who does nothing.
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
    // While something is still being animated, the display may lag behind; only when all is at
    // rest must it agree.
    if (!battle.playing || world().exists(kind::ChessAnimator)) return;
    ++compared;
    for (const int side : {0, 1}) {
      EXPECT_EQ(battle.display_energy[side], battle.energy[side]);
      EXPECT_EQ(battle.display_used_cards_count[side], battle.used_cards_count[side]);
    }
    world().each<ChessImage>(kind::ChessImage, [](const ChessImage& image) {
      const Chess* piece = image.original.get();
      // An image may outlive its piece only if it is marked as dead.
      EXPECT_TRUE(piece || image.dead) << "card " << image.type;
      if (!piece) return;
      EXPECT_EQ(image.current_health, piece->current_health) << "card " << image.type;
      EXPECT_EQ(image.origin_x, piece->x);
      EXPECT_EQ(image.origin_z, piece->z);
      // Heroes have none of the fields below, and the casts would be wrong for them.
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
    // Created before the battle, which decides the order in which the two take their steps.
    auto& witness = world().create<Witness>(witness_kind, 0, 0);
    auto& battle = world().create<WeaponChess>(kind::WeaponChess, 0, 0);
    battle.row_count = 4;
    battle.time = 0;
    for (int frame = 0; frame < 40000 && !battle.game_over; ++frame) {
      run(1);
      // With one chance in twenty a frame, a deed can fall into the middle of the animation of the
      // last one.
      if (!battle.player_may_act() || !chance(1, 20)) continue;
      // If nothing is left to do, the turn ends as well.
      if (chance(5, 6) && act_at_random()) continue;
      chess_switch_turn();
      // The turn is ended directly here, so the side on display has to be brought along by hand.
      battle.display_current_side = battle.current_side;
    }
    // Time for the last animations to finish, so that the end of the battle is compared too.
    run(200);
    EXPECT_TRUE(battle.game_over);
    // Without this the test would also pass if the display never came to rest and nothing was ever
    // compared.
    EXPECT_GT(witness.compared, 20);
    if (HasFailure()) return;
  }
}

}  // namespace

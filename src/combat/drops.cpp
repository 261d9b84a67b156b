// What falls to the ground: coins, shards, presents, the reward of whoever died.
#include "core/progress.h"
#include "factories.h"
#include "games.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/random.h"

FieldObject& item_create(double x, double z, double height, KindName item) {
  height = std::max(height, 0.0);
  // The kind must be a FieldObject, for the cast isn't checked.
  auto& thrown = static_cast<FieldObject&>(NamedKind(item).create(x, z - height - 1, -720));
  thrown.position_init(z, height);
  // So that it comes down in view
  constexpr double speed = 5;
  // The sideways speed stays within 3.54 and the second part takes the rest of 5, so that one lies
  // between 3.54 and 5. Near the edges, from 700 or up to 100, the item goes inwards.
  const double widest = speed / std::numbers::sqrt2;
  const double in_view = x - (camera() ? camera()->x - 400 : 0);
  const double xspeed = in_view >= 700 ? -widest : in_view <= 100 ? widest : random_range(-widest, widest);
  thrown.position_set_speed(xspeed, std::sqrt(speed * speed - xspeed * xspeed), 0);
  thrown.position_update(-32);
  return thrown;
}

void star_shard_create(double x, double y) { NamedKind("StarShard").create(x, y, -720); }

void reward_item_create(double x, double z, double height, bool certain) {
  struct Reward {
    int below;  // of a thousand
    KindName item;
    bool energy = false;  // only where energy is counted
  };
  // The limits add up, and the first row above the drawn number wins: 100 to 179 is an Emerald,
  // 180 alone a Diamond, 220 nothing.
  static const Reward rewards[] = {
      {100, "GoldIngot"}, {180, "Emerald"},    {181, "Diamond"},           {220, "Ruby"},
      {221, {}},          {241, "GoldNugget"}, {281, "CopperIngot", true}, {301, "IronIngot", true}};
  // A certain reward draws no further than 300, the last number that a row covers.
  const int drawn = random_whole(0, certain ? 300 : 999);
  // Drawn before it is needed, so the choice takes two numbers whichever way the function goes on.
  const bool hidden_present = random_whole(0, 65535) == 0;
  if (player_sends_monsters()) {
    if (drawn == 240) item_create(x, z, height, "GoldNugget");
    return;
  }
  const auto* reward = std::ranges::find_if(rewards, [&](const Reward& row) { return drawn < row.below; });
  if (reward != std::end(rewards) && reward->item && (!reward->energy || NamedKind("Energy").exists()))
    item_create(x, z, height, reward->item);
  if (hidden_present && global::MinigameFound != 1 && get_next_level(2) >= 1) item_create(x, z, height, "Present");
}

// Once, and only from those who die or change sides as enemies.
void enemy_drop_item(Enemy& monster) {
  // Being charmed alone doesn't count as changing sides: charm writes charmer_party, and this asks
  // for party.
  if (monster.dropped || monster.on_players_side()) return;
  monster.dropped = true;
  if (EnemyController* waves = enemy_controller()) waves->drop_x = monster.x, waves->drop_z = monster.z;
  const double height = std::max(1.0, monster.height);
  // Shards and redstone fall before the test for money, so they come even where monsters are worth
  // nothing.
  if (monster.carries_star_shard) star_shard_create(monster.x, monster.y);
  for (int i = 0; monster.carries_redstone && i < 3; ++i) item_create(monster.x, monster.z, height, "Redstone");
  monster.carries_star_shard = monster.carries_redstone = false;
  constexpr OnLevels worth_nothing{special_level::sandbox, 0_lv};
  if (worth_nothing() || monster.leaves_no_money) return;
  reward_item_create(monster.x, monster.z, height, monster.surely_leaves_money);
  monster.surely_leaves_money = false;
  monster.leaves_no_money = true;
}

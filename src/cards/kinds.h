#pragma once
#include "runtime/instance.h"

namespace kind {
extern const Kind Picking;         // what the player has in hand: picking.h

extern const Kind Label;           // names what is under the mouse: label.h

extern const Kind Item;            // parent of what lies on the field to be picked up: item.h
extern const Kind ItemMoney;       // parent of the coins: money.h
extern const Kind CollectedMoney;  // a coin that is the player's already and flies to the wallet
extern const Kind Mine;            // throws energy by itself: energy_items.h
extern const Kind Present;         // present.cpp
extern const Kind StarShard;       // star_shard.h
extern const Kind Wallet;          // the counter of money: wallet.h
extern const Kind ClearItem;       // ends a won level: clear_item.h
}  // namespace kind

#pragma once
#include "runtime/instance.h"

namespace kind {
// The frame of a battle: what is cleared away when cards are chosen anew
extern const Kind GUI;                         // parent of them all: hud.h
extern const Kind Card;                        // of the bar or the belt: card.h
extern const Kind Belt;                        // belt.h
extern const Kind Energy, Gear;                // hand out the drive: energy_counter.cpp
extern const Kind PickaxeSlot, StarShardSlot;  // tool_slots.h

extern const Kind CardChooser;  // the panel before the battle: card_chooser.h
extern const Kind Label;        // names what is under the mouse: label.h
extern const Kind Picking;      // what the player has in hand: picking.h

// What lies on the field to be picked up
extern const Kind Item;            // parent of it: item.h
extern const Kind ItemMoney;       // parent of the coins: money.h
extern const Kind CollectedMoney;  // a coin that is the player's already and flies to the wallet
extern const Kind CardItem;        // a card to be played for nothing: card_item.h
extern const Kind Mine;            // throws energy by itself: energy_items.h
extern const Kind Present;         // present.cpp
extern const Kind StarShard;       // star_shard.h
extern const Kind Wallet;          // the counter of money: wallet.h
extern const Kind ClearItem;       // ends a won level: clear_item.h
}  // namespace kind

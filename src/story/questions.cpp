/*
 * The answers to two questions each open a numbered line of the running talk and then close the
 * dialog. The offer of a card slot also takes the money, saves the purchase and sets the wallet's
 * alarm.
 */
#include "cards/wallet.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "menus/dialog.h"
#include "presenter.h"

// Questions that a talk asks, and the lines that the answers lead to.

namespace {

void answer(Dialog& dialog, int line) {
  presenter().tell(line);
  dialog_close(dialog);
}

const Question lesson{DialogType::Tutorial, [](const Dialog&) { return global::strTutorialQuery; },
                      [](Dialog& dialog) { answer(dialog, 5); }, [](Dialog& dialog) { answer(dialog, 6); }};

constexpr int slot_price = 750;

void answer_offer(Dialog& dialog, int line) {
  answer(dialog, line);
  if (Wallet* purse = wallet()) purse->alarm[0] = 60;
}

void buy_slot(Dialog& dialog) {
  if (global::Money < slot_price) return answer_offer(dialog, 9);
  money_add(-slot_price);
  money_save();
  if (Wallet* purse = wallet()) purse->shown_money = global::Money;
  save_number(global::CardSlots, 7);
  answer_offer(dialog, 7);
}

const Question card_slot{DialogType::BuyCardSlot, [](const Dialog&) { return global::strCardSlotPurchaseQuery; },
                         buy_slot, [](Dialog& dialog) { answer_offer(dialog, global::Money < slot_price ? 10 : 8); }};

}  // namespace

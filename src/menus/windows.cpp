/*
 * Registers the two dialog kinds and ties actions to button types: Yes and No write their choice
 * into the owning SecondDialog, Close removes owner and button.
 */
#include "windows.h"

#include "button.h"
#include "runtime/world.h"

const Kind kind::FirstDialog{"FirstDialog", nullptr, make<::FirstDialog>};
const Kind kind::SecondDialog{"SecondDialog", nullptr, make<::SecondDialog>};

void FirstDialog::step() { on_hold = world().exists(kind::SecondDialog); }

namespace {

template <int choice>
void answer(Button& button) {
  // The kind is checked before the cast, so under another owner, or none, the button changes
  // nothing.
  if (button.owner && button.owner->is(kind::SecondDialog)) static_cast<SecondDialog&>(*button.owner).choice = choice;
}
const ButtonAction yes{ButtonType::Yes, answer<SecondDialog::Yes>};
const ButtonAction no{ButtonType::No, answer<SecondDialog::No>};

// Whatever the window held is free again.
const ButtonAction close{ButtonType::Close, [](Button& button) {
                           world().each<Button>(kind::Button, [](Button& held) { held.on_hold = false; });
                           if (button.owner) button.owner->remove();
                           button.remove();
                         }};

}  // namespace

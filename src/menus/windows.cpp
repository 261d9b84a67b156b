#include "windows.h"

#include "button.h"
#include "runtime/world.h"

const Kind kind::FirstDialog{"FirstDialog", nullptr, make<::FirstDialog>};
const Kind kind::SecondDialog{"SecondDialog", nullptr, make<::SecondDialog>};

void FirstDialog::step() { stop = world().exists(kind::SecondDialog); }

namespace {

template <int choice>
void answer(Button& button) {
  if (button.obj && button.obj->is(kind::SecondDialog)) static_cast<SecondDialog&>(*button.obj).choice = choice;
}
const ButtonAction yes{ButtonType::Yes, answer<SecondDialog::Yes>};
const ButtonAction no{ButtonType::No, answer<SecondDialog::No>};

// Whatever the window held is free again.
const ButtonAction close{ButtonType::Close, [](Button& button) {
                           world().each<Button>(kind::Button, [](Button& held) { held.stop = false; });
                           if (button.obj) button.obj->remove();
                           button.remove();
                         }};

}  // namespace

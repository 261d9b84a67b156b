/*
 * Deletes unfinished files, loads the saves and only then picks the first room: the letter once
 * its day has come and until it has been shown, otherwise the logo.
 */
#include "assets.h"
#include "kinds.h"
#include "runtime/clock.h"
#include "runtime/unfinished_file.h"
#include "runtime/world.h"
#include "saves.h"

namespace {

class Entering : public Instance {
 public:
  void create() override {
    for (const char* folder : {".", "vnt_saves"}) delete_unfinished(folder);
    save_load_users();
    save_load_user();
    const bool letter_shown = save_read_users(letter_shown_key, 0) != 0;
    const bool letter_has_come = now() > Moment{2021, 5, 20};
    world().go_to(letter_has_come && !letter_shown ? roomLetter : roomLogo);
  }
};

}  // namespace

const Kind kind::Entering{"Entering", nullptr, make<::Entering>};

/*
 * Passes talks on to the presenter through hooks and, once one has ended, picks how the level goes
 * on: left by the portal, with the card chooser, with a timed start of the battle, or with the
 * view sent to the monsters.
 */
#include "talk.h"

#include "audio/music.h"
#include "core/progress.h"
#include "level/named_kind.h"
#include "phases.h"

void talk_start(int place, int time, int order) { hook::show_talk(place, time, order); }
bool somebody_talks() {
  static const NamedKind presenter("Presenter");
  const Instance* talk = presenter.first();
  return talk && get_field(*talk, "talking").number() != 0;
}
void talk_join(std::string_view name, int image, int side) { hook::enter_talk(name, image, side); }

void talk_over(TalkEnd end) {
  // Needs a level in play, as the pointer is dereferenced at once.
  LevelMain& level = *level_main();
  music_set_fade(-1, 1.0 / 60);
  if (end == TalkEnd::LeaveLevel) {
    level.left_by = LevelMain::ThroughPortal;
  } else if (end == TalkEnd::ToCardChoice) {
    open_card_chooser();
  } else if (level.stage == stage::dance_hall || (global::level == 2.06_lv && level.stage != stage::forecourt)) {
    level.alarm[LevelMain::StartBattle] = 60;  // nothing to choose
  } else {
    go_to_monsters(level);
    music_play(level.stage == stage::forecourt ? global::mscMausoleumChoose : global::mscChoosing);
  }
}

#include <algorithm>

#include "assets.h"
#include "core/progress.h"
#include "core/texts.h"
#include "menus/store.h"
#include "presenter.h"
#include "runtime/random.h"
#include "runtime/world.h"

// While no story is told in the store, its keeper stands behind the counter, talks to himself and explains what the
// mouse rests on.

namespace {

constexpr int villager = 0, tokiko = 3;
constexpr int chats = 7, chat_interval = 300, chat_length = 150, pause_after_advice = 600;
constexpr int master_is_away = 1, master_is_back = 7;  // of Tokiko's
constexpr Sound villager_clips[chats] = {sndShort3, sndLong3, sndLong2, sndSc1, sndElong2, sndLong2, sndLong1};

bool second_store() {
  const Store* store = world().first<Store>(kind::Store);
  return store && store->second_store;
}

// Her master brings his last letter to the supper, where the golden furnace is won.
int tokikos_chat(int drawn) { return drawn == master_is_away && global::GoldenFurnaceGot ? master_is_back : drawn; }

}  // namespace

void Presenter::chat() {
  const int keeper = second_store() ? tokiko : villager;
  leave(keeper == tokiko ? villager : tokiko);
  if (!portraits[keeper].exists) enter(keeper, 0, Left);
  const bool talks_to_herself = keeper == tokiko;

  if (goods) {
    const auto& advice = talks_to_herself ? global::strTokikoInstruction : global::strVillagerInstruction;
    text = advice.at(static_cast<size_t>(goods));
    shows_bubble = true;
    bubble_position = Left;
    interval_timer = pause_after_advice;
    saying_timer = 0;
    return;
  }
  interval_timer = std::max(interval_timer - 1, 0);
  saying_timer = std::max(saying_timer - 1, 0);
  shows_bubble = saying_timer > 0;
  if (interval_timer > 0) return;
  saying_timer = chat_length;
  interval_timer = chat_interval;
  const int chat = random_whole(0, chats - 1);
  say(talks_to_herself ? global::strTokikoChat[tokikos_chat(chat)] : global::strVillagerChat[chat], keeper,
      talks_to_herself ? sndTalk : villager_clips[chat]);
}

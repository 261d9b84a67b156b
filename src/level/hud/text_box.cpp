/*
 * Runs the single strip of advice. show_text_box() takes over the open box or creates one, and
 * sets its type, lock and closing countdown. From then on step() leaves lessons to the teaching
 * code and builds the text of other types anew, until the Close alarm removes the box or, for
 * MoreEnemies, goes on to saving and choosing cards.
 */
#include "text_box.h"

#include <map>

#include "assets.h"
#include "core/texts.h"
#include "level/camera.h"
#include "level/named_kind.h"
#include "notice.h"
#include "runtime/canvas.h"

const Kind kind::TextBox{"TextBox", &kind::LevelObject, make<::TextBox>, {.depth = -820}};

TextBox* text_box() { return world().first<TextBox>(kind::TextBox); }

// The others answer a wrong click, and may be replaced by the next.
static bool must_be_read(TextBox::Type type) {
  return type == TextBox::Lesson || type == TextBox::Money || type == TextBox::UnlockMiniGame ||
         type == TextBox::MoreEnemies;
}

bool show_text_box(TextBox::Type type) {
  TextBox* box = text_box();
  // A locked box refuses even advice of its own type. The camera is needed only to place a new
  // box, so an open one can be taken over without it.
  if (box && box->locked) return false;
  const Camera* camera = ::camera();
  if (!box && !camera) return false;
  if (!box) box = &world().create<TextBox>(kind::TextBox, camera->x - 400, camera->y + 192);
  box->type = type;
  box->locked = must_be_read(type);
  // With -1 no countdown runs for a lesson; other advice closes after 150 frames.
  box->alarm[TextBox::Close] = type == TextBox::Lesson ? -1 : 150;
  return true;
}

static const std::string& text_of(const TextBox& box) {
  static const std::map<int, const std::string*> texts{
      {TextBox::WeaponRefresh, &global::AdviceWeaponRefresh},
      {TextBox::CantAffordWeapon, &global::AdviceCantAffordWeapon},
      {TextBox::PutLilyPad, &global::AdvicePutLilyPad},
      {TextBox::CantPutOnWater, &global::AdviceCantPutOnWater},
      {TextBox::CantPutOnLand, &global::AdviceCantPutOnLand},
      {TextBox::OnlyOnBase, &global::AdviceOnlyOnBase},
      {TextBox::UnlockMiniGame, &global::AdviceUnlockMiniGame},
      {TextBox::PutOnSleepableWeapon, &global::AdvicePutOnSleepableWeapon},
      {TextBox::CantPutOnSpawner, &global::AdviceCantPutOnSpawner},
      {TextBox::OnlyOnSpawner, &global::AdviceOnlyOnSpawner},
      {TextBox::MoreEnemies, &global::AdviceMoreEnemies}};
  // Money has two texts: one while order is 1, the other for every later value. Types that are not
  // in the table keep the text already in the box.
  if (box.type == TextBox::Money) return global::AdviceMoney[box.order == 1 ? 1 : 2];
  const auto found = texts.find(box.type);
  return found == texts.end() ? box.text : *found->second;
}

bool TextBox::enter_order() {
  // A new box has entered at 0 and order at 1, so the first call gives true and later ones false
  // until order changes.
  const bool begins = entered != order;
  entered = order;
  return begins;
}

void TextBox::step() {
  if (is_paused()) return;
  if (type == Lesson) {
    teach(*this);
  } else {
    const bool about_cards = type == WeaponRefresh || type == CantAffordWeapon;
    const Instance* hand = NamedKind("Picking").first();
    if (about_cards && hand && get_field(*hand, "type").number() != -1) alarm[Close] = 1;  // understood
    if (type == Money) explain_money();
    // Starts from the unfilled text in each frame, so the placeholders are there again and a
    // changed name shows at once.
    text = text_of(*this);
    text = filled(text, "{WEAPON_NAME}", machine_name);
    text = filled(text, "{BASE_NAME}", base_name);
  }
  bob();
}

// The coin waits for its click, and the box for the coin.
void TextBox::explain_money() {
  if (order != 1) {
    arrow_shown = false;
    return;
  }
  // Renewed in every frame while order is 1, so the box cannot close before the coin is dealt
  // with; the coin's own alarm is held at 300 below in the same way. After that the box has its
  // 150 frames left for the second text.
  alarm[Close] = 150;
  if (!subject) subject = NamedKind("ItemMoney").first();
  if (!subject) {  // it was picked up as it fell
    order = 2;
    return;
  }
  subject->alarm[0] = 300;
  point_down_at(subject->x, subject->y - sprite_height(subject->sprite_index));
}

void TextBox::bob() {
  constexpr double far = 5;
  arrow_bob = std::clamp(arrow_bob + arrow_bob_speed, -far, far);
  // The clamp yields exactly 5 or -5, so the comparison is exact. At 5 the speed becomes -0.5 and
  // at -5 it becomes 0.5; a full way from one end to the other takes 20 frames.
  if (std::abs(arrow_bob) == far) arrow_bob_speed = -std::copysign(arrow_bob_speed, arrow_bob);
}

void TextBox::alarm_event(int number) {
  if (number == NextOrder) return go_on_teaching(*this);
  if (number != Close) return;
  if (type == MoreEnemies) save_and_choose_cards();
  else remove();
}

void TextBox::draw() {
  if (!visible) return;
  draw_notice(x, y, text);
  if (arrow_shown) draw_sprite(sprPointArrow, 0, arrow_x, arrow_y + arrow_bob, {.yscale = points_down ? -1.0 : 1.0});
}

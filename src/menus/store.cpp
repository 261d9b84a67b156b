/*
 * Runs the store: its shelves, the questions before buying, and the stories its keeper tells. The
 * goods table describes what can be bought; Store::create puts a Goods on the shelf for each entry
 * already found, and these, like the dialogs, refer to an entry by its number. While a story is
 * due, the store is on hold and faded out, and alarm_event starts the talk; once none is waiting,
 * step fades everything in and allows buying. Progress is held in global variables, which the
 * table refers to directly.
 */
#include "store.h"

#include "assets.h"
#include "audio/music.h"
#include "cards/card_face.h"
#include "cards/card_table.h"
#include "cards/wallet.h"
#include "core/almanac_texts.h"
#include "core/card_numbers.h"
#include "core/found.h"
#include "core/game_state.h"
#include "core/progress.h"
#include "core/saves.h"
#include "core/texts.h"
#include "dialog.h"
#include "level/course/entry.h"
#include "level/course/talk.h"
#include "level/named_kind.h"
#include "runtime/canvas.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"

namespace {

// --- What can be bought

struct Good {
  int number;               // by which the keeper knows what to say about it
  int column, row;          // on the shelves
  bool (*found)();          // whether it lies there yet
  // A reference to the global itself, so buy changes the progress through it although the table is
  // constant.
  int& owned;               // buying it adds one
  std::vector<int> prices;  // of the first one that is bought, the second ...
  // At 0 the entry must bring own_name and picture, as name and Goods::draw go by them.
  int card = 0;             // has a name and a picture already; the others bring theirs
  std::string (*own_name)() = nullptr;
  Sprite picture = {};
  int frame = 0;
  // from_start is how many the player has without buying, which price leaves out of its count;
  // most is where it is sold out.
  int from_start = 0, most = 1;

  std::string name() const { return own_name ? own_name() : global::MachineName[card]; }
  bool sold_out() const { return owned >= most; }
  // What is sold out still tells what one more would cost.
  int price() const { return prices[std::clamp<int>(owned - from_start, 0, std::ssize(prices) - 1)]; }
};

bool after_castle() { return global::StoreLevel >= 1; }
bool after_tomb() { return global::StoreLevel >= 2; }
bool after_extras() { return after_tomb() && get_next_extra_level(6) >= 5; }
bool after_queen() { return get_next_level(4) >= 11; }

// Names the slot that would be bought: whoever owns 6 is offered number 7.
std::string next_slot(const std::string& text, int owned) {
  return filled(text, "{SLOT_COUNT}", std::to_string(owned + 1));
}
std::string card_slot() { return next_slot(global::strStoreCardSlot, global::CardSlots); }
std::string star_shard_slot() { return next_slot(global::strStoreStarShardSlot, global::StarShardSlots); }
std::string first_aid() { return global::strObsidianFirstAid; }
std::string minigames() { return global::strStoreMinigames; }

// The numbers need not be consecutive, but each must be unique, since good_of takes the first
// match.
const Good goods[] = {
    {1, 0, 0, always, global::CardSlots, {750, 5000, 10000, 30000, 114514}, 0, card_slot, sprGoods, 0, 6, 10},
    {2, 1, 0, always, global::StarShardSlots, {2500, 30000, 360000, 999999}, 0, star_shard_slot, sprGoods, 1, 3, 6},
    {3, 2, 0, after_tomb, global::ObsidianFirstAidGot, {2000}, 0, first_aid, sprGoods, 2},
    {4, 3, 0, always, global::RealSmallDispenserGot, {0}, card::RealSmallDispenser},

    {5, 0, 1, always, global::OwnedUpgrades[0], {5000}, card::Snipenser},
    {6, 1, 1, always, global::OwnedUpgrades[1], {5000}, card::AntiGravityBlock},
    {7, 2, 1, after_castle, global::OwnedUpgrades[2], {10000}, card::GoldenDropper},
    {8, 3, 1, after_tomb, global::OwnedUpgrades[3], {114514}, card::Eviltombstone},

    {13, 0, 2, after_extras, global::BrainInVatGot, {1071070}, card::BrainInVat},
    {14, 1, 2, after_extras, global::SteamerGot, {65535}, card::Steamer},
    {15, 2, 2, after_extras, global::PurpleFlagGot, {88488}, card::PurpleFlag},
    {16, 3, 2, after_queen, global::MinigameFound, {50721}, 0, minigames, sprGoodsMinigame},
};
// The result is dereferenced at once, so the number has to be in the table.
const Good& good_of(int number) { return *std::ranges::find(goods, number, &Good::number); }

// --- One of them on its shelf

class Goods : public Instance {
 public:
  int type = 1;  // its number
  bool on_hold = false;
  FIELDS(Instance, type, on_hold)

  void create() override { image_speed = 0; }

  void begin_step() override {
    if (!on_hold && under_mouse()) NamedKind("Presenter").set("goods", int64_t(type));  // the keeper explains it
  }
  void step() override {
    // Relies on a Store being in the world; it is the Store that creates the goods.
    const Store& store = *world().first<Store>(kind::Store);
    image_alpha = store.image_alpha;
    // An open window holds the goods too, so a click meant for a question can't buy something
    // behind it.
    on_hold = store.on_hold || window_open();
  }
  Pointer pointer_on_it() const override { return can_be_bought() ? Pointer::Hand : Pointer::Arrow; }

  void pressed(MouseButton button) override {
    if (button != MouseButton::Left || !can_be_bought()) return;
    // Buying isn't done here: either dialog gets the number of the good, and buy takes the money
    // once the question is answered.
    const bool too_dear = global::Money < good().price();
    if (too_dear) sound_play(sndBuzzer);
    dialog_create(too_dear ? DialogType::NotEnoughMoney : DialogType::Purchase).goods = type;
  }

  void draw() override {
    draw_sprite(sprItemFrame, 0, x - 32, y - 32, {.alpha = image_alpha});
    if (good().card) draw_card();
    else draw_sprite(good().picture, good().frame, x, y, {.alpha = image_alpha});
    TextLook look{.alpha = image_alpha, .align = Align::Centre, .valign = Align::Middle, .outline = 1};
    const bool slots = good().most > 1;
    if (slots) draw_text(x, y + 8, std::to_string(good().owned + 1) + " 槽", look);
    draw_price();
    look.colour = colour::red;
    if (good().sold_out()) draw_text(x, y - 4, "卖光了", look);
  }

 private:
  const Good& good() const { return good_of(type); }
  bool can_be_bought() const { return !on_hold && !good().sold_out(); }

  void draw_card() const {
    // The frame is placed by its left edge, whereas the picture is placed by its middle.
    const double left = x - card_width / 2, top = y - 30;
    draw_sprite(sprCard, static_cast<int>(card_frame(good().card)), left, top, {.alpha = image_alpha});
    draw_card_picture(card_get_sprite(good().card), x, top + card_window, {.alpha = image_alpha});
  }

  void draw_price() const {
    constexpr Colour paper{255, 215, 94}, light{255, 236, 168}, ink{43, 36, 48};
    const Box tag{x - 32, y + 32, x + 32, y + 48};
    draw_rectangle({tag.left - 1, tag.top - 1, tag.right + 1, tag.bottom + 1}, {.colour = ink, .alpha = image_alpha});
    draw_rectangle(tag, {.colour = paper, .alpha = image_alpha});
    draw_rectangle({tag.left, tag.top, tag.right, tag.top + 2}, {.colour = light, .alpha = image_alpha});
    const std::string price = '$' + amount_text(good().price());
    // The tag is 64 wide, which leaves 3 pixels on either side. A price 116 wide is drawn at half
    // width; one that fits isn't stretched.
    constexpr double room = 58;
    draw_text(x - 29, y + 40, price,
              {.colour = colour::black,
               .alpha = image_alpha,
               .valign = Align::Middle,
               .xscale = std::min(1.0, room / text_width(price))});
  }
};

// --- The questions

void buy(Dialog& dialog) {
  const Good& good = good_of(dialog.goods);
  // Must come before the count goes up, because price depends on owned: a first card slot would
  // otherwise cost 5000 instead of 750. The money was compared in Goods::pressed, before the
  // question opened.
  money_add(-good.price());
  money_save();
  if (Wallet* wallet = ::wallet()) wallet->count_up();
  save_number(good.owned, good.owned + 1);
  dialog.remove();
}
std::string ask_to_buy(const Dialog& dialog) {
  return filled(global::strPurchaseConfirm, "{GOOD_NAME}", good_of(dialog.goods).name());
}
const Question purchase{DialogType::Purchase, ask_to_buy, buy};

void make_confirm_button(Dialog& dialog) {
  button_create(dialog.x + 78, dialog.y + 96, kind::SmallButton, &dialog, dialog.depth - 1, ButtonType::Close,
                global::strConfirm);
}
const Question not_enough_money{DialogType::NotEnoughMoney, [](const Dialog&) { return global::strNotEnoughMoney; },
                                dialog_close, dialog_close, make_confirm_button};

// --- The stories

constexpr int stories = 14;  // their place among all talks

// The keeper of the second store greets whoever comes for the first time. Later she sends for him: the levels that
// lead there have counted her stories. What waits on a map is told before.
void find_story(bool second_store) {
  // A talk that already waits isn't replaced.
  if (global::WaitingTalk != 0_lv) return;
  if (second_store && !global::SecondStoreFound) global::WaitingTalk = 14.01_lv;
  // Comes after the greeting and so wins over it. The greeting is story 1, so the count is shifted
  // by one: a count of 2 gives 14.03.
  if (global::WaitingStoreStory > 0) global::WaitingTalk = LevelCode::of(stories, 1 + global::WaitingStoreStory);
}

}  // namespace

bool store_story_is_due() { return global::WaitingTalk.chapter() == stories; }

const Kind kind::Store{"Store", nullptr, make<::Store>, {.depth = 100}};
// In front of the keeper's words, whose bubble would cover the first one.
const Kind kind::Goods{"Goods", nullptr, make<::Goods>, {.sprite = sprGoods, .depth = -832}};

void Store::create() {
  sky = day_phase(now());
  // Has to be known before find_story, which greets only in the second store.
  second_store = get_next_level(3) > 0 && global::MainMapFound;
  find_story(second_store);
  on_hold = store_story_is_due();
  // With a story due the store starts invisible, and the talk follows after 30 steps.
  image_alpha = on_hold ? 0 : 1;
  if (on_hold) alarm[0] = 30;
  for (const Good& good : goods)
    if (good.found())
      world().create<::Goods>(kind::Goods, 473 + 80 * good.column, 220 + 80 * good.row).type = good.number;
}

void Store::room_start() {
  constexpr LevelCode about_the_letter = 14.03_lv;  // this story begins without music
  if (global::WaitingTalk != about_the_letter)
    music_play(!second_store              ? global::mscMainMenu
               : global::SecondStoreFound ? global::mscTrapofAppointment
                                          : global::mscGensokyo);
  // Marked only now, since the greeting in create and the music above both depend on the store not
  // having been found yet.
  if (on_hold && second_store && !global::SecondStoreFound) save_number(global::SecondStoreFound, 1);
  way_back = button_create(300, 544, kind::LargeButton, this, 0, ButtonType::Back, global::strBack,
                           {.return_room = global::ReturnRoom});
}

void Store::alarm_event(int) {
  constexpr int after_note = 14;
  // Branch 2 enters the talk at a later point; room_end sets the branch back to 1.
  talk_start(stories, global::WaitingTalk.level(), global::StoreBranch == 2 ? after_note : 1);
}

void Store::key_pressed(int key) {
  // Once the room has started only draw reads this, so the key changes the look of the room and
  // neither goods nor music.
  if (key == 'O') second_store = false;
}

void Store::step() {
  on_hold = store_story_is_due();
  // A full fade takes ten steps in either direction.
  image_alpha = std::clamp(image_alpha + (on_hold ? -0.1 : 0.1), 0.0, 1.0);
  if (!on_hold && wallet()) wallet()->show();
  shake_view();
  if (!way_back) return;
  way_back->image_alpha = image_alpha;
  way_back->on_hold = on_hold || window_open();
}

// Moves the view by a new random offset in each step while shake counts down, then puts it back.
void Store::shake_view() {
  View& view = world().view;
  // The resting place is taken only while the view isn't displaced; otherwise each jump would
  // start from the last one and the view would drift away.
  if (shake_x == 0) rest_x = view.x, rest_y = view.y;
  // A shake_size of 8 gives between -8 and -4, so shake_x is 0 only at rest. When shake has run
  // out the jump is 0 and the view returns.
  const auto jump = [this] { return shake > 0 ? random_range(-shake_size, -shake_size / 2) : 0; };
  shake_x = jump();
  shake_y = jump();
  shake = std::max(0, shake - 1);
  view.x = rest_x + shake_x;
  view.y = rest_y + shake_y;
}

void Store::draw() {
  struct Hour {
    Sprite room;
    Colour light;
  };
  // Indexed by the phase of the day, so the order must match that of its values.
  constexpr Hour hours[] = {{bgStoreSun, {255, 228, 214}},
                            {bgStoreDay, colour::white},
                            {bgStoreSun, {255, 218, 200}},
                            {bgStoreNight, {196, 188, 222}}};
  constexpr Hour lamplight{bgKourindou, {255, 232, 226}};
  const auto& [room, light] = second_store ? lamplight : hours[static_cast<int>(sky)];
  // The view jumps up and to the left, where the room's picture doesn't reach; a second copy,
  // shifted along, fills that strip.
  if (shake_x != 0) draw_sprite(room, 0, shake_x, shake_y);  // beyond the edges
  draw_sprite(room, 0, 0, 0);
  // Only this fades with the store; the room behind it stays fully visible during a story.
  draw_sprite(sprStore, 0, 386, 172, {.blend = light, .alpha = image_alpha});
}

// Without this the next story would also begin at the later point.
void Store::room_end() { global::StoreBranch = 1; }

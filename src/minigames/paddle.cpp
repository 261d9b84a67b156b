#include "assets.h"
#include "combat/damage_table.h"
#include "combat/enemy.h"
#include "kinds.h"
#include "level/level_main.h"
#include "runtime/numbers.h"
#include "runtime/sound.h"
#include "runtime/world.h"

// The game of paddle and pearl. The board follows the mouse, a press launches the pearl that rests on it, and the pearl
// does the fighting: it bounces off the board, the edges of the field and whomever it strikes. What the three cards do
// stands in cards/special_cards.cpp.

namespace {

// On the hardest difficulty the pearl starts behind the board, and the field is open to the right.
bool hardest() { return level_main() && level_main()->difficulty == difficulty::hardest; }

class SupernaturalPearl;

class BoundBoard : public FieldObject {
 public:
  Ref<SupernaturalPearl> own_pearl;  // the one that it launches and calls back
  int lengthened = 0;
  int cooling = 0;  // a pearl was bought in this frame: the same press launches none

  FIELDS(FieldObject, own_pearl, lengthened, cooling)

  void create() override;
  void alarm_event(int) override { make_pearl(); }
  void begin_step() override;
  void pressed_anywhere(MouseButton button) override;
  void step() override;
  void end_step() override { cooling = 0; }
  void draw_begin() override;

  double pearl_x() const { return x + (hardest() ? -60 : 40); }
  // Where it stood when this frame began: what the player still sees.
  Box face() const {
    Box box = box_at(xprevious, yprevious);
    box.bottom += added();
    return box;
  }

 private:
  double added() const { return lengthened ? 80 : 0; }  // at its lower end
  void make_pearl();
};

class SupernaturalPearl : public FieldObject {
 public:
  int moving = 0;  // 0 rests on the board, 1 in flight
  int called_back = 0;
  bool has_struck = false;  // in this frame
  int party = 0, row = 0;
  Ref<BoundBoard> own_board;

  FIELDS(FieldObject, moving, called_back, has_struck, party, row, own_board)

  void create() override {
    party = global::OwnParty;
    position_init(y + 32, 32);
  }
  void step() override;
  void touch(Instance& monster) override { strike(static_cast<Enemy&>(monster)); }
  void end_step() override {
    if (!is_pausing()) has_struck = false;
  }
  void pre_draw() override { GroundShadow{.xscale = 0.5, .yscale = 0.5, .x = x, .y = ground}.draw(); }

  void fly(double direction) {
    constexpr double pace = 14;
    position_set_speed(along_x(pace, direction), 0, along_y(pace, direction));
  }

 private:
  void bounce_off(const BoundBoard& board);
  void return_to(const BoundBoard& board);
  void keep_to_field();
  void strike(Enemy& monster);
};

// --- The board

void BoundBoard::create() {
  image_speed = 0;
  position_init(y + 32, 32);
  make_pearl();
}

void BoundBoard::make_pearl() {
  own_pearl = world().create<SupernaturalPearl>(kind::SupernaturalPearl, pearl_x(), y, 0);
  own_pearl->own_board = this;
}

// It turns to a pearl that rests; while all are in flight, to the latest.
void BoundBoard::begin_step() {
  if (is_pausing()) return alarm[0].hold();
  world().each<SupernaturalPearl>(kind::SupernaturalPearl, [&](SupernaturalPearl& pearl) {
    if (!own_pearl || pearl.moving <= own_pearl->moving) own_pearl = pearl;
  });
}

void BoundBoard::pressed_anywhere(MouseButton button) {
  if (button != MouseButton::Left || is_pausing() || cooling || level_main()->victory || !own_pearl ||
      own_pearl->moving)
    return;
  constexpr double right = 0, left = 180;
  own_pearl->moving = 1;
  own_pearl->fly(hardest() ? left : right);
}

void BoundBoard::step() {
  if (is_paused()) return;
  position_update();
  const double half = box().height() / 2;
  x = std::clamp(mouse_x(), 260.0, 1020.0);
  z = std::clamp(mouse_y() + 32, 32 + half + height, 632 - half - added() + height);
  constexpr double until_next = 150;  // frames after the last one was lost
  if (own_pearl) alarm[0] = until_next;
  image_index = lengthened;
}

void BoundBoard::draw_begin() {
  const double longer = added() / 2;
  GroundShadow{.xscale = 0.25, .yscale = 2.5 + longer / 32, .x = x, .y = ground + longer}.draw();
}

// --- The pearl

void SupernaturalPearl::step() {
  if (is_paused()) return;
  const BoundBoard* board = own_board.get();
  if (board && moving && !called_back) bounce_off(*board);
  row = get_row(z);
  depth = -z - 6;
  if (board && called_back) return_to(*board);
  if (board && !moving) x = board->pearl_x(), z = board->z;
  position_set(Altitude::Kept);
  if (moving && !called_back) keep_to_field();
}

// The further from the board's middle, the steeper.
void SupernaturalPearl::bounce_off(const BoundBoard& board) {
  if (!board.face().touches(box())) return;
  fly(point_direction(board.xprevious, board.yprevious, x, y));
  x += xspeed, z += zspeed;
  sound_play(sndReflection);
}

void SupernaturalPearl::return_to(const BoundBoard& board) {
  position_set_speed(0, 0, 0);
  x += (board.pearl_x() - 1 - x) / 5;
  z += (board.z - z) / 5;
  if (x <= board.pearl_x()) moving = called_back = 0;
}

// Thrown back only while it flies outwards, so that a slow one doesn't stick to the edge.
static bool bounces(double& place, double& speed, double low, double high) {
  const bool out = (place <= low && speed < 0) || (place >= high && speed > 0);
  if (out) speed = -speed, place = std::clamp(place, low, high);
  return out;
}

void SupernaturalPearl::keep_to_field() {
  constexpr double top = 88, bottom = 580, left = 210, right = 1012, lost = 1100;
  const bool across = bounces(x, xspeed, left, hardest() ? 2 * lost : right);
  const bool along = bounces(z, zspeed, top, bottom + total_height);
  if (across || along) sound_play(sndPearlTouch);
  if (x >= lost) remove();
}

void SupernaturalPearl::strike(Enemy& monster) {
  if (is_pausing() || monster.row != row || monster.hp <= 0 || monster.party == party || !moving || called_back ||
      has_struck)
    return;
  constexpr double blow = 741, heart = 40;
  if (monster.touched_by_pearl == 0) {
    has_struck = true;
    if (monster.wears_armour()) hurt_sound_play(monster.armour_material, DamageType::Plain);
    monster.take_damage(blow);
    fly(point_direction(monster.x, monster.ground - heart, x, y));
  }
  monster.touched_by_pearl = 2;  // until it has let go of it
}

}  // namespace

const Kind kind::BoundBoard{"BoundBoard", &kind::LevelObject, make<::BoundBoard>, {.sprite = sprBoundBoard}};
const Kind kind::SupernaturalPearl{"SupernaturalPearl",
                                   &kind::LevelObject,
                                   make<::SupernaturalPearl>,
                                   {.sprite = sprSupernaturalPearl},
                                   {&kind::Enemy}};

#include "boss.h"

#include "bullet.h"
#include "core/countdown.h"
#include "core/progress.h"
#include "field.h"

const Kind kind::Boss{"Boss", &kind::Object, make<::Boss>, {}, {&kind::Bullet}};

void Boss::create() {
  Combatant::create();
  object_type = BossType;
  parent = 2;
  party = original_party = 1 - global::OwnParty;
  HP = maxHP = 0;  // every boss sets its own
  mind_clearable = false;
  position_init(y, 0);
  shadow.x = x, shadow.y = y;
}

void Boss::step() {
  is_paused();  // a boss that waits doesn't walk
  depth = -z - 5;
  take_team();
  row = get_row(z);
  position_set(Altitude::Kept);
  if (pausing) return;
  shadow.x = x, shadow.y = ground;
  aboveWater = over_water(x, row);
  if (global::level.chapter() == 5) shadow.off = over_chasm(x, row);
  get_hurt_timer = alarm_go(get_hurt_timer);

  if (cold_resistance) Slow = 0;
  for (double* status : {&Slow, &Weak})
    if (*status > 0) *status -= 1;
  Freeze = Stunned = 0;
  unable = false;
  speedModifier = Slow > 0 ? 0.5 : 1;

  if (HP <= 0 && dies_now()) {
    dead = true;
    mode = -1;
    mask_index = empty_shape;
  }
  HP = std::clamp(HP, 0.0, maxHP);
}

void Boss::touch(Instance& other) { meet_bullet(static_cast<Bullet&>(other)); }

void Boss::pre_draw() { flash(); }

void Boss::end_step() { shadow.draw(); }

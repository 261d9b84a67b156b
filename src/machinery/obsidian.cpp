#include "assets.h"
#include "combat/factories.h"
#include "core/particle_types.h"
#include "kinds.h"
#include "level/named_kind.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/sound.h"

// A wall that answers whoever touches it. A star shard hardens it until it is back to what an ordinary one has.
class Obsidian : public Weapon {
 public:
  static constexpr double usual = 4000, hard = 10000;
  bool hardened = false;
  bool attack = false;                // touched since the last answer
  FIELDS(Weapon, hardened, attack)

  enum ObsidianAlarm { Answer = 0 };

  void create() override {
    Weapon::create();
    alarm[Answer] = 1;
    image_speed = 0;
  }

  void step() override {
    Weapon::step();
    if (stopped) return;
    if (bean) harden();
    if (HP < usual) hardened = false;
    maxHP = hardened ? hard : usual;
    image_index = frame();
    remove_markers();
  }

  void alarm_event(int) override {
    alarm[Answer] = 26;
    if (attack) shoot_back();
    attack = false;
  }

  void touched_by(Combatant&) override { attack = true; }

  const std::vector<Colour>& crack_colours() const override {
    static const std::vector<Colour> crystal = {colour::white}, glass = {colour::black};
    return HP > usual ? crystal : glass;
  }

 private:
  void harden() {
    bean = 0;
    HP = maxHP = hard;
    hardened = true;
    particles().burst({x - 20, y - 20, x + 20, y + 20}, global::partCrack, 8);
    sound_play(sndGem, {.priority = 10});
  }

  // Whole, cracked, badly cracked; then the skins of a hardened one
  double frame() const {
    if (HP > 8000) return 5;
    if (HP > 6000) return 4;
    if (HP > usual) return 3;
    return HP > 2666 ? 0 : HP > 1333 ? 1 : 2;
  }

  // What marks the cell as an objective has marked the wall as well: its end puts the marker back.
  void remove_markers() {
    NamedKind("WeaponRoom").each([&](Instance& marker) {
      if (marker.x > x - 34 && marker.x < x + 36 && get_field(marker, "row").number() == row) marker.remove();
    });
  }

  void shoot_back() {
    Bullet& shot = bullet_create(x + 10 * image_xscale, z, (28 + random_whole(0, 8)) * image_yscale + height,
                                 kind::Danmaku, 50, 10 * image_xscale, 0, 0, party);
    shot.owner = this;
    shot.row = row;
    shot.image_xscale = image_xscale;
    shot.image_yscale = image_yscale;
    shot.able = true;
    sound_play(sndBonk3, {.priority = 25});
    particles().burst(x + 16 * image_xscale, y - image_yscale, global::partFlash, 1);
  }
};

const WeaponKind kind::Obsidian{{"Obsidian", &kind::Weapon, make<::Obsidian>, {.sprite = sprObsidian}}, {.hp = 4000}};

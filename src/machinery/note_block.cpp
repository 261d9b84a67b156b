#include "kinds.h"
#include "level/level_main.h"
#include "projectiles/kinds.h"
#include "row_shooter.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "shot_blast.h"

// Sends notes to and fro along its row. A star shard makes every shot of its side burst where it flies.
class NoteBlock : public RowShooter {
 public:
  void create() override {
    RowShooter::create();
    drived = level_main() && level_main()->puzzle == 3;
  }
  void step() override {
    RowShooter::step();
    if (stopped) return;
    for (double* scale : {&basic_xscale, &basic_yscale}) *scale = std::max(*scale - 0.02, 1.0);
  }

 protected:
  bool fires_now() const override {
    constexpr int most = 40000;  // so that it never drowns in its own music
    return attacking && world().count(kind::Note) < most;
  }
  void launched(Bullet& note) override {
    constexpr double strengths[] = {4.65, 9, 11};
    note.damage = note.basic_damage = strengths[std::clamp(drived, 0, 2)];
    note.basic_xscale = image_xscale;
    note.basic_yscale = image_yscale;
    set_field(note, "attacked_obj", id());  // or it would come home at once
    const double high = random_range(1, 3);
    const bool low = chance(1, 2);
    note.image_blend = colour_hsv(low ? 127 - (high - 1) / 2 * 127 : 127 + (high - 1) / 2 * 128, 255, 255);
    sound_play(sndHarp, {.pitch = low ? 1 / high : high, .priority = 10});
    basic_xscale = basic_yscale = 1.1;
  }
  void act() override {
    if (bean) burst_all_shots(*this);
    bean = 0;
  }
};

const ShooterKind note_block{
    {{"NoteBlock", &kind::Weapon, make<::NoteBlock>, {.sprite = sprNoteBlock}}, {.hp = 1000}},
    {.first_shot = 54,
     .reload = 42,
     .shots = {{.projectile = &kind::Note, .damage = 4.65}},
     .sound = no_sound,
     .flash = false,
     .recoil = false}};
const WeaponKind& kind::NoteBlock = note_block;

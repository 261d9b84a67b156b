#include "combat/games.h"
#include "kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/note.h"
#include "row_shooter.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "shot_blast.h"

// Sends notes to and fro along its row. A star shard makes every shot of its side burst where it flies.
class NoteBlock : public RowShooter {
 public:
  void create() override {
    RowShooter::create();
    times_driven = player_sends_monsters();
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
    note.damage = strengths[std::clamp(times_driven, 0, 2)];
    note.basic_xscale = image_xscale;
    note.basic_yscale = image_yscale;
    static_cast<Note&>(note).last_struck = this;  // or it would come home at once
    sound_play(sndHarp, {.pitch = static_cast<Note&>(note).play(), .priority = 10});
    basic_xscale = basic_yscale = 1.1;
  }
  void act() override {
    if (star_power) burst_all_shots(*this);
    star_power = 0;
  }
};

const ShooterKind note_block{{{"NoteBlock", &kind::Machine, make<::NoteBlock>, {.sprite = sprNoteBlock}}, {.hp = 1000}},
                             {.first_shot = 54,
                              .reload = 42,
                              .shots = {{.projectile = &kind::Note, .damage = 4.65}},
                              .sound = no_sound,
                              .flash = false,
                              .recoil = false}};
const MachineKind& kind::NoteBlock = note_block;

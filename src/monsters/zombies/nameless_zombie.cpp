#include "core/layers.h"
#include "monsters/humanoid.h"
#include "monsters/kinds.h"
#include "runtime/window.h"
#include "runtime/world.h"

namespace {

// Somebody who shouldn't be here, and knows that he is in a game. He talks to the player in boxes of the system.
class NamelessZombie : public Humanoid {
 public:
  int speeches_made = 0;  // a bit for each of his speeches
  FIELDS(Humanoid, speeches_made)

 protected:
  void act() override {
    const bool gone = dead && death_reason == DeathReason::AtOnce;
    say(0, true, {"...", "...?", "How did you get here!", "There is nothing here.", ":P"});
    say(1, hp <= 50000, {"I AM SERIOUS! STOP THAT!"});
    say(2, hp <= 80000, {"STOP IT!"});
    say(3, hp <= 30000, {"Do you want to find out the secret?"});
    say(4, hp <= 10000, {".......", ":P"});
    say(5, killed(), {"The secret is:", "I love Chidao. Don't tell him.", ":)"});
    say(6, gone, {"FOOL!", "TRY AGAIN!", ":)"});
    if (dead) image_blend = stain(colour::red);
    if (gone) world().end_game();  // which keeps the battle
  }
  void swing_arms() override {
    if (mode == OnShow || (mode == Attacking && !dead)) return Humanoid::swing_arms();
    hand_phase = 0;
    hand_angle *= settling();
  }
  Pose pose() const override {  // nothing colours him
    Pose pose = Humanoid::pose();
    pose.tint = pose.armour_tint = {};
    return pose;
  }

 private:
  void say(int speech, bool now, std::initializer_list<const char*> boxes) {
    if (!now || speeches_made & 1 << speech) return;
    speeches_made |= 1 << speech;
    for (const char* text : boxes) show_message(text);
  }
};

const MonsterKind nameless_zombie{
    {"NamelessZombie", &kind::Enemy, make<NamelessZombie>, {.sprite = sprNamelessZombie}},
    {.hp = 99990, .speed = -11.0 / 30, .material = Material::Flesh, .cold_resistance = true, .swims = true}};

}  // namespace

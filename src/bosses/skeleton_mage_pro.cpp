// The bookkeeper of the fortress. He falls onto the field in a chest, calls the roll, and wears the player down with
// one spell after the other: tools are sealed, cards change, machines and monsters turn into others.
#include "assets.h"
#include "audio/music.h"
#include "cards/card.h"
#include "cards/tool_slots.h"
#include "combat/boss.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/figure.h"
#include "combat/games.h"
#include "combat/kind_set.h"
#include "combat/random_pick.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "core/texts.h"
#include "error_box.h"
#include "glide.h"
#include "last_breath.h"
#include "level/enemy_controller.h"
#include "level/kinds.h"
#include "level/level_table.h"
#include "machinery/kinds.h"
#include "monsters/aim.h"
#include "monsters/dark_magic.h"
#include "monsters/riser.h"
#include "monsters/volleys.h"
#include "projectiles/lightning.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/summon.h"

namespace {

// On his own levels nothing hurts him any more in the end: he fades by himself.
constexpr OnLevels fades{6.11_lv, 6.15_lv, 6.18_lv, 6.25_lv, 15.01_lv, 15.27_lv};

const FirstMatch<Stream> last_music{{{.levels = {6.11_lv, 6.18_lv, 15.27_lv}}, global::mscVododirorFinal},
                                    {{.levels = {6.15_lv}}, global::mscVododiror3},
                                    {{.levels = {6.25_lv}}, global::mscVododirorExtra},
                                    {{}, global::mscMinigame2_}};

// Whom he calls, each in two rows.
struct Call {
  std::array<int, 2> mages, reversers;
};
const EveryMatch<Call> at_once{{{.except = {6.18_lv}}, {{1, 5}, {2, 4}}},
                               {{.levels = {6.18_lv}}, {{2, 5}, {2, 4}}},
                               {{.from_difficulty = difficulty::hardest}, {{2, 3}, {4, 5}}}},
    later{{{.except = {6.18_lv}, .to_difficulty = difficulty::hard}, {{2, 5}, {1, 3}}},
          {{.levels = {6.18_lv}, .to_difficulty = difficulty::hard}, {{2, 5}, {4, 3}}}},
    last{{{}, {{3, 4}, {2, 5}}}};
const struct {
  double health;
  const EveryMatch<Call>& calls;
} summons[] = {{17999, at_once}, {10000, later}, {4999, last}};

// What he says when so little health is left, entry by entry of his book.
constexpr double remarks[] = {8999, 6999, 4999, 4999, 2999, 2000, 1000, 1000, 500, 500};

class SkeletonMagePro : public Boss {
 public:
  double seal_timer = 0, swap_timer = 0, night_timer = 0, column_timer = 0, blindness_timer = 0, lightning_timer = 0;
  double card_refresh_timer = 150, move_timer = 100;
  Glide glide;
  double arm_phase = 0, arm_angle = 0;
  double cry_timer = random_whole(100, 200);
  int calls_made = 0;    // for help
  int entries_read = 0;  // aloud
  FIELDS(Boss, seal_timer, swap_timer, night_timer, column_timer, blindness_timer, lightning_timer, card_refresh_timer,
         move_timer, glide, arm_phase, arm_angle, cry_timer, calls_made, entries_read)

  void create() override {
    Boss::create();
    constexpr double size = 1.15;
    basic_xscale = basic_yscale = image_xscale = image_yscale = shadow.xscale = shadow.yscale = size;
    for (const Spell& spell : spells) this->*spell.timer = spell.first;
  }

  void step() override {
    Boss::step();
    if (pausing) return riser_.fall_silent();
    set_phase(EnemyController::BossFights);
    music_play(global::mscVododirorBoss);
    riser_.run(*this, true);
    if (!player_strikes() && !dead) burst_wisps(*this);
    cry();
    read_out();
    if (dead) return burst_apart();
    aim();
    for (const Spell& spell : spells) run(spell);
    swing_arms();
    move_on();
    call_others();
    refresh_cards();
    constexpr double weak = 200;
    if (hp < weak && fades()) damage_resistance = 1, hp -= 0.1;
  }

  void clean_up() override { riser_.fall_silent(); }
  void draw() override;

 protected:
  void draw_body(double at_x, double at_y) const override { draw_figure(figure(), pose_at(at_x, at_y)); }

 private:
  static const Figure& figure() {
    static const Figure& own = *find_figure("SkeletonMagePro");
    return own;
  }
  Pose pose_at(double at_x, double at_y) const {
    Pose pose;
    pose.x = at_x, pose.y = at_y, pose.xscale = image_xscale, pose.yscale = image_yscale, pose.angle = image_angle;
    pose.tint = tint();
    pose[Joint::arm] = arm_angle;
    return pose;
  }

  static constexpr double desperate = 500;  // health below which he stays where he is, and calls the dark
  bool hurries() const { return hp <= 12000 || situation().difficulty == difficulty::hardest; }

  // --- His spells

  struct Spell {
    double SkeletonMagePro::* timer;
    int first, shortest, longest;  // frames to the first time, and to the next ones
    double below;                  // the health below which he knows it
    int puffs;                     // of smoke that gathers, on each of its circles
    void (SkeletonMagePro::*cast)();
  };
  static const Spell spells[6];

  void run(const Spell& spell) {
    double& timer = this->*spell.timer;
    if (hp >= spell.below) return;
    timer = alarm_go(timer);
    if (!alarm_triggered(timer)) return;
    timer = random_whole(spell.shortest, spell.longest);
    sweep_smoke(*this, {x, middle()}, spell.puffs);
    (this->*spell.cast)();
  }

  // As loud as so many at once: nobody shall miss it.
  static void play_loud(Sound sound, int times) {
    for (; times > 0; --times) sound_play(sound);
  }

  void seal() {
    sound_play(sndMagicCharge);
    play_loud(sndParasitize, 10);
    seal_tools(300);
  }

  // His monsters all turn into the same, but for those who are like them already.
  void swap_monsters() {
    static const KindSet spared(
        "Reverser AngryReverser Ghost WitherGhost GhostArcher GhostLeader SatoriGhost GhostWarrior FireCreeper "
        "NukeCreeper");
    using enum MonsterId;
    const MonsterId type = choose({Reverser, Ghost, WitherGhost, GhostLeader, GhostArcher, AngryReverser, Berserker});
    play_loud(sndSpellCard, 3);
    world().each<Enemy>(kind::Enemy, [&](Enemy& monster) {
      if (monster.party != party || monster.dead || spared.holds(monster)) return;
      enemy_create(monster.x, monster.z, type, party);
      monster.remove();
    });
  }

  void bring_night() {
    constexpr double reach = 128;
    sound_play(sndMagicCharge);
    world().each<Machine>(kind::Machine, [this](Machine& machine) {
      if (machine.party == party || machine.row != row || std::abs(machine.x - x) >= reach) return;
      const int side = machine.party;
      machine.remove();
      Machine& sensor = machine_create(machine.x, machine.z, kind::MoonlightSensor);
      sensor.party = sensor.original_party = side;
    });
  }

  void light_columns() {
    sound_play(sndMagicCharge);
    if (world().exists(kind::Machine)) sound_play(sndSpellCard);
    for (int i = 0; i < 2; ++i)
      if (const Machine* machine = machine_to_strike(party)) world().create(kind::LavaColumn, machine->x, machine->z);
  }

  void blind() {
    sound_play(sndMagicCharge);
    world().create(kind::DarkVeil, world().view.x - 100, world().view.y, -770);
  }

  void call_lightning() {
    sound_play(sndMagicCharge);
    if (const Machine* machine = machine_to_strike(party)) strike_lightning(machine->x, machine->z, party);
  }

  void refresh_cards() {
    card_refresh_timer = timer_go(card_refresh_timer);
    if (!alarm_triggered(card_refresh_timer)) return;
    constexpr OnLevels last_fight{6.15_lv};
    const bool patient = hp > 12500 && situation().difficulty < difficulty::hardest;
    card_refresh_timer = !last_fight() ? 40 : patient ? 110 : 30;
    world().each<Card>(kind::Card, [](Card& card) { card.refreshing = true; });
  }

  // --- His volleys

  void aim() {
    attack_target = target_ahead(*this);
    mode = attack_target ? Attacking : Walking;
  }

  void swing_arms() {
    if (mode != Attacking) {
      arm_phase += 1;
      arm_angle = 5 * std::sin(arm_phase / 7);
      return;
    }
    if (!swing_to_cast(arm_phase, arm_angle, (on_players_side() ? 0.8 : 0.5) * speed_modifier)) return;
    const Thrower hand{*this, 28, 36};
    constexpr double half = 4000;
    throw_rocket(hand, on_players_side() ? hp <= half : hp >= half);
    on_players_side() ? throw_ice_spray(hand) : throw_bolts(hand);
  }

  // --- What he says, and whom he calls

  void read_out() {
    while (entries_read < std::ssize(remarks) && std::floor(hp) <= remarks[entries_read] && !world().ending())
      error_box(global::strRollCall[entries_read++]);
  }

  void call_others() {
    for (; calls_made < std::ssize(summons) && std::floor(hp) <= summons[calls_made].health; ++calls_made)
      summons[calls_made].calls.each(situation(), [](const Call& call) {
        for (const int at : call.mages) summon_monster(MonsterId::RealSkeletonMage, at, 1);
        for (const int at : call.reversers) summon_monster(MonsterId::AngryReverser, at, 1);
      });
  }

  void cry() {
    cry_timer = timer_go(cry_timer);
    if (!alarm_triggered(cry_timer)) return;
    cry_timer = 150;
    play_one_at_a_time(sounds::skeleton_cries);
  }

  // --- From place to place

  void move_on() {
    if (move_timer == 0) choose_place();
    glide.run(*this);
    --move_timer;
  }

  void choose_place() {
    if (hp < desperate) {
      move_timer = 999999;
      return glide.begin(*this, 920, 310);
    }
    move_timer = hurries() ? 70 : 150;
    double to_x, to_z;
    do to_x = 300 + 80 * random_whole(0, 8);
    while (to_x == x);
    do to_z = random_whole(280, 480);
    while (to_z == z);
    glide.begin(*this, to_x, to_z);
  }

  // --- His end

  void burst_apart() {
    if (above_water) {
      burst_splash(global::ps_above, x, y);
    } else {
      constexpr double radius = 300;
      if (situation().difficulty > difficulty::easy) explode({x, y, z, party, radius}, 1800);
      burst_explosion(x, y, radius, 280 * global::ParticleModifier);
    }
    set_phase(EnemyController::BossIsBeaten);
    music_play(*last_music.find(situation()));
    kill_monsters();
    remove();
  }

  Riser riser_;
};

const SkeletonMagePro::Spell SkeletonMagePro::spells[6] = {
    {&SkeletonMagePro::seal_timer, 90, 720, 900, INFINITY, 11, &SkeletonMagePro::seal},
    {&SkeletonMagePro::blindness_timer, 300, 720, 900, desperate, 11, &SkeletonMagePro::blind},
    {&SkeletonMagePro::swap_timer, 100, 500, 680, INFINITY, 11, &SkeletonMagePro::swap_monsters},
    {&SkeletonMagePro::lightning_timer, 40, 150, 200, desperate, 8, &SkeletonMagePro::call_lightning},
    {&SkeletonMagePro::night_timer, 50, 150, 200, INFINITY, 8, &SkeletonMagePro::bring_night},
    {&SkeletonMagePro::column_timer, 50, 350, 500, INFINITY, 8, &SkeletonMagePro::light_columns}};

void SkeletonMagePro::draw() {
  const Pose pose = pose_at(x, y);
  constexpr double knee = -66, hand = -32;
  for (const Limb& limb : figure().limbs) {
    if (limb.sprite != sprSkeletonMageProArm || height <= knee) continue;
    const Point light = beside(place_limb(figure(), limb, pose), image_xscale, image_yscale, hand, 0);
    draw_light(light.x, light.y, 32, 32, colour::purple, 1);
  }
  constexpr double light_range = 240;
  draw_light(x + 15 * image_xscale, y - 76 * image_yscale - 10, light_range, light_range, colour::blue, 1);
  if (height < 0) draw_above_ground(*this, pose, [](const Pose& aside) { draw_figure(figure(), aside); });
  else draw_figure(figure(), pose);
}

}  // namespace

const BossKind skeleton_mage_pro{
    {"SkeletonMagePro", &kind::Boss, make<SkeletonMagePro>, {.sprite = sprSkeletonMagePro}},
    {.hp = 12000,
     .changes = {{{.levels = {6.15_lv}}, {.hp = 14000}}},
     .material = Material::Metal,
     .cold_resistance = true,
     .fire_resistance = true}};

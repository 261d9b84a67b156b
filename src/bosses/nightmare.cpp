// The dream's boss. Nobody sees him before the last wave; then he opens doors for others, takes the player's cards and
// pointer, and speaks in error messages.
#include "assets.h"
#include "audio/music.h"
#include "cards/card.h"
#include "cards/kinds.h"
#include "combat/boss.h"
#include "combat/figure.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "core/texts.h"
#include "error_box.h"
#include "glide.h"
#include "last_breath.h"
#include "level/effects/screen_colours.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "level/named_kind.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/window.h"
#include "runtime/world.h"
#include "story_ending.h"
#include "target_mark.h"
#include "waves/nightmare_portal.h"
#include "waves/summon.h"
#include "waves/wave_controller.h"

namespace {

// On most of his levels nothing hurts him any more in the end: he fades by himself, health a frame.
struct Fading {
  double usual, easy;
};
const FirstMatch<Fading> fadings{{{.levels = {2.11_lv}}, {0.12, 0.2}}, {{.levels = {2.15_lv, 14.18_lv}}, {0.1, 0.2}}};

class Nightmare : public Boss {
 public:
  double move_timer = 900, portal_timer = 0, card_refresh_timer = 0;
  Glide glide;
  bool pulling_mouse = false;
  std::array<bool, 6> said{};
  int summons = 0;          // how often he has called his mages
  double spike_expand = 0;  // how far the spikes have come in from both sides
  bool cleared = false;     // the chapter, before this fight
  FIELDS(Boss, move_timer, portal_timer, card_refresh_timer, glide, pulling_mouse, said, summons, spike_expand, cleared)

  void create() override {
    Boss::create();
    pausable = false;
    invisible = true;
    image_alpha = 0;
    weightless = true;
    cleared = !ends_story();
    shadow.xscale = 2, shadow.yscale = 5, shadow.alpha = 0;
  }

  void step() override {
    Boss::step();
    const LevelMain& level = *level_main();
    if (level.death == LevelMain::MonsterInHouse || dead) spike_expand /= 2;
    if (dead) return fade_away();
    if (level.death || level.awaits_resuming) return;  // a pause doesn't stop him, but he waits for who comes back

    if (level.pausing == LevelMain::InMenu && !last_phase()) hp += 1;
    if (hp <= lowest) close_in();
    complain();
    if (debuted) appear();
    if (pulling_mouse) pull_pointer();
    show();
    act(level);
    glide.run(*this);
    if (hp < lowest && !level.pausing) fade();
    call_mages();
    sway();
  }

  // He goes only from his last phase: a blow from far above it ends there.
  bool dies_now() const override { return last_phase(); }

  void draw() override {
    static const Figure& figure = *find_figure("Nightmare");
    if (dead) return draw_self();
    Pose pose;
    pose.x = x, pose.y = y, pose.alpha = image_alpha, pose.tint = tint();
    draw_figure(figure, pose, [this](const Limb& limb, const LimbPlace& root) { draw_tentacle(limb, root); });
  }

  void pre_draw() override {
    constexpr double announced = 40;
    const double doors = invisible || dead ? 0 : coming(portal_timer, announced);
    if (doors > 0) mark_call(x, middle(), 96, portals, {{200, 150, 255}, doors, no_sprite, Omen::Door});
    Boss::pre_draw();
    if (image_alpha <= 0 || !canvas::enabled() || !global::darkSurface.exists()) return;
    const DrawInto into(global::darkSurface);  // his arms, too: they tell what he is after
    const BlendScope subtract(Blend::Subtract);
    draw();
  }

  void draw_gui() override {
    const LevelMain* level = level_main();
    if (dead || !level || level->death) return;
    if (reaches_for_cards()) draw_turning_cards();
    set_pointer(Pointer::None);
    draw_sprite(sprTerrorCursor, 0, mouse_screen_x(), mouse_screen_y());
  }

 private:
  static constexpr double lowest = 200;  // health from which on his last phase is near
  static constexpr int all_summons = 3, portals = 4;

  bool last_phase() const { return summons == all_summons; }
  bool in_a_hurry() const { return hp <= max_hp / 2 || situation().difficulty == difficulty::hardest; }

  // --- What he shows

  void appear() {
    invisible = false;
    pulling_mouse = true;
    constexpr double hovering = 80;
    height = (hovering + height) / 2;
  }

  void show() {
    spectral = invisible;
    mask_index = invisible ? empty_shape : sprite_index;
    if (invisible) row = no_row;
    image_alpha = std::clamp(image_alpha + (invisible ? -1 : 1) / 30.0, 0.0, 1.0);
    shadow.x = x, shadow.y = y - drawn_height() / 8;
    if (shadow.alpha < 0.95) shadow.alpha += 0.05;
    glow();
  }

  void glow() const {  // his dream is dark
    if (!invisible) draw_light(x, y - 0.7 * drawn_height(), 170, 170, {150, 110, 255}, image_alpha);
  }

  void pull_pointer() const {
    if (situation().difficulty < difficulty::normal) return;
    const auto [to_x, to_y] = world().view.to_screen(x, middle());
    const double from_x = mouse_screen_x(), from_y = mouse_screen_y();
    constexpr double share = 0.03;
    window::put_mouse(from_x + share * (to_x - from_x), from_y + share * (to_y - from_y));
  }

  void close_in() {
    if (!world().exists(kind::NightmareSpike)) world().create(kind::NightmareSpike, x, y);
    spike_expand = std::min(spike_expand + 3, 120.0);
  }

  // --- What he says

  void say(int text) {
    if (said[text] || world().ending()) return;
    said[text] = true;
    error_box(global::strNightmareError[text]);
  }

  // Twice at the beginning, then whenever an eighth of his health is gone.
  void complain() {
    say(4);
    say(5);
    for (int i = 0; i < 4; ++i)
      if (hp <= max_hp - (i + 1) * max_hp / 8) say(i);
  }

  static constexpr OnLevels second_dream{2.15_lv};
  static void challenge() {
    if (!second_dream()) return error_box(global::strNightmareNotOver);
    for (size_t i = 0; i < global::strNightmareChallenge.size(); ++i) {
      if (i == global::strNightmareChallenge.size() / 2) error_box("", "放弃", "继续");
      error_box(global::strNightmareChallenge[i]);
    }
  }

  // --- What he does

  void act(const LevelMain& level) {
    if (!debuted) portal_timer = 70 + hp / 100, card_refresh_timer = 150;
    move_timer = alarm_go(move_timer);
    if (!level.pausing) portal_timer = alarm_go(portal_timer);
    card_refresh_timer = alarm_go(card_refresh_timer);
    if (alarm_triggered(move_timer)) choose_place();
    if (alarm_triggered(portal_timer)) {
      portal_timer = 70 + hp / 50;
      open_nightmare_portals(portals);
    }
    if (alarm_triggered(card_refresh_timer)) {
      card_refresh_timer = in_a_hurry() ? (second_dream() ? 30 : 40) : (second_dream() ? 130 : 150);
      world().each<Card>(kind::Card, [](Card& card) { card.refreshing = true; });
    }
  }

  void choose_place() {
    if (hp < lowest) {  // the middle, for good
      move_timer = 999999;
      return glide.begin(*this, 620, 320);
    }
    move_timer = in_a_hurry() ? 70 : 150;
    double target_x, target_z;
    do target_x = 300 + 80 * random_whole(0, 8);
    while (target_x == x);
    do target_z = 120 + 80 * random_whole(0, 5);
    while (target_z == z);
    glide.begin(*this, target_x, target_z);
  }

  // Nobody ends him by waiting in the menu.
  void fade() {
    const Situation now = situation();
    const Fading* fading = fadings.find(now);
    if (!fading) return;
    damage_resistance = 1;
    hp -= now.difficulty == difficulty::easy ? fading->easy : fading->usual;
  }

  void call_mages() {
    struct Call {
      double health;
      std::vector<int> rows, rows_at_hardest;
    };
    static const Call calls[all_summons] = {
        {9999, {1, 6}, {1, 6, 2, 3, 4, 5}}, {5000, {2, 5}, {}}, {lowest, {3, 4}, {3, 4}}};
    for (; summons < all_summons; ++summons) {
      const Call& next = calls[summons];
      const bool last = summons + 1 == all_summons;
      if (last ? hp >= next.health : hp > next.health) return;
      if (last) {
        challenge();
        hp = lowest - 1;
      }
      for (const int call_row : situation().difficulty == difficulty::hardest ? next.rows_at_hardest : next.rows)
        summon_monster(MonsterId::SkeletonMage, call_row, 1);
    }
  }

  // --- How he ends

  void fade_away() {
    kill_monsters();
    auto& waves = static_cast<WaveController&>(*enemy_controller());
    waves.wave = WaveController::BossIsBeaten;
    if (sprite_index != sprNightmareDeath) begin_to_fade();
    world().each(kind::StarShard, [](Instance& shard) { shard.remove(); });
    constexpr double a_frame = 1.0 / 150;
    image_alpha -= a_frame;
    shadow.alpha -= a_frame;
    glow();

    ParticleType drop = global::partDot;
    drop.colours = {colour::black};
    drop.speed = {-15, 15};
    drop.direction = {0, 360};
    drop.life = {30, 60};
    particles().burst(x, middle(), drop, 30 * global::ParticleModifier);
    constexpr OnLevels with_a_song{15.20_lv};
    if (with_a_song()) music_play(global::mscIdoratrize);

    if (image_alpha > 0) return;
    if (!cleared) waves.wave = WaveController::DreamEnds;
    else waves.open = false, waves.alarm[WaveController::NextWave] = 30;
    remove();
  }

  void begin_to_fade() {
    music_stop(global::music);
    sound_play(sndNightmareDeath);
    sprite_index = sprNightmareDeath;
    if (cleared) return level_reward_create(x, z);
    end_story();
    veil_black(210, 0, 1.0 / 150);
  }

  // --- What he is about to do: only seen

  // How far it has come, from `announced` frames before: 0 until then.
  static double coming(double timer, double announced) { return timer > 0 ? std::max(1 - timer / announced, 0.0) : 0; }

  double cards_turn() const { return debuted ? coming(card_refresh_timer, 24) : 0; }
  bool reaches_for_cards() const { return cards_turn() > 0; }

  void draw_turning_cards() const {
    const double turn = cards_turn();
    world().each<Card>(kind::Card, [&](const Card& card) {
      if (card.image_xscale < 1) return;  // still half behind the end of the belt
      const auto [left, top] = world().view.to_screen(card.x, card.y);
      draw_sprite(sprOmen, static_cast<double>(Omen::Turn), left + card_width / 2, top + card_height / 2,
                  {.xscale = turn, .yscale = turn, .angle = -360 * turn});
    });
  }

  // --- His arms: only seen

  struct Tentacle {
    double phase = random_looks().real(0.5, 1), frame = 0;
  };
  std::array<Tentacle, 6> tentacles_;

  void sway() {
    for (Tentacle& tentacle : tentacles_) {
      tentacle.phase = std::fmod(tentacle.phase + random_looks().real(0.5, 1), 4 * std::numbers::pi);
      tentacle.frame += 0.5;
    }
  }

  // Those that have nothing else to hold grab the player's cards.
  const Card* card_for(int arm) const {
    const Card* card = nullptr;
    int left = arm;
    if (reaches_for_cards())
      world().each<Card>(kind::Card, [&](const Card& next) {
        card = &next;
        return left-- > 0;
      });
    return card;
  }

  // One holds the pointer. When he is weak, two more hold on to both edges of the view.
  void draw_tentacle(const Limb& limb, const LimbPlace& root) const {
    const Tentacle& tentacle = tentacles_[limb.frame];
    const View& view = world().view;
    const double middle_of_view = view.y + view.height / 2, length = sprite_width(sprNightmareTentacle);
    const bool weak = hp < max_hp / 2;
    const auto reach = [&](double to_x, double to_y) {
      draw_sprite(sprNightmareTentacle, tentacle.frame, root.x, root.y,
                  {.xscale = point_distance(root.x, root.y, to_x, to_y) / length,
                   .angle = point_direction(root.x, root.y, to_x, to_y),
                   .alpha = image_alpha});
    };
    const bool after_the_mouse = pulling_mouse && situation().difficulty >= difficulty::normal;
    if (limb.frame == 0 && after_the_mouse) return reach(mouse_x(), mouse_y());
    if (limb.frame == 2 && weak) return reach(view.x + view.width, middle_of_view);
    if (limb.frame == 5 && weak) return reach(view.x, middle_of_view);
    if (const Card* card = card_for(limb.frame)) return reach(card->x + card_width / 2, card->y + card_height);
    const double swing = 15 * std::sin(tentacle.phase / 4) - 7.5;
    draw_sprite(sprNightmareTentacle, tentacle.frame, root.x, root.y,
                {.angle = limb.angle + swing, .alpha = image_alpha});
  }
};

// On which side of him; rounding doesn't count.
double side(double offset) { return equal(offset, 0) ? 0 : sign(offset); }

// Fly out of him and back: with the first one he has arrived.
class DarkParticle : public LevelObject {
 public:
  double side_x = 0, side_y = 0;  // on which side of him
  FIELDS(LevelObject, side_x, side_y)

  void create() override {
    const Instance* boss = NamedKind("Nightmare").first();
    if (boss) side_x = side(x - boss->x), side_y = side(y - boss->y);
  }

  void step() override {
    if (is_paused()) return;
    auto* boss = static_cast<Boss*>(NamedKind("Nightmare").first());
    if (!boss) return remove();
    constexpr double pull = 3;
    const double back = point_direction(x, y, boss->x, boss->y);
    set_components(hspeed() + along_x(pull, back), vspeed() + along_y(pull, back));
    const bool passed = side(x - boss->x) != side_x || side(y - boss->y) != side_y;
    if (!passed && point_distance(x, y, boss->x, boss->y) > 10) return;
    boss->debuted = true;
    remove();
  }
};

}  // namespace

const BossKind nightmare{{"Nightmare", &kind::Boss, make<Nightmare>, {.sprite = sprNightmare}},
                         {.hp = 10000, .cold_resistance = true}};
const Kind dark_particle{"DarkParticle", &kind::LevelObject, make<DarkParticle>, {.sprite = sprDarkParticle}};

// The large saucer over the ship, and a chest that has learned to fly the same way. Half beaten, it hides in the sky
// until the two that guard it are gone. It can't be frightened off: it has to be shot down, and it is heavy.
#include "assets.h"
#include "audio/music.h"
#include "combat/boss.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/figure.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "level/enemy_controller.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "monsters/dark_magic.h"
#include "monsters/kinds.h"
#include "monsters/saucer.h"
#include "projectiles/kinds.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "target_mark.h"
#include "waves/cell_guests.h"
#include "waves/hooks.h"
#include "waves/nightmare_portal.h"

namespace {

struct GiantSaucerRow {
  const char* figure = nullptr;  // none: its sprite, which doesn't flinch
  bool opens_portals = false;
  FirstMatch<double> darkness;  // which it spreads in its second half
  FirstMatch<Stream> victory;   // the music after its crash
};
// row_here() casts the kind of a GiantUFO to this type, so the class may be made only from kinds
// declared as GiantSaucerKind.
struct GiantSaucerKind : BossKind {
  GiantSaucerRow saucer;
};

// One step runs in a fixed order: the base class, light, entrance, then either sinking or the
// fight, and last the place on the field. Two machines run inside the fight. fight_phase leads
// from the first half through the retreat to the second, and dive_stage leads through a dive,
// which holds up bombs, flights and calls. Both live in plain fields listed in FIELDS, so a new
// piece of state belongs there as well.
class GiantUFO : public Boss {
 public:
  // Passed through once and in this order; change_phase() never goes back.
  enum Phase { FirstHalf, Withdraws, Guarded, SecondHalf };

  int trim = 4;
  int window_index = 0;
  int fight_phase = FirstHalf;
  double debut_timer = 320;
  double bomb_timer = 0, fly_timer = 0, summon_timer = 0;
  double call_timer = 30;      // from the smoke of a call to those who are called
  bool call_smokes = false;    // that smoke gathers
  double darkness_timer = 48;  // from the smoke of its second half to the darkness
  bool darkness_smokes = false;

  // Its dive
  enum DiveStage { Gathers, Climbs, Waits, Descends, Sweeps, IsGone };
  double dive_timer = 100;  // to the next one; 0 or below while it lasts
  int dive_stage = Gathers;
  // Counts up while it gathers, but down in Waits and IsGone, so it has to be 0 when a dive
  // begins.
  double dive_wait_timer = 0, dive_speed = 0;
  double last_light = 0;    // strength of the light by which it is last seen
  bool blacks_out = false;  // the field

  double death_timer = 10;
  bool fall_begun = false;
  FIELDS(Boss, trim, window_index, fight_phase, debut_timer, bomb_timer, fly_timer, summon_timer, call_timer,
         call_smokes, darkness_timer, darkness_smokes, dive_timer, dive_stage, dive_wait_timer, dive_speed, last_light,
         blacks_out, death_timer, fall_begun)

  void create() override {
    Boss::create();
    saucer::arrive(*this);
    bomb_timer = random_whole(130, 240);
    fly_timer = random_whole(200, 380);
    summon_timer = random_whole(300, 500);
    sound_play(sndUFO, {.pitch = 0.8, .priority = 10});
  }

  void step() override {
    Boss::step();
    // Before the check for a pause, so that the light and the blacked-out field stay while the
    // game stands still.
    shine();
    if (pausing) return;
    image_index = trim;
    if (row_here().opens_portals) open_portals();
    if (!debuted) make_entrance();
    // sink() calls place() itself, as this return skips the one below.
    if (dead) return sink();
    if (debuted) fight();
    place();
  }

  void pre_draw() override {
    if (dead) show_crash();
    else if (debuted) show_bombs(), show_pulses();
    if (call_smokes && !dead) show_called();
    Boss::pre_draw();
  }

  // Not before its guards have come and gone, whatever hits it.
  bool dies_now() const override { return fight_phase == SecondHalf; }

  void draw() override {
    draw_body(x, y);
    if (!row_here().figure) return;
    // Moves on with every drawn frame, also during a pause, and runs from 0 to 4.
    window_index = (window_index + 1) % 5;
    if (!dead) draw_drops();
  }

 protected:
  void draw_body(double at_x, double at_y) const override {
    const char* name = row_here().figure;
    if (!name) return Boss::draw_body(at_x, at_y);
    Pose pose;
    pose.x = at_x, pose.y = at_y, pose.xscale = image_xscale, pose.yscale = image_yscale;
    pose.tint = tint();
    if (dead) pose.angle = askew();
    pose.picture = [this](const Limb& limb, LimbPicture usual) {
      // The body shows the picture for its trim, and the other limbs share the running window
      // picture.
      return LimbPicture{usual.sprite, static_cast<double>(limb.sprite == sprGiantUFOBody ? trim : window_index)};
    };
    draw_figure(*find_figure(name), pose);
  }

 private:
  static constexpr double hovering = 100;
  static constexpr int called = 4;

  const GiantSaucerRow& row_here() const { return static_cast<const GiantSaucerKind&>(kind()).saucer; }
  void appear_anywhere() {
    const int to_column = random_whole(1, 9), to_row = random_whole(1, last_row());
    saucer::appear_over(*this, to_row, to_column);
  }
  static void hum() { sound_play(sndUFO, {.pitch = random_looks().real(0.6, 0.8), .priority = 10}); }

  // The sign of dive_timer is the whole state: end_dive() makes it positive again, and with that
  // the dive is over.
  bool dives() const { return dive_timer <= 0; }

  // Black lights only cut out of the dark what they fall on: a spot that grows shows where it dives.
  void shine() const {
    if (blacks_out) draw_darkness(level_main()->dark_alpha);  // also where the level has no darkness of its own
    // The light shrinks with the saucer: at scale 0.01 it measures 2.4, and it grows to 240 as the
    // dive comes nearer.
    draw_light(x, y, 240 * image_xscale, 240 * image_xscale, colour::black, 1);
    if (last_light > 0) draw_light(x, y, 960, 960, colour::black, last_light);
  }

  void place() {
    saucer::take_place(*this);
    // After take_place(), so that the shadow fits the size at which the saucer is drawn during a
    // dive.
    shadow.xscale *= image_xscale, shadow.yscale *= image_yscale;
  }

  void make_entrance() {
    const double before = debut_timer;
    debut_timer = alarm_go(debut_timer);
    // On a frame in which the timer doesn't move, the sounds below would otherwise play again,
    // since they go by its exact value.
    if (debut_timer == before) return;
    if (debut_timer == 200 || debut_timer == 140) hum();
    if (debut_timer == 1) play_one(sounds::explosion);
    debuted = debut_timer <= 0;
  }

  // --- The fight

  void fight() {
    count_down();
    // Before the question whether it dives: withdraw() ends a dive, and the rest of this frame has
    // to know.
    change_phase();
    if (dives()) return dive();
    if (bomb_timer <= 0) drop_bombs();
    if (fly_timer <= 0) fly_elsewhere();
    else if (fight_phase == FirstHalf || fight_phase == SecondHalf) saucer::hover(*this, hovering);
    if (summon_timer <= 0) call_saucers();
  }

  // A dive begins only between two flights, and everything else waits for its end.
  void count_down() {
    constexpr double unharmed = 15000;
    constexpr OnLevels never_dives{0.15_lv};
    // At 12000 hp the limit is met from the start, at 18000 only after more than 3000 are lost.
    // Without fly_timer > 0 a dive could begin while fly_off() is still taking it away.
    const bool may_dive = fly_timer > 0 && hp < unharmed && fight_phase != Guarded && !never_dives();
    if (may_dive) dive_timer = alarm_go(dive_timer);
    if (dives()) return;
    bomb_timer = alarm_go(bomb_timer);
    // From the sky it still drops bombs, but the clocks for flights and calls stand still until
    // the guards are gone.
    if (fight_phase == Guarded) return;
    fly_timer = alarm_go(fly_timer);
    summon_timer = alarm_go(summon_timer);
  }

  void drop_bombs() {
    bomb_timer = random_whole(150, 290);
    for (int i = 0; i < 3; ++i) {
      const double aside = random_range(-40, 40), above = random_range(-40, 40);
      Bullet& ball = bullet_create(x + 10 + aside, z, height + 22 + above, kind::VomitusBall, 0, 0, 0, 0, party);
      ball.depth = depth;
      // show_bombs() tells its own balls from those of others by this.
      ball.owner = this;
    }
  }

  void fly_elsewhere() {
    // Until fly_off() reports that it is gone, fly_timer stays at 0 or below and fight() comes
    // back here each frame. Only then is it set anew, shorter below 6000 hp.
    if (!saucer::fly_off(*this)) return;
    appear_anywhere();
    constexpr double restless = 6000;
    fly_timer = hp < restless ? random_whole(100, 180) : random_whole(220, 400);
  }

  void call_saucers() {
    // A call takes many frames. The first raises the smoke, the next ones run call_timer down, and
    // the last brings the saucers and resets all three fields. Until then summon_timer stays run
    // out, which is what leads fight() back here. A dive in between only delays it.
    if (!call_smokes) {
      call_smokes = true;
      if (fight_phase == Guarded) hum();
      else gather_smoke(8);
    }
    call_timer = alarm_go(call_timer);
    if (!alarm_triggered(call_timer)) return;
    sound_play(sndBoon, {.priority = 10});
    summon_timer = random_whole(300, 480);
    call_timer = 30;
    call_smokes = false;
    for (int i = 0; i < called; ++i) call({.colour = random_whole(1, 3)});
  }
  void call(const CellGuest& guest) const {
    auto& saucer = static_cast<Enemy&>(summon_ufo(guest));
    // Both are set, so that the side a saucer came from is the caller's too. is_guarded() relies
    // on party for the guards.
    saucer.party = saucer.original_party = party;
  }
  void gather_smoke(int puffs) const {
    sound_play(sndMagicCharge, {.priority = 10});
    sweep_smoke(*this, {x, y}, puffs);
  }

  // --- What it is about to do: only seen

  static constexpr double bombs_announced = 45;
  // Stays 0 until 45 frames before the bombs, then rises towards 1: with 9 frames left it is 0.8.
  double bombs_coming() const { return debuted && !dives() ? std::max(1 - bomb_timer / bombs_announced, 0.0) : 0; }

  // Below its bombs, those that fall and those that will
  void show_bombs() const {
    constexpr Colour green{176, 214, 60};
    constexpr double puddle = 90;
    bool falls = false;
    world().each<Bullet>(kind::VomitusBall, [&](const Bullet& ball) {
      if (ball.owner != *this) return;
      // One puddle stands for the whole volley, at the first ball found. While any of its balls
      // falls, the next volley isn't announced.
      if (!falls) mark_place(ball.x, ball.ground, puddle, {.colour = green, .omen = Omen::Slime});
      falls = true;
    });
    const double coming = falls ? 0 : bombs_coming();
    if (coming > 0) mark_place(x + 10, ground, puddle, {.colour = green, .coming = 0.9 * coming, .omen = Omen::Slime});
  }
  // The glow of its guards tells when, this tells whom.
  static void show_pulses() {
    world().each<Saucer>(kind::UFOProtector, [](const Saucer& guard) {
      const auto [coming, reach] = guard.next_pulse();
      if (coming <= 0) return;
      const Blast pulse{guard.x, guard.middle(), guard.z, guard.party, reach};
      // The blue pulse is shown on machines of the other side, the red one on monsters of both
      // sides.
      if (guard.trim == Saucer::Blue)
        mark_blown(kind::Machine, pulse, BlastSides::Others,
                   {.colour = {150, 225, 255}, .coming = coming, .omen = Omen::Frost});
      if (guard.trim == Saucer::Red)
        mark_blown(kind::Enemy, pulse, BlastSides::Both,
                   {.colour = {255, 90, 70}, .coming = coming, .omen = Omen::Rage});
    });
  }
  static void mark_blown(const Kind& kind, const Blast& blast, BlastSides sides, const Mark& mark) {
    world().each<Combatant>(kind, [&](const Combatant& other) {
      // The same test of reach for each candidate, made anew every frame, so marks come and go as
      // the guard and the others move.
      if (in_blast(other, blast, sides)) mark_victim(other, mark);
    });
  }

  void draw_drops() const {
    const double grown = bombs_coming();
    // Centred on x + 10, where drop_bombs() lets the balls go. They swell and sink as the moment
    // nears: at 0.5 they hang 8 lower and are half as wide.
    for (const double aside : {-30.0, 10.0, 50.0})
      if (grown > 0)
        draw_sprite(sprVomitusBall, 0, x + aside, y + 42 + 16 * grown, {.xscale = grown, .yscale = 1.3 * grown});
  }

  void show_called() const {
    // Has to equal the value at which call_timer starts, or the mark won't begin at 0.
    constexpr double calling = 30;
    mark_call(x, y, 170, called, {{120, 240, 255}, 1 - call_timer / calling, no_sprite, Omen::Saucer});
  }

  void show_crash() const {
    // Where a crash does no damage, as at difficulty 0, there is nothing to warn of. Otherwise the
    // mark fills as it sinks: at height 25 it stands at 0.75.
    if (above_water || crash_blow.damage[situation().difficulty] <= 0) return;
    const Mark crash{.colour = {255, 110, 50}, .coming = 1 - height / hovering, .omen = Omen::Explosion};
    mark_place(x, ground, crash_blow.radius, crash);
  }

  // --- Half beaten

  void change_phase() {
    const double half = max_hp / 2;
    switch (fight_phase) {
      case FirstHalf:
        if (hp <= half) withdraw();
        break;
      case Withdraws:
        // Grows by a tenth of itself each frame, so the climb starts slowly and needs a height
        // above 0.
        height += height / 10;
        if (height < saucer::sky) break;
        position_init(row_ground(std::clamp(row, 1, last_row())), height);  // a dive may have taken it off the field
        fight_phase = Guarded;
        for (const int guard : {Saucer::Red, Saucer::Blue})  // where everybody sees them
          call({.row = random_whole(2, 4), .kind = CellGuest::Guarding, .colour2 = guard});
        break;
      case Guarded:
        // First asked in the frame after the guards were called. Had they not been created by
        // then, the second half would begin at once.
        if (is_guarded()) break;
        fight_phase = SecondHalf;
        damage_resistance = 0;
        hum();
        break;
      case SecondHalf:
        if (hp <= half) spread_darkness();
    }
    // Undoes whatever damage or healing came in since the last frame. With a max_hp of 12000 it
    // enters the second half at 6001, so the next real hit brings the darkness.
    if (fight_phase == Withdraws || fight_phase == Guarded) hp = half + 1;
  }

  void withdraw() {
    fight_phase = Withdraws;
    damage_resistance = 1;
    hum();
    lift_darkness();
    // The retreat may cut into a dive, so its stage, light and size are put back here. Otherwise
    // it might climb away tiny.
    end_dive(600);
  }

  // Those that somebody has charmed guard it no more.
  bool is_guarded() const {
    // Any guard of its own side counts, also one that another saucer called.
    return world().any<Enemy>(kind::UFOProtector, [&](const Enemy& guard) { return guard.party == party; });
  }

  void spread_darkness() {
    if (!darkness_smokes) gather_smoke(30);
    darkness_smokes = true;
    darkness_timer = alarm_go(darkness_timer);
    if (darkness_timer == 1) sound_play(sndBoon, {.priority = 10});
    // A level without an entry gets 0, and darken() then does nothing. From 0 to 0.5 takes 63
    // frames.
    if (darkness_timer <= 0) darken(0.008, row_here().darkness.find(situation(), 0));
  }

  static void darken(double a_frame, double most) {
    double& dark = level_main()->dark_alpha;
    // Only ever raises the darkness, so a level that is already darker than `most` keeps its own.
    if (dark < most) dark = std::min(dark + a_frame, most);
  }

  // --- The dive: it vanishes upwards, shows itself far away and sweeps over the whole field

  void dive() {
    constexpr double far_away = 130, low = 20, near_edge = 800;
    if (blacks_out) darken(0.05, 1);
    switch (dive_stage) {
      case Gathers: gather(); break;
      case Climbs:
        height += height / 6;
        if (height < saucer::sky) break;
        // Out of sight in the sky, it is made tiny and set to the far edge, so that it seems to
        // come back from a great distance.
        set_scale(0.01);
        x = random_range(372, 772);
        position_init(far_away, height);
        next_stage(40);
        break;
      case Waits:
        if (--dive_wait_timer <= 0) next_stage();
        break;
      case Descends:
        saucer::hover(*this, low);
        // Near enough is taken as there, so the sweep doesn't wait for the exact height.
        if (height > low + 2) break;
        dive_speed = 0.000005;
        next_stage();
        break;
      case Sweeps:
        sweep();
        if (z > near_edge) next_stage(40);
        break;
      case IsGone:
        if (--dive_wait_timer > 0) break;
        // The sweep ended low over the near edge. Put back into the sky, it can come down over its
        // new place as after a flight.
        height = saucer::sky;
        appear_anywhere();
        // The weaker it is, the sooner it dives again: at 5000 hp after 800 frames, at 12000 or
        // more after 1200.
        end_dive(hp < 3000 ? 600 : hp < 6000 ? 800 : hp < 12000 ? 1000 : 1200);
    }
  }
  void next_stage(double wait = 0) {
    // Counts on DiveStage being listed in the order in which the dive runs.
    ++dive_stage;
    dive_wait_timer = wait;
  }
  void end_dive(double rest) {
    dive_timer = rest;
    dive_stage = Gathers;
    dive_wait_timer = 0;
    last_light = 0;
    set_scale(1);
  }
  void lift_darkness() {
    // The exchange makes this work once per blackout, and not at all if this saucer never caused
    // one.
    if (std::exchange(blacks_out, false)) level_main()->dark_alpha = 0.5;
  }
  void set_scale(double scale) { image_xscale = image_yscale = scale; }

  void gather() {
    constexpr double frames = 30, bright = 6, blinding = 9000;
    // 0 marks the first frame of the stage. The light then flares at 1.1 and fades from the sixth
    // frame on, gone well before the 30 are over.
    if (dive_wait_timer == 0) {
      for (int i = 0; i < 5; ++i) sound_play(sndCave, {.priority = 10});
      last_light = 1.1;
      blacks_out = hp <= blinding;
    }
    if (++dive_wait_timer >= bright) last_light = std::max(last_light - 0.1, 0.0);
    if (dive_wait_timer >= frames) next_stage();
  }

  // Ever faster, and larger as it comes nearer.
  void sweep() {
    constexpr double fast = 0.1;
    // From 0.000005 it takes 104 frames to pass 0.1, so it seems to hang far away before it rushes
    // in. Growing by 3.2 percent a frame, it passes half size after 125 frames, which is when the
    // darkness lifts.
    dive_speed *= 1.1;
    set_scale(std::min(image_xscale * 1.032, 1.0));
    if (blacks_out && image_xscale > 0.5) {
      sound_play(sndSmokey, {.priority = 10});
      lift_darkness();
    }
    z += dive_speed > fast ? 2 * dive_speed : dive_speed;
  }

  // --- Its end

  static constexpr saucer::Crash crash_blow{{0, 150, 500, 500}, 300, 280};

  void sink() {
    // Keeps dives() false for the rest of its time.
    dive_timer = 9999;
    last_light = 0;
    double& dark = level_main()->dark_alpha;
    dark = std::max(dark - 0.02, 0.0);
    if (!fall_begun) {
      fall_begun = true;
      burst_explosion(x, y, 120, 24);
      sound_play(sndUFO, {.priority = 10});
    }
    if (height > hovering) saucer::hover(*this, hovering);  // hit on its way: nobody waits for it to sink from the sky
    // One a frame: from hovering height the fall lasts about 100 frames, and show_crash() and
    // askew() read their progress from it.
    height -= 1;
    burn();
    death_timer = alarm_go(death_timer);
    if (alarm_triggered(death_timer)) {
      death_timer = 8;
      burst_explosion(x + random_looks().real(-90, 90), y, 24, 3);  // it is still there, and still in one piece
    }
    place();
    if (height <= 0) crash();
  }

  void crash() {
    saucer::crash(*this, crash_blow);
    // Only on impact, not at death, so the boss doesn't count as beaten while it still falls.
    set_phase(EnemyController::BossIsBeaten);
    music_play(row_here().victory.find(situation(), global::mscMinigame2_));
  }

  // Upright at hovering height and 16 degrees over at the ground, with a sway of up to 2 either
  // way. The min keeps it from leaning the other way higher up.
  double askew() const { return 16 * (1 - std::min(height / hovering, 1.0)) + 2 * std::sin(height); }
  void burn() {
    Particles fire = particles();
    for (const double place : {-70.0, 20.0}) {
      fire.burst(around(x + place, y - 20, 12), global::partFire, 1);
      fire.burst(around(x + place, y - 34, 12), black_smoke(), 1);
    }
  }

  static void open_portals() {
    if (chance(1, 101)) open_nightmare_portals(4);
  }
};

const GiantSaucerKind giant_ufo{
    {{"GiantUFO", &kind::Boss, make<GiantUFO>, {.sprite = sprGiantUFO}},
     {.hp = 12000,
      .changes = {{{.levels = {5.11_lv, 5.15_lv, 5.18_lv}}, {.hp = 18000}}},
      .material = Material::Metal,
      .protection = 0.15}},
    {.figure = "GiantUFO",
     .darkness = {{{.levels = {0.15_lv}}, 0.96}, {{.levels = {5.11_lv, 5.15_lv, 5.18_lv, 15.16_lv}}, 0.5}},
     .victory = {{{.levels = {5.11_lv, 15.16_lv}}, global::mscUFORomance},
                 {{.levels = {5.18_lv}}, global::mscHuanxiangxiang},
                 {{.levels = {15.01_lv}}, global::mscSacrificial},
                 {{.levels = {5.15_lv}}, global::mscUFO}}}};

// Without a figure it is drawn by its sprite and shows no drops before its bombs; the fight is the
// same class and the same code.
const GiantSaucerKind lock_chest{
    {{"LockChest", &kind::Boss, make<GiantUFO>, {.sprite = sprLockChest}},
     {.hp = 12000,
      .changes = {{{.levels = {5.11_lv, 5.17_lv, 5.18_lv}}, {.hp = 18000}}},
      .material = Material::Metal,
      .protection = 0.15}},
    {.opens_portals = true,
     .darkness = {{{.levels = {0.15_lv}}, 0.96}, {{.levels = {5.11_lv, 5.18_lv, 15.16_lv}}, 0.5}},
     .victory = {{{.levels = {15.16_lv}}, global::mscUFORomance},
                 {{.levels = {5.18_lv}}, global::mscHuanxiangxiang},
                 {{.levels = {5.11_lv}}, global::mscFengshenlu},
                 {{.levels = {15.01_lv}}, global::mscSacrificial},
                 {{.levels = {6.11_lv}}, global::mscVododiror3},
                 {{.levels = {6.15_lv}}, global::mscVododirorFinal}}}};

// The kind is a template argument, so each hook gets a plain function that already knows whom to
// summon.
template <const GiantSaucerKind& kind>
void summon(int colour, int row, int column) {
  summon_saucer(kind, {.colour = colour, .row = row, .column = column});
}
// Initialising this constant is what ties the functions to the hooks. The second is tied only if
// the first answer() returns true.
const bool answered =
    hook::summon_giant_saucer.answer(summon<giant_ufo>) && hook::summon_locked_chest.answer(summon<lock_chest>);

}  // namespace

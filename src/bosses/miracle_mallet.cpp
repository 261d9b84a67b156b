// A mallet that grants wishes, and never the player's. It floats over the field from the first wave on, out of reach,
// and makes guests larger or smaller and machines weaker. When the waves are over it comes down to fight. It has two
// lives: in the second one it flickers through seven colours now and then, and grants the wish of the last one.
#include "assets.h"
#include "audio/music.h"
#include "cards/card.h"
#include "cards/kinds.h"
#include "cards/star_rings.h"
#include "cards/tool_slots.h"
#include "combat/boss.h"
#include "combat/bursts.h"
#include "combat/enemy.h"
#include "combat/machine.h"
#include "combat/random_pick.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "last_breath.h"
#include "level/camera.h"
#include "level/effects/field_effects.h"
#include "level/effects/screen_colours.h"
#include "projectiles/kinds.h"
#include "projectiles/lightning.h"
#include "projectiles/meteors.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/wave_controller.h"

namespace {

// Runs a boss with two lives, from its arrival to its last firework. Until the fight, approach
// moves it by the wave number while run_spells already strikes monsters and machines; descend then
// sets debuted, and jump_about, drift_on and stay_in_view take over. An emptied first life goes to
// fall_down, and get_up refills hp until revive is Second, which opens run_ultimate and its
// wishes. The flags tie these together: casting holds back jumps and spells, jumping holds back
// the wishes. Once it is dead, step goes no further than move_looks and run_firework.
constexpr double circle = 2 * std::numbers::pi;

// A flash that swells round the mallet while it gets up again.
class MiracleMalletFlash : public LevelObject {
 public:
  // Width and height grow at rates drawn separately, so hardly two flashes have the same shape.
  // With a growth of 0.5 the scale gains 0.3 a frame.
  double growth_x = random_looks().real(0, 1), growth_y = random_looks().real(0, 1);
  FIELDS(LevelObject, growth_x, growth_y)

  void create() override { image_xscale = image_yscale = 0; }
  void step() override {
    if (is_paused()) return;
    image_xscale += 0.6 * growth_x;
    image_yscale += 0.6 * growth_y;
    fade_by(0.08);
  }
};
const Kind mallet_flash{"MiracleMalletFlash",
                        &kind::LevelObject,
                        make<MiracleMalletFlash>,
                        {.sprite = sprMiracleMalletFlash, .depth = -701}};

// How many a spell strikes, and how long it is to the next one.
struct SpellRow {
  int from_wave, targets, shortest, longest;
};
// Highest wave first, because run_spells takes the first row that the wave reaches: wave 20 misses
// 40 and 24 and gets the row of 16, with 7 targets. The row from 0 must stay last, so that a match
// is found for the early waves too.
constexpr SpellRow spells[] = {
    {40, 14, 300, 450}, {24, 10, 200, 290}, {16, 7, 280, 320}, {7, 5, 350, 440}, {0, 4, 450, 550}};

// How restless it is: frames between two jumps and of the rest after each, pixels a frame along and across the rows.
struct Temper {
  int shortest, longest, rest, slowest, fastest, slowest_across, fastest_across;
};
// The first life is calm throughout; the second is revived above half of max_hp and furious from
// there down, as temper() picks them.
constexpr Temper calm{380, 550, 40, 1, 2, 1, 2}, revived{280, 350, 40, 3, 4, 1, 3}, furious{240, 320, 30, 4, 6, 2, 5};

class MiracleMallet : public Boss {
 public:
  // Bobs and Sways float up and down in end_step, Sways and Descends rock sideways in approach,
  // and only Fights shines as far as light_range.
  enum Stage { Approaches = 1, Bobs, Sways, Descends, Fights };

  int action_type = Approaches;  // the level and its waves set the first ones
  double spell_timer = 530, debut_timer = 240, halo_timer = 5, dot_timer = 8;
  double jump_timer = 200;
  double rest_timer = -1;  // after a jump, until it drifts on
  bool jumping = false;    // from slowing down for it until then
  enum Edge { Neither, Bottom, Top };
  int last_edge = Neither;             // of the view, where it turned
  double falling_speed = 0, spin = 0;  // how fast it falls and spins when it gets up again
  bool flashed = false, flashed_getting_up = false,
       flashed_at_end = false;  // wave 17, getting up and the end have been shown

  int ultimate_timer = 700;                // below 0: so many frames of it are over
  bool casting = false;                    // flickers, or grants a wish
  double colour_timer = 0;                 // to the next colour
  int colours_shown = 0;                   // colours so far: the more, the faster
  double hurt_timer = 3;                   // of the red that a blow leaves
  int charge_left = 0, stronger_left = 0;  // frames that it is still charged, that its spells strike more

  double death_timer = 420, explode_timer = 5;
  int firework_colour = 0, firework_haste = 0;  // the firework's colour, and by how much its bursts come faster
  FIELDS(Boss, action_type, spell_timer, debut_timer, halo_timer, dot_timer, jump_timer, rest_timer, jumping, last_edge,
         falling_speed, spin, flashed, flashed_getting_up, flashed_at_end, ultimate_timer, casting, colour_timer,
         colours_shown, hurt_timer, charge_left, stronger_left, death_timer, explode_timer, firework_colour,
         firework_haste, float_phase, sway_phase, light_range, blink_phase, halo_hue, spark_phase)

  void create() override {
    Boss::create();
    constexpr double out_of_view = 800;
    position_init(y + out_of_view, out_of_view);
    pausable = false;
    weightless = true;
    sound_play(sndStarShardAppear);
    burst(colour::red, 1200, 300);
  }

  void step() override {
    // Refilled before Boss::step looks at it, so that nothing done to it before its debut counts.
    if (!debuted) hp = max_hp;
    Boss::step();
    if (pausing) {  // nobody takes aim in a pause: it goes elsewhere first
      // Brings the next jump to at most 40 frames away, the stretch in which it slows down and
      // fades. A jump under way keeps its own count, and a cast must not be disturbed by one.
      if (!jumping && !casting) jump_timer = std::min(jump_timer, slowing);
      return;
    }
    if (!debuted) row = no_row;
    // Comes before get_up, so the fall begins in the same frame. It also holds while it gets up:
    // if hp runs out then, the fall starts over.
    if (hp <= 0 && revive != Second) fall_down();
    if (revive == GetsUp) get_up();
    move_looks();
    if (dead) return run_firework();
    // Set anew each frame, so the protection ends by itself when a cast is over or stand_still
    // breaks it off.
    damage_resistance = casting ? 0.8 : 0;
    run_charges();
    if (!debuted) approach();
    jump_about();
    // A jump in progress stops the count of ultimate_timer as well, so a cast never begins halfway
    // through one.
    if (revive == Second && !jumping) run_ultimate();
    if (!casting && revive != GetsUp) run_spells();
    if (debuted) stay_in_view();
  }

  // False in the first life and while it gets up, when step answers an empty hp with fall_down.
  bool dies_now() const override { return revive == Second; }

  // The red goes to white in move_looks after three frames. During a cast this wipes out the
  // flickering colour, which grant has to allow for.
  void blow_taken(double amount, DamageType) override {
    if (amount > 0) image_blend = colour::red;
  }

  void end_step() override {
    Boss::end_step();
    if (pausing) return;
    if (action_type == Bobs || action_type == Sways) {
      // Wrapped at a full circle so that the phase stays small; the sine runs on without a break.
      // The mallet rides up to 4 pixels to either side of its height.
      float_phase = std::fmod(float_phase + 0.1 * speed_modifier, circle);
      position_update(4 * std::sin(float_phase));
    }
    shine();
  }

  void draw() override;

 private:
  static constexpr double slowing = 40, fading = 25;  // frames before a jump
  static constexpr double light = 160;

  double float_phase = 0, sway_phase = 0;
  double light_range = light;
  double blink_phase = std::numbers::pi;
  double halo_hue = 0;
  double spark_phase = 0;  // how far its sparks reach while it is charged

  Colour hue() const { return colour_hsv(halo_hue, 255, 255); }
  // Asked anew at each use, so a jump may be timed by one temper and the drift after it by
  // another, if hp crosses the half in between.
  const Temper& temper() const { return revive != Second ? calm : hp > max_hp / 2 ? revived : furious; }

  static ParticleType flying_dot(Colour colour, Range speed) {
    ParticleType dot = global::partDot;
    dot.colours = {colour};
    dot.speed = {speed.from, speed.to};
    dot.direction = {0, 360};
    dot.life = 60;
    return dot;
  }
  // Dots of light fly in all directions, from so far below it.
  void burst(Colour colour, double count, double below = 0) const {
    global::ps_above.burst(x, y + below, flying_dot(colour, {-30, 30}), count * global::ParticleModifier);
  }
  void flash() { world().create(mallet_flash, x, y, -701).image_angle = image_angle; }
  void halo() { world().create(kind::HaloRing, x, y, -701); }

  // --- Before the fight

  void approach() {
    // Without a controller the wave counts as 0.
    auto* waves = static_cast<WaveController*>(enemy_controller());
    const int wave = waves ? static_cast<int>(waves->wave) : 0;
    blink();
    if (wave == 17 && !flashed) announce();
    // Covers a tenth of the remaining way each frame, quick at first and then ever slower: from
    // 800 it goes to 744, then to 693.6.
    if (action_type == Approaches) height -= (height - 240) / 10;
    if (wave == WaveController::BossIsDue) descend(*waves);
    if (action_type == Sways || action_type == Descends) {
      sway_phase = std::fmod(sway_phase + 0.1 * speed_modifier, circle);
      x += std::sin(sway_phase);
    }
  }

  void blink() {  // a spell is near
    const bool near = spell_timer <= 100;
    // Rests at half a circle, where the sine is 0. The blinking therefore starts from full opacity
    // and dims first, without a leap, and repeats about every 21 frames.
    blink_phase = near ? std::fmod(blink_phase + 0.3, circle) : std::numbers::pi;
    image_alpha = near ? 1 + std::sin(blink_phase) : 1;
  }

  void announce() {
    flashed = true;
    sound_play(sndStarShardUse);
    veil_white(45, 1, -7.0 / 300);
  }

  // Called each frame while the boss is due, until debut_timer runs out. That last frame starts
  // the fight for both sides: debuted, action_type and the speeds here, and the wave of the
  // controller.
  void descend(WaveController& waves) {
    action_type = Descends;
    height -= (height - 120) / 50;
    halo_timer = alarm_go(halo_timer);
    if (alarm_triggered(halo_timer)) halo_timer = 10, halo();
    debut_timer = alarm_go(debut_timer);
    if (!alarm_triggered(debut_timer)) return;
    debuted = true;
    action_type = Fights;
    xspeed = zspeed = 1;
    waves.wave = WaveController::BossFights;
    music_play(global::mscReignofLords);
  }

  // --- Drifting and jumping

  void slow_down() { xspeed *= 0.9, zspeed *= 0.9; }

  // One jump runs through jump_timer: from 40 on it slows down, from 25 on it fades by 0.1 a
  // frame, and at the end it changes place. The new, long jump_timer lets it fade in again, while
  // rest_timer holds it almost still until drift_on.
  void jump_about() {
    const bool fights = debuted && revive != GetsUp;
    // Must stand still during a cast. If it reached 40, jumping would be set, and step would no
    // longer call run_ultimate to finish the cast.
    if (fights && !casting) jump_timer = alarm_go(jump_timer);
    if (jump_timer <= slowing) jumping = true, slow_down();
    if (fights && jump_timer > slowing && !casting) image_alpha += 0.1;
    if (jump_timer <= fading) image_alpha -= 0.1;
    if (fights) image_alpha = std::clamp(image_alpha, 0.0, 1.0);
    if (alarm_triggered(jump_timer)) {
      jump(6);
      jump_timer = random_whole(temper().shortest, temper().longest);
      rest_timer = temper().rest;
    }
    rest_timer = timer_go(rest_timer);
    if (alarm_triggered(rest_timer)) drift_on();
  }

  // Lands on a grid of 80 pixels: six places give x from 532 to 932, and z is 272, 352 or 432.
  void jump(int places) {
    x = 532 + 80 * random_whole(0, places - 1);
    z = 272 + 80 * random_whole(0, 2);
  }

  // Ends a jump or a cast. It sets out to the right, up or down by chance, and forgets last_edge,
  // since the edge it last touched may now be far away.
  void drift_on() {
    const Temper& now = temper();
    xspeed = random_whole(now.slowest, now.fastest);
    zspeed = random_whole(now.slowest_across, now.fastest_across) * (random_whole(0, 1) ? 1 : -1);
    last_edge = Neither;
    jumping = false;
    rest_timer = -1;
  }

  // Sideways it is pushed back in and its speed pointed inwards. Up and down it is only turned
  // round, and only when the edge differs from the last one: still being over the bottom in the
  // next frame must not turn it back out.
  void stay_in_view() {
    const View& view = world().view;
    const Box shape = box();
    const double left = view.x - shape.left, right = shape.right - (view.x + view.width);
    if (left > 0) x += left, xspeed = std::abs(xspeed);
    if (right > 0) x -= right, xspeed = -std::abs(xspeed);
    const int edge = shape.bottom > view.y + view.height ? Bottom : shape.top < view.y ? Top : last_edge;
    if (edge != last_edge) last_edge = edge, zspeed = -zspeed;
  }

  // --- Its spells

  void run_spells() {
    spell_timer = alarm_go(spell_timer);
    if (!alarm_triggered(spell_timer)) return;
    const EnemyController* waves = enemy_controller();
    const double wave = waves ? waves->wave : 0;
    const SpellRow& spell = *std::ranges::find_if(spells, [&](const SpellRow& row) { return wave >= row.from_wave; });
    spell_timer = random_whole(spell.shortest, spell.longest);
    // With monsters about, one spell in four goes to the machines; with none, all of them do.
    const bool hexes = !world().exists(kind::Enemy) || random_whole(1, 4) == 1;
    for (int left = spell.targets + (stronger_left > 0 ? 5 : 0); left > 0; --left)
      hexes ? hex_machine() : resize_monster();
    sound_play(sndStarShardUse);
    world().create(kind::StarEffect, x, y, -731);
  }

  void resize_monster() const {
    constexpr double normal = 3;
    // Takes only monsters of its own party that still have the normal size. The mark resized keeps
    // a monster from being changed twice, and the new size is never the normal one.
    Enemy* monster = random_pick<Enemy>(kind::Enemy, [&](const Enemy& one) {
      return !one.spectral && one.party == party && one.size == normal && !one.resized;
    });
    if (!monster) return;
    monster->resized = true;
    monster->size = choose({1, 2, 4, 5});
    mark(*monster);
  }

  static void mark(Instance& target) {
    constexpr int yellow = 1;
    mind_control_burst(target, yellow);
  }

  void hex_machine() const {
    Machine* machine = machine_to_strike(party);
    if (!machine) return;
    machine->shorted = true;
    // The wish for lightning sets charge_left, and while it lasts a machine stays shorted twice as
    // long.
    machine->shorted_timer = charge_left > 0 ? 800 : 400;
    if (machine->electric || machine->fiery) machine->watered = true, machine->watered_timer = 400;
    machine->weakened = 300;
    if (machine->shield) machine->withered = 300;
    mark(*machine);
  }

  // --- The wish of a colour

  struct Wish {
    Colour colour;
    void (MiracleMallet::*grant)();
  };
  static const Wish wishes[7];  // in the order of the firework

  // Any colour but the present one.
  Colour other_colour() const {
    // With white or red as the present colour, all seven are open, as neither belongs to a wish.
    std::vector<Colour> others;
    for (const Wish& wish : wishes)
      if (wish.colour != image_blend) others.push_back(wish.colour);
    return one_of(others);
  }

  // From 0 downwards ultimate_timer is the clock of the cast, and frame counts up from 0 to 390.
  // It fades out, reappears elsewhere at 30, flickers from 55 to 334, flashes the colour at 335,
  // grants it at 350 and drifts on at 390.
  void run_ultimate() {
    if (--ultimate_timer > 0) return;
    constexpr int vanished = 30, flickers = 55, decided = 334, flash = 335, granted = 350, over = 390;
    const int frame = -ultimate_timer;
    if (frame == 0) casting = true, colour_timer = 10, colours_shown = 0;
    slow_down();
    halo_timer = alarm_go(halo_timer);
    // The rings come as fast as the colours change, so both hurry towards the flash.
    if (halo_timer <= 0) halo_timer = quicker(), halo();

    image_alpha = std::clamp(image_alpha + (frame < vanished ? -0.05 : 0.1), 0.0, 1.0);
    if (frame == vanished) {
      jump(5);
      // Overrides the row that jump has just drawn; only its x is left to chance.
      z = 352;  // the middle row
    }
    // The light grows by 3 a frame from 160 to 802 and then waits. After the flash it loses 12 a
    // frame, which brings it back to 160 just before the end.
    if (frame > vanished && frame <= 320 && light_range <= 800) light_range += 3;
    if (frame > flash) light_range = std::max(light_range - 12, light);

    colour_timer -= 1;
    if (frame >= flickers && frame <= decided && colour_timer <= 0) {
      image_blend = other_colour();
      sound_play(sndStarShardUse);
      colour_timer = quicker();
      ++colours_shown;
    }
    if (frame == flash) {
      color_screen_flash(image_blend);
      world().create(kind::StarEffect, x, y, -731);
    }
    if (frame == granted) grant();
    if (frame < over) return;
    image_blend = colour::white;
    casting = false;
    light_range = light;
    ultimate_timer = random_whole(400, 800);
    drift_on();
  }
  // Starts at 10 frames and loses 0.2 with each colour: 8 after ten of them, and 1 from the 45th
  // on.
  double quicker() const { return std::max(10 - 0.2 * colours_shown, 1.0); }

  // A blow since the flash has taken the colour: it grants any wish.
  void grant() {
    // The new colour must be set before the search below: red and white stand in no wish, so the
    // search would end past the last one, and that must not be read.
    if (image_blend == colour::white || image_blend == colour::red) image_blend = other_colour();
    const Wish& wish = *std::ranges::find(wishes, image_blend, &Wish::colour);
    (this->*wish.grant)();
  }

  template <typename Strike>
  static void strike_about(int count, Strike&& strike) {
    // Each strike draws its own spot, so several may fall close together. The 32 is added to the
    // lower coordinate only, which thus runs from 182 to 582.
    for (; count > 0; --count) {
      const double to_x = random_whole(260, 920), to_y = random_whole(150, 550);
      strike(to_x, to_y + 32);
    }
  }
  void call_meteors() {
    strike_about(20, [this](double to_x, double to_z) { drop_meteor(kind::WitherMeteor, to_x, to_z, party); });
  }
  void call_lightning() {
    strike_about(15, [this](double to_x, double to_z) { strike_lightning(to_x, to_z, party); });
    charge_left = 500;
  }
  void enrage() {
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) { monster.enraged = 500; });
    stronger_left = 800;
  }
  void heal() {
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) {
      // Health grows less than its limit: a monster with 200 of 200 goes to 300 of 400. The
      // factors apply to the present values, so a second such wish multiplies them again.
      monster.health_boost = 300;
      monster.own_speed_boost *= 2;
      monster.max_hp *= 2;
      monster.hp *= 1.5;
    });
  }
  void charm_machines() {
    for (int i = 0; i < 6; ++i)
      if (Machine* machine = machine_to_strike(party)) {
        machine->charm_for_good(party);
        mark(*machine);
      }
  }
  void weaken() {
    world().each<Machine>(kind::Machine, [](Machine& machine) {
      // A quarter of the health it has now, not of its full health: a machine with 300 left is
      // dealt 75.
      machine.take_damage(machine.hp / 4);
      machine.weakened = 400;
    });
  }
  void seal_tools_and_cards() {
    seal_tools(1200);
    world().each<Card>(kind::Card, [](Card& card) { card.refreshing = true; });
  }

  void run_charges() {
    if (charge_left > 0) {
      --charge_left;
      // The sparks shrink with its health: reach is about 1 at full health and about 0.69 at half,
      // and swings by 0.07 either way.
      const double reach = 0.375 + 0.625 * hp / max_hp + 0.07 * std::sin(spark_phase);
      spark_phase = std::fmod(spark_phase + std::numbers::pi / 10, circle);
      if (random_looks().chance(global::ParticleModifier * reach, 1))
        particles().burst(around(x, y, 32 * reach), global::partStatic, 1);
    }
    if (stronger_left > 0) {
      --stronger_left;
      ParticleType star = global::partHealthStar;
      star.colours = {colour::orange};
      particles().burst(all_over(box()), star, 1);
    }
  }

  // --- Between its lives

  void stand_still() {
    // Breaks off a cast or a jump at any point. Both flags must fall together with the timers, or
    // the next life would begin in the middle of one.
    casting = jumping = false;
    xspeed = zspeed = 0;
    jump_timer = 200, spell_timer = 300, rest_timer = -1;
  }

  void fall_down() {
    kill_monsters();
    stand_still();
    ultimate_timer = 20;
    slowed = 0;
    // Above 0, or step would call fall_down again in the next frame. From here on hp is also the
    // clock of get_up.
    hp = 1;
    revive = GetsUp;
    falling_speed = spin = 0;
    flashed_getting_up = false;
    image_blend = colour::white;
    play_one(sounds::explosion);
    if (!sound_is_playing(sndMagicExplosion)) sound_play(sndMagicExplosion);
    burst(hue(), 1800);
    shake_view(20, 15);
  }

  // Driven by hp, which gains a 420th of max_hp a frame. The first three marks are fixed amounts
  // of health, so another max_hp shifts their moments: with 8400 it gains 20 a frame, rattles
  // after some 90 frames and rises after some 105.
  void get_up() {
    constexpr double rattles = 1800, rises = 2100, glows = 3000, altitude = 120;
    row = no_row;
    slowed = 0;
    if (hp < rises) {
      light_range = std::max(light_range - 10, 0.0);
      // Hides the rings only: while it gets up, the mallet and its light are drawn at full
      // opacity.
      image_alpha = std::max(image_alpha - 0.1, 0.0);
      // The fall speeds up by 0.4 a frame; from a height of 120 it is down in the 25th.
      height = std::max(height - 0.1 - falling_speed, 0.0);
      falling_speed += 0.4;
      if (height > 0) image_angle += 1;
      if (hp >= rattles && height == 0) {
        sound_play(sndStarShardUse);
        flash();
        // Lifts it one pixel, and the next frame drops it again, so the flash and the sound repeat
        // each frame until hp reaches the mark for rising.
        height = 1;
        shake_view(10);
      }
    } else if (height < altitude) {
      image_angle -= 0.5 + spin;
      spin += 0.2;
      // From 1 to 120 this takes 238 frames, with the spin getting faster all the while; the frame
      // after that sets it upright.
      height = std::min(height + 0.5, altitude);
    } else {
      image_angle = 0;
    }
    if (hp >= glows) light_range += 0.5;
    if (hp >= 0.9 * max_hp) {
      image_alpha = std::min(image_alpha + 0.1, 1.0);
      // The condition around it stays true until the end, so the flag keeps the burst to one.
      if (!flashed_getting_up) {
        flashed_getting_up = true;
        burst(colour::red, 1200);
        flash();
        sound_play(sndStarShardAppear);
      }
    }
    hp += max_hp / 420;
    if (hp < max_hp) return;
    hp = max_hp;
    revive = Second;
    light_range = light;
  }

  // --- Its end

  void run_firework() {
    // Runs each frame once it is dead, so music, monsters and speeds are put down again each time,
    // whatever starts them anew.
    music_stop_all();
    kill_monsters();
    auto* waves = static_cast<WaveController*>(enemy_controller());
    set_phase(EnemyController::BossIsBeaten);
    if (waves) waves->round_over = death_timer > 1;  // no reward before the end
    stand_still();
    if (!flashed_at_end) {
      flashed_at_end = true;
      if (!sound_is_playing(sndMagicExplosion)) sound_play(sndMagicExplosion);
      burst(colour::red, 1800);
    }
    light_range = std::max(light_range - 2, 0.0);

    death_timer = alarm_go(death_timer);
    explode_timer = alarm_go(explode_timer);
    // The last 40 frames stay quiet before the great burst.
    if (explode_timer <= 0 && death_timer >= 40) {
      burst(wishes[firework_colour].colour, 1800);
      play_one(sounds::explosion);
      shake_view(20, 15);
      // After each round of seven colours the pause between bursts shrinks by 4: 20 frames, then
      // 16, then 12.
      if (++firework_colour == std::ssize(wishes)) firework_colour = 0, firework_haste += 4;
      explode_timer = 20 - firework_haste;
    }
    if (alarm_triggered(death_timer)) burst_apart();
  }

  void burst_apart() {
    for (const Wish& wish : wishes) {
      // All seven colours go off in the same frame, and then the mallet removes itself and leaves
      // the shard behind.
      sound_play(sndMagicExplosion);
      burst(wish.colour, 1200, 30);
    }
    shake_view(20, 35);
    veil_white(30, 1, -1.0 / 30);
    world().create(kind::StarShard, x, y + 17, -720).set_speed(0);  // lies there to be taken
    remove();
  }

  // --- Only seen

  StarRings rings_;
  double wobble_phase_ = 0, wobble_ = 0, star_angle_ = 0, star_breath_ = 0;

  void move_looks() {
    halo_hue = std::fmod(halo_hue + 2, 256);
    rings_.turn();
    star_angle_ = std::fmod(star_angle_ + 10, 360);
    star_breath_ = std::fmod(star_breath_ + 0.1, circle);
    wobble_phase_ = std::fmod(wobble_phase_ + std::numbers::pi / 10, circle);
    // Swells and shrinks it by up to 15 percent, once in 20 frames, and only while it fights.
    wobble_ = debuted && revive != GetsUp && !dead ? 0.15 * std::sin(wobble_phase_) : 0;

    const double vanishes = revive == GetsUp ? 1200 : 400;
    // The shadow is a point from a height of 600 up and grows as it comes down: full size at 200,
    // and 1.2 at 120. While it gets up, a third of that.
    shadow.xscale = shadow.yscale = std::max(0.0, (600 - height) / vanishes);
    shadow.alpha = revive == GetsUp ? 1 : image_alpha;

    if (image_blend == colour::red && --hurt_timer <= 0) image_blend = colour::white, hurt_timer = 3;

    // Below 25 it is fading for a jump, and a trail would give its place away.
    if (revive != Second || dead || jump_timer < fading) return;
    dot_timer = alarm_go(dot_timer);
    if (!alarm_triggered(dot_timer)) return;
    dot_timer = 6;
    trail_.set_depth(depth + 1);  // behind it, or nobody would see it for dots
    trail_.burst(x, y, flying_dot(casting ? image_blend : hue(), {1, 3}), 24 * global::ParticleModifier);
  }
  Particles trail_;

  void shine() const {
    if (action_type == Sways) draw_light(x + 4, y, 110, 110, hue(), 1);
    if (action_type != Fights) return;
    draw_light(x + 4, y, light_range, light_range, casting ? image_blend : hue(), revive == GetsUp ? 1 : image_alpha);
  }

  void draw_stars() const {
    if (revive != Second || dead) return;
    // Twice as many pairs once hp is below half.
    const int pairs = hp >= max_hp / 2 ? 6 : 12;
    const Look look{.blend = hue(), .alpha = std::max(image_alpha - 0.3, 0.0)};
    for (int i = 0; i < 2 * pairs; ++i) {
      const bool far = i % 2;
      const double reach = (far ? 2 : 1) * (24 + 8 * std::sin(star_breath_)), up = far ? 16 : 8;
      // The whole-number division gives both stars of a pair the same angle, one twice as far out
      // as the other. Six pairs stand 60 degrees apart; halving the way down below flattens their
      // circle.
      const double at = star_angle_ + 360.0 * (i / 2) / pairs;
      draw_sprite(sprMagicStar, 0, x + along_x(up, image_angle + 90) + along_x(reach, at),
                  y + along_y(up, image_angle + 90) + along_y(reach, at) / 2, look);
    }
  }
};

// run_firework steps through this by index. Neither red nor white may become a wish, since grant
// takes them for a colour lost to a blow.
const MiracleMallet::Wish MiracleMallet::wishes[7] = {{colour::blue, &MiracleMallet::call_lightning},
                                                      {colour::fuchsia, &MiracleMallet::charm_machines},
                                                      {colour::yellow, &MiracleMallet::seal_tools_and_cards},
                                                      {colour::lime, &MiracleMallet::heal},
                                                      {colour::orange, &MiracleMallet::enrage},
                                                      {colour::purple, &MiracleMallet::weaken},
                                                      {colour::black, &MiracleMallet::call_meteors}};

void MiracleMallet::draw() {
  constexpr double white_ring = 2;
  const Colour wish = stain(image_blend);
  // The far half of the rings goes before the mallet and the near half after it, so that they seem
  // to pass round it.
  rings_.draw(StarRings::Far, {x, y}, white_ring, wish, image_alpha);
  draw_sprite(sprite_index, 0, x, y, {1 + wobble_, 1 + wobble_, image_angle, wish, revive == GetsUp ? 1 : image_alpha});
  rings_.draw(StarRings::Near, {x, y}, white_ring, wish, image_alpha);
  draw_stars();
}

}  // namespace

// The second braces are empty, so its settings as a boss, such as hp, keep the defaults of their
// type.
const BossKind miracle_mallet{{"MiracleMallet", &kind::Boss, make<MiracleMallet>, {.sprite = sprMiracleMallet}}, {}};

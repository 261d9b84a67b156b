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
#include "combat/random_pick.h"
#include "combat/weapon.h"
#include "core/countdown.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "last_breath.h"
#include "level/camera.h"
#include "level/field_effects.h"
#include "level/screen_colours.h"
#include "projectiles/kinds.h"
#include "projectiles/lightning.h"
#include "projectiles/meteors.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/wave_controller.h"

namespace {

constexpr double circle = 2 * std::numbers::pi;

// A flash that swells round the mallet while it gets up again.
class MiracleMalletFlash : public LevelObject {
 public:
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
constexpr SpellRow spells[] = {
    {40, 14, 300, 450}, {24, 10, 200, 290}, {16, 7, 280, 320}, {7, 5, 350, 440}, {0, 4, 450, 550}};

// How restless it is: frames between two jumps and of the rest after each, pixels a frame along and across the rows.
struct Temper {
  int shortest, longest, rest, slowest, fastest, slowest_across, fastest_across;
};
constexpr Temper calm{380, 550, 40, 1, 2, 1, 2}, revived{280, 350, 40, 3, 4, 1, 3}, furious{240, 320, 30, 4, 6, 2, 5};

class MiracleMallet : public Boss {
 public:
  enum Stage { Approaches = 1, Bobs, Sways, Descends, Fights };

  int action_type = Approaches;  // the level and its waves set the first ones
  double spell_timer = 530, debut_timer = 240, halo_timer = 5, dot_timer = 8;
  double moving_time = 200;    // to its next jump
  double continue_timer = -1;  // from there until it drifts on
  bool mv = false;             // from slowing down until then
  enum Edge { Neither, Bottom, Top };
  int change = Neither;                                      // of the view, where it turned last
  double hs = 0, spin = 0;                                   // how fast it falls and spins when it gets up again
  bool flashed = false, flashed2 = false, flashed3 = false;  // wave 17, getting up and the end have been shown

  int ultimate_timer = 700;        // below 0: so many frames of it are over
  bool atk = false;                // flickers, or grants a wish
  double clc = 0;                  // to the next colour
  int c_t = 0;                     // colours so far: the more, the faster
  double hurt_timer = 3;           // of the red that a blow leaves
  int electrical = 0, Buffed = 0;  // frames that it is still charged, that its spells strike more

  double death_timer = 420, explode_timer = 5;
  int dturn = 0, dct = 0;  // the firework's colour, and by how much its bursts come faster
  FIELDS(Boss, action_type, spell_timer, debut_timer, halo_timer, dot_timer, moving_time, continue_timer, mv, change,
         hs, spin, flashed, flashed2, flashed3, ultimate_timer, atk, clc, c_t, hurt_timer, electrical, Buffed,
         death_timer, explode_timer, dturn, dct, float_a, move, alpha_range, alp, halo_hue, ring_float)

  void create() override {
    Boss::create();
    constexpr double out_of_view = 800;
    position_init(y + out_of_view, out_of_view);
    pausable = false;
    NoGravity = true;
    sound_play(sndStarShardAppear);
    burst(colour::red, 1200, 300);
  }

  void step() override {
    if (!debuted) HP = maxHP;
    Boss::step();
    if (pausing) {  // nobody takes aim in a pause: it goes elsewhere first
      if (!mv && !atk) moving_time = std::min(moving_time, slowing);
      return;
    }
    if (!debuted) row = no_row;
    if (HP <= 0 && revive != Second) fall_down();
    if (revive == GetsUp) get_up();
    move_looks();
    if (dead) return run_firework();
    damage_resistance = atk ? 0.8 : 0;
    run_charges();
    if (!debuted) approach();
    jump_about();
    if (revive == Second && !mv) run_ultimate();
    if (!atk && revive != GetsUp) run_spells();
    if (debuted) stay_in_view();
  }

  bool dies_now() const override { return revive == Second; }

  void blow_taken(double amount, DamageType) override {
    if (amount > 0) image_blend = colour::red;
  }

  void end_step() override {
    Boss::end_step();
    if (pausing) return;
    if (action_type == Bobs || action_type == Sways) {
      float_a = std::fmod(float_a + 0.1 * speedModifier, circle);
      position_update(4 * std::sin(float_a));
    }
    shine();
  }

  void draw() override;

 private:
  static constexpr double slowing = 40, fading = 25;  // frames before a jump
  static constexpr double light = 160;

  double float_a = 0, move = 0;   // phases of its bobbing and swaying
  double alpha_range = light;     // of the light round it
  double alp = std::numbers::pi;  // phase of its blinking
  double halo_hue = 0;
  double ring_float = 0;  // how far its sparks reach while it is charged

  Colour hue() const { return colour_hsv(halo_hue, 255, 255); }
  const Temper& temper() const { return revive != Second ? calm : HP > maxHP / 2 ? revived : furious; }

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
    auto* waves = static_cast<EnemyCtrl*>(enemy_controller());
    const int wave = waves ? static_cast<int>(waves->wave) : 0;
    blink();
    if (wave == 17 && !flashed) announce();
    if (action_type == Approaches) height -= (height - 240) / 10;
    if (wave == EnemyCtrl::BossIsDue) descend(*waves);
    if (action_type == Sways || action_type == Descends) {
      move = std::fmod(move + 0.1 * speedModifier, circle);
      x += std::sin(move);
    }
  }

  void blink() {  // a spell is near
    const bool near = spell_timer <= 100;
    alp = near ? std::fmod(alp + 0.3, circle) : std::numbers::pi;
    image_alpha = near ? 1 + std::sin(alp) : 1;
  }

  void announce() {
    flashed = true;
    sound_play(sndStarShardUse);
    veil_white(45, 1, -7.0 / 300);
  }

  void descend(EnemyCtrl& waves) {
    action_type = Descends;
    height -= (height - 120) / 50;
    halo_timer = alarm_go(halo_timer);
    if (alarm_triggered(halo_timer)) halo_timer = 10, halo();
    debut_timer = alarm_go(debut_timer);
    if (!alarm_triggered(debut_timer)) return;
    debuted = true;
    action_type = Fights;
    xspeed = zspeed = 1;
    waves.wave = EnemyCtrl::BossFights;
    music_play(global::mscReignofLords);
  }

  // --- Drifting and jumping

  void slow_down() { xspeed *= 0.9, zspeed *= 0.9; }

  void jump_about() {
    const bool fights = debuted && revive != GetsUp;
    if (fights && !atk) moving_time = alarm_go(moving_time);
    if (moving_time <= slowing) mv = true, slow_down();
    if (fights && moving_time > slowing && !atk) image_alpha += 0.1;
    if (moving_time <= fading) image_alpha -= 0.1;
    if (fights) image_alpha = std::clamp(image_alpha, 0.0, 1.0);
    if (alarm_triggered(moving_time)) {
      jump(6);
      moving_time = random_whole(temper().shortest, temper().longest);
      continue_timer = temper().rest;
    }
    continue_timer = timer_go(continue_timer);
    if (alarm_triggered(continue_timer)) drift_on();
  }

  void jump(int places) {
    x = 532 + 80 * random_whole(0, places - 1);
    z = 272 + 80 * random_whole(0, 2);
  }

  void drift_on() {
    const Temper& now = temper();
    xspeed = random_whole(now.slowest, now.fastest);
    zspeed = random_whole(now.slowest_across, now.fastest_across) * (random_whole(0, 1) ? 1 : -1);
    change = Neither;
    mv = false;
    continue_timer = -1;
  }

  void stay_in_view() {
    const View& view = world().view;
    const Box shape = box();
    const double left = view.x - shape.left, right = shape.right - (view.x + view.width);
    if (left > 0) x += left, xspeed = std::abs(xspeed);
    if (right > 0) x -= right, xspeed = -std::abs(xspeed);
    const int edge = shape.bottom > view.y + view.height ? Bottom : shape.top < view.y ? Top : change;
    if (edge != change) change = edge, zspeed = -zspeed;
  }

  // --- Its spells

  void run_spells() {
    spell_timer = alarm_go(spell_timer);
    if (!alarm_triggered(spell_timer)) return;
    const EnemyController* waves = enemy_controller();
    const double wave = waves ? waves->wave : 0;
    const SpellRow& spell = *std::ranges::find_if(spells, [&](const SpellRow& row) { return wave >= row.from_wave; });
    spell_timer = random_whole(spell.shortest, spell.longest);
    const bool hexes = !world().exists(kind::Enemy) || random_whole(1, 4) == 1;
    for (int left = spell.targets + (Buffed > 0 ? 5 : 0); left > 0; --left) hexes ? hex_machine() : resize_monster();
    sound_play(sndStarShardUse);
    world().create(kind::StarEffect, x, y, -731);
  }

  void resize_monster() const {
    constexpr double normal = 3;
    Enemy* monster = random_pick<Enemy>(kind::Enemy, [&](const Enemy& one) {
      return !one.spectral && one.party == party && one.size == normal && !one.size_buffed;
    });
    if (!monster) return;
    monster->size_buffed = true;
    monster->size = choose({1, 2, 4, 5});
    mark(*monster);
  }

  static void mark(Instance& target) {
    constexpr int yellow = 1;
    mind_control_burst(target, yellow);
  }

  void hex_machine() const {
    Weapon* machine = machine_to_strike(party);
    if (!machine) return;
    machine->shorted = true;
    machine->shortCD = electrical > 0 ? 800 : 400;
    if (machine->pro_electricity || machine->pro_fire) machine->watered = true, machine->wateredCD = 400;
    machine->Weak = 300;
    if (machine->shield) machine->Withered = 300;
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
    std::vector<Colour> others;
    for (const Wish& wish : wishes)
      if (wish.colour != image_blend) others.push_back(wish.colour);
    return one_of(others);
  }

  void run_ultimate() {
    if (--ultimate_timer > 0) return;
    constexpr int vanished = 30, flickers = 55, decided = 334, flash = 335, granted = 350, over = 390;
    const int frame = -ultimate_timer;
    if (frame == 0) atk = true, clc = 10, c_t = 0;
    slow_down();
    halo_timer = alarm_go(halo_timer);
    if (halo_timer <= 0) halo_timer = quicker(), halo();

    image_alpha = std::clamp(image_alpha + (frame < vanished ? -0.05 : 0.1), 0.0, 1.0);
    if (frame == vanished) {
      jump(5);
      z = 352;  // the middle row
    }
    if (frame > vanished && frame <= 320 && alpha_range <= 800) alpha_range += 3;
    if (frame > flash) alpha_range = std::max(alpha_range - 12, light);

    clc -= 1;
    if (frame >= flickers && frame <= decided && clc <= 0) {
      image_blend = other_colour();
      sound_play(sndStarShardUse);
      clc = quicker();
      ++c_t;
    }
    if (frame == flash) {
      color_screen_flash(image_blend);
      world().create(kind::StarEffect, x, y, -731);
    }
    if (frame == granted) grant();
    if (frame < over) return;
    image_blend = colour::white;
    atk = false;
    alpha_range = light;
    ultimate_timer = random_whole(400, 800);
    drift_on();
  }
  double quicker() const { return std::max(10 - 0.2 * c_t, 1.0); }

  // A blow since the flash has taken the colour: it grants any wish.
  void grant() {
    if (image_blend == colour::white || image_blend == colour::red) image_blend = other_colour();
    const Wish& wish = *std::ranges::find(wishes, image_blend, &Wish::colour);
    (this->*wish.grant)();
  }

  template <typename Strike>
  static void strike_about(int count, Strike&& strike) {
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
    electrical = 500;
  }
  void enrage() {
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) { monster.Rage = 500; });
    Buffed = 800;
  }
  void heal() {
    world().each<Enemy>(kind::Enemy, [](Enemy& monster) {
      monster.health_boost = 300;
      monster.privateSpeedBoost *= 2;
      monster.maxHP *= 2;
      monster.HP *= 1.5;
    });
  }
  void charm_machines() {
    for (int i = 0; i < 6; ++i)
      if (Weapon* machine = machine_to_strike(party)) {
        machine->charm_for_good(party);
        mark(*machine);
      }
  }
  void weaken() {
    world().each<Weapon>(kind::Weapon, [](Weapon& machine) {
      machine.behurt(machine.HP / 4);
      machine.Weak = 400;
    });
  }
  void seal_tools_and_cards() {
    seal_tools(1200);
    world().each<Card>(kind::Card, [](Card& card) { card.refreshing = true; });
  }

  void run_charges() {
    if (electrical > 0) {
      --electrical;
      const double reach = 0.375 + 0.625 * HP / maxHP + 0.07 * std::sin(ring_float);
      ring_float = std::fmod(ring_float + std::numbers::pi / 10, circle);
      if (random_looks().chance(global::ParticleModifier * reach, 1))
        particles().burst(around(x, y, 32 * reach), global::partStatic, 1);
    }
    if (Buffed > 0) {
      --Buffed;
      ParticleType star = global::partHealthStar;
      star.colours = {colour::orange};
      particles().burst(all_over(box()), star, 1);
    }
  }

  // --- Between its lives

  void stand_still() {
    atk = mv = false;
    xspeed = zspeed = 0;
    moving_time = 200, spell_timer = 300, continue_timer = -1;
  }

  void fall_down() {
    kill_monsters();
    stand_still();
    ultimate_timer = 20;
    Slow = 0;
    HP = 1;
    revive = GetsUp;
    hs = spin = 0;
    flashed2 = false;
    image_blend = colour::white;
    play_one(sounds::explosion);
    if (!sound_is_playing(sndMagicExplosion)) sound_play(sndMagicExplosion);
    burst(hue(), 1800);
    shake_view(20, 15);
  }

  void get_up() {
    constexpr double rattles = 1800, rises = 2100, glows = 3000, altitude = 120;
    row = no_row;
    Slow = 0;
    if (HP < rises) {
      alpha_range = std::max(alpha_range - 10, 0.0);
      image_alpha = std::max(image_alpha - 0.1, 0.0);
      height = std::max(height - 0.1 - hs, 0.0);
      hs += 0.4;
      if (height > 0) image_angle += 1;
      if (HP >= rattles && height == 0) {
        sound_play(sndStarShardUse);
        flash();
        height = 1;
        shake_view(10);
      }
    } else if (height < altitude) {
      image_angle -= 0.5 + spin;
      spin += 0.2;
      height = std::min(height + 0.5, altitude);
    } else {
      image_angle = 0;
    }
    if (HP >= glows) alpha_range += 0.5;
    if (HP >= 0.9 * maxHP) {
      image_alpha = std::min(image_alpha + 0.1, 1.0);
      if (!flashed2) {
        flashed2 = true;
        burst(colour::red, 1200);
        flash();
        sound_play(sndStarShardAppear);
      }
    }
    HP += maxHP / 420;
    if (HP < maxHP) return;
    HP = maxHP;
    revive = Second;
    alpha_range = light;
  }

  // --- Its end

  void run_firework() {
    music_stop_all();
    kill_monsters();
    auto* waves = static_cast<EnemyCtrl*>(enemy_controller());
    set_phase(EnemyController::BossIsBeaten);
    if (waves) waves->dropped = death_timer > 1;  // no reward before the end
    stand_still();
    if (!flashed3) {
      flashed3 = true;
      if (!sound_is_playing(sndMagicExplosion)) sound_play(sndMagicExplosion);
      burst(colour::red, 1800);
    }
    alpha_range = std::max(alpha_range - 2, 0.0);

    death_timer = alarm_go(death_timer);
    explode_timer = alarm_go(explode_timer);
    if (explode_timer <= 0 && death_timer >= 40) {
      burst(wishes[dturn].colour, 1800);
      play_one(sounds::explosion);
      shake_view(20, 15);
      if (++dturn == std::ssize(wishes)) dturn = 0, dct += 4;
      explode_timer = 20 - dct;
    }
    if (alarm_triggered(death_timer)) burst_apart();
  }

  void burst_apart() {
    for (const Wish& wish : wishes) {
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
  double xsca_ = 0, wobble_ = 0, star_angle_ = 0, star_breath_ = 0;

  void move_looks() {
    halo_hue = std::fmod(halo_hue + 2, 256);
    rings_.turn();
    star_angle_ = std::fmod(star_angle_ + 10, 360);
    star_breath_ = std::fmod(star_breath_ + 0.1, circle);
    xsca_ = std::fmod(xsca_ + std::numbers::pi / 10, circle);
    wobble_ = debuted && revive != GetsUp && !dead ? 0.15 * std::sin(xsca_) : 0;

    const double vanishes = revive == GetsUp ? 1200 : 400;
    shadow.xscale = shadow.yscale = std::max(0.0, (600 - height) / vanishes);
    shadow.alpha = revive == GetsUp ? 1 : image_alpha;

    if (image_blend == colour::red && --hurt_timer <= 0) image_blend = colour::white, hurt_timer = 3;

    if (revive != Second || dead || moving_time < fading) return;
    dot_timer = alarm_go(dot_timer);
    if (!alarm_triggered(dot_timer)) return;
    dot_timer = 6;
    trail_.set_depth(depth + 1);  // behind it, or nobody would see it for dots
    trail_.burst(x, y, flying_dot(atk ? image_blend : hue(), {1, 3}), 24 * global::ParticleModifier);
  }
  Particles trail_;

  void shine() const {
    if (action_type == Sways) draw_light(x + 4, y, 110, 110, hue(), 1);
    if (action_type != Fights) return;
    draw_light(x + 4, y, alpha_range, alpha_range, atk ? image_blend : hue(), revive == GetsUp ? 1 : image_alpha);
  }

  void draw_stars() const {
    if (revive != Second || dead) return;
    const int pairs = HP >= maxHP / 2 ? 6 : 12;
    const Look look{.blend = hue(), .alpha = std::max(image_alpha - 0.3, 0.0)};
    for (int i = 0; i < 2 * pairs; ++i) {
      const bool far = i % 2;
      const double reach = (far ? 2 : 1) * (24 + 8 * std::sin(star_breath_)), up = far ? 16 : 8;
      const double at = star_angle_ + 360.0 * (i / 2) / pairs;
      draw_sprite(sprMagicStar, 0, x + along_x(up, image_angle + 90) + along_x(reach, at),
                  y + along_y(up, image_angle + 90) + along_y(reach, at) / 2, look);
    }
  }
};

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
  rings_.draw(StarRings::Far, {x, y}, white_ring, wish, image_alpha);
  draw_sprite(sprite_index, 0, x, y, {1 + wobble_, 1 + wobble_, image_angle, wish, revive == GetsUp ? 1 : image_alpha});
  rings_.draw(StarRings::Near, {x, y}, white_ring, wish, image_alpha);
  draw_stars();
}

}  // namespace

const BossKind miracle_mallet{{"MiracleMallet", &kind::Boss, make<MiracleMallet>, {.sprite = sprMiracleMallet}}, {}};

// Three lords grown together in a doorway: a black skeleton with three heads, each with a victim of its own. Now and
// then all of them agree on a row and run it down.
#include "assets.h"
#include "audio/music.h"
#include "combat/boss.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/figure.h"
#include "core/countdown.h"
#include "core/easing.h"
#include "core/particle_types.h"
#include "last_breath.h"
#include "level/camera.h"
#include "level/course/talk.h"
#include "level/effects/screen_colours.h"
#include "level/level_main.h"
#include "level/level_table.h"
#include "projectiles/charges.h"
#include "projectiles/kinds.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "story_ending.h"
#include "target_mark.h"
#include "waves/wave_controller.h"

namespace {

const SoundSet cries{sndWither1, sndWither2, sndWither3, sndWither4};
const SoundSet staggers{sndBossStagger1, sndBossStagger2, sndBossStagger3, sndBossStagger4};

constexpr double lookout = 840;  // from where he shoots
constexpr int middle_row = 3;
constexpr double forward_down = 225;  // where heads look that have nobody to look at
constexpr Colour onyx{71, 64, 86};

class Wither : public Boss {
 public:
  enum Action { Hover, Charge };
  enum Stage { Approach, Gather, Run, Rest };  // of a charge

  double debut_timer = 300, cry_timer = 100;
  int action = Hover;
  double action_timer = 300;  // to the next charge, or back from it
  int stage = Rest, charging_row = 0, stage_time = 0;
  double charge_from_x = 0, charge_from_z = 0, charging_speed = 0;

  enum Head { Main, Left, Right, Heads };
  std::array<double, Heads> head_direction{forward_down, forward_down, forward_down}, skull_charge{};
  std::array<Ref<Combatant>, Heads> target_enemy;
  double main_head_index = 0;  // how wide its mouth is open

  bool armoured = false;
  bool fall_begun = false, level_clear = false, broken = false;
  double death_timer = 0;
  int shake_time = 0;
  FIELDS(Boss, debut_timer, cry_timer, action, action_timer, stage, charging_row, stage_time, charge_from_x,
         charge_from_z, charging_speed, head_direction, skull_charge, target_enemy, main_head_index, armoured,
         fall_begun, level_clear, broken, death_timer, shake_time)

  void create() override {
    Boss::create();
    for (double& charge : skull_charge) charge = random_range(0, 45);
  }

  void step() override {
    Boss::step();
    position_update();
    if (pausing) return;
    if (!broken) smoke(black_smoke(), -2);
    cry();
    height = std::max(height - 1, 0.0);
    mode = Walking;
    if (!dead) make_entrance();
    if (debuted && !dead) fight();
    if (dead) fall_apart();
    for (double& direction : head_direction) direction = std::fmod(direction + 360, 360);
    if (shake_time > 0) --shake_time;
    armoured = hp <= max_hp / 2 && !dead;
    shadow.xscale = shadow.yscale = std::max((400 - height) / 200, 0.0);
    position_update();
    move_looks();
  }

  bool shot_harms(const Bullet& bullet) const override { return !armoured && Boss::shot_harms(bullet); }

  void pre_draw() override {
    if (debuted && !dead) show_what_comes();
    Boss::pre_draw();
  }

  void draw() override {
    if (broken) return draw_body(x, y);
    if (wears_halo()) draw_halo();
    const double shaken_x = x + shake_x_, shaken_y = y + shake_y_;
    if (armoured) draw_armour(shaken_x, shaken_y, armour_left_, armour_top_);
    draw_body(shaken_x, shaken_y);
    if (armoured) draw_armour(shaken_x, shaken_y, -armour_left_, -armour_top_);
    if (dead) draw_cracks(shaken_x, shaken_y);
  }

 private:
  static const Figure& figure() {
    static const Figure& own = *find_figure("Wither");
    return own;
  }
  static const Limb& limb_of(int head) {
    constexpr size_t limbs[] = {2, 3, 1};  // they are drawn from right to left
    return figure().limbs[limbs[head]];
  }
  double head_x(int head) const { return x + limb_of(head).x; }
  double head_height(int head) const { return height - limb_of(head).y; }
  double centre() const { return y - drawn_height() / 2; }

  void smoke(const ParticleType& type, double count) {
    constexpr Box body{-54, -122, 54, 0};
    smoke_.set_depth(depth + 1);  // behind him: he stays readable
    smoke_.burst(all_over(body.moved(x, y)), type, count);
  }

  void cry() {
    cry_timer = timer_go(cry_timer);
    if (!alarm_triggered(cry_timer)) return;
    cry_timer = 100;
    if (!dead && level_main()->death != LevelMain::MonsterInHouse) play_one_at_a_time(cries);
  }

  void make_entrance() {
    debut_timer = alarm_go(debut_timer);
    if (debuted || !alarm_triggered(debut_timer)) return;
    debuted = true;
    play_one(sounds::explosion);
    sound_play(sndWitherSpawn);
    shake_view(30);
    set_phase(EnemyController::BossFights);
    music_play(global::mscDavirovavurBoss);
  }

  // --- The fight

  void fight() {
    const int difficulty = situation().difficulty;
    action_timer = alarm_go(action_timer);
    if (alarm_triggered(action_timer)) choose_action();
    crush();
    if (difficulty != difficulty::easy) hp = std::min(hp + 1.0 / 3, max_hp);
    if (wears_halo()) hurt_around();
    retaliate();
    if (action == Hover) hover();
    else charge();
  }

  // He runs where the latest machine of the others stands.
  void choose_action() {
    action_timer = 300;
    if (action == Charge) {
      action = Hover;
      return;
    }
    const Machine* latest = nullptr;
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      if (machine.party != party && machine.hp > 0) latest = &machine;
    });
    if (!latest) return;
    action = Charge, stage = Approach;
    charging_row = latest->row;
    stage_time = 0;
    charge_from_x = x, charge_from_z = z;
    main_head_index = 0;
  }

  // Whatever stands in his way, on either side.
  void crush() {
    world().each<Machine>(kind::Machine, [this](Machine& machine) {
      const bool heights_meet = machine.total_height + machine.body_height() >= total_height &&
                                machine.total_height < total_height + body_height();
      if (machine.row != row || std::abs(machine.x - x) > 80 || !heights_meet || machine.hp <= 0) return;
      if (!machine.invincible) {
        machine.take_damage(instant_kill, DeathReason::Ordinary, DamageType::Plain, Body);
        sound_play(sndSmash);
      } else if (action == Charge && stage == Run) {
        stagger();
      }
    });
  }

  void stagger() {
    play_one(staggers);
    rest();
    shake_time = 30;
    ParticleType dark = global::partDot;
    dark.colours = {onyx};
    dark.size = {1, 3};
    dark.speed = {4, 12};
    dark.direction = {0, 360};
    particles().burst(x, centre(), dark, 30);
  }

  void rest() {
    stage = Rest;
    action_timer = 30;
  }

  bool wears_halo() const { return debuted && !dead && situation().difficulty == difficulty::hard; }
  void hurt_around() {
    constexpr OnLevels boss_rush{3.15_lv};
    const double damage = boss_rush() ? 0.3 : 1;
    const Blast halo{x, centre(), z, party, 200};
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (in_blast(other, halo)) other.take_damage(damage, DeathReason::Ordinary, DamageType::Plain, Body);
    });
  }

  // Many blows in a short time are answered by both side heads.
  void retaliate() {
    damage_taken -= 1;
    if (damage_taken <= 100) return;
    damage_taken -= 100;
    for (const int head : {Left, Right}) {
      const double to_x = random_range(260, 1020), to_z = random_range(160, 560);
      fire_wither_skull(head, true, 300, 3, to_x, to_z, 32, random_range(0, 360));
    }
  }

  // Flies where the head looks, and as steeply as if it looked at the target.
  void fire_wither_skull(int head, bool blue, double damage, double speed, double to_x, double to_z, double to_height,
                         double direction) const {
    sound_play(sndWitherShoot);
    const double from_x = head_x(head), from_height = head_height(head);
    const double along = point_distance(from_x, z, to_x, to_z);
    const double up = get_ground_height(to_x, to_z) + to_height - (from_height + get_ground_height(from_x, z));
    const double way = std::hypot(along, up), level_speed = way > 0 ? speed * along / way : speed;
    auto& skull = static_cast<WitherSkull&>(
        bullet_create(from_x, z, from_height, kind::WitherSkull, damage, along_x(level_speed, direction),
                      way > 0 ? speed * up / way : 0, along_y(level_speed, direction), party));
    skull.depth = depth;
    skull.is_blue = blue;
  }

  // --- Hovering before the machines

  void hover() {
    main_head_index = std::max(main_head_index - 0.5, 0.0);
    constexpr double altitude = 80, lift = 7;
    if (!armoured && height < altitude) height += lift;
    mode = Attacking;
    for (int head = Main; head < Heads; ++head) {
      look_for_target(head);
      if (armoured) glide(row_ground(middle_row), 15);
      const Combatant* target = target_enemy[head].get();
      if (!target) {
        turn(head, forward_down);
        continue;
      }
      if (head == Main && !armoured) glide(target->z, 10);
      if (++skull_charge[head] >= full_charge(head)) {
        fire_wither_skull(head, false, 75, 9, target->x, target->z, target->body_height(), head_direction[head]);
        skull_charge[head] = 0;
      }
      turn(head, point_direction(head_x(head), z, target->x, target->z));
    }
  }

  static double full_charge(int head) { return head == Main ? 180 : 120; }

  void look_for_target(int head) {
    Ref<Combatant>& target = target_enemy[head];
    if (target) {
      if (target->party == party || target->hp <= 0) target = nullptr;
      return;
    }
    std::vector<Combatant*> others;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party != party && other.hp > 0) others.push_back(&other);
    });
    if (!others.empty()) target = one_of(others);
  }

  void glide(double to_z, double near) {
    constexpr double pace = 10;
    if (point_distance(x, z, lookout, to_z) <= near) return;
    const double direction = point_direction(x, z, lookout, to_z);
    x += along_x(pace, direction);
    z += along_y(pace, direction);
  }

  void turn(int head, double direction) {
    constexpr double pace = 10;
    double& own = head_direction[head];
    const double left = angle_difference(direction, own);
    own = std::abs(left) < pace ? direction : own + (left > 0 && left < 180 ? pace : -pace);
  }

  // --- Running down a row

  static constexpr double end_of_run = 300;
  static constexpr int gathering = 90;  // frames

  void charge() {
    height = std::max(height - 2, 0.0);
    for (int head = Main; head < Heads; ++head) {
      target_enemy[head] = nullptr;
      turn(head, forward_down);
    }
    if (stage == Approach) approach();
    if (stage == Gather) gather();
    if (stage == Run) run();
  }

  void approach() {
    constexpr int frames = 30;
    constexpr double start = 980;
    ++stage_time;
    x = ease_in_and_out(charge_from_x, start, frames, stage_time);
    z = ease_in_and_out(charge_from_z, row_ground(charging_row), frames, stage_time);
    if (stage_time == frames) stage = Gather, stage_time = 0;
  }

  // A single blow is enough to make the three give way to each other again.
  void gather() {
    main_head_index = std::min(main_head_index + 0.5, 2.0);
    ++stage_time;
    draw_darkness_in();
    if (hurt_flash >= 0) return stagger();
    if (stage_time > gathering) stage = Run, charging_speed = 0;
  }

  void run() {
    x -= ++charging_speed;
    if (x >= end_of_run) return;
    x = end_of_run;
    rest();
  }

  void draw_darkness_in() {
    constexpr int frames = 10;
    for (int i = 0; i < 5; ++i) {
      const double from = random_looks().real(30, 180), direction = random_looks().real(0, 360);
      ParticleType dark = global::partDot;
      dark.colours = {onyx};
      dark.alphas = {0, 1};
      dark.size = {1, 3};
      dark.life = frames;
      dark.speed = from / frames;
      dark.direction = direction + 180;
      particles().burst(x + along_x(from, direction), centre() + along_y(from, direction), dark, 1);
    }
  }

  // --- His end

  void fall_apart() {
    ParticleType chips = global::partCrack;
    chips.colours = {onyx};
    if (!broken) smoke(chips, 3);
    auto* waves = static_cast<WaveController*>(enemy_controller());
    if (!fall_begun) begin_to_fall(waves);
    shake_time = 1;
    death_timer = timer_go(death_timer);
    if (alarm_triggered(death_timer)) level_clear ? burst() : veil_white(ColorScreen::until_stopped, 0, 1.0 / 15);
    if (!level_clear && !broken && death_timer < 0) tell_story();
    set_phase(EnemyController::BossIsBeaten);
    kill_monsters();
    main_head_index = std::fmod(main_head_index + 0.5, 2);
  }

  void begin_to_fall(WaveController* waves) {
    fall_begun = true;
    death_timer = 150;
    main_head_index = 0;
    music_stop_all();
    sound_play(sndWitherDeath);
    constexpr OnLevels rewarded{3.11_lv, 3.15_lv};
    level_clear = !ends_story();
    if (level_clear) {
      if (rewarded()) level_reward_create(x, z);
      return;
    }
    end_story();
    waves->open = false;
    waves->alarm[WaveController::NextWave] = 30;
  }

  void burst() {
    sound_play(sndWitherDeath);
    veil_white(1, 1, 0);
    particles().burst({x - 64, y - drawn_height() - 73, x + 64, y}, global::partWitherFragment, 20);
    remove();
  }

  void tell_story() {
    const ColorScreen* screen = color_screen();
    if (screen && screen->white_alpha < 1) return;
    broken = true;
    sound_play(sndWitherDeath);
    talk_start(3, 11, after_victory);
  }

  // --- Only seen

  static constexpr Colour bony{226, 214, 255}, icy{90, 150, 255};

  void show_what_comes() const {
    if (action == Charge && (stage == Gather || stage == Run)) show_run();
    for (int head = Main; action == Hover && head < Heads; ++head) {
      constexpr double announced = 40;
      const double coming = 1 - (full_charge(head) - skull_charge[head]) / announced;
      const Combatant* target = target_enemy[head].get();
      if (target && coming > 0) mark_victim(*target, {.colour = bony, .coming = 0.5 * coming, .omen = Omen::Skull});
    }
    world().each<WitherSkull>(kind::WitherSkull, [this](const WitherSkull& skull) {
      if (skull.party == party) show_landing(skull);
    });
  }

  // All that stands in his way, and how he will come along it
  void show_run() const {
    const double coming = stage == Run ? 1 : double(stage_time) / gathering;
    const Mark run{.colour = {190, 90, 255}, .coming = coming, .omen = Omen::Skull};
    mark_row(x, end_of_run, z, run);
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      if (machine.row == row && machine.x < x && machine.hp > 0) mark_victim(machine, run);
    });
  }

  // Whom a skull on its way will strike
  void show_landing(const WitherSkull& skull) const {
    constexpr double near = 450, breadth = 32;
    const double pace = std::max(std::hypot(skull.xspeed, skull.zspeed), 0.1), soon = near / pace;
    const Combatant* first = nullptr;
    double frames = soon;
    world().each<Combatant>(kind::Object, [&](const Combatant& other) {
      if (other.party == party || other.hp <= 0) return;
      const double ahead = other.x - skull.x, down = other.z - skull.z;
      const double left = (ahead * skull.xspeed + down * skull.zspeed) / (pace * pace);
      const double beside = std::abs(ahead * skull.zspeed - down * skull.xspeed) / pace;
      const double above = skull.total_height + left * skull.yspeed - other.total_height - other.body_height();
      if (left >= 0 && left < frames && beside < breadth && above < breadth) first = &other, frames = left;
    });
    if (first)
      mark_victim(*first, {.colour = skull.is_blue ? icy : bony, .coming = 1 - frames / soon, .omen = Omen::Skull});
  }

  Particles smoke_;
  double shake_x_ = 0, shake_y_ = 0;
  double armour_phase_x_ = 0, armour_phase_y_ = 0, armour_left_ = 0, armour_top_ = 0;
  std::array<double, 3> halo_angle_{};
  double halo_radius_ = 250;

  void move_looks() {
    const auto shake = [this] { return shake_time > 0 || dead ? random_looks().real(-3, 3) : 0; };
    shake_x_ = shake(), shake_y_ = shake();
    if (armoured) {
      constexpr double full_circle = 2 * std::numbers::pi;
      armour_phase_x_ = std::fmod(armour_phase_x_ + 0.01, full_circle);
      armour_phase_y_ = std::fmod(armour_phase_y_ + 0.02, full_circle);
      armour_left_ = std::fmod(armour_left_ - 3 * std::sin(armour_phase_x_), sprite_width(sprWitherArmor));
      armour_top_ = std::fmod(armour_top_ - 3 * std::sin(armour_phase_y_), sprite_height(sprWitherArmor));
    }
    constexpr double turns[] = {3, 1, -3};
    for (size_t i = 0; i < halo_angle_.size(); ++i) halo_angle_[i] = std::fmod(halo_angle_[i] + turns[i], 360);
    if (--halo_radius_ <= 150) halo_radius_ += 50;
  }

  void draw_body(double at_x, double at_y) const override {
    if (broken) draw_sprite(sprWitherResidue, 0, at_x, at_y);
    else draw_body(at_x, at_y, 1);
  }
  void draw_body(double at_x, double at_y, double scale) const {
    Pose pose;
    pose.x = at_x, pose.y = at_y, pose.xscale = pose.yscale = scale, pose.tint = tint();
    draw_figure(figure(), pose, [&](const Limb& limb, const LimbPlace& place) {
      int head = Main;
      while (&limb != &limb_of(head)) ++head;
      const bool screams = head == Main && dead, gathers = head == Main && main_head_index > 0;
      const double view = wrap(round_even((head_direction[head] - 90) / 45), 8);
      draw_sprite(screams   ? sprWitherMainHeadDead
                  : gathers ? sprWitherMainHeadCharge
                            : limb.sprite,
                  screams || gathers ? main_head_index : view, place.x, place.y,
                  {.xscale = scale * limb.scale, .yscale = scale * limb.scale});
    });
  }

  // A pattern that moves within his outline, a little larger than he is.
  void draw_armour(double at_x, double at_y, double left, double top) const {
    if (!canvas::enabled()) return;
    constexpr double size = 200, feet = 170, larger = 1.1;
    static Surface pattern, hole;
    for (Surface* surface : {&pattern, &hole})
      if (!surface->exists()) *surface = Surface(size, size);
    {
      const DrawInto into(hole);
      clear(colour::black, 1);
      const BlendScope subtract(Blend::Subtract);
      draw_body(size / 2, feet + (larger - 1) * drawn_height() / 2, larger);
    }
    {
      const DrawInto into(pattern);
      clear(colour::black, 0);
      draw_sprite_tiled(sprWitherArmor, 0, left, top, {0, 0, size, size});
      const BlendScope subtract(Blend::Subtract);
      draw_surface(hole, 0, 0);
    }
    draw_surface(pattern, at_x - size / 2, at_y - feet);
  }

  // Light breaks out of him in one place after the other.
  void draw_cracks(double at_x, double at_y) const {
    constexpr struct {
      double left, x, y;
    } cracks[] = {{150, -24, -62}, {100, 20, -40}, {50, 2, -92}};
    for (const auto& crack : cracks)
      if (death_timer <= crack.left) draw_sprite(sprWitherCrackLight, 0, at_x + crack.x, at_y + crack.y);
  }

  void draw_halo() const {
    constexpr double width = 50, strongest = 100;
    for (double inner = halo_radius_; inner > 0; inner -= width) {
      const double off = (inner - strongest) / strongest, alpha = 0.5 * (1 - off * off);
      if (alpha <= 0) continue;
      for (size_t layer = 0; layer < halo_angle_.size(); ++layer)
        for (int quarter = 0; quarter < 4; ++quarter)
          draw_quarter(static_cast<double>(layer), inner, inner + width, halo_angle_[layer] + 90 * quarter, alpha);
    }
  }
  void draw_quarter(double layer, double inner, double outer, double angle, double alpha) const {
    constexpr int pieces = 16;
    std::array<Vertex, 2 * (pieces + 1)> strip;
    for (int i = 0; i <= pieces; ++i) {
      const double along = static_cast<double>(i) / pieces, direction = angle + 90 * along;
      const auto at = static_cast<size_t>(2 * i);
      strip[at] = {x + along_x(outer, direction), centre() + along_y(outer, direction), along, 0, colour::white, alpha};
      strip[at + 1] = {
          x + along_x(inner, direction), centre() + along_y(inner, direction), along, 1, colour::white, alpha};
    }
    draw_strip(sprWitherHalo, layer, strip);
  }
};

}  // namespace

const BossKind wither{{"Wither", &kind::Boss, make<Wither>, {.sprite = sprWither}},
                      {.hp = 9000, .changes = {{{.levels = {3.15_lv}}, {.hp = 11000}}}, .material = Material::Stone}};

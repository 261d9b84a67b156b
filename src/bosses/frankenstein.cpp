// Twelve passengers of one coach, put together in a hurry: the electric giant. He gets up out of a monster that nobody
// has killed in time, and once more, in steel, after his first defeat.
#include "assets.h"
#include "audio/music.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/short_circuit.h"
#include "combat/sound_sets.h"
#include "core/easing.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "frankenstein_actions.h"
#include "last_breath.h"
#include "level/camera.h"
#include "level/enemy_controller.h"
#include "level/field/cell.h"
#include "level/field/water.h"
#include "level/level_table.h"
#include "machinery/kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/rockets.h"
#include "puppet_boss.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "target_mark.h"

namespace {

using namespace frankenstein;

constexpr double head_falls = 90;  // frame of his death
constexpr double head_radius = 21;

ParticleType orange_spark() {
  ParticleType spark = global::partDotGravity;
  spark.colours = {colour::orange};
  spark.size = 0.5;
  spark.speed = {1, 3};
  spark.direction = {0, 360};
  return spark;
}

// Flies off, bounces, rolls to a stop, and bursts.
class FrankHead : public FieldObject {
 public:
  double angle_speed = 7;
  bool lies_still = false;
  double life = 150;
  GroundShadow shadow;
  FIELDS(FieldObject, angle_speed, lies_still, life, shadow)

  void create() override { image_speed = 0; }

  // Launched at -7, the head loses 0.1 of speed and of spin a frame, so both run out after about
  // 70 frames. The rest of its 150 frames it lies where it stopped.
  void step() override {
    if (is_paused()) return;
    if (--life <= 0) return burst();
    xspeed = std::min(xspeed + 0.1, 0.0);
    angle_speed = std::max(angle_speed - 0.1, 0.0);
    image_angle += angle_speed;
    position_set(Altitude::Kept, -head_radius);
    if (!lies_still) yspeed -= 0.5;
    if (height <= 0) bounce();
    shadow.x = x, shadow.y = ground;
  }
  void pre_draw() override { shadow.draw(); }

 private:
  void bounce() {
    height = 0;
    // A fall at -10 comes back as 4. One at -1.5 or slower gives 0.6 at most, and the head stays
    // down: `step` then adds no more gravity, which would start the bouncing again.
    yspeed *= -0.4;
    if (yspeed <= 0.6) lies_still = true, yspeed = 0;
    position_update(-head_radius);
  }
  void burst() {
    burst_explosion(x, y, head_radius, 3);
    remove();
  }
};
const Kind frank_head{"FrankHead", &kind::LevelObject, make<FrankHead>, {.sprite = sprFrankHeadFallen}};

// He lives twice. At 0 hp `fall_down` sets `revive` to GetsUp, `recover` fills his hp and turns it
// to Second, and from then on `dies_now` lets him die. `attack` only starts an action; `move` lets
// it take effect at a set frame, and `fly` or `discharge` carries it on in the steps that follow.
// `take_state` breaks this off when he is shorted or dead.
class Frankenstein : public PuppetBoss {
 public:
  double recovery_timer = short_for;
  bool discharging = false;
  double discharge_reach = 0;  // how far the discharge has come
  bool in_air = false;
  int jump_time = 0;
  double rocket_target_x = 0, rocket_target_ground = 0;
  double explosion_timer = 150;  // from his loss of his head on
  FIELDS(PuppetBoss, recovery_timer, discharging, discharge_reach, in_air, jump_time, rocket_target_x,
         rocket_target_ground, explosion_timer)

  void create() override {
    PuppetBoss::create();
    for (const Puppet::Target& joint : crouch) puppet[joint.value] = joint.to;
    // Reads the leg height that the crouch has just set, so the loop above must run first.
    position_init(y + puppet[Joint::leg_height], 0);
    position_update();
    row = get_row(z);
    alarm[GetUp] = 30;
  }
  // The number isn't looked at, as `GetUp` is the one alarm that is set here.
  void alarm_event(int) override { puppet.play(Awake); }

  void step() override {
    PuppetBoss::step();
    if (pausing) return;
    // `fall_down` leaves him 1 hp, so this doesn't repeat by itself. If he is brought to 0 again
    // while he recovers, he falls again and the recovery starts over.
    if (hp <= 0 && revive != Second) fall_down();
    if (revive == GetsUp) recover();
    // Comes before `move` and `take_state`: in the frame in which he lands, the jump is already
    // let go and a waiting short circuit or death takes hold.
    fly();
    move();
    if (!in_air) take_state();
    const double rest = situation().difficulty == difficulty::easy ? 100 : 50;
    if (clock.due(puppet.playing(Stand), rest, speed_modifier)) attack();
    discharge();
    const bool attacks = puppet.playing(Charge) || puppet.playing(Jump) || puppet.playing(Launch);
    mode = attacks ? Attacking : Walking;
    shadow.x = x - slid();
    // 1.5 on the ground, and about 0.86 at the top of a leap, 255 up.
    shadow.xscale = shadow.yscale = std::max((600 - height) / 400, 0.0);
    crackle();
    look();
    // Last, because it may remove him.
    fall_apart();
  }

  bool dies_now() const override { return revive == Second; }

  void draw() override {
    PuppetBoss::draw();
    if (puppet.playing(Charge) && !shorted) draw_ball_of_lightning();
  }

  void pre_draw() override {
    if (discharging) draw_discharge();
    show_what_comes();
    PuppetBoss::pre_draw();
  }

  // Nobody outlives him.
  void destroy() override {
    PuppetBoss::destroy();
    set_phase(EnemyController::BossIsBeaten);
    global::music_fade = 0;
    burst_all_round();
    kill_monsters();
  }

 private:
  static constexpr double short_for = 240;
  enum GiantAlarm { GetUp = 0 };

  bool has_head() const { return !puppet.playing(Death) || puppet.frame <= head_falls; }
  bool in_steel() const { return material == Material::Metal; }
  double slid() const {  // to one side, as he breaks down
    // The share goes from 0 at frame 90 to 1 at frame 100 and stays there. `pose` and the shadow
    // both take it off, so they move together.
    return has_head() ? 0 : 45 * image_xscale * ease_in(std::min((puppet.frame - head_falls) / 10, 1.0));
  }
  Point left_hand() const { return point_on(Joint::LLarm, -48, 0); }

  // --- His lives

  void fall_down() {
    hp = 1;
    revive = GetsUp;
    shorted = true;
    recovery_timer = short_for;
    kill_monsters();
    play_one(sounds::explosion);
    if (!sound_is_playing(sndPowerOff)) sound_play(sndPowerOff);
    burst_all_round();
    explode({x, middle(), z, party, 80}, 9990);
  }

  // Nothing finds his row meanwhile.
  void recover() {
    slowed = 0;
    row = no_row;
    // With a `max_hp` of 30000 he gains 125 a frame: 192 frames bring him to the 0.8 at which he
    // puts on steel, 240 to the full. That is as long as `recovery_timer` runs if he is on the
    // ground.
    hp = std::min(hp + max_hp / short_for, max_hp);
    if (hp >= 0.8 * max_hp) put_on_steel();
    else spark_from_head();
    if (hp < max_hp) return;
    revive = Second;
    cold_resistance = situation().difficulty == difficulty::hardest;
  }

  void put_on_steel() {
    // `recover` calls this in every frame from 0.8 on; the burst and the sound must come only
    // once.
    if (in_steel()) return;
    material = Material::Metal;
    const Emission body = all_over(box());
    particles().burst(body, global::partFleshPart, 20);
    particles().burst(body, falling_drop(colour::red), 30);
    sound_play(sndVortex);
  }

  // On the ground: what a giant in the air has coming to him waits until he has landed.
  void take_state() {
    // Death goes first and clears `shorted`, or ShortOut would be played over it.
    if (dead) {
      shorted = discharging = false;
      if (!puppet.playing(Death)) puppet.play(Death);
    } else if (!shorted) {
      // Filled up while he is well, so that the next short circuit lasts the full 240 frames
      // again.
      recovery_timer = short_for;
    } else {
      discharging = false;
      if (!puppet.playing(ShortOut)) puppet.play(ShortOut);
      if (--recovery_timer > 0) return;
      shorted = false;
      puppet.play(Awake);
      sound_play(sndPowerOn);
    }
  }

  void fall_apart() {
    if (has_head()) {
      // Kept full while the head is on, so the count starts with the first frame without it.
      explosion_timer = 150;
      return;
    }
    explosion_timer = alarm_go(explosion_timer);
    if (!alarm_triggered(explosion_timer)) return;
    burst_explosion(x, ground, 120);
    remove();
  }

  void lose_head() {
    sound_play(sndPowerOff);
    const LimbPlace neck = place_of(Joint::head);
    burst_explosion(neck.x, neck.y - 2 * head_radius, head_radius, 3);
    auto& head = world().create<FrankHead>(frank_head, neck.x, neck.y, depth);
    // 0 is the head of flesh, 1 that of steel. `create` has set `image_speed` to 0, so it stays at
    // this picture.
    head.image_index = in_steel();
    head.position_init(z, ground - neck.y);
    // Must be negative: `FrankHead::step` cuts the speed off at 0 from above, and a head thrown to
    // the right would stop at once.
    head.xspeed = -7;
  }

  // --- His attacks

  static constexpr double strikes = 22;        // frame in which he lets go of a discharge or a rocket
  static constexpr double target_height = 32;  // of the mark on it, above its foot
  static constexpr double foot = 64;           // what he lands on: two ahead of him, one behind

  void attack() {
    // All three are worked out before `next` chooses, so the rocket's target is looked up even
    // when he does something else. The leap always makes sense, which gives `next` the sure choice
    // it needs. With `order` at 1 and nobody to fire at, it passes on to the leap, and `order`
    // becomes 0.
    switch (clock.next({sees_circuit(), find_rocket_target(), true})) {
      case 0: sound_play(sndTeslaPower); return puppet.play(Charge);
      case 1: return puppet.play(Launch);
      default: return puppet.play(Jump);
    }
  }

  static bool has_circuit(const Machine& machine) { return machine.mechanical && !machine.electric; }

  bool sees_circuit() const {
    return world().any<Machine>(kind::Machine, [&](const Machine& machine) {
      // Only what stands at his place or to the left counts, since the discharge runs that way.
      return machine.row == row && has_circuit(machine) && !machine.invisible && machine.x <= x;
    });
  }

  bool find_rocket_target() {
    bool found = false;
    world().each<Combatant>(kind::Object, [&](const Combatant& other) {
      // Set anew for each one visited, so the search has to stop at the first hit; hence the
      // negated return. The place is kept from here on: the rocket goes where the target stood
      // when the attack was chosen.
      found = other.party != party && !other.invisible;
      if (found) rocket_target_x = other.x, rocket_target_ground = other.z;
      return !found;
    });
    return found;
  }

  void move() {
    // Has to be set before `run`. The charge waits until the discharge has run out, the jump until
    // `land` clears `in_air`. At full speed he takes off at frame 23 and flies for 26 frames, so
    // the action would otherwise be past its frame 30 long before he is down.
    puppet.held =
        (puppet.playing(Charge) && discharging) || (puppet.playing(Jump) && in_air && puppet.frame > launched);
    puppet.run(actions, speed_modifier);
    if (puppet.passes(Awake, 15)) sound_play(sndRoar);
    if (puppet.passes(Charge, strikes)) discharging = true, discharge_reach = x;
    if (puppet.passes(Jump, 23)) take_off();
    if (puppet.passes(Launch, strikes)) launch_rocket();
    if (puppet.passes(Death, head_falls)) lose_head();
    if (puppet.ran(Death)) {
      if (puppet.passes(Death, next_beat(15))) sound_play(sndElectricSpark);
      if (puppet.passes(Death, next_beat(45))) sound_play(sndElectricity);
    }
  }
  // The next multiple of the period: 31 with 15 gives 45. At frame 0 it is 15, not 0, so the first
  // beat doesn't fall on the start.
  double next_beat(double period) const { return std::max(std::ceil(puppet.ran_frame() / period), 1.0) * period; }

  // Up and out of the view; it comes down on the mark.
  void launch_rocket() {
    constexpr double muzzle = 240;
    const double hand = point_on(Joint::RLarm, -48, 0).x;
    auto& rocket = world().create<Rocket>(kind::Rocket, hand, y - muzzle, depth);
    rocket.position_init(z, muzzle);
    rocket.party = party;
    rocket.launch_at(rocket_target_x, rocket_target_ground);
    // Raised by the hill and by 32 more; `show_rockets` adds the 32 again to find the foot.
    const double mark = rocket_target_ground - get_ground_height(rocket_target_x, rocket_target_ground) - target_height;
    rocket.target_mark = world().create(kind::Target, rocket_target_x, mark, -730);
  }

  // --- The leap

  static constexpr double launched = 30;  // the last frame of the jump before he waits for the ground
  static constexpr int flight = 26;       // frames

  void take_off() {
    constexpr double leftmost = 340;
    std::vector<const Cell*> elsewhere;
    world().each<Cell>(kind::Cell, [&](const Cell& cell) {
      // One edge is open and the other closed, so on a border he stands on one cell, the left one.
      const bool below_him = x > cell.x && x <= cell.x + Cell::width;
      if (cell.x >= leftmost && cell.type == Cell::Land && !below_him) elsewhere.push_back(&cell);
    });
    // Set before the list is looked at: with nowhere else to go he still leaps, but is given no
    // new speed.
    in_air = true;
    if (elsewhere.empty()) return;
    const Cell& goal = *one_of(elsewhere);
    // Spreads the way over the whole flight: 260 to go makes 10 a frame.
    xspeed = (goal.x + 64 - x) / flight;
    zspeed = (goal.z - 3 - z) / flight;
  }

  void fly() {
    if (!in_air) return;
    const double t = ++jump_time / 10.0;
    // Highest at frame 13, about 255, and still 20 at frame 25. At frame 26 it would be -20 and is
    // cut to 0, just as `flight` ends. Whoever changes the curve must change `flight` with it.
    height = std::max(400 * t - 156.8 * t * t, 0.0);
    if (jump_time == flight) land();
    position_update();
  }

  void land() {
    position_set_speed(0, 0, 0);
    in_air = false;
    jump_time = 0;
    shake_view(15);
    sound_play(sndThump);
    if (in_steel()) sound_play(sndAnvil);
    bool crushed = false;
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      // Standing at 600 he crushes from 472 to 664. `show_what_comes` announces the same stretch.
      const bool below_him = other.row == row && other.x >= x - 2 * foot && other.x <= x + foot;
      if (!below_him || other.party == party || other.role == Role::Boss) return;
      other.hp = 0;
      crushed |= other.role == Role::Machine;
    });
    if (crushed) sound_play(sndSmash);
  }

  // --- The discharge, which runs along his row

  static constexpr double end_of_discharge = 260;

  void discharge() {
    charge_sound_timer_ = timer_go(charge_sound_timer_, speed_modifier);
    if (!discharging) {
      discharge_reach = x;
      return;
    }
    if (alarm_triggered(charge_sound_timer_)) sound_play(sndTeslaAttack);
    // Below 0 it is set to 1, so that a discharge is heard soon after it starts; at 0, when it has
    // just sounded, the next one follows in 15.
    if (charge_sound_timer_ <= 0) charge_sound_timer_ = charge_sound_timer_ < 0 ? 1 : 15;

    constexpr double pace = 7, reach_in_water = 240;
    discharge_reach -= pace * speed_modifier;
    const double line = ground;
    bool wet = false;
    // The pools come before the machines: whether the front is in water decides how far it reaches
    // in the next loop, there also into other rows.
    world().each<Pool>(kind::Pool, [&](Pool& pool) {
      if (!pool.holds(discharge_reach, z)) return;
      pool.charged = wet = true;
    });
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      const Box body = machine.box();
      const bool struck = machine.row == row && body.left <= discharge_reach && discharge_reach <= body.right;
      if (struck || (wet && point_distance(machine.x, machine.z, discharge_reach, z) <= reach_in_water))
        short_circuit(machine);
    });
    draw_electric_water(discharge_reach, line, reach_in_water, reach_in_water);
    particles().burst(discharge_reach, line, global::partExplosion, 1);
    particles().burst(discharge_reach, line, global::partStatic, 1);
    // From 960 at full speed the front is at 260 after 100 frames and past it in the next.
    // Clearing the flag also lets `move` go on with the held action.
    if (discharge_reach < end_of_discharge) discharging = false;
  }

  void draw_discharge() const {
    const Point hand = left_hand();
    constexpr int glow = 3;  // the same bolt over itself
    for (int layer = 0; layer < 2 * glow; ++layer) {
      const bool inner = layer >= glow;
      // The blue layers come first and the white ones over them. Twice the seed gives the white
      // bolt a path of its own.
      draw_lightning(hand.x, hand.y, discharge_reach, ground, (inner ? 2 : 1) * lightning_seed_, 10,
                     {.width = 3, .colour = inner ? colour::white : colour::blue});
    }
  }

  // --- Only seen and heard

  // The blow that comes, where it will fall
  void show_what_comes() const {
    if (dead || shorted) return;
    if (puppet.playing(Charge)) show_shock({.colour = {96, 200, 255}, .coming = charged(), .omen = Omen::Lightning});
    show_rockets({.colour = {255, 120, 50}, .omen = Omen::Explosion});
    if (!in_air) return;
    const int left = flight - jump_time;
    // The middle of the crushed stretch, from 128 ahead to 64 behind, lies 32 ahead of him, and
    // half its width is 96. The frames left times his speed give the place of landing.
    mark_place(x + left * xspeed - foot / 2, ground + left * zspeed, 1.5 * foot,
               {.colour = {255, 215, 94}, .coming = double(jump_time) / flight, .omen = Omen::Boot});
  }
  double charged() const { return discharging ? 1 : puppet.frame / strikes; }

  void show_shock(const Mark& mark) const {
    // Once the discharge runs, only the part of the row that it hasn't reached yet is marked.
    const double from = discharging ? discharge_reach : x - foot;
    mark_row(from, end_of_discharge, z, mark);
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      const bool feels_it = has_circuit(machine) || machine.is(kind::TNT);  // a bomb is charged
      if (feels_it && machine.row == row && machine.x <= from && !machine.shorted) mark_victim(machine, mark);
    });
  }

  // The warning grows in stages: up to 0.4 while he takes aim, 0.6 while the rocket is `flying`,
  // then 1. `mark` is a copy because each place sets its own share.
  void show_rockets(Mark mark) const {
    if (puppet.playing(Launch) && puppet.frame <= strikes) {
      mark.coming = 0.4 * puppet.frame / strikes;
      const double hill = get_ground_height(rocket_target_x, rocket_target_ground);
      mark_place(rocket_target_x, rocket_target_ground - hill, 80, mark);
    }
    world().each<Rocket>(kind::Rocket, [&](const Rocket& rocket) {
      if (rocket.party != party || !rocket.target_mark) return;
      mark.coming = rocket.flying ? 0.6 : 1;
      mark_place(rocket.target_x, rocket.target_mark->y + target_height, rocket.range, mark);
    });
  }

  double charge_sound_timer_ = -1;
  int64_t lightning_seed_ = 0;
  double blink_ = 0;
  bool eyes_glow_ = false;

  void burst_all_round() const {
    constexpr double radius = 280;
    const Emission disc = within(x, middle(), radius);
    for (const ParticleType* type : {&global::partExplosion, &global::partStatic, &global::partSmoke})
      global::ps_above.burst(disc, *type, 500 * global::ParticleModifier);
    shake_view(20, 15);
  }

  void spark_from_head() {
    const LimbPlace head = place_of(Joint::head);
    particles().burst(head.x, head.y, orange_spark(), 5);
  }

  // Grows in his hand until it leaves that, then is fed by it.
  void draw_ball_of_lightning() const {
    const Point hand = left_hand();
    // At frame 11 of 22 he is half charged, and the ball has 0.65 of its full size.
    const double size = 0.3 + 0.7 * charged(), turn = static_cast<double>(lightning_seed_ % 360);
    draw_sprite(sprLight, 0, hand.x, hand.y, {.xscale = 1.4 * size, .yscale = 1.4 * size, .blend = colour::aqua});
    draw_sprite(sprLightningRing, turn, hand.x, hand.y,
                {.xscale = size, .yscale = size, .angle = turn, .blend = {190, 240, 255}});
  }

  void crackle() {
    // One new seed a frame serves both the bolt and the ball. In a pause `step` returns before
    // this, so their shape stands still.
    lightning_seed_ = random_looks().whole(-65535, 65535);
    const double middle = place_of(Joint::body).x, neck = place_of(Joint::head).y;
    const Emission body{middle - 40, dead ? neck : neck - 40, middle + 40, ground};
    particles().burst(body, global::partStatic, dead || shorted ? 5 : 1);
    if (puppet.ran(Death)) spark_from_head();
    if (!puppet.ran(Charge) || puppet.frame > 23) return;
    for (const Point at : {left_hand(), point_on(Joint::head, 0, -32)}) {
      particles().burst(at.x, at.y, global::partStatic, 5);
      draw_light(at.x, at.y, 40, 40, colour::aqua, 1);
    }
  }

  // Two short blinks and a long one.
  void look() {
    blink_ = std::fmod(blink_ + speed_modifier, 500);
    const auto shut = [this](double from, double to) { return blink_ >= from && blink_ <= to; };
    // Dying, the eyes flicker at even odds; shorted out, they are dark; otherwise only the blinks
    // shut them, in a round of 500 frames at full speed.
    eyes_glow_ = puppet.playing(Death) ? random_looks().whole(0, 1) == 1
                                       : !puppet.playing(ShortOut) && !shut(60, 62) && !shut(70, 72) && !shut(100, 110);
    eyes_glow_ &= has_head();
    if (!eyes_glow_) return;
    for (const double ahead : {-20, -11}) {
      const Point eye = point_on(Joint::head, ahead, -21);
      draw_light(eye.x, eye.y, 10, 10, colour::aqua, 1);
    }
  }

 protected:
  Pose pose() const override {
    Pose pose = PuppetBoss::pose();
    pose.sink(upright - puppet[Joint::leg_height]);
    pose.x -= slid();
    return pose;
  }

  LimbPicture picture_of(const Limb& limb, LimbPicture usual) const override {
    // The fallen head is an instance of its own by then, and he would have two.
    if (limb.joint == Joint::head && !has_head()) return {no_sprite, 0};
    if (limb.joint == Joint::RLarm && puppet.playing(Launch))
      usual.sprite = puppet.frame > strikes ? sprFrankLowerArmEmpty : sprFrankLowerArmRocket;
    return {usual.sprite, in_steel() ? 1.0 : 0.0};
  }

  void draw_own_limb(const Limb& limb, const LimbPlace& place) const override {
    // Drawn only while `look` has the eyes glowing, in the picture for flesh or steel, and turned
    // with the limb.
    if (eyes_glow_) draw_sprite(limb.sprite, in_steel(), place.x, place.y, {image_xscale, image_yscale, place.turn});
  }
};

}  // namespace

const BossKind frankenstein_kind{
    {"Frankenstein", &kind::Boss, make<Frankenstein>, {.sprite = sprFrankImage}},
    {.hp = 27500,
     .changes = {{{.levels = {1.15_lv}}, {.hp = 35000}},
                 {{.levels = {14.17_lv}}, {.hp = 30000}},
                 {{.from_difficulty = difficulty::normal, .to_difficulty = difficulty::normal}, {.times = 0.8}},
                 {{.from_difficulty = difficulty::hardest}, {.times = 1.2}}}}};

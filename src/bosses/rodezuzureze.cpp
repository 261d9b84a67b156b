// The moat's lifeguard, too shy to talk to strangers. She hoses down her whole row, and lets water carry her up to drop
// in on a machine anywhere.
#include "assets.h"
#include "castle_boss.h"
#include "combat/factories.h"
#include "combat/machine.h"
#include "core/layers.h"
#include "core/particle_types.h"
#include "level/course/talk.h"
#include "level/field/water_column.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "target_mark.h"

namespace {

constexpr double stream_pace = 27;  // of all her water, in pixels a frame

// Whatever it comes up under breaks. While it carries somebody it goes on rising.
class WaterColumn : public RisingColumn {
 public:
  int party = 0;
  Ref<Combatant> rider;
  FIELDS(RisingColumn, party, rider)

 protected:
  const Matter& matter() const override {
    static const Matter water{sprWaterColumnMiddle, sprWaterColumnEnd, 40, sndWaterGun};
    return water;
  }
  void strike() override {
    if (harmless()) return;
    world().each<Machine>(kind::Machine, [this](Machine& machine) {
      if (machine.party != party && machine.row == row && reaches(machine)) machine.hp = 0;
    });
  }
  bool falls() const override { return !harmless() && (!rider || rider->hp <= 0); }

 private:
  static constexpr OnLevels harmless{6.10_lv};  // a fountain there, for good
};
const Kind water_column{"WaterColumn", &kind::LevelObject, make<WaterColumn>};

enum Action { Stand, Move, Shoot, Fly, Land, Faint, Wake };

std::vector<Puppet::Target> all(double tilt, double body, double head, double tail, double Rarm, double Larm) {
  return {{Joint::tilt, tilt}, {Joint::body, body}, {Joint::head, head},
          {Joint::tail, tail}, {Joint::Rarm, Rarm}, {Joint::Larm, Larm}};
}

constexpr auto In = Easing::In, Out = Easing::Out, InAndOut = Easing::InAndOut, Linear = Easing::Linear;
constexpr double jet_from = 43, jet_to = 100;

// In the order of `Action`
const Puppet::Action actions[] = {
    {{{0, 30, InAndOut, all(0, 10, -10, 30, 80, 80)}, {31, 60, InAndOut, all(0, 0, 0, 0, 90, 90)}}, Puppet::Loop},
    {{{0, 10, Linear, all(5, 10, -10, 25, 60, 110)}, {11, 20, In, all(0, 0, 0, -5, 110, 60)}}, Puppet::Loop},
    {{{0, 10, Out, all(10, 0, 0, 15, 100, 100)},
      {11, 40, InAndOut, all(0, -10, -15, 15, -120, -120)},
      {41, jet_from, Linear, all(0, 0, 0, -15, 0, 0)}},
     Puppet::Return,
     jet_to},
    {{{0, 10, Out, all(-10, -10, -10, 15, -100, -100)}}, Puppet::Return, 100},
    {{{0, 3, Out, all(0, 30, -15, 30, 40, 40)}, {4, 33, InAndOut, all(0, 0, 0, 0, 90, 90)}}, Puppet::Return},
    {{{0, 10, Out, all(-15, -15, -20, 10, 60, 60)},
      {11, 20, In, all(0, 65, 0, 0, -60, -60)},
      {21, 23, In, all(0, 60, 0, 0, -70, -70)},
      {24, 30, In, all(0, 65, 0, 0, -60, -60)}}},
    {{{30, 60, In, all(0, 30, -20, 0, 20, 20)}, {60, 75, Out, all(0, 0, 0, 0, 90, 90)}}},
};

class Rodezuzureze : public CastleBoss {
 public:
  double target_x = 0, target_z = 0;     // where she is walking
  Ref<WaterColumn> column;               // that carries her
  double water_x = 0, water_length = 0;  // the jet: its near end, and how far it reaches from there
  FIELDS(CastleBoss, target_x, target_z, column, water_x, water_length)

  void create() override {
    CastleBoss::create();
    for (const Puppet::Target& joint : actions[Fly].spans[0].targets) puppet[joint.value] = joint.to;
    puppet.play(Stand);
    clock.rest_left = 90;
    target_x = water_x = x, target_z = z;
    spout();
  }

  void step() override {
    CastleBoss::step();
    if (pausing) return sound_stop(hiss_);
    end_fight();
    if (column && !dead) yspeed = stream_pace;
    else if (fall() && !dead) puppet.play(Land);
    run_jet();
    act();
    boil();
    mode = puppet.playing(Shoot) || puppet.playing(Fly) || puppet.playing(Land) ? Attacking : Walking;
    cast_shadow(x, 600);
    constexpr double broad = 1.5;
    shadow.xscale *= broad, shadow.yscale *= broad;
  }

  void clean_up() override {
    CastleBoss::clean_up();
    sound_stop(hiss_);
  }

  void pre_draw() override {
    if (canvas::enabled() && !dead) show_what_comes();
    CastleBoss::pre_draw();
  }

  void draw() override {
    CastleBoss::draw();
    if (const Machine* machine = machine_below()) draw_foam(*machine);
  }

 protected:
  LimbPicture picture_of(const Limb& limb, LimbPicture usual) const override {
    const bool limp = puppet.playing(Faint) ? puppet.frame > 15 : puppet.playing(Wake) && puppet.frame < 60;
    if (limb.joint == Joint::tail) usual.frame = limp;
    if (limb.joint == Joint::head) usual.frame = puppet.playing(Faint);
    return usual;
  }

  void draw_own_limb(const Limb&, const LimbPlace&) const override {
    const ShaderScope untinted(Shader::None);  // only she is hurt, not the water
    if (winds_up()) draw_handful();
    if (water_length <= 0) return;
    constexpr double hands = 30, thick = 20, foam_above = 6;
    const double from = water_x - hands, to = std::min(water_x - water_length + 10, from);
    const double top = y - jet_height - thick / 2;
    draw_sprite_tiled(sprWaterGunMiddle, 0, from - water_position_, top, {to, top, from, top + thick});
    draw_sprite_part(sprWaterGunEnd, 0, {0, 0, 20, 32}, to - 20, top - foam_above);
  }

 private:
  static constexpr double jet_height = 38, out_of_sight = 1600;

  static bool hardest() { return situation().difficulty == difficulty::hardest; }

  bool is_against(const Machine& machine) const { return machine.party != party; }

  // --- What she does

  void act() {
    puppet.run(actions, speed_modifier);
    if (puppet.ran(Move)) walk();
    if (puppet.passes(Fly, 5)) {
      column = &spout();
      column->rider = this;
    }
    if (puppet.playing(Fly) && height >= out_of_sight) drop_in();
    if (puppet.passes(Wake, 105)) {
      talk_join("raiko", 1, -1);
      talk_join("rodezuzureze", 0, 1);
    }
    if (awake && !puppet.playing(Wake)) puppet.play(Wake);
    if (dead && !awake && !puppet.playing(Faint)) puppet.play(Faint);
    if (dead) xspeed = zspeed = 0;

    const bool rests = puppet.playing(Stand) && !dead;
    if (clock.due(rests, hardest() ? 30 : 50, speed_modifier)) attack();
  }

  void attack() {
    constexpr Action attacks[] = {Shoot, Fly, Move};
    puppet.play(attacks[clock.next({sees_machine_ahead(), latest_machine() != nullptr, true})]);
    if (puppet.playing(Move)) choose_place();
  }

  bool sees_machine_ahead() const {
    constexpr double near = 20;
    return world().any<Machine>(kind::Machine, [&](const Machine& machine) {
      return is_against(machine) && machine.row == row && machine.x <= x - near;
    });
  }

  const Machine* latest_machine() const {
    const Machine* latest = nullptr;
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      if (is_against(machine)) latest = &machine;
    });
    return latest;
  }

  // --- On foot, so to speak

  void choose_place() {
    std::vector<Point> places;
    for (int column_of_field = 0; column_of_field <= 8; ++column_of_field)
      for (int row_of_field = 1; row_of_field <= 5; ++row_of_field) {
        const Point place{300 + 80.0 * column_of_field, row_ground(row_of_field)};
        const double way = point_distance(x, z, place.x, place.y);
        if (way >= 40 && way <= 120) places.push_back(place);
      }
    const Point chosen = places.empty() ? Point{x, z} : one_of(places);
    target_x = chosen.x, target_z = chosen.y;
  }

  void walk() {
    const double pace = speed_modifier;
    if (point_distance(x, z, target_x, target_z) > pace) return move_towards(target_x, target_z, pace);
    xspeed = zspeed = 0;
    puppet.play(Stand);
  }

  // --- On columns of water

  // Under her: without a rider it only throws her up.
  WaterColumn& spout() {
    auto& water = world().create<WaterColumn>(water_column, x + 10, z);
    water.position_init(z, height);
    water.party = party;
    sound_play(sndLaunch);
    yspeed = stream_pace;
    return water;
  }

  void drop_in() {
    if (column) column->rider = nullptr;
    column = nullptr;
    if (const Machine* machine = latest_machine()) {
      x = machine->x, z = machine->z;
    } else {
      x = 432 + 80.0 * random_whole(0, 8);
      z = row_ground(random_whole(1, 5));
    }
    height = 1;
    position_update();
    puppet.play(Stand);
    spout();
  }

  // --- The jet

  void run_jet() {
    water_position_ = (water_position_ + 13) % sprite_width(sprWaterGunMiddle);
    if (puppet.playing(Shoot) && puppet.frame >= jet_from && puppet.frame <= jet_to) {
      water_x = x;
      water_length += stream_pace;
    } else {
      water_x -= stream_pace;
      water_length -= stream_pace;
    }
    if (water_length > 0) {
      hit();
    } else {
      water_x = x;
      water_length = 0;
    }
    if (water_length <= 0 || dead) sound_stop(hiss_);
    else if (!sound_is_playing(hiss_)) hiss_ = sound_play(sndWaterGun, {.loop = true});
  }

  struct Jet {
    double tip;
    bool stopped;
    Machine* machine;  // that it soaks
  };
  // It ends at the first machine in its way, or where the ground rises before it.
  Jet jet_to_reach(double wanted, double from) const {
    constexpr double shortest = 10;
    const double line = y - jet_height, near = from - shortest;
    Jet jet{std::min(wanted, near), false, nullptr};
    world().each<Machine>(kind::Machine, [&](Machine& machine) {
      const Box shape = machine.box();
      if (!is_against(machine) || machine.row != row || !shape.touches_line(jet.tip, line, from, line)) return;
      jet = {std::min(shape.right, near), true, &machine};
    });
    for (; jet.tip < near && get_ground_height(jet.tip, z) > total_height + jet_height; ++jet.tip)
      jet.stopped = true, jet.machine = nullptr;
    return jet;
  }

  void hit() {
    const Jet jet = jet_to_reach(water_x - water_length, water_x);
    if (jet.machine) soak(*jet.machine);
    if (!jet.stopped) return;
    water_length = water_x - jet.tip;
    burst_foam(particles(), jet.tip, y - jet_height, 20);
  }

  static void soak(Machine& machine) {
    constexpr double dries_in = 600;
    machine.watered_timer = dries_in;
    if (hardest()) machine.take_damage(30, DeathReason::Ordinary, DamageType::Fire);
  }

  // --- What tells of them

  static constexpr Colour watery{95, 215, 255};

  bool winds_up() const { return puppet.playing(Shoot) && puppet.frame < jet_from; }

  void show_what_comes() const {
    if (winds_up()) {
      constexpr double house = 260;
      const Mark mark{.colour = watery, .coming = puppet.frame / jet_from, .omen = Omen::Water};
      const Jet jet = jet_to_reach(house, x);
      mark_row(x - 40, jet.tip, z, mark);
      if (jet.machine) mark_victim(*jet.machine, mark);
    }
    if (const Machine* machine = machine_below())
      mark_place(machine->x, machine->ground - 8, 44, {watery, rising(), sprVortex, Omen::Water});
  }

  // Where she will come up, the ground begins to boil.
  const Machine* machine_below() const {
    return puppet.playing(Fly) && !dead && rising() > 0 ? latest_machine() : nullptr;
  }
  double rising() const { return (height - 300) / (out_of_sight - 300); }
  // The head of the column already looks out of it.
  void draw_foam(const Machine& machine) const {
    const double out = 34 * rising(), breadth = sprite_width(sprWaterColumnEnd);
    draw_sprite_part(sprWaterColumnEnd, 0, {0, 0, breadth, out}, machine.x - breadth / 2, machine.ground - out);
  }
  void boil() const {
    const Machine* machine = machine_below();
    if (!machine) return;
    ParticleType drop = global::partDotOutlineGravity;
    drop.colours = {watery};
    drop.size = {0.8, 1.6};
    drop.direction = {80, 100};
    drop.speed = {3, 5 + 4 * rising()};
    drop.life = {12, 22};
    const double line = machine->ground;
    global::ps_above.burst({machine->x - 32, line - 10, machine->x + 32, line + 4}, drop, 1 + 2 * rising());
  }

  // What she is about to throw whirls over her hands.
  void draw_handful() const {
    constexpr double hand = -38, full = 15;
    const Point right = point_on(Joint::Rarm, hand, 0), left = point_on(Joint::Larm, hand, 0);
    const double radius = full * std::clamp(puppet.frame / 30, 0.1, 1.0);
    const double x = (right.x + left.x) / 2, y = (right.y + left.y) / 2;
    draw_circle(x, y, radius + 2, {.colour = {43, 36, 48}});
    draw_circle(x, y, radius, {.colour = watery});
    draw_sprite(sprVortex, 0, x, y, {radius / 120, radius / 120, -20 * puppet.frame});
  }

  int water_position_ = 0;  // of the jet's picture, which runs to the left
  Playing hiss_ = 0;
};

const BossKind rodezuzureze{
    {"Rodezuzureze", &kind::Boss, make<Rodezuzureze>, {.sprite = sprRodezuzurezeFigure}},
    {.hp = 12000, .changes = {{{.levels = {3.15_lv}}, {.hp = 15000}}}, .cold_resistance = true, .aquatic = true}};

}  // namespace

// She got no letter, and turned the castle upside down to shake hers out. Whatever is thrown at her, she turns round:
// machines, gravity, and herself when she jumps.
#include "assets.h"
#include "castle_boss.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "combat/machine_painter.h"
#include "combat/random_pick.h"
#include "core/field_names.h"
#include "core/layers.h"
#include "core/progress.h"
#include "level/effects/dark_smoke.h"
#include "level/kinds.h"
#include "level/level_table.h"
#include "machinery/kinds.h"
#include "monsters/beasts/reverse_satellite.h"
#include "monsters/dark_magic.h"
#include "monsters/kinds.h"
#include "projectiles/kinds.h"
#include "projectiles/psychic_sphere.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "target_mark.h"
#include "zuraz_moves.h"

namespace {

using namespace zuraz_moves;

constexpr int middle_row = 3;

class Zuraz : public CastleBoss {
 public:
  bool levitated = false;  // something lifts her
  double start_x = 0, start_z = 0, target_x = 0, target_z = 0;
  int motion_frame = 0;  // of the flight from there to there
  bool shows_back = false;
  bool heir_left = false;
  FIELDS(CastleBoss, levitated, start_x, start_z, target_x, target_z, motion_frame, shows_back, heir_left)

  // From above the view, head down, in the middle of a jump
  void create() override {
    CastleBoss::create();
    const double line = row_ground(middle_row);
    position_init(line, line - y);
    start_x = x, start_z = z;
    for (const Puppet::Target& target : flying) puppet[target.value] = target.to;
    puppet[tilt] = 180;
    puppet.play(Jump);
    puppet.frame = 21;
    clock.order = Upthrow - Jump;
  }

  void step() override {
    CastleBoss::step();
    stand_on_legs();
    if (pausing) return;
    end_fight();
    dead ? leave_heir() : break_charms();
    puppet.held = false;
    fly();
    if (!dead) turn_over();
    else if (!puppet.playing(Faint)) puppet.play(Faint);
    puppet.held = puppet.playing(Jump) && height > 0;
    puppet.run(moves, speed_modifier);
    act();
    constexpr double rest = 90;
    if (clock.due(puppet.playing(Stand), rest, speed_modifier)) choose_move();
    mode = puppet.playing(Upthrow) || puppet.playing(Reverse) || puppet.playing(Downthrow) ? Attacking : Walking;
    const double lean = std::sin(puppet[tilt] * degrees);
    cast_shadow(x + 15 * lean, 400, std::abs(lean));
    stand_on_legs();
  }

  void pre_draw() override {
    if (canvas::enabled() && !dead) mark_what_comes();
    CastleBoss::pre_draw();
  }

  void draw() override {
    CastleBoss::draw();
    if (canvas::enabled() && !dead) draw_what_comes();
  }

 private:
  // --- What she does

  void choose_move() {
    bool finds_machine = false;
    world().each<Machine>(kind::Machine, [&](const Machine& machine) { return !(finds_machine = may_turn(machine)); });
    constexpr Move cycle[] = {Jump, Upthrow, Reverse, Downthrow};
    puppet.play(cycle[clock.next({true, true, finds_machine, world().exists(kind::ReverseSatellite)})]);
    start_x = x, start_z = z;
  }

  void act() {
    if (puppet.ran(Jump)) {
      if (const double frame = puppet.ran_frame(); frame > 10) shows_back = frame > 69;
    } else if (!dead) {
      shows_back = true;
    }
    if (puppet.passes(Jump, 20)) levitated = true;
    if (puppet.passes(Upthrow, 20)) sound_play(sndMagicCharge);
    if (puppet.ran(Upthrow) && puppet.ran_frame() >= 20 && puppet.ran_frame() <= 30) sweep_smoke(*this, {x, y}, 3);
    if (puppet.passes(Upthrow, 50)) raise_satellites(), lift_glowstone();
    if (puppet.passes(Reverse, 1)) send_spheres();
    if (puppet.passes(Downthrow, 10)) strike_satellites();
    if (puppet.ran(Faint) && puppet.ran_frame() <= 10) slide();
  }

  static constexpr Point satellite_places[] = {{200, 300}, {1000, 300}, {200, 900}, {1000, 900},
                                               {600, -80}, {800, -200}, {800, 500}};
  void raise_satellites() const {
    constexpr double right_edge = 1000;
    for (const Point& place : satellite_places) {
      Enemy& satellite = *enemy_create(place.x, place.y, MonsterId::ReverseSatellite, party);
      if (place.x >= right_edge) satellite.basic_xspeed *= -1;  // into the field, not out of it
    }
  }
  static void strike_satellites() {
    world().each<Enemy>(kind::ReverseSatellite, [](Enemy& satellite) {
      satellite.take_damage(1800, DeathReason::Ordinary, DamageType::Plain, Body);
    });
  }

  // Rather one that stands in the way of her own
  void lift_glowstone() const {
    auto* stone = random_pick<Machine>(
        kind::Glowstone, [this](const Machine& stone) { return !stone.spectral && stone.party == party; });
    if (!stone) stone = random_pick<Machine>(kind::Glowstone, [](const Machine&) { return true; });
    if (stone) stone->levitated = true;
  }

  bool may_turn(const Machine& machine) const {
    return !machine.loyal && !machine.charmed && !machine.spectral && machine.party != party;
  }

  // The latest machines first. Where there are fewer of them than spheres, the last one gets the rest.
  void send_spheres() {
    size_t others = 0;
    std::vector<const Machine*> victims;
    world().each<Combatant>(kind::Object,
                            [&](const Combatant& other) { others += other.party != party && !other.charmed; });
    world().each<Machine>(kind::Machine, [&](const Machine& machine) {
      if (may_turn(machine)) victims.push_back(&machine);
    });
    if (victims.empty()) return;
    constexpr Point hands[] = {{0, -45}, {-45, -15}, {45, -15}, {0, -45}, {0, -45}};
    const size_t spheres = std::min(others, situation().difficulty == difficulty::hard ? std::size(hands) : 1);
    for (size_t i = 0; i < spheres; ++i) {
      const Machine& victim = *victims[i < victims.size() ? victims.size() - 1 - i : 0];
      const double from_y = y + hands[i].y * image_yscale;
      auto& sphere = static_cast<PsychicSphere&>(
          bullet_create(x + hands[i].x, z, ground - from_y, kind::PsychicSphere, 1, 0, 0, 0, party));
      sphere.can_strike = true;
      sphere.owner = this;
      sphere.depth = depth - 1;
      sphere.basic_xscale = sphere.image_xscale = image_xscale;
      sphere.basic_yscale = sphere.image_yscale = image_yscale;
      sphere.aim_x = victim.x, sphere.aim_y = victim.total_height, sphere.aim_z = victim.z;
    }
  }

  // --- Her jumps

  void fly() {
    const bool airborne = height > 1;
    if (levitated) {
      yspeed += 2;
      levitated = height <= 200;
    }
    if (!levitated) fall();
    if (!airborne) motion_frame = 0;
    else if (puppet.playing(Jump)) travel();
  }

  void travel() {
    constexpr int way = 50;
    if (motion_frame == 0) choose_place();
    motion_frame = std::min(motion_frame + 1, way);
    x = ease_in_and_out(start_x, target_x, way, motion_frame);
    z = ease_in_and_out(start_z, target_z, way, motion_frame);
  }

  void choose_place() {
    const bool on_ship = global::level.chapter() == 5;  // only the deck's middle is safe
    target_x = column_x(random_whole(1, 9));
    target_z = row_ground(static_cast<int>(on_ship ? random_whole(2, 4) : random_whole(1, last_row())));
  }

  // Head down while she rises
  void turn_over() {
    const double to = yspeed > 0 ? 180 : 0, left = to - puppet[tilt];
    puppet[tilt] += std::clamp(left, -std::abs(yspeed), std::abs(yspeed));
  }

  void slide() {
    const double from_middle = puppet.ran_frame() - 5;
    x += facing() * (0.3 * from_middle * from_middle - 7.5);
  }

  // --- What is hers stays hers

  void break_charms() const {
    world().each<Combatant>(kind::Object, [this](Combatant& other) {
      if (other.original_party != party) return;
      if (other.charmed) {
        sound_play(sndMindClear, {.priority = 10});
        puff_out(other);
      }
      other.charmed = false;
      other.controller = nullptr;
      other.charm_breakable = true;
      other.party = other.charmer_party = party;
    });
  }
  static void puff_out(const Combatant& freed) {
    for (int i = 0; i < 30; ++i) {
      auto& puff = world().create<DarkSmoke>(kind::DarkSmoke, freed.x, freed.middle());
      puff.type = DarkSmoke::FliesOut;
      puff.radius = random_looks().real(5, 15);
      puff.angle = random_looks().real(0, 360);
    }
  }

  // One of her casters falls from the sky after her. Where the fight is harder he can do it, and turns the glowstones
  // round before he begins.
  void leave_heir() {
    if (std::exchange(heir_left, true)) return;
    sound_play(sndMiss);
    world().create(kind::MissEffect, x, y);
    constexpr OnLevels alone{5.10_lv}, angry{3.14_lv, 3.15_lv, 5.14_lv, 6.23_lv};
    if (alone()) return;
    const bool harder = angry();
    Enemy& heir =
        *enemy_create(900, row_ground(middle_row), harder ? MonsterId::AngryReverser : MonsterId::Reverser, party);
    heir.position_init(heir.z, 800);
    if (!harder) return;
    heir.fall_resistance = 114514;
    heir.basic_xspeed = -1.1;
    heir.hp = heir.max_hp = 3000;
    set_field(heir, "attack_timer", 25.0);
    world().each<Machine>(kind::Glowstone, [](Machine& stone) { stone.levitated = true; });
  }

  // --- What tells of it

  static constexpr Colour magic{205, 120, 255}, fiery{255, 150, 50};

  bool raises() const { return puppet.playing(Upthrow) && puppet.frame < 50; }

  template <typename Show>
  void each_sphere(Show show) const {
    world().each<PsychicSphere>(kind::PsychicSphere, [&](const PsychicSphere& sphere) {
      const double coming = 1 - sphere.move_timer / 60;
      if (sphere.owner == *this) show(sphere, Mark{.colour = magic, .coming = coming, .omen = Omen::Turn});
    });
  }

  void mark_what_comes() const {
    if (raises() && !world().exists(kind::ReverseSatellite)) mark_turning_view(*this, puppet.frame / 50);
    if (raises())
      world().each<Machine>(kind::Glowstone, [this](const Machine& stone) {  // one of them flies away
        mark_victim(stone, {magic, puppet.frame / 50});
      });
    if (puppet.playing(Downthrow))
      world().each<Enemy>(kind::ReverseSatellite, [this](const Enemy& satellite) {
        const double coming = satellite.dead ? 1 - satellite.height / 160 : puppet.frame / 20;
        mark_place(satellite.x, satellite.ground, satellite_blast(), {fiery, coming});
      });
    each_sphere([](const PsychicSphere& sphere, const Mark& mark) {
      const double ground_there = sphere.aim_z - get_ground_height(sphere.aim_x, sphere.aim_z);
      mark_turn(sphere.aim_x, ground_there - 8, 46, mark);
    });
  }

  void draw_what_comes() const {
    if (raises())
      for (const Point& place : satellite_places)  // not there yet, but nearly
        draw_sprite(sprReverseSatellite, 0, place.x, place.y - get_ground_height(place.x, place.y) - 80,
                    {.blend = magic, .alpha = 0.9 * puppet.frame / 50});
    if (raises())
      world().each<Machine>(kind::Glowstone, [this](const Machine& stone) {
        draw_way({stone.x, stone.y - 36}, {stone.x, stone.y - 160}, {magic, puppet.frame / 50});
      });
    if (puppet.playing(Downthrow))
      world().each<Enemy>(kind::ReverseSatellite, [](const Enemy& satellite) {
        draw_way({satellite.x, satellite.y + 30}, {satellite.x, satellite.ground - 20}, {fiery});
        draw_sprite(sprOmen, double(Omen::Explosion), satellite.x, satellite.ground, {0.7, 0.7});
      });
    each_sphere([](const PsychicSphere& sphere, const Mark& mark) {
      draw_way({sphere.x, sphere.y}, {sphere.aim_x, sphere.aim_z - sphere.aim_y - 32}, mark);
      world().each<Machine>(kind::Machine, [&](const Machine& machine) {
        if (machine.x == sphere.aim_x && machine.z == sphere.aim_z) draw_turned(machine, mark.coming);
      });
    });
  }

  // What she makes of it already shows through: the same machine, looking the other way.
  static void draw_turned(const Machine& machine, double coming) {
    constexpr int size = 160;
    const Surface picture(size, size);
    {
      const DrawInto into(picture);
      MachinePainter shape(machine, size / 2.0, size / 2.0);
      machine.compose(shape);
    }
    if (!global::lightSurface.exists()) return;
    const DrawInto into(global::lightSurface);  // it shines through whatever stands before it
    const auto show = [&](double alpha) {
      draw_surface(picture, machine.x + size / 2.0, machine.y - size / 2.0, {.xscale = -1, .alpha = alpha});
    };
    show(coming);
    const ShaderScope magenta(shdrPureColor, {255, 0, 255});
    show(0.6 * coming);
  }

  // --- Her picture: it turns about the hips, which lie the longer leg's height above her feet

  double leg_height() const {
    constexpr Point bone{5, 27};
    const double root = puppet[tilt], right = root + puppet[RUleg], left = root + puppet[LUleg];
    return std::max(leg_reach(right, right + puppet[RLleg], bone), leg_reach(left, left + puppet[LLleg], bone));
  }
  void stand_on_legs() { position_update(-leg_height()); }

  Pose pose() const override {
    Pose pose = CastleBoss::pose();
    pose.y -= 15 * pose.yscale;
    for (const Joint thigh : {RUleg, LUleg}) pose[thigh] -= pose[body];  // they don't bend with her back
    return pose;
  }

  LimbPicture picture_of(const Limb&, LimbPicture usual) const override {
    if (usual.sprite == sprZurazBody) usual.frame = shows_back;
    if (usual.sprite == sprZurazHead) usual.frame = dead;
    return usual;
  }
};

}  // namespace

const BossKind zuraz{{"Zuraz", &kind::Boss, make<Zuraz>, {.sprite = sprZurazBoss}},
                     {.hp = 9966,
                      .changes = {{{.levels = {3.15_lv, 15.13_lv, 15.15_lv}}, {.hp = 11000}},
                                  {{.levels = {3.14_lv, 5.14_lv, 6.23_lv, 14.19_lv}}, {.hp = 20002}}}}};

// The head waiter. A dish that gets cold makes a wolf of him, who runs between the tables until he has calmed down.
#include "assets.h"
#include "castle_boss.h"
#include "combat/factories.h"
#include "combat/field.h"
#include "dozudor_moves.h"
#include "level/course/talk.h"
#include "level/level_table.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/sound.h"
#include "runtime/world.h"
#include "target_mark.h"
#include "trail.h"

namespace {

using namespace dozudor_moves;

constexpr double wolf = 6;          // `transform_index` of the whole change
constexpr double wolf_middle = 32;  // above the ground, as in the shape of his picture

// The share of the way that he still has to run is covered in every frame.
const FirstMatch<double> haste{{{.to_difficulty = difficulty::easy}, 1.0 / 10},
                               {{.levels = {4.15_lv}}, 1.0 / 7},
                               {{.to_difficulty = difficulty::normal}, 1.0 / 7},
                               {{.to_difficulty = difficulty::hard}, 1.0 / 3},
                               {{}, 1.0 / 2}};
constexpr int further_charges[] = {0, 2, 4, 5};  // by difficulty

constexpr Colour wolf_blue{70, 110, 230};
TrailSurface blue_shadows{wolf_blue, 0.4, 16};

class Dozudor : public CastleBoss {
 public:
  bool charging = true, ready_to_charge = false;
  double charging_x = 0, charging_z = 0;
  int charges_left = 0;           // once he has arrived there
  double transform_index = wolf;  // 0: human
  int gallop_frame = 0;
  FIELDS(CastleBoss, charging, ready_to_charge, charging_x, charging_z, charges_left, transform_index, gallop_frame)

  void create() override {
    CastleBoss::create();
    constexpr double entrance = 300;
    charging_x = x - entrance, charging_z = z;
    puppet[RUarm] = -25, puppet[LUarm] = 25, puppet[RLarm] = puppet[LLarm] = -50;
    puppet[leg_height] = standing;
    sound_play(sndDozudorWolf);
  }

  void step() override {
    CastleBoss::step();
    if (pausing) return;
    gallop_frame = (gallop_frame + 1) % sprite_frames(sprChargingDozudor);
    end_fight();
    if (fall() && !dead) xspeed = zspeed = 0;
    if (dead) lie_down();
    puppet.run(moves, speed_modifier);
    if (puppet.passes(WakeRight, 135)) join_talk(1);
    if (puppet.passes(WakeLeft, 135)) join_talk(-1);
    if (puppet.ran(TransformIn) && !puppet.playing(TransformIn) && !dead) get_ready();
    charging ? charge() : change_form();
    if (transform_index > 0) puppet[leg_height] = standing - 3 * transform_index;
    sprite_index = charging ? sprChargingDozudor : sprDozudorBoss;
    constexpr double rest = 90;
    if (clock.due(puppet.playing(Stand) && !charging, rest)) puppet.play(TransformIn);
    mode = charging || puppet.playing(TransformIn) || puppet.playing(TransformOut) ? Attacking : Walking;
    const double lean = std::sin(puppet[tilt] * degrees);
    cast_shadow(x - drawn_height() / 2 * lean * image_xscale, 400, std::abs(lean));
  }

  void pre_draw() override {
    if (!pausing) trail_.follow(x, y - wolf_middle);
    if (charging) trail_.paint(blue_shadows, sprChargingDozudor, gallop_frame, wolf_look());
    if ((ready_to_charge || charging) && !dead) show_way();
    else if (wildness() > 0) mark_change(x, ground, y - 124, {wolf_blue, wildness(), no_sprite, Omen::Wolf});
    CastleBoss::pre_draw();
  }

  void draw() override {
    if (!canvas::enabled()) return;
    blue_shadows.show();
    draw_wolf_in_him();
    charging ? draw_body(x, y) : CastleBoss::draw();
  }

 private:
  void draw_body(double at_x, double at_y) const override {
    if (!charging) return CastleBoss::draw_body(at_x, at_y);
    const ShaderScope shader(shdrEnemy, tint());
    draw_sprite(sprChargingDozudor, gallop_frame, at_x, at_y - wolf_middle, wolf_look());
  }

  // --- The wolf

  void get_ready() {
    ready_to_charge = true;
    charges_left = further_charges[situation().difficulty];
    choose_target(220);
  }

  // Far enough away to be worth the run. The last one leads into the middle of a row: where he rests he can be shot.
  void choose_target(int leftmost) {
    constexpr int width = 600, highest = 160, lowest = 560;
    constexpr double shortest = 300;
    do {
      charging_x = random_whole(leftmost, leftmost + width);
      charging_z = charges_left > 0 ? random_whole(highest, lowest) : row_ground(random_whole(1, last_row()));
    } while (point_distance(x, z, charging_x, charging_z) < shortest);
    sound_play(sndDozudorWolf);
  }

  void charge() {
    const double way = point_distance(x, z, charging_x, charging_z);
    const double speed = way * haste.find(situation(), 1) * speed_modifier;
    move_towards(charging_x, charging_z, speed);
    run_down(2 * speed);
    constexpr double there = 1;
    if (way > there) return;
    if (charges_left > 0) {
      --charges_left;
      choose_target(420);
    } else {
      charging = false;
      puppet.play(TransformOut);
    }
  }

  void run_down(double damage) {
    constexpr double leap = 14;  // he runs over what is low
    const Box wolf_box = box().moved(0, -leap);
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party != party && other.row == row && !other.dead && wolf_box.touches(other.box()))
        other.take_damage(damage);
    });
  }

  void change_form() {
    xspeed *= 6.0 / 7, zspeed *= 6.0 / 7;
    transform_index = std::clamp(transform_index + (ready_to_charge ? speed_modifier : -speed_modifier), 0.0, wolf);
    if (!ready_to_charge || transform_index < wolf) return;
    ready_to_charge = false;
    charging = true;
  }

  // --- His end

  void lie_down() {
    if (charging) end_run();
    charging = ready_to_charge = false;
    if (puppet.action < FaintRight) puppet.play(xspeed >= 0 ? FaintRight : FaintLeft);
    if (!awake) return;
    if (puppet.playing(FaintRight)) puppet.play(WakeRight);
    if (puppet.playing(FaintLeft)) puppet.play(WakeLeft);
  }

  // However fast he is, he slides no further than he was running: not out of the field.
  void end_run() {
    constexpr double slide = 6;  // times his speed, until `change_form` has stopped him
    const double way = point_distance(x, z, charging_x, charging_z);
    move_towards(charging_x, charging_z, std::min(std::hypot(xspeed, zspeed), way / slide));
  }

  static void join_talk(int side) { talk_join("dozudor", 2, side); }

  // --- Only seen

  Trail trail_;

  // The picture runs to the left. Turned further than upright it is turned over.
  Look wolf_look() const {
    const double turn = angle_difference(point_direction(x, z, charging_x, charging_z), 180);
    return {.yscale = std::abs(turn) > 90 ? -1.0 : 1.0, .angle = turn, .blend = image_blend, .alpha = image_alpha};
  }

  // Where he will run, and whom he will run down
  void show_way() const {
    const Point goal{charging_x, charging_z - get_ground_height(charging_x, charging_z)};
    const Mark paws{.colour = wolf_blue, .coming = charging ? 1 : transform_index / wolf, .omen = Omen::Paw};
    mark_track({x, ground}, goal, paws);
    mark_place(goal.x, goal.y, 40, {.colour = wolf_blue, .coming = paws.coming});
  }

  // Who watches him sees what he is going to be, before he is.
  double wildness() const {
    constexpr double announced = 40;
    if (dead || charging) return 0;
    if (puppet.playing(TransformIn) || ready_to_charge) return 1;
    return puppet.playing(Stand) ? std::max(1 - clock.rest_left / announced, 0.0) : 0;
  }
  void draw_wolf_in_him() const {
    const double wild = wildness(), grown = 1 + 0.6 * wild, gone = 1 - transform_index / wolf;
    if (wild > 0)
      draw_sprite(
          sprChargingDozudor, 0, x - 14 * wild, y - wolf_middle - 16 * wild,
          {.xscale = grown, .yscale = grown, .blend = {140, 170, 255}, .alpha = 0.8 * wild * gone * image_alpha});
  }

  // The wolf grows from the hands inward.
  LimbPicture picture_of(const Limb&, LimbPicture usual) const override {
    if (usual.sprite == sprDozudorHead)
      return {puppet.playing(FaintRight) || puppet.playing(FaintLeft) ? sprDozudorHeadFainted : usual.sprite,
              transform_index};
    if (usual.sprite == sprDozudorSkirt && transform_index > 0) return {sprDozudorSkirtWolf, transform_index};
    if (usual.sprite == sprDozudorLowerArm) return {usual.sprite, std::max(transform_index - 1, 0.0)};
    if (usual.sprite == sprDozudorUpperArm) return {usual.sprite, std::max(transform_index - 3, 0.0)};
    return usual;
  }

  // On bent legs he is lower.
  Pose pose() const override {
    Pose pose = CastleBoss::pose();
    pose.sink(standing - puppet[leg_height]);
    return pose;
  }

  void draw_own_limb(const Limb& vortex, const LimbPlace&) const override {
    if (transform_index > 4)
      draw_sprite(vortex.sprite, 0, x, y - wolf_middle, {.alpha = image_alpha * (0.5 * transform_index - 2)});
  }
};

}  // namespace

const BossKind dozudor{{"Dozudor", &kind::Boss, make<Dozudor>, {.sprite = sprDozudorBoss}}, {.hp = 10000}};

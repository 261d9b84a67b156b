// The hill that came to supper. He crawls along the middle rows on his arms. To change places he falls into twelve
// lumps that fly over the whole field. At half his health nothing hurts him any more: only when all his lumps are in
// one place, as a gravitation sphere pulls them, does he come apart; on the hardest difficulty once more at the last
// point.
#include "assets.h"
#include "audio/music.h"
#include "combat/bursts.h"
#include "combat/factories.h"
#include "combat/figure.h"
#include "core/countdown.h"
#include "core/particle_types.h"
#include "giant_actions.h"
#include "giant_pieces.h"
#include "hazards/kinds.h"
#include "last_breath.h"
#include "level/camera.h"
#include "level/effects/screen_colours.h"
#include "level/level_main.h"
#include "monsters/dark_magic.h"
#include "projectiles/gravitation_sphere.h"
#include "projectiles/kinds.h"
#include "puppet_boss.h"
#include "runtime/numbers.h"
#include "runtime/random.h"
#include "runtime/world.h"
#include "waves/hooks.h"
#include "waves/placement.h"
#include "waves/wave_controller.h"

namespace {

using namespace giant;

const SoundSet roars{sndMutant1, sndMutant2};
const SoundSet retches{sndVomit1, sndVomit2, sndVomit3};

// Both halves of the field are told apart by this x: it decides where the cell crosses to, which
// way a lump flies and which way he looks when he rises.
constexpr double middle_of_field = 620;

// He has two shapes that share one health and one position. In each step hold_together settles his
// health first, then either be_cell or be_giant runs. Huddle leads from giant to cell through
// fall_into_pieces, and the Rise stage of recombine leads back.
class Giant : public PuppetBoss {
 public:
  // The order counts, because the code compares with <= AtHalf, < Beaten and >= AtLastPoint. A new
  // state has to fit into these comparisons and into at_floor.
  enum Broken { Whole, AtHalf, Cracked, AtLastPoint, Beaten };
  int broken = Whole;
  double debut_timer = 300, cry_timer = 240;
  double spawner_timer = 180, release_timer = 220;  // at a point that nothing takes him past
  double resistance_timer = 0;                      // frames in which nothing hurts him, once he is past it
  int xscale_sign = 1;                              // 1 looks at the house
  double xscale_value = 1;

  // The stages of the cell form, run by recombine. Normally they pass once from Scatter to Rise;
  // while he is at a floor, Cross and Follow repeat until he comes apart.
  enum Stage { Scatter, Cross, Follow, Gather, Rise };
  bool cell_form = false;  // he is one cell with an eye, and twelve lumps
  int recombine_stage = Scatter;
  double recombine_timer = 0;
  double cell_from_x = 0, cell_to_x = 0;
  int cell_way_done = cell_way;
  // Starts at not_yet, so nothing is sent before the first Follow. Each Follow sets it back to 0,
  // and send_pieces counts it up from there.
  double follow_timer = not_yet;  // frames since the lumps began to follow it, one after the other
  std::array<Ref<GiantCarcass>, 12> carcasses;

  bool fall_begun = false;
  double death_timer = 0, explode_timer = 10;
  FIELDS(PuppetBoss, broken, debut_timer, cry_timer, spawner_timer, release_timer, resistance_timer, xscale_sign,
         xscale_value, cell_form, recombine_stage, recombine_timer, cell_from_x, cell_to_x, cell_way_done, follow_timer,
         carcasses, fall_begun, death_timer, explode_timer)

  void create() override {
    PuppetBoss::create();
    clock.rest_left = 150;
    puppet.play(Stand);
    take_place();
  }

  void step() override {
    PuppetBoss::step();
    // Placed here and once more at the end of the step, because the shape, scale and x may change
    // in between and the mask and shadow depend on them.
    take_place();
    // Set anew in each step, since pre_draw leaves another value in it. Standing, he counts as
    // being in row 2 or 3 by chance.
    row = out_of_reach() ? no_row : random_whole(2, 3);
    if (pausing) return;
    make_entrance();
    hold_together();
    answer_blows();
    // Whether he is dead is not asked here. If he is beaten as a cell, the stages still run to
    // Rise, and only then can be_giant begin his fall.
    cell_form ? be_cell() : be_giant();
    take_place();
  }

  // Holds only when no floor is left under him: once Cracked below the hardest difficulty, or once
  // Beaten.
  bool dies_now() const override { return least_health() == 0; }

  void pre_draw() override {
    flash();  // nobody overlooks him, limelight or not
    row = out_of_reach() ? no_row : every_row;
  }

  void draw() override {
    if (cell_form) return draw_cell();
    PuppetBoss::draw();
    constexpr double shown_from = 0.75;
    if (damage_resistance >= shown_from && !dead)
      draw_sprite(sprEmperorZombieShield, 0, x, y, {2, 2, 0, colour::yellow, 0.8});
  }

 private:
  // At a floor his health is held fast, and only come_apart leads on from it.
  bool at_floor() const { return broken == AtHalf || broken == AtLastPoint; }
  bool out_of_reach() const { return cell_form || at_floor(); }
  bool looks_right() const { return xscale_sign < 0; }

  void take_place() {
    image_xscale = xscale_sign * xscale_value;
    image_yscale = xscale_value;
    position_update((cell_form ? -32 : -118) * image_yscale);
    // As a cell or dead he gets the empty mask, so that nothing collides with his picture.
    mask_index = cell_form || dead ? empty_shape : sprite_index;
    shadow.x = x, shadow.y = ground;
    shadow.xscale = (cell_form ? 1 : 6) * xscale_value;
    shadow.yscale = (cell_form ? 1 : 4) * xscale_value;
  }

  void make_entrance() {
    debut_timer = alarm_go(debut_timer);
    // The debuted flag lets the fight and its music begin once only. Until it is set, next_place
    // sends the lumps the long way.
    if (debuted || !alarm_triggered(debut_timer)) return;
    debuted = true;
    set_phase(EnemyController::BossFights);
    music_play(global::mscMausoleumBoss);
  }

  // --- His health

  // No blow takes him below this.
  double least_health() const {
    if (broken <= AtHalf) return max_hp / 2;
    return broken < Beaten && situation().difficulty == difficulty::hardest ? 1 : 0;
  }

  void hold_together() {
    const double least = least_health();
    // A floor of 0 is no stopping point, so below the hardest difficulty he never gets to
    // AtLastPoint.
    if (!at_floor() && least > 0 && hp <= least) broken = broken == Whole ? AtHalf : AtLastPoint;
    if (at_floor()) {
      // Written back in each step at a floor, so whatever a blow took off is restored. It must
      // come before come_apart, which puts his health below the floor.
      hp = least;
      call_the_dead();
      if (carcasses_held() == static_cast<int>(carcasses.size())) come_apart();
    }
    // Asked again and not remembered from above, since come_apart may just have taken him off the
    // floor.
    invincible = at_floor();
    if (LevelMain* level = level_main()) level->spirits_timer = at_floor();
    resistance_timer = alarm_go(resistance_timer);
    damage_resistance = resistance();
  }

  // The share is 0 on easy. Otherwise it is full while resistance_timer runs, 0.8 while he crawls
  // and 0.25 the rest of the time. draw shows the shield from 0.75 up, so the last of these stays
  // unseen.
  double resistance() const {
    if (situation().difficulty == difficulty::easy) return 0;
    return resistance_timer > 0 ? 1 : puppet.playing(Crawl) ? 0.8 : 0.25;
  }

  void come_apart() {
    // Has to come before broken changes, because least_health reads it. From a half of 15000 he
    // goes to 14999; from the last point he goes from 1 to 0, which lets him die.
    hp = least_health() - 1;
    broken = broken == AtHalf ? Cracked : Beaten;
    resistance_timer = 300;
    shake_view(15);
    // A lump may be gone already, so each reference is tested before use.
    for (const Ref<GiantCarcass>& piece : carcasses)
      if (piece) burst_explosion(piece->x, piece->y, 60, 10);
  }

  // Both timers count only while he is at a floor. The first spawner comes after 180 and the first
  // release after 220, later ones after 520 to 700 each, and what is left over at the first floor
  // carries on at the last point.
  void call_the_dead() {
    constexpr int soonest = 520, latest = 700;
    spawner_timer = alarm_go(spawner_timer);
    if (alarm_triggered(spawner_timer)) {
      summon_spawner(9, 0.5, 2);
      spawner_timer = random_whole(soonest, latest);
    }
    release_timer = alarm_go(release_timer);
    if (alarm_triggered(release_timer)) {
      sound_play(sndMagicCharge);
      sweep_smoke(*this, {x, y}, 8);
      if (auto* waves = static_cast<WaveController*>(enemy_controller())) waves->spawner_release_timer = 60;
      release_timer = random_whole(soonest, latest);
    }
  }

  // Many blows in a short time shake a zombie out of him, with a bang.
  void answer_blows() {
    // The count also rises without blows, by 0.5 a step while he is whole and within reach and by
    // 0.1 once he is cracked, so even an idle opponent brings the bang closer.
    if (!out_of_reach() && !dead && broken == Whole) damage_taken += 0.5;
    if (broken == Cracked) damage_taken += 0.1;
    if (damage_taken <= 140) return;
    damage_taken = 0;
    if (Enemy* zombie = enemy_create(x, row_ground(choose({2, 3})), MonsterId::Zombie, party))
      zombie->basic_xscale = xscale_sign;
    blast(80);
  }

  void blast(double radius, double sparks = 0) {
    explode({x, y, z, party, radius}, 2500);
    burst_explosion(x, y, radius, 200, sparks);
  }

  // --- As a giant

  void be_giant() {
    height = std::max(height, 0.0);
    roar();
    if (dead) {
      fall_apart();
    } else {
      // A dead giant chooses nothing more and crushes nobody, but act still runs, so that his
      // puppet keeps moving while he falls apart.
      if (clock.due(true, 0, speed_modifier)) choose_action();
      crush();
    }
    act();
  }

  void roar() {
    cry_timer = timer_go(cry_timer);
    if (!alarm_triggered(cry_timer)) return;
    cry_timer = 240;
    const LevelMain* level = level_main();
    if (!dead && !(level && level->death)) play_one_at_a_time(roars);
  }

  // He smashes, vomits and changes places in turn. Once he is cracked he stays on the right and crawls from there.
  int next_action() {
    enum { Smashes, Vomits, Moves };
    // Crawling only ever moves him to the left. If he is cracked and looks right, he stands in the
    // left half and must first change sides as a cell.
    const bool must_go_back = broken == Cracked && looks_right();
    const int turn = clock.order;
    // The turn goes on before the floor is looked at, so a Huddle at a floor uses up the turn if
    // it was Moves but leaves Smashes and Vomits waiting.
    if (turn == Moves) clock.order = Smashes;
    if (at_floor()) return Huddle;
    switch (turn) {
      case Smashes:
        // The order is left alone here, so the smash is still due when he has risen on the other
        // side.
        if (must_go_back) return Huddle;
        clock.order = Vomits;
        return SmashOuter;
      case Vomits: clock.order = Moves; return Vomit;
      default:
        constexpr double crawls_to = 600;
        if (must_go_back || broken == Whole) return Huddle;
        return x >= crawls_to ? Crawl : puppet.action;  // there he goes on with what he does
    }
  }
  void choose_action() {
    const int next = next_action();
    // An action that is already playing is not started over; only the rest is set again.
    if (next != puppet.action) puppet.play(next);
    clock.rest_left = next == Crawl ? 220 : 130;
  }

  // Whoever stands below him, machines of either side.
  void crush() {
    // True if the other is in a middle row, at most 160 to either side, and its height span meets
    // his. Something 30 tall at height 0 is missed once he is more than 30 up.
    const auto lies_on = [this](const FieldObject& other, int its_row, double tall) {
      return (its_row == 2 || its_row == 3) && std::abs(other.x - x) <= 160 &&
             other.total_height + tall >= total_height && other.total_height <= total_height + body_height();
    };
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      const bool machine = other.role == Role::Machine;
      if (!machine && (other.role != Role::Monster || other.party == party)) return;
      if (other.dead || !lies_on(other, other.row, other.body_height())) return;
      other.take_damage(instant_kill, DeathReason::Ordinary, DamageType::Plain, Body);
      if (machine && other.dead) sound_play(sndSmash);
    });
    world().each<FieldObject>(kind::Spawner, [&](FieldObject& cage) {
      if (lies_on(cage, get_row(cage.z), cage.box().height())) cage.remove();
    });
  }

  void act() {
    const bool winds_up = puppet.playing(SmashOuter) || puppet.playing(SmashInner);
    // While he is in the air the puppet is held just short of frame 30. The blow at frame 37
    // therefore cannot fall before he has landed.
    if (winds_up && height > 0 && steps_over(puppet.frame, speed_modifier, 30)) return;  // until he is on the ground
    puppet.run(actions, speed_modifier);
    if (reaches(SmashOuter, 37)) smash(point_on(Joint::outer_lower_arm, -116, -3).x, z + 40);
    if (reaches(SmashInner, 37)) smash(point_on(Joint::inner_lower_arm, -94, -3).x, z - 22);
    if (reaches(Vomit, 45)) vomit();
    // He drags himself forward only in this part of the crawl. At normal speed that is 20 steps of
    // 0.6, or 12 to the left each time round.
    if (puppet.ran(Crawl) && puppet.ran_frame() >= 21 && puppet.ran_frame() <= 40) x -= 0.6;
    if (!puppet.playing(Huddle)) return;
    constexpr double frames = 20;
    // Reaches 0 just as the 20 frames are over, so the giant has shrunk away when the cell takes
    // his place.
    xscale_value = std::max(xscale_value - speed_modifier / frames, 0.0);
    if (puppet.frame >= frames) fall_into_pieces();
  }

  // In the step that comes to this frame, whatever the speed.
  bool reaches(int action, double frame) const {
    return puppet.ran(action) && puppet.ran_frame() < frame && puppet.ran_frame() + speed_modifier >= frame;
  }

  void smash(double from_x, double from_z) {
    constexpr double half_angle = 30, reach = 320, fist = 40, too_high = 20;
    // Indexed by the difficulty, so it needs one entry for each, in the same order.
    constexpr double harm[] = {50, 100, 150, 150};
    const double ahead = looks_right() ? 0 : 180, size = std::abs(image_xscale);
    const double damage = harm[situation().difficulty];
    shake_view(15, 15);
    sound_play(sndSmash);
    crack_ground(from_x, from_z, ahead, half_angle, reach);
    world().each<Combatant>(kind::Object, [&](Combatant& other) {
      if (other.party == party || other.height >= too_high) return;
      const double distance = point_distance(from_x, from_z, other.x, other.z);
      const double aside = angle_difference(point_direction(from_x, from_z, other.x, other.z), ahead);
      // Both areas grow with his size. At full size the fist covers 40 around the point, and the
      // cone reaches 320 ahead, 30 degrees to either side.
      const bool under_fist = distance < fist * size,
                 in_cone = distance < reach * size && std::abs(aside) <= half_angle;
      if (other.role == Role::Machine) {
        if (under_fist) other.take_damage(instant_kill, DeathReason::Ordinary, DamageType::Plain, Body);
        if (in_cone) other.take_damage(damage, DeathReason::Ordinary, DamageType::Plain, Body);
      } else if (other.role == Role::Monster) {
        if (in_cone) other.hp -= damage;
        // Comes after the cone's harm, so a monster under the fist ends at exactly 0 whatever was
        // taken off before.
        if (under_fist) other.hp = 0;
      }
    });
  }

  void vomit() {
    play_one(retches);
    for (int i = 0; i < 10; ++i) {
      const double aside = random_range(-3, 3), up = random_range(3, 5), back = random_range(-10, -5);
      // His signed scale turns both the starting point and the speed, so the same numbers spit to
      // the left at 1 and to the right at -1.
      bullet_create(x - 74 * image_xscale, z - 30, 186, kind::VomitusBall, 25, back * image_xscale, up * image_yscale,
                    aside, party);
    }
  }

  // --- As a cell

  void fall_into_pieces() {
    cell_form = true;
    xscale_sign = 1;
    // Huddling has brought the scale down to 0. It is set back here for the cell, and the giant
    // who rises later keeps it.
    xscale_value = 1;
    recombine_stage = Scatter;
    recombine_timer = 30;
    int order = 0;
    for (Ref<GiantCarcass>& piece : carcasses) {
      // The lumps start on one spot, at his own height; the Scatter stage spreads them. Their
      // order, 0 to 11, later gives both the place in the grid and the turn to fly.
      auto& lump = world().create<GiantCarcass>(kind::GiantCarcass, x, z);
      lump.position_init(z, height);
      lump.place();
      lump.order = order++;
      lump.party = party;
      piece = lump;
    }
  }

  void be_cell() {
    recombine_timer = alarm_go(recombine_timer);
    // recombine comes before the movement, so a crossing begins in the same step in which its
    // stage is reached.
    if (alarm_triggered(recombine_timer)) recombine();
    if (cell_way_done < cell_way) {
      ++cell_way_done;
      x = ease_in_and_out(cell_from_x, cell_to_x, cell_way, cell_way_done);
    }
    send_pieces();
  }

  void recombine() {
    switch (recombine_stage) {
      case Scatter:
        sound_play(sndBoon);
        each_piece([this](GiantCarcass& piece) {
          const int column = piece.order / 4, line = piece.order % 4;
          piece.glide(piece.x + 80 - 80 * column - 40 * sign(x - 650), piece.z + 120 - 80 * line, 15, Easing::Out);
        });
        return go_on(Cross, at_floor() ? 10 : 30);
      case Cross:
        cell_from_x = x;
        cell_to_x = other_half(x);
        cell_way_done = 0;
        return go_on(Follow, 30);
      case Follow:
        follow_timer = 0;
        // Tests where the last flight left the lumps, before they are sent off again. If he comes
        // apart here, at_floor turns false and the next line already goes on to Gather.
        if (at_floor() && pieces_together()) come_apart();
        return at_floor() ? go_on(Cross, situation().difficulty == difficulty::hard ? 120 : 150) : go_on(Gather, 150);
      case Gather:
        sound_play(sndBoon);
        each_piece([this](GiantCarcass& piece) { piece.glide(x, z, 30, Easing::Out); });
        return go_on(Rise, 30);
      default:
        each_piece([](GiantCarcass& piece) { piece.remove(); });
        cell_form = false;
        xscale_sign = x > middle_of_field ? 1 : -1;
        puppet.play(Stand);
    }
  }
  void go_on(int stage, double frames) {
    recombine_stage = stage;
    recombine_timer = frames;
  }

  static double other_half(double from) { return from > middle_of_field ? 340 : 900; }

  template <typename Visit>
  void each_piece(Visit visit) {
    for (const Ref<GiantCarcass>& piece : carcasses)
      if (piece) visit(*piece);
  }

  // A single missing lump makes this false, so this way of coming apart needs all twelve.
  bool pieces_together() const {
    const GiantCarcass* first = carcasses[0].get();
    return std::ranges::all_of(
        carcasses, [first](const Ref<GiantCarcass>& piece) { return first && piece && piece->same_place(*first); });
  }

  void send_pieces() {
    if (follow_timer == not_yet || global::TimeStopping) return;
    ++follow_timer;
    each_piece([this](GiantCarcass& piece) {
      // Lump 0 leaves at 10 and lump 11 at 120, each flying for 10 frames. The last one lands at
      // about 130, within the 150 frames that pass at the least before the next stage that needs
      // them. The count goes up by whole ones, or the equality would be missed.
      if (follow_timer == 10 * piece.order + 10) piece.glide(next_place(piece.x), piece.z, 10, Easing::Linear);
    });
  }

  // They keep apart as they were; the last time they all fly to where the cell is. At his entrance they sweep in over
  // the whole field.
  double next_place(double from) const {
    constexpr double half = 480, whole = 980;
    if (!debuted) return from - whole;
    if (broken >= AtLastPoint) return cell_to_x;
    // The step of 480 fits the grid, though the cell itself moves 560. Around 900 the columns
    // stand at 940, 860 and 780, and they land at 460, 380 and 300, which is the grid as it is
    // laid out around 340.
    return from > middle_of_field ? from - half : from + half;
  }

  // --- His end: he grows smaller and smaller, in blasts

  void fall_apart() {
    if (!fall_begun) begin_to_fall();
    // Over 260 steps this takes off about 0.21, so he is still large when the last burst comes.
    xscale_value = std::max(xscale_value - 0.0008, 0.0);
    death_timer = timer_go(death_timer);
    constexpr double last_blast = 44;
    // The smaller blasts stop for the last 44 counts, which leaves a pause before the big one.
    if (death_timer >= last_blast) explode_timer = alarm_go(explode_timer);
    if (alarm_triggered(explode_timer)) {
      explode_timer = 18;
      blast(110, 200);
      throw_shards(1);
      particles().burst(all_over(box_of_picture()), global::partZombie, 4);
    }
    if (!alarm_triggered(death_timer)) return;
    burst_apart(560, 1000, 60);
    throw_shards(40);
    set_phase(EnemyController::BossIsBeaten);
    kill_monsters();
    remove();
  }

  void begin_to_fall() {
    fall_begun = true;
    death_timer = 260;
    // Without this, a death in the middle of a Huddle would leave him tiny for the whole fall.
    xscale_value = 1;  // also if he was just huddling up
    puppet.play(Stand);
    music_stop_all();
    sound_play(sndTerrorDeath);
    burst_apart(280, 500, 30);
    kill_monsters();
  }

  void burst_apart(double half, double of_each, double fragments) {
    color_screen_flash(colour::white);
    play_one(sounds::explosion);
    for (const ParticleType* type : {&global::partExplosion, &global::partStatic, &global::partSmoke})
      global::ps_above.burst(around(x, y, half), *type, of_each * global::ParticleModifier);
    global::ps_above.burst(all_over(box_of_picture()), global::partZombie, fragments);
  }

  void throw_shards(int count) const {
    constexpr double far = 200;
    for (int i = 0; i < count; ++i) {
      // Drawn before the call, because C++ does not fix the order in which arguments are
      // evaluated; this way x always takes the first random number.
      const double to_x = x + random_range(-far, far);
      star_shard_create(to_x, y + random_range(-far, far));
    }
  }

  Box box_of_picture() const {
    const double half = sprite_width(sprGiant) / 2.0 * xscale_value, tall = drawn_height();
    return {x - half, y - tall / 2, x + half, y + tall / 2};
  }

  // --- Only seen

  double organelle_angle_ = 0;

  void draw_cell() {
    static const Figure& cell = *find_figure("Giant.cell");
    if (!pausing) organelle_angle_ = std::fmod(organelle_angle_ + 1, 360);
    Pose pose;
    pose.x = x, pose.y = y, pose.tint = tint();
    draw_figure(cell, pose, [this](const Limb& limb, const LimbPlace& place) {
      if (limb.sprite == sprGiantCellOrganelle)
        return draw_sprite(limb.sprite, 0, place.x, place.y, {.angle = organelle_angle_});
      const double direction = point_direction(x, y, mouse_x(), mouse_y());
      // The eye follows the mouse by a 200th of the distance, at most 4: at 400 away it shifts by
      // 2, and from 800 on by 4.
      const double glance = std::min(4.0, point_distance(x, y, mouse_x(), mouse_y()) / 200);
      draw_sprite(limb.sprite, 0, x + along_x(glance, direction), y + along_y(glance, direction));
    });
  }

  static constexpr int cell_way = 15;  // frames that the cell takes from half to half
  static constexpr double not_yet = -1;
};

const BossKind kind_of_giant{{"Giant", &kind::Boss, make<Giant>, {.sprite = sprGiant}},
                             {.hp = 30000, .protection = 0.25}};

// Lets the hook start an action directly on each giant in the world, past next_action and without
// touching his clock.
const bool answered = hook::giant_action_play.answer(
    [](int action) { world().each<Giant>(kind_of_giant, [action](Giant& giant) { giant.puppet.play(action); }); });

}  // namespace

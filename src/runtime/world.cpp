/*
 * Keeps all instances, runs their events frame by frame and changes rooms. A frame is step, then
 * draw, then finish_frame: events only mark what is removed, and finish_frame frees it and then
 * carries out a requested room change. So plain pointers to instances hold good within step and
 * draw, and the lists only grow while those run. An instance stands in several lists at once (the
 * owning one, those of its kind and ancestors, by id, by depth); adopt fills them together and
 * bury cleans them together.
 */
#include "world.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <stdexcept>

#include "canvas.h"
#include "collisions.h"
#include "files.h"
#include "particles.h"
#include "sound.h"

World& world() {
  static World world;
  return world;
}

// One list for each kind, found by kind.index. The number is fixed here, so all kinds must be
// known before world() is first called.
World::World() : lists_(all_kinds().size()) {}
World::~World() = default;

// --- Instances

std::unique_ptr<Instance> World::make_silently(const Kind& kind) {
  // A kind without a maker of its own gets the class of its nearest ancestor that has one, or a
  // plain Instance, but keeps its own kind and look.
  const Kind* maker = &kind;
  while (maker && !maker->make) maker = maker->parent;
  std::unique_ptr<Instance> instance(maker ? maker->make() : new Instance);
  instance->kind_ = &kind;
  instance->sprite_index = kind.look.sprite;
  instance->mask_index = kind.look.shape;
  instance->depth = kind.look.depth;
  instance->visible = kind.look.visible;
  instance->persistent = kind.look.persistent;
  return instance;
}

Instance& World::adopt(std::unique_ptr<Instance> made) {
  Instance& instance = *made;
  // The id must be taken before by_id_ grows: the first instance gets 100001 and slot 0, the next
  // 100002 and slot 1, and find relies on that match.
  instance.id_ = next_id().number;
  all_.push_back(std::move(made));
  by_id_.push_back(&instance);
  drawn_.push_back(&instance);
  for (const Kind* kind = instance.kind_; kind; kind = kind->parent)
    lists_[static_cast<size_t>(kind->index)].push_back(&instance);
  return instance;
}

Instance& World::create(const Kind& kind, double x, double y, double depth) {
  Instance& instance = adopt(make_silently(kind));
  instance.x = instance.xstart = instance.xprevious = x;
  instance.y = instance.ystart = instance.yprevious = y;
  instance.depth = depth;
  // By now the instance is in all lists and has its place, so its create event can find it there,
  // and what the event writes to position or depth stays.
  instance.create();
  return instance;
}
Instance& World::create(const Kind& kind, double x, double y) { return create(kind, x, y, kind.look.depth); }

void World::remove_silently(Instance& instance) {
  if (instance.alive_) drop(instance);
}

// What is removed stays readable until the frame is over, but nobody finds it any more.
void World::drop(Instance& instance) {
  instance.alive_ = false;
  any_removed_ = true;
}

void World::bury() {
  if (!any_removed_) return;
  any_removed_ = false;
  // The plain pointers must go first: the test reads alive_ from objects that all_ frees below.
  auto forget = [](std::vector<Instance*>& list) {
    std::erase_if(list, [](const Instance* instance) { return !instance->alive_; });
  };
  for (auto& list : lists_) forget(list);
  forget(drawn_);
  std::erase_if(all_, [this](const std::unique_ptr<Instance>& instance) {
    // The slot is emptied, not erased, or later ids would lead to the wrong instance.
    if (!instance->alive_) by_id_[static_cast<size_t>(instance->id_ - first_id)] = nullptr;
    return !instance->alive_;
  });
}

// Only the living use up n. With a removed one, then A and B in the list, n = 1 skips the first,
// counts down at A and returns B.
Instance* World::nth(const Kind& kind, int n) const {
  for (Instance* instance : lists_[static_cast<size_t>(kind.index)])
    if (instance->alive_ && n-- == 0) return instance;
  return nullptr;
}

int World::count(const Kind& kind) const {
  const auto& list = lists_[static_cast<size_t>(kind.index)];
  return static_cast<int>(std::count_if(list.begin(), list.end(), [](const Instance* i) { return i->alive_; }));
}

// --- One frame

void World::step() {
  ++frames;
  phase([](Instance& i) {
    i.xprevious = i.x;
    i.yprevious = i.y;
  });
  phase([](Instance& i) { i.begin_step(); });
  run_alarms();
  run_input();
  phase([](Instance& i) { i.step(); });
  phase([](Instance& i) { i.move(); });
  phase([this](Instance& i) {
    const Box box = i.box();
    // Touching the edge still counts as inside: a box with right = 0 is in, one with right = -1 is
    // out. The event comes once on the way out, and again only after a frame spent inside.
    const bool outside = box.right < 0 || box.bottom < 0 || box.left > room_width || box.top > room_height;
    if (outside && !i.outside_) i.outside_room();
    i.outside_ = outside;
  });
  // Taken anew here, so those made by earlier phases of this step collide too. Static only to keep
  // its memory between frames.
  static std::vector<Instance*> living;
  living.clear();
  phase([](Instance& i) { living.push_back(&i); });
  run_collisions(living);
  phase([](Instance& i) { i.end_step(); });
  for (Background& background : backgrounds) {
    background.x += background.hspeed;
    background.y += background.vspeed;
  }
}

// All count down first; then those that are due run, by number.
void World::run_alarms() {
  struct Due {
    int number;
    Instance* instance;
  };
  std::vector<Due> due;
  phase([&due](Instance& i) {
    for (int n = 0; n < std::ssize(i.alarm); ++n) {
      i.alarm[n].tick();
      if (i.alarm[n].due()) due.push_back({n, &i});
    }
  });
  // Stable, so within one number the oldest instance stays first. If an old instance has alarm 3
  // due and a young one alarm 1, the young one's event runs first.
  std::stable_sort(due.begin(), due.end(), [](const Due& a, const Due& b) { return a.number < b.number; });
  for (const auto& [number, instance] : due) {
    Alarm& alarm = instance->alarm[number];
    if (!instance->alive_ || !alarm.due()) continue;  // removed, set anew or switched off meanwhile
    // Switched off before the event, so that the event can set the same alarm again.
    alarm = -1;
    instance->alarm_event(number);
  }
}

void World::run_input() {
  // Each pressed key is a phase of its own: an instance made by one key's event already hears the
  // next key.
  for (int key = 0; key < 256; ++key)
    if (::key_pressed(key)) phase([key](Instance& i) { i.key_pressed(key); });
  for (const MouseButton button : {MouseButton::Left, MouseButton::Right, MouseButton::Middle}) {
    if (mouse_pressed(button)) {
      phase([button](Instance& i) { i.pressed_anywhere(button); });
      phase([button](Instance& i) {
        if (!i.under_mouse()) return;
        // The press is taken before the event runs. This loop doesn't ask mouse_pressed again, so
        // later instances under the mouse still get their event.
        if (i.pointer_on_it() == Pointer::Hand) input::take_press();
        i.pressed(button);
      });
    }
    if (mouse_released(button)) {
      phase([button](Instance& i) { i.released_anywhere(button); });
      phase([button](Instance& i) {
        if (i.under_mouse()) i.released(button);
      });
    }
  }
}

// Depths change little from frame to frame, so putting each back in its place is nearly free.
void World::sort_for_drawing() {
  // Equal depths are settled by id, so the order is never left open and instances don't swap from
  // frame to frame.
  auto before = [](const Instance* a, const Instance* b) {
    return a->depth != b->depth ? a->depth > b->depth : a->id_ < b->id_;
  };
  for (size_t i = 1; i < drawn_.size(); ++i) {
    Instance* instance = drawn_[i];
    size_t place = i;
    for (; place > 0 && before(instance, drawn_[place - 1]); --place) drawn_[place] = drawn_[place - 1];
    drawn_[place] = instance;
  }
}

template <typename Visit>
void World::drawing_phase(Visit&& visit) {
  // Sorted anew for each drawing phase, since events of the one before may have changed depths or
  // made instances.
  sort_for_drawing();
  static std::vector<Instance*> order;  // a copy: events may make and remove instances
  order = drawn_;
  for (Instance* instance : order)
    if (instance->alive_ && instance->visible) visit(*instance);
}

void World::draw() {
  const View at_rest = view;
  const bool shaken = jolt.x != 0 || jolt.y != 0;
  // The resting view is put back afterwards, or a jolt of 5 would add up to 10, 15 and so on.
  if (shaken) view.x += jolt.x, view.y += jolt.y;
  draw_all();
  if (shaken) view = at_rest;
}

void World::draw_all() {
  canvas::use_view(view);
  drawing_phase([](Instance& i) { i.pre_draw(); });
  drawing_phase([](Instance& i) { i.draw_begin(); });

  // Backgrounds and particles lie among the instances by their depth.
  struct Layer {
    double depth;
    std::function<void()> draw;
  };
  std::vector<Layer> layers;
  // By night the day's picture still lies below: neither drawn nor read, it takes no time and no memory.
  double hidden_from = std::numeric_limits<double>::infinity();
  // Walks from the last background to the first. With depths 1000, 900 and 800, where 900 fills
  // the room, 800 and 900 are kept and 1000 is skipped.
  for (const Background& background : std::views::reverse(backgrounds)) {
    if (background.depth >= hidden_from) continue;
    if (background.fills(room_width, room_height)) hidden_from = background.depth;
    // The closure refers to the element itself, so `backgrounds` must not grow or shrink while
    // drawing events run.
    layers.push_back({background.depth, [&] { background.draw(room_width, room_height); }});
  }
  // Back in list order, so that the stable sort below draws equal depths as listed, with particles
  // after backgrounds.
  std::ranges::reverse(layers);
  for (const Particles& cloud : particles::in_drawing_order()) layers.push_back({cloud.depth(), [=] { cloud.draw(); }});
  std::stable_sort(layers.begin(), layers.end(), [](const Layer& a, const Layer& b) { return a.depth > b.depth; });
  size_t next = 0;
  // A layer as deep as an instance lies behind it. With layers at 100, 50 and 0, an instance at 50
  // is drawn after the first two, and the third waits.
  auto draw_layers_down_to = [&](double depth) {
    for (; next < layers.size() && layers[next].depth >= depth; ++next) layers[next].draw();
  };
  drawing_phase([&](Instance& i) {
    draw_layers_down_to(i.depth);
    i.draw();
  });
  // What lies in front of the last instance, or everything if none was drawn.
  draw_layers_down_to(-std::numeric_limits<double>::infinity());

  canvas::use_screen();
  drawing_phase([](Instance& i) { i.draw_gui(); });
}

void World::finish_frame() {
  bury();
  if (!next_room_) return;
  leave_room();
  // The room is passed by value, so enter_room can clear next_room_ at once.
  enter_room(next_room_);
}

// --- Rooms

Background* World::background(std::string_view name) {
  for (Background& background : backgrounds)
    if (background.name == name) return &background;
  return nullptr;
}

void World::leave_room() {
  // Everyone hears of the end, persistent or not, before the first one is cleaned up.
  phase([](Instance& i) { i.room_end(); });
  phase([this](Instance& i) {
    if (i.persistent) return;
    i.clean_up();
    drop(i);
  });
  bury();
}

// Runs after the create event, so the settings of the room file win over what that event wrote. A
// field that can't be written stops the loading.
static void apply_settings(Instance& instance, const RoomLayout::Placed& placed) {
  for (const auto& [name, value] : placed.settings)
    if (!write_field(instance, name, value))
      throw std::runtime_error(std::string(placed.kind->name) + " can't take " + name + "=" + to_text(value));
}

static RoomLayout read_room(RoomId room) {
  const std::string file = std::string("rooms/") + room_name(room) + ".txt";
  const std::optional<std::string> text = read_file(file);
  if (!text) throw std::runtime_error("cannot read " + file);
  return parse_room(*text, file);
}

void World::enter_room(RoomId room) {
  room_ = room;
  // Cleared before any event of the new room runs: a go_to from a create or room_start event is
  // kept for the next finish_frame.
  next_room_ = {};
  const RoomLayout layout = read_room(room);

  frames = 0;
  room_width = layout.width;
  room_height = layout.height;
  view = {layout.view_x, layout.view_y};
  jolt = {0, 0};
  backgrounds = layout.backgrounds;
  canvas::forget_unused_pictures();
  audio::forget_unused();
  for (const RoomLayout::Placed& placed : layout.instances)
    apply_settings(create(*placed.kind, placed.x, placed.y), placed);
  // Only when all are placed and set, so this event can look for any of them. Persistent instances
  // from the room before get it too.
  phase([](Instance& i) { i.room_start(); });
}

void World::run_game_end() {
  phase([](Instance& i) { i.game_end(); });
}

#pragma once
#include <array>
#include <cmath>
#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <vector>

#include "asset.h"
#include "box.h"
#include "colour.h"
#include "fields.h"
#include "input.h"

class Instance;

// What an instance starts with.
struct KindLook {
  Sprite sprite = no_sprite;
  Sprite shape = no_sprite;  // none: the sprite's own
  double depth = 0;
  bool visible = true;
  bool persistent = false;  // lives on when the room changes
};

// A kind of object: a row of data that names its class and its parent. Families derive from it and add columns.
struct Kind {
  using Maker = Instance* (*)();

  Kind(const char* name, const Kind* parent, Maker make, KindLook look = {},
       std::initializer_list<const Kind*> touches = {});
  Kind(const Kind&) = delete;
  Kind& operator=(const Kind&) = delete;

  bool descends_from(const Kind& ancestor) const {  // not from itself
    for (const Kind* kind = parent; kind; kind = kind->parent)
      if (kind == &ancestor) return true;
    return false;
  }
  bool is(const Kind& other) const { return this == &other || descends_from(other); }

  const char* const name;
  const Kind* const parent;
  const Maker make;
  const KindLook look;
  const std::vector<const Kind*> touches;  // overlapping one of these calls `touch`; children inherit it
  const int index;                         // among all kinds
};

template <typename T>
Instance* make() {
  return new T;
}

const std::vector<const Kind*>& all_kinds();
const Kind* kind_find(std::string_view name);  // nullptr: unknown

// A countdown of the runtime. Set to N it runs N frames later; what is not above 0 switches it off.
class Alarm {
 public:
  Alarm& operator=(double frames) {
    count_ = frames >= 1 ? frames >= 9e18 ? int64_t(9e18) : static_cast<int64_t>(frames) : -1;
    return *this;
  }
  operator double() const { return static_cast<double>(count_); }
  Alarm& operator+=(double frames) { return *this = *this + frames; }
  Alarm& operator-=(double frames) { return *this = *this - frames; }
  bool running() const { return count_ > 0; }
  void hold() { count_ += count_ > 0; }  // cancels this frame's count
  void tick() { count_ -= count_ > 0; }  // may leave 0: due in this frame
  bool due() const { return count_ == 0; }

 private:
  int64_t count_ = -1;
};
inline Value to_value(const Alarm& alarm) { return static_cast<int64_t>(double(alarm)); }
bool from_value(const Value& value, Alarm& alarm);

struct Path;

// Everything that lives in a room. The events run in the order in which they stand here; an event of a child calls its
// parent's itself, where that is wanted.
class Instance {
 public:
  virtual ~Instance() = default;

  virtual void create() {}
  virtual void room_start() {}
  virtual void begin_step() {}
  virtual void alarm_event(int) {}  // number of the alarm that ran out
  virtual void key_pressed(int) {}
  virtual void pressed_anywhere(MouseButton) {}
  virtual void released_anywhere(MouseButton) {}
  virtual void pressed(MouseButton) {}  // on its shape, whatever lies on top
  virtual void released(MouseButton) {}
  virtual void step() {}
  virtual void moment(int) {}       // a numbered moment of its timeline
  virtual void outside_room() {}    // once, when its whole box has got outside
  virtual void touch(Instance&) {}  // in every frame of the overlap
  virtual void end_step() {}
  virtual void pre_draw() {}
  virtual void draw_begin() {}
  virtual void draw();        // shows its sprite
  virtual void draw_gui() {}  // on the screen layer, 800 x 600, over the view
  virtual void room_end() {}
  virtual void game_end() {}
  virtual void destroy() {}   // only when it is removed, not when its room is left
  virtual void clean_up() {}  // always, last

  // The mouse pointer's shape on it; Arrow: leaves it to others.
  virtual Pointer pointer_on_it() const { return Pointer::Arrow; }

  // Fields that are state. Those of the runtime itself come first, in `each_builtin`.
  virtual void each_field(const FieldCallback&) {}
  void each_builtin(const FieldCallback& visit);

  const Kind& kind() const { return *kind_; }
  bool is(const Kind& kind) const { return kind_->is(kind); }
  InstanceId id() const { return {id_}; }
  bool alive() const { return alive_; }
  void remove();  // runs destroy and clean-up; a second call does nothing

  Box box() const;  // its shape in the room, as it stands now
  Box box_at(double at_x, double at_y) const { return box().moved(at_x - x, at_y - y); }
  bool under_mouse() const;
  void draw_self() const;

  // Motion by itself, in pixels a frame; speed and direction always agree with their two components.
  double speed() const { return speed_; }
  double direction() const { return direction_; }
  double hspeed() const { return hspeed_; }
  double vspeed() const { return vspeed_; }
  void set_speed(double speed) { set_motion(direction_, speed); }
  void set_direction(double direction) { set_motion(direction, speed_); }
  void set_motion(double direction, double speed);
  void set_hspeed(double hspeed) { set_components(hspeed, vspeed_); }
  void set_vspeed(double vspeed) { set_components(hspeed_, vspeed); }
  void set_components(double hspeed, double vspeed);

  void follow(const Path& path, double speed, bool from_start_of_path = true);
  void run_timeline(double position = 0, double speed = 1) {
    timeline_position = position, timeline_speed = speed, timeline_running = true;
  }

  double x = 0, y = 0, xstart = 0, ystart = 0, xprevious = 0, yprevious = 0;
  double depth = 0;  // larger is further back
  double friction = 0, gravity = 0, gravity_direction = 270;
  Sprite sprite_index, mask_index;
  double image_index = 0, image_speed = 1, image_alpha = 1, image_angle = 0, image_xscale = 1, image_yscale = 1;
  Colour image_blend;
  bool visible = true, solid = false, persistent = false;
  int8_t team = 0;  // two of one team never touch, so crowds cost nothing; 0: of none. Set in every step.
  std::array<Alarm, 12> alarm;
  double path_position = 0, path_speed = 0, path_scale = 1, path_orientation = 0;
  double timeline_position = 0, timeline_speed = 1;
  bool timeline_running = false;

 private:
  friend class World;
  void move();  // built-in motion, picture, path, timeline
  void follow_path();

  const Kind* kind_ = nullptr;
  int id_ = 0;
  bool alive_ = true, removing_ = false;
  bool outside_ = false;
  double speed_ = 0, direction_ = 0, hspeed_ = 0, vspeed_ = 0;
  const Path* path_ = nullptr;
  double path_x_ = 0, path_y_ = 0;
};

// By name, for rooms, tables and scripts: its own fields and those of the runtime. An unknown name reads as nothing;
// what doesn't fit changes nothing and gives false.
Value read_field(const Instance& instance, std::string_view name);
bool write_field(Instance& instance, std::string_view name, const Value& value);

// A reference that reads as none once its instance is gone.
Instance* find_instance(InstanceId id);  // nullptr: removed, or never there
template <typename T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(const T* instance) : id_(instance ? instance->id() : InstanceId{}) {}
  Ref(const T& instance) : id_(instance.id()) {}
  explicit Ref(InstanceId id) : id_(id) {}

  T* get() const { return static_cast<T*>(find_instance(id_)); }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }
  explicit operator bool() const { return find_instance(id_) != nullptr; }
  bool operator==(const Ref& other) const { return id_ == other.id_; }
  bool operator==(const Instance& instance) const { return id_ == instance.id(); }
  InstanceId id() const { return id_; }

 private:
  InstanceId id_;
};

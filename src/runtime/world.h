#pragma once
#include <memory>
#include <string_view>
#include <type_traits>
#include <vector>

#include "instance.h"
#include "room.h"
#include "view.h"

// All instances of the room that is played, and the frame that runs them.
class World {
 public:
  World();
  ~World();
  World(const World&) = delete;

  // Runs the create event inside the call; what the maker writes afterwards comes later.
  Instance& create(const Kind& kind, double x, double y);
  Instance& create(const Kind& kind, double x, double y, double depth);
  template <typename T>
  T& create(const Kind& kind, double x, double y) {
    return static_cast<T&>(create(kind, x, y));
  }
  template <typename T>
  T& create(const Kind& kind, double x, double y, double depth) {
    return static_cast<T&>(create(kind, x, y, depth));
  }
  // Without any event, for a saved level: made and filled in first, then all put into the room in their old order.
  static std::unique_ptr<Instance> make_silently(const Kind& kind);
  Instance& adopt(std::unique_ptr<Instance> instance);
  InstanceId next_id() const { return {first_id + static_cast<int>(by_id_.size())}; }
  void remove_silently(Instance& instance);

  // Calls `visit` for every living instance of the kind and its children, oldest first, without those made meanwhile.
  // A visitor that gives a bool stops the loop with false.
  template <typename T = Instance, typename Visit>
  void each(const Kind& kind, Visit&& visit) {
    const std::vector<Instance*>& list = lists_[kind.index];
    for (size_t i = 0, count = list.size(); i < count; ++i) {
      Instance* instance = lists_[kind.index][i];
      if (!instance->alive_) continue;
      if constexpr (std::is_same_v<decltype(visit(static_cast<T&>(*instance))), bool>) {
        if (!visit(static_cast<T&>(*instance))) return;
      } else {
        visit(static_cast<T&>(*instance));
      }
    }
  }
  template <typename Visit>
  void each(Visit&& visit) {  // of any kind
    phase(visit);
  }
  template <typename T = Instance, typename Test>
  bool any(const Kind& kind, Test&& test) {
    bool found = false;
    each<T>(kind, [&](T& instance) { return !(found = test(instance)); });
    return found;
  }
  // "The" instance of a kind is the oldest; nullptr when there is none.
  template <typename T = Instance>
  T* first(const Kind& kind) const {
    return static_cast<T*>(nth(kind, 0));
  }
  Instance* nth(const Kind& kind, int n) const;
  int count(const Kind& kind) const;
  bool exists(const Kind& kind) const { return nth(kind, 0) != nullptr; }
  Instance* find(InstanceId id) const {
    const auto index = static_cast<size_t>(id.number - first_id);
    return index < by_id_.size() && by_id_[index] && by_id_[index]->alive_ ? by_id_[index] : nullptr;
  }

  // One frame of the game, in this order. Some rules live in drawing events, so `draw` runs exactly once as well, also
  // where nobody looks.
  void step();
  void draw();
  void finish_frame();  // the requested room change

  void go_to(RoomId room) { next_room_ = room; }  // when the frame is over; the last request wins
  void restart_room() { next_room_ = room_; }
  RoomId room() const { return room_; }
  double room_width = 800, room_height = 600;
  bool exists(InstanceId id) const { return find(id) != nullptr; }
  int64_t frames = 0;      // since the room was entered
  double rate = 30;        // frames a second
  View view;               // as rules read it, in every phase but drawing
  View::Point jolt{0, 0};  // how far off it the picture is drawn: nothing else feels that the view shakes
  std::vector<Background> backgrounds;
  Background* background(std::string_view name);  // nullptr: the room has none of that name

  void end_game() { ending_ = true; }
  bool ending() const { return ending_; }
  void run_game_end();

 private:
  // Oldest first, without those made meanwhile: they take part from the next phase on.
  template <typename Visit>
  void phase(Visit&& visit) {
    for (size_t i = 0, count = all_.size(); i < count; ++i)
      if (Instance& instance = *all_[i]; instance.alive_) visit(instance);
  }
  template <typename Visit>
  void drawing_phase(Visit&& visit);
  void draw_all();
  void run_alarms();
  void run_input();
  void leave_room();
  void enter_room(RoomId room);
  void drop(Instance& instance);
  void bury();
  void sort_for_drawing();

  static constexpr int first_id = 100001;
  std::vector<std::unique_ptr<Instance>> all_;  // oldest first
  std::vector<std::vector<Instance*>> lists_;   // by kind, children included, oldest first
  std::vector<Instance*> by_id_;                // ids are never used again
  std::vector<Instance*> drawn_;                // by depth; larger first, then older first
  bool any_removed_ = false;
  bool ending_ = false;
  RoomId room_, next_room_;
  friend class Instance;
};

World& world();

#include "collisions.h"

#include <algorithm>
#include <array>

#include "instance.h"

namespace {

// Instances overlap only where they share a cell of this grid.
constexpr int columns = 24, rows = 12, cell_size = 64;

int clamped(double cell, int count) { return static_cast<int>(std::clamp(cell, 0.0, count - 1.0)); }

struct Body {
  Instance* instance;
  Box box;
  double x, y;  // of the instance, when its box was taken
  int8_t team;
  Sprite mask;
  int left, top, right, bottom;  // its cells

  Body(Instance* instance, const Box& box)
      : instance(instance),
        box(box),
        x(instance->x),
        y(instance->y),
        team(instance->team),
        mask(instance->mask_index),
        left(clamped(box.left / cell_size, columns)),
        top(clamped(box.top / cell_size, rows)),
        right(clamped(box.right / cell_size, columns)),
        bottom(clamped(box.bottom / cell_size, rows)) {}

  template <typename Visit>
  void each_cell(Visit visit) const {
    for (int row = top; row <= bottom; ++row)
      for (int column = left; column <= right; ++column) visit(column, row);
  }
};

// Boxes lie side by side in their cell, since most pairs differ there already.
struct Entry {
  Box box;
  int place;  // in the list of bodies
};
using Grid = std::array<std::vector<Entry>, columns * rows>;
constexpr int teams = 3;  // those of none, and two that only meet each other

bool overlap(const Box& a, const Box& b) {  // neither is empty
  return (a.left < b.right) & (b.left < a.right) & (a.top < b.bottom) & (b.top < a.bottom);
}

bool stands(const Body& body) { return body.instance->x == body.x && body.instance->y == body.y; }

// Boxes are dear: they are only taken again where one of the two has moved or lost its shape.
bool still_touch(const Body& one, const Body& other) {
  if (stands(one) && stands(other) && one.instance->mask_index == one.mask && other.instance->mask_index == other.mask)
    return true;
  return one.instance->box().touches(other.instance->box());
}

// What a kind asks for, its ancestors' wishes included.
std::vector<const Kind*> wishes(const Kind& kind) {
  std::vector<const Kind*> result;
  for (const Kind* k = &kind; k; k = k->parent) result.insert(result.end(), k->touches.begin(), k->touches.end());
  return result;
}

bool asks_for(const std::vector<const Kind*>& wished, const Kind& kind) {
  return std::any_of(wished.begin(), wished.end(), [&](const Kind* wish) { return kind.is(*wish); });
}

// For every pair of kinds whether the first asks for the second. The answer never changes, so it is found once.
class WishTable {
 public:
  WishTable() : count_(all_kinds().size()), asks_(count_ * count_), asking_(count_), asked_for_(count_) {
    for (const Kind* kind : all_kinds()) {
      const std::vector<const Kind*> wished = wishes(*kind);
      if (wished.empty()) continue;
      asking_[index(*kind)] = true;
      for (const Kind* other : all_kinds())
        if (asks_for(wished, *other)) asks_[index(*kind) * count_ + index(*other)] = asked_for_[index(*other)] = true;
    }
  }
  bool asking(const Instance& instance) const { return asking_[index(instance.kind())]; }
  bool asked_for(const Instance& instance) const { return asked_for_[index(instance.kind())]; }
  bool asks(const Instance& one, const Instance& other) const {
    return asks_[index(one.kind()) * count_ + index(other.kind())];
  }

 private:
  static size_t index(const Kind& kind) { return static_cast<size_t>(kind.index); }
  size_t count_;
  std::vector<char> asks_, asking_, asked_for_;
};

// Everybody who takes part. It lives on from frame to frame for its memory only.
class Crowd {
 public:
  void gather(const std::vector<Instance*>& instances);
  const std::vector<Body>& asking() const { return asking_; }
  const std::vector<const Body*>& met_by(const Body& body);  // whom it overlaps and asks for, the oldest first

 private:
  const WishTable wishes_;
  std::vector<Body> asking_, asked_for_;
  std::array<Grid, teams> grids_;
  std::vector<const Body*> met_;
};

void Crowd::gather(const std::vector<Instance*>& instances) {
  asking_.clear();
  asked_for_.clear();
  for (Grid& grid : grids_)
    for (auto& cell : grid) cell.clear();

  for (Instance* instance : instances) {
    const bool asks = wishes_.asking(*instance), asked = wishes_.asked_for(*instance);
    if (!asks && !asked) continue;
    const Box box = instance->box();
    if (box.empty()) continue;
    const Body body(instance, box);
    if (asks) asking_.push_back(body);
    if (!asked) continue;
    Grid& grid = grids_[static_cast<size_t>(std::clamp<int>(instance->team, 0, teams - 1))];
    body.each_cell([&](int column, int row) {
      grid[static_cast<size_t>(row * columns + column)].push_back({box, static_cast<int>(asked_for_.size())});
    });
    asked_for_.push_back(body);
  }
}

const std::vector<const Body*>& Crowd::met_by(const Body& body) {
  met_.clear();
  for (int team = 0; team < teams; ++team) {
    if (team && team == body.team) continue;
    const Grid& grid = grids_[static_cast<size_t>(team)];
    body.each_cell([&](int column, int row) {
      for (const Entry& entry : grid[static_cast<size_t>(row * columns + column)]) {
        if (!overlap(body.box, entry.box)) continue;
        const Body& other = asked_for_[static_cast<size_t>(entry.place)];
        // A pair that shares several cells counts in the first of them only.
        if (column == std::max(body.left, other.left) && row == std::max(body.top, other.top) &&
            wishes_.asks(*body.instance, *other.instance))
          met_.push_back(&other);
      }
    });
  }
  std::sort(met_.begin(), met_.end());  // they lie in one list by age
  return met_;
}

}  // namespace

void run_collisions(const std::vector<Instance*>& instances) {
  static Crowd crowd;
  crowd.gather(instances);
  for (const Body& body : crowd.asking())
    for (const Body* other : crowd.met_by(body)) {
      // Touching may move or remove either of them, so each pair is looked at again before its turn.
      if (!body.instance->alive()) break;
      if (other->instance != body.instance && other->instance->alive() && still_touch(body, *other))
        body.instance->touch(*other->instance);
    }
}

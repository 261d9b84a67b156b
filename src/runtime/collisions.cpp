#include "collisions.h"

#include <algorithm>
#include <array>

#include "instance.h"

namespace {

constexpr int columns = 32, column_width = 64, first_x = -320;

int column(double x) {
  return static_cast<int>(std::clamp((x - first_x) / column_width, 0.0, columns - 1.0));
}

struct Body {
  Instance* instance;
  Box box;
  int first_column, last_column;
};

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
  WishTable() : count_(all_kinds().size()), asks_(count_ * count_), any_(count_) {
    for (const Kind* kind : all_kinds()) {
      const std::vector<const Kind*> wished = wishes(*kind);
      any_[static_cast<size_t>(kind->index)] = !wished.empty();
      if (wished.empty()) continue;
      for (const Kind* other : all_kinds())
        asks_[static_cast<size_t>(kind->index) * count_ + static_cast<size_t>(other->index)] =
            asks_for(wished, *other);
    }
  }
  bool any(const Kind& kind) const { return any_[static_cast<size_t>(kind.index)]; }
  const char* row(const Kind& kind) const { return &asks_[static_cast<size_t>(kind.index) * count_]; }

 private:
  size_t count_;
  std::vector<char> asks_, any_;
};

}  // namespace

void run_collisions(const std::vector<Instance*>& instances) {
  static const WishTable table;
  static std::vector<Body> bodies;                            // kept from frame to frame for their memory only
  static std::array<std::vector<int>, columns> by_column;     // instances overlap only where they share a column
  static std::vector<int> near;
  bodies.clear();
  for (auto& list : by_column) list.clear();

  for (Instance* instance : instances) {
    const Box box = instance->box();
    if (box.empty()) continue;
    const Body body{instance, box, column(box.left), column(box.right)};
    for (int c = body.first_column; c <= body.last_column; ++c)
      by_column[static_cast<size_t>(c)].push_back(static_cast<int>(bodies.size()));
    bodies.push_back(body);
  }

  for (size_t i = 0; i < bodies.size(); ++i) {
    const Body& body = bodies[i];
    if (!table.any(body.instance->kind())) continue;
    const char* asks = table.row(body.instance->kind());
    near.clear();
    for (int c = body.first_column; c <= body.last_column; ++c)
      for (const int n : by_column[static_cast<size_t>(c)]) {
        const Body& other = bodies[static_cast<size_t>(n)];
        // A pair that shares several columns counts in the first of them only.
        if (body.box.touches(other.box) && c == std::max(body.first_column, other.first_column) &&
            other.instance != body.instance && asks[other.instance->kind().index])
          near.push_back(n);
      }
    std::sort(near.begin(), near.end());  // the oldest first
    // Touching may move or remove either of them, so each pair is looked at again before its turn.
    for (const int n : near) {
      Instance& other = *bodies[static_cast<size_t>(n)].instance;
      if (!body.instance->alive()) break;
      if (other.alive() && body.instance->box().touches(other.box())) body.instance->touch(other);
    }
  }
}

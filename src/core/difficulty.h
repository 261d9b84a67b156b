#pragma once

// What `difficulty` of a level says, and global::Difficulty of the next one.
namespace difficulty {
constexpr int easy = 0, normal = 1, hard = 2, hardest = 3;
}

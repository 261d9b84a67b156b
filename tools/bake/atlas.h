#pragma once
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "cache.h"
#include "game_folder.h"
#include "sprites.h"

// All pictures of the game. They come in two steps, so that small families can share pages: first each SVG file is
// drawn, then files are packed together. A changed file is drawn again, and only the pages that it is on are packed
// again.
class Atlas {
 public:
  explicit Atlas(const std::filesystem::path& assets);
  const std::vector<Job>& drawings() const { return drawings_; }
  // `drawn`: the folders that the drawings went into.
  void pack(const std::vector<std::filesystem::path>& drawn, Cache& cache, GameFolder& game);
  size_t missing_sprites() const { return missing_.size(); }  // that lack at least one frame

 private:
  std::vector<Job> group(const std::vector<std::filesystem::path>& drawn);
  Job stand_ins();

  SpriteRows rows_;
  std::vector<Job> drawings_;
  std::set<std::pair<std::string, int>> drawn_;
  std::map<std::string, std::vector<int>> missing_;  // numbers of frames, by sprite
};

#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "cache.h"
#include "game_folder.h"
#include "sprites.h"

// All pictures of the game. Each SVG file is drawn into a file of its own, so that only a changed one is drawn again.
class Atlas {
 public:
  explicit Atlas(const std::filesystem::path& assets);
  const std::vector<Job>& drawings() const { return drawings_; }
  // `drawn`: the folders that the drawings went into.
  void put(const std::vector<std::filesystem::path>& drawn, Cache& cache, GameFolder& game);
  size_t missing_sprites() const { return missing_.size(); }  // that lack at least one frame

 private:
  Job stand_ins() const;

  SpriteRows rows_;
  std::vector<Job> drawings_;
  std::map<std::string, std::vector<int>> missing_;  // numbers of frames, by sprite
};

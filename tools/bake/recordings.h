#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "cache.h"
#include "game_folder.h"

// Sounds and music: one job for each file.
class Recordings {
 public:
  explicit Recordings(const std::filesystem::path& assets);
  const std::vector<Job>& jobs() const { return jobs_; }
  void put(const std::vector<std::filesystem::path>& made, GameFolder& game) const;
  const std::string& missing() const { return missing_; }  // "sound sndArrow" or "track mscDay", one a line

 private:
  void add(const std::string& path, const std::string& inputs,
           std::function<void(const std::filesystem::path& out)> make);

  std::vector<Job> jobs_;
  std::vector<std::string> paths_;  // in the game's folder, for each job
  std::string missing_;
};

#pragma once
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// Something made out of other things: `make` writes it into the folder that it is given. `inputs` is everything that
// the result depends on; while that stays the same, it is not made again.
struct Job {
  std::string name;
  std::string inputs;
  std::function<void(const std::filesystem::path& folder)> make;
};

// Keeps what was made, each thing in a folder of its own.
class Cache {
 public:
  Cache(std::filesystem::path folder, int threads);
  // Makes what is not there yet, on all cores, and returns the folders in the order of the jobs. When some fail the
  // others are finished all the same; then it throws one error that tells them all.
  std::vector<std::filesystem::path> make(const std::vector<Job>& jobs);
  void forget_unused();  // what this run did not ask for

 private:
  std::filesystem::path folder_;
  int threads_;
  std::set<std::string> used_;
};

std::string content_hash(std::string_view content);

/*
 * Turns jobs into folders named after a hash of their inputs, so that a folder which exists counts
 * as up to date. make() shares the missing ones out among threads and notes the names it was asked
 * for. forget_unused() deletes the rest, so it belongs after the last make() of a run.
 */
#include "cache.h"

#include <atomic>
#include <cstdint>
#include <cstdio>
#include <mutex>
#include <stdexcept>
#include <thread>

namespace fs = std::filesystem;

std::string content_hash(std::string_view content) {
  uint64_t hash = 14695981039346656037u;  // FNV-1a
  for (const char byte : content) hash = (hash ^ static_cast<unsigned char>(byte)) * 1099511628211u;
  char text[17];
  std::snprintf(text, sizeof text, "%016llx", static_cast<unsigned long long>(hash));
  return text;
}

Cache::Cache(fs::path folder, int threads) : folder_(std::move(folder)), threads_(threads) {
  fs::create_directories(folder_);
}

std::vector<fs::path> Cache::make(const std::vector<Job>& jobs) {
  std::vector<fs::path> folders;
  std::vector<size_t> missing;
  for (size_t i = 0; i < jobs.size(); ++i) {
    const std::string name = jobs[i].name + '-' + content_hash(jobs[i].inputs);
    used_.insert(name);
    folders.push_back(folder_ / name);
    if (!fs::exists(folders[i])) missing.push_back(i);
  }

  std::atomic<size_t> next = 0;
  std::mutex mutex;
  std::string errors;
  const auto work = [&] {
    for (size_t at; (at = next++) < missing.size();) {
      const fs::path& folder = folders[missing[at]];
      // The final name appears with the rename alone. A run that is broken off leaves a .part
      // folder behind, not a half-made one that would pass for finished.
      const fs::path unfinished = folder.string() + ".part";
      try {
        fs::remove_all(unfinished);
        fs::create_directories(unfinished);
        jobs[missing[at]].make(unfinished);
        fs::rename(unfinished, folder);
      } catch (const std::exception& error) {
        std::error_code ignored;
        fs::remove_all(unfinished, ignored);
        const std::lock_guard lock(mutex);
        errors += (errors.empty() ? "" : "\n") + std::string(error.what());
      }
    }
  };
  {
    // The caller's thread works too, so the count starts at 1. Leaving the block joins the others,
    // which is why `errors` can be read below without the lock.
    std::vector<std::jthread> threads;
    for (size_t i = 1; i < std::min(missing.size(), static_cast<size_t>(threads_)); ++i) threads.emplace_back(work);
    work();
  }
  if (!errors.empty()) throw std::runtime_error(errors);
  return folders;
}

void Cache::forget_unused() {
  for (const auto& entry : fs::directory_iterator(folder_))
    if (!used_.contains(entry.path().filename())) fs::remove_all(entry.path());
}

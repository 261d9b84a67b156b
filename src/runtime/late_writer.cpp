/*
 * Queues versions of files and lets a thread put them in place, first come first served, passing
 * over a version that a newer one follows. Refused content stays in memory, where find still sees
 * it. The mutex is released while a file takes its place, so add needn't wait for that.
 */
#include "late_writer.h"

#include <algorithm>
#include <utility>

bool LateWriter::add(const std::string& path, const std::string& content) {
  const std::lock_guard held(mutex_);
  waiting_.emplace_back(path, content, ++number_);
  if (!waiting_.back().file.is_written()) {
    waiting_.pop_back();
    refused_[path] = content;
    return false;
  }
  refused_.erase(path);
  if (!std::exchange(working_, true)) {
    finish();  // the thread before has nothing left to do
    thread_ = std::thread(&LateWriter::work, this);
  }
  return !std::exchange(lost_, false);
}

void LateWriter::work() {
  std::unique_lock held(mutex_);
  for (; !waiting_.empty(); waiting_.pop_front()) {
    Late& late = waiting_.front();  // keeps its place while others come behind it
    if (std::ranges::count(waiting_, late.path, &Late::path) > 1) continue;  // a newer one follows
    held.unlock();
    const bool done = late.file.take_place();
    held.lock();
    if (done) continue;
    lost_ = true;
    // A newer version may have arrived while the lock was open; then this one isn't kept.
    // try_emplace leaves a refusal already stored by add untouched.
    if (std::ranges::count(waiting_, late.path, &Late::path) == 1) refused_.try_emplace(late.path, late.content);
  }
  // Cleared under the lock that saw the queue empty, so the next add starts a new thread.
  working_ = false;
}

std::optional<std::string> LateWriter::find(const std::string& path) {
  const std::lock_guard held(mutex_);
  if (const auto refused = refused_.find(path); refused != refused_.end()) return refused->second;
  const auto newest =
      std::find_if(waiting_.rbegin(), waiting_.rend(), [&](const Late& late) { return late.path == path; });
  return newest == waiting_.rend() ? std::nullopt : std::optional(newest->content);
}

void LateWriter::forget(const std::string& path) {
  const std::lock_guard held(mutex_);
  refused_.erase(path);
}

void LateWriter::finish() {
  if (thread_.joinable()) thread_.join();
}

void LateWriter::try_refused_again() {
  finish();
  std::erase_if(refused_, [](const auto& file) { return UnfinishedFile(file.first, file.second).take_place(); });
}

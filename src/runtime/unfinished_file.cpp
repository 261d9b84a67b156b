/*
 * Replaces a file by writing the new content beside it and renaming that over the old one. The
 * constructor writes, take_place puts the result in place, and the destructor removes whatever was
 * not renamed.
 */
#include "unfinished_file.h"

#include <unistd.h>

#include <filesystem>
#include <utility>

namespace fs = std::filesystem;

// The process number keeps two games on one folder from taking each other's.
static std::string name_beside(const std::string& path, int number) {
  // For "save" and process 314 this gives "save.314.new", or "save.2.314.new" with number 2.
  return path + (number ? "." + std::to_string(number) : "") + "." + std::to_string(getpid()) + ".new";
}

void delete_unfinished(const std::string& folder) {
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    const fs::path& file = entry->path();
    int process = 0;
    const bool unfinished =
        file.extension() == ".new" && std::sscanf(file.stem().extension().c_str(), ".%d", &process) == 1;
    std::error_code ignored;
    // A process that still runs has an entry in /proc, and its file may still be in use.
    if (unfinished && !fs::exists("/proc/" + std::to_string(process), ignored)) fs::remove(file, ignored);
  }
}

UnfinishedFile::UnfinishedFile(const std::string& path, const std::string& content, int number)
    : path_(path), unfinished_(name_beside(path, number)), file_(std::fopen(unfinished_.c_str(), "wb")) {
  const size_t written = file_ ? std::fwrite(content.data(), 1, content.size(), file_) : 0;
  // A failed write leaves file_ null, which is_written and take_place report as false.
  const bool whole = file_ && written == content.size() && std::fflush(file_) == 0;
  if (file_ && !whole) std::fclose(std::exchange(file_, nullptr));
}

UnfinishedFile::~UnfinishedFile() {
  if (file_) std::fclose(file_);
  std::error_code ignored;
  if (!unfinished_.empty()) fs::remove(unfinished_, ignored);
}

// On the disk before it takes the old one's place: no power cut leaves an empty file.
bool UnfinishedFile::take_place() {
  if (!file_) return false;
  const bool on_disk = fsync(fileno(file_)) == 0;
  // The file is closed even when fsync failed, and only a fully stored one is renamed.
  if (std::fclose(std::exchange(file_, nullptr)) != 0 || !on_disk) return false;
  std::error_code error;
  fs::rename(unfinished_, path_, error);
  // An empty name tells the destructor that nothing is left to remove.
  if (!error) unfinished_.clear();
  return !error;
}

#include "unfinished_file.h"

#include <unistd.h>

#include <filesystem>
#include <utility>

namespace fs = std::filesystem;

// The process number keeps two games on one folder from taking each other's.
UnfinishedFile::UnfinishedFile(const std::string& path, const std::string& content, int number)
    : path_(path), unfinished_(path + "." + std::to_string(getpid()) + (number ? "." + std::to_string(number) : "") + ".new"),
      file_(std::fopen(unfinished_.c_str(), "wb")) {
  if (file_ && std::fwrite(content.data(), 1, content.size(), file_) == content.size() && std::fflush(file_) == 0) return;
  if (file_) std::fclose(std::exchange(file_, nullptr));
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
  if (std::fclose(std::exchange(file_, nullptr)) != 0 || !on_disk) return false;
  std::error_code error;
  fs::rename(unfinished_, path_, error);
  if (!error) unfinished_.clear();
  return !error;
}

#include "files.h"

#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

std::optional<std::string> read_file(const std::string& path) {
  std::error_code error;
  const auto size = fs::file_size(path, error);  // only files have one
  if (error) return std::nullopt;
  std::ifstream file(path, std::ios::binary);
  std::string content(size, '\0');
  file.read(content.data(), static_cast<std::streamsize>(size));
  return file ? std::optional(std::move(content)) : std::nullopt;
}

// On the disk before it takes the old one's place: no power cut leaves an empty file. The process number keeps two games
// on one folder from taking each other's.
bool write_file(const std::string& path, const std::string& content) {
  const std::string unfinished = path + "." + std::to_string(getpid()) + ".new";
  bool written = false;
  if (FILE* file = std::fopen(unfinished.c_str(), "wb")) {
    written = std::fwrite(content.data(), 1, content.size(), file) == content.size() && std::fflush(file) == 0 &&
              fsync(fileno(file)) == 0;
    written &= std::fclose(file) == 0;
  }
  std::error_code error;
  if (written) fs::rename(unfinished, path, error);
  if (written && !error) return true;
  fs::remove(unfinished, error);
  return false;
}

bool file_exists(const std::string& path) {
  std::error_code none;
  return fs::is_regular_file(path, none);
}

bool delete_file(const std::string& path) {
  std::error_code error;
  return file_exists(path) && fs::remove(path, error);
}

bool make_folder(const std::string& path) {
  std::error_code error;
  fs::create_directories(path, error);
  return fs::is_directory(path, error);
}

std::vector<std::string> find_files(const std::string& folder, const std::string& prefix, const std::string& ending) {
  std::vector<std::string> names;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    const std::string name = entry->path().filename().string();
    if (name.size() >= prefix.size() + ending.size() && name.starts_with(prefix) && name.ends_with(ending) &&
        file_exists(entry->path().string()))
      names.push_back(name);
  }
  std::sort(names.begin(), names.end());
  return names;
}

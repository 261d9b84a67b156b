/*
 * Reads, writes, finds and deletes files, with one shared late writer holding content still on its
 * way. Reading asks it first, while a direct write, an existence check or a search has it finish
 * before going to the disk. Failures come back as false or nullopt.
 */
#include "files.h"

#include <filesystem>
#include <fstream>

#include "late_writer.h"

namespace fs = std::filesystem;

static LateWriter& late_writer() {
  static LateWriter writer;
  return writer;
}

std::optional<std::string> read_file(const std::string& path) {
  if (std::optional<std::string> newer = late_writer().find(path)) return newer;
  std::error_code error;
  const auto size = fs::file_size(path, error);  // only files have one
  if (error) return std::nullopt;
  std::ifstream file(path, std::ios::binary);
  std::string content(size, '\0');
  file.read(content.data(), static_cast<std::streamsize>(size));
  // Fewer bytes than file_size told, or a file that didn't open, fail the stream and give nullopt.
  return file ? std::optional(std::move(content)) : std::nullopt;
}

bool write_file(const std::string& path, const std::string& content) {
  late_writer().finish();
  return UnfinishedFile(path, content).take_place();
}

bool write_file_late(const std::string& path, const std::string& content) { return late_writer().add(path, content); }
void finish_writing() { late_writer().try_refused_again(); }

bool file_exists(const std::string& path) {
  late_writer().finish();
  std::error_code none;
  return fs::is_regular_file(path, none);
}

bool delete_file(const std::string& path) {
  std::error_code error;
  const bool exists = file_exists(path);
  late_writer().forget(path);
  return exists && fs::remove(path, error);
}

bool make_folder(const std::string& path) {
  std::error_code error;
  // Its answer is false for a folder that already exists, so the test below decides.
  fs::create_directories(path, error);
  return fs::is_directory(path, error);
}

std::vector<std::string> find_files(const std::string& folder, const std::string& prefix, const std::string& ending) {
  late_writer().finish();
  std::vector<std::string> names;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    const std::string name = entry->path().filename().string();
    // The length test keeps prefix and ending from sharing letters: "aba" doesn't match "ab" with
    // "ba".
    if (name.size() >= prefix.size() + ending.size() && name.starts_with(prefix) && name.ends_with(ending) &&
        file_exists(entry->path().string()))
      names.push_back(name);
  }
  // The directory iterator gives no fixed order.
  std::sort(names.begin(), names.end());
  return names;
}

/*
 * Brings a folder in line with a set of wanted files. The put functions merely collect paths,
 * sources and states. No file is touched until finish() compares them with the list of the last
 * run, copies what differs and removes what is no longer wanted.
 */
#include "game_folder.h"

#include <sstream>
#include <stdexcept>

#include "cache.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* list_name = ".baked";

// "state path", one a line
std::map<std::string, std::string> read_list(const fs::path& path) {
  std::map<std::string, std::string> states;
  if (!fs::exists(path)) return states;
  std::istringstream lines(read_text(path));
  // get() eats the one space after the state and getline() takes the rest, so a path may hold
  // spaces but a state may not.
  for (std::string state, file; lines >> state && lines.get() && std::getline(lines, file);) states[file] = state;
  return states;
}

void replace(const fs::path& source, const fs::path& target) {
  fs::create_directories(target.parent_path());
  const fs::path unfinished = target.string() + ".part";
  fs::copy_file(source, unfinished, fs::copy_options::overwrite_existing);
  fs::rename(unfinished, target);
}

}  // namespace

GameFolder::GameFolder(fs::path folder) : folder_(std::move(folder)) { fs::create_directories(folder_); }

void GameFolder::put(const std::string& path, const fs::path& source, const std::string& state) {
  if (!files_.emplace(path, File{source, "", state}).second) throw std::runtime_error(path + " is made twice");
}

void GameFolder::put(const std::string& path, const fs::path& source) {
  put(path, source,
      std::to_string(fs::file_size(source)) + '-' +
          std::to_string(fs::last_write_time(source).time_since_epoch().count()));
}

void GameFolder::put_text(const std::string& path, const std::string& text) {
  // The empty source is how finish() knows that it has to write the text.
  files_[path] = {"", text, content_hash(text)};
}

int GameFolder::finish() {
  const std::map<std::string, std::string> before = read_list(folder_ / list_name);
  int changed = 0;
  std::string list;
  for (const auto& [path, file] : files_) {
    list += file.state + ' ' + path + '\n';
    const auto old = before.find(path);
    // Looking on the disk as well brings back a file that was deleted although its state is the
    // same.
    if (old != before.end() && old->second == file.state && fs::exists(folder_ / path)) continue;
    ++changed;
    if (file.source.empty()) write_if_changed(folder_ / path, file.text);
    else replace(file.source, folder_ / path);
  }
  for (const auto& [path, state] : before)
    if (!files_.contains(path) && fs::remove(folder_ / path)) ++changed;
  // This comes last: after a failure further up the old states still stand in the list, so the
  // next run puts the changed files again.
  write_if_changed(folder_ / list_name, list);
  return changed;
}

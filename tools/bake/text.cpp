/*
 * Reads and writes whole files as text and gives access to tab-separated tables by row and column
 * name. Table reads its file once in the constructor through read_text and split, and afterwards
 * answers from memory; whatever goes wrong is thrown as std::runtime_error with the path in it.
 */
#include "text.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <sstream>
#include <stdexcept>

// Empty parts are kept, so n separators give n + 1 parts: a line without text gives one empty
// part.
std::vector<std::string> split(std::string_view line, char separator) {
  std::vector<std::string> parts;
  for (size_t end; (end = line.find(separator)) != line.npos; line.remove_prefix(end + 1))
    parts.emplace_back(line.substr(0, end));
  parts.emplace_back(line);
  return parts;
}

std::string read_text(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  std::ostringstream text;
  text << file.rdbuf();
  // The check is on the file and not on the text, so an empty file reads as empty text instead of
  // failing.
  if (!file) throw std::runtime_error("cannot read " + path.string());
  return text.str();
}

void write_if_changed(const std::filesystem::path& path, std::string_view text) {
  if (std::filesystem::exists(path) && read_text(path) == text) return;
  std::filesystem::create_directories(path.parent_path());
  const std::filesystem::path unfinished = path.string() + ".part";
  std::ofstream file(unfinished, std::ios::binary);
  file << text;
  // Closing flushes what is still buffered, so the check below also sees a late failure, and the
  // old file is replaced only after a complete write.
  file.close();
  if (!file) throw std::runtime_error("cannot write " + path.string());
  std::filesystem::rename(unfinished, path);
}

std::vector<std::filesystem::path> files_in(const std::filesystem::path& folder, std::string_view extension) {
  std::vector<std::filesystem::path> files;
  if (!std::filesystem::exists(folder)) return files;
  for (const auto& entry : std::filesystem::directory_iterator(folder))
    if (entry.path().extension() == extension) files.push_back(entry.path());
  // A directory_iterator has no fixed order.
  std::sort(files.begin(), files.end());
  return files;
}

Table::Table(const std::filesystem::path& path) : path_(path) {
  std::istringstream text(read_text(path));
  std::string line;
  std::getline(text, line);
  columns_ = split(line, '\t');
  while (std::getline(text, line)) {
    rows_.push_back(split(line, '\t'));
    // The row is already stored because fail() reads its first cell. Extra cells are accepted.
    if (rows_.back().size() < columns_.size()) fail(rows_.size() - 1, "has too few columns");
  }
}

const std::string& Table::get(size_t row, std::string_view column) const {
  const auto found = std::find(columns_.begin(), columns_.end(), column);
  if (found == columns_.end()) throw std::runtime_error(path_.string() + " has no column " + std::string(column));
  return rows_[row][static_cast<size_t>(found - columns_.begin())];
}

int Table::number(size_t row, std::string_view column) const {
  const std::string& text = get(row, column);
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  // The whole cell must be used up: "12a" stops after two characters and fails.
  if (error != std::errc() || end != text.data() + text.size())
    fail(row, "column " + std::string(column) + " is no whole number: '" + text + "'");
  return value;
}

void Table::fail(size_t row, const std::string& reason) const {
  throw std::runtime_error(path_.string() + ":" + std::to_string(row + 2) + ": " + rows_[row][0] + ": " + reason);
}

#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

std::vector<std::string> split(std::string_view line, char separator);
std::string read_text(const std::filesystem::path& path);  // throws std::runtime_error naming the file
// Writes a temporary file and renames it; does nothing when the file already holds that text.
void write_if_changed(const std::filesystem::path& path, std::string_view text);
std::vector<std::filesystem::path> files_in(const std::filesystem::path& folder, std::string_view extension);  // sorted

// The rows of a table whose first line names its columns.
class Table {
 public:
  explicit Table(const std::filesystem::path& path);
  size_t size() const { return rows_.size(); }
  const std::string& get(size_t row, std::string_view column) const;
  int number(size_t row, std::string_view column) const;
  [[noreturn]] void fail(size_t row, const std::string& reason) const;

 private:
  std::filesystem::path path_;
  std::vector<std::string> columns_;
  std::vector<std::vector<std::string>> rows_;
};

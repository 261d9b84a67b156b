#pragma once
#include <filesystem>
#include <map>
#include <string>

// The game's folder, where the program finds baked files and the player's own files live beside them. Only files that
// an earlier bake put there are ever replaced or removed; a list of them is kept in the folder.
class GameFolder {
 public:
  explicit GameFolder(std::filesystem::path folder);
  // `state` tells one content of the source from another.
  void put(const std::string& path, const std::filesystem::path& source, const std::string& state);
  void put(const std::string& path, const std::filesystem::path& source);  // told by its size and time
  void put_text(const std::string& path, const std::string& text);
  int finish();  // brings the folder up to date; returns how many files changed

 private:
  struct File {
    std::filesystem::path source;  // or `text`
    std::string text;
    std::string state;
  };
  std::filesystem::path folder_;
  std::map<std::string, File> files_;
};

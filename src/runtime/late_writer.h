#pragma once
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "unfinished_file.h"

// Puts files on the disk while the game goes on: an old one takes longer than a frame for each.
class LateWriter {
 public:
  ~LateWriter() { finish(); }
  bool add(const std::string& path, const std::string& content);  // false: it is refused, or one before it was lost
  std::optional<std::string> find(const std::string& path);       // what is on its way there, or was refused
  void forget(const std::string& path);                           // what was refused
  void finish();
  void try_refused_again();  // there may be room by now

 private:
  struct Late {
    Late(const std::string& path, const std::string& content, int number)
        : path(path), content(content), file(path, content, number) {}
    std::string path, content;
    UnfinishedFile file;
  };
  void work();

  std::mutex mutex_;
  std::deque<Late> waiting_;                    // the first is being put on the disk
  std::map<std::string, std::string> refused_;  // by path, newer than what waits: the next version is built on it
  bool working_ = false, lost_ = false;
  int number_ = 0;
  std::thread thread_;  // while there is anything to do
};

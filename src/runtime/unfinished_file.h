#pragma once
#include <cstdio>
#include <string>

// A new version of a file, which lies beside the old one until it is whole.
class UnfinishedFile {
 public:
  UnfinishedFile(const std::string& path, const std::string& content, int number = 0);  // a number for each at one time
  ~UnfinishedFile();  // if it never took the place it is gone
  UnfinishedFile(const UnfinishedFile&) = delete;

  bool is_written() const { return file_; }
  bool take_place();  // of the old one; waits for the disk

 private:
  std::string path_, unfinished_;
  std::FILE* file_;
};

void delete_unfinished(const std::string& folder);  // left there by games that were killed while they wrote

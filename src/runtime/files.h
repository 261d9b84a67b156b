#pragma once
#include <optional>
#include <string>
#include <vector>

// Files in the working directory, told by relative paths with "/". Nothing here throws: a full disk or a read-only
// folder must not end the game, so writers ask for the answer and tell the player once.
std::optional<std::string> read_file(const std::string& path);
bool write_file(const std::string& path, const std::string& content);  // whole or not at all
// The same without waiting for the disk; whoever reads the file meanwhile gets what is on its way. The next call tells
// of a loss.
bool write_file_late(const std::string& path, const std::string& content);
void finish_writing();
bool file_exists(const std::string& path);
bool delete_file(const std::string& path);
bool make_folder(const std::string& path);
// Names without the folder, in alphabetical order.
std::vector<std::string> find_files(const std::string& folder, const std::string& prefix, const std::string& ending);

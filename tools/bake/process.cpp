/*
 * Starts a program with its three standard streams tied to temporary files, waits for its end and
 * then reads what it left in them. Since the files hold all input beforehand and all output
 * afterwards, nothing has to be fed or drained while the program runs.
 */
#include "process.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <stdexcept>

extern char** environ;

namespace {

// An unnamed temporary file: unlike a pipe it never blocks a program that prints much before it reads.
class Scratch {
 public:
  explicit Scratch(const std::string& text = "") {
    char path[] = "/tmp/vantro-bake-XXXXXX";
    // Closed in the child on exec; the copies that dup2 makes as 0, 1 and 2 stay open.
    fd = mkostemp(path, O_CLOEXEC);
    if (fd < 0) throw std::runtime_error(std::string("cannot make a temporary file: ") + strerror(errno));
    // Without a name the file lasts until its last descriptor closes, so a crash leaves nothing
    // behind.
    unlink(path);
    if (write(fd, text.data(), text.size()) != static_cast<ssize_t>(text.size()) || lseek(fd, 0, SEEK_SET) != 0)
      throw std::runtime_error(std::string("cannot fill a temporary file: ") + strerror(errno));
  }
  Scratch(const Scratch&) = delete;
  Scratch& operator=(const Scratch&) = delete;
  ~Scratch() { close(fd); }

  std::string text() const {
    std::string result;
    char buffer[1 << 16];
    // The child's descriptor shares this offset, which stands at the end of what it wrote.
    lseek(fd, 0, SEEK_SET);
    for (ssize_t n; (n = read(fd, buffer, sizeof buffer)) > 0;) result.append(buffer, static_cast<size_t>(n));
    return result;
  }
  int fd;
};

}  // namespace

std::string run(const std::vector<std::string>& command, const std::string& input) {
  Scratch in(input), out, err;
  std::vector<char*> argv;
  for (const std::string& word : command) argv.push_back(const_cast<char*>(word.c_str()));
  argv.push_back(nullptr);

  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, in.fd, 0);
  posix_spawn_file_actions_adddup2(&files, out.fd, 1);
  posix_spawn_file_actions_adddup2(&files, err.fd, 2);
  pid_t child = 0;
  const int failed = posix_spawnp(&child, argv[0], &files, nullptr, argv.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  // posix_spawnp returns the error number itself.
  if (failed) throw std::runtime_error("cannot run " + command[0] + ": " + strerror(failed));

  int status = 0;
  while (waitpid(child, &status, 0) < 0 && errno == EINTR) {
  }
  // Death by a signal counts as failure too.
  if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) {
    std::string line;
    for (const std::string& word : command) line += word + ' ';
    throw std::runtime_error(line + "failed: " + err.text());
  }
  return out.text();
}

/*
 * Builds the game's folder from the assets: pictures and recordings go through the cache, while
 * texts, rooms, talks and fonts are copied as they are. All jobs are made in one go and their
 * results are then shared out between the atlas and the recordings.
 */
#include "all.h"

#include <chrono>
#include <cstdio>

#include "atlas.h"
#include "recordings.h"

namespace fs = std::filesystem;

namespace {

// A folder that does not exist is passed over, and so are files whose name begins with a dot.
// Subfolders are kept: rooms/a/b.txt arrives under the same path.
void copy_folder(const fs::path& from, const fs::path& to, GameFolder& game) {
  if (!fs::exists(from)) return;
  for (const auto& entry : fs::recursive_directory_iterator(from))
    if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
      game.put((to / entry.path().lexically_relative(from)).string(), entry.path());
}

}  // namespace

void bake_all(const fs::path& assets, const fs::path& game_folder, const fs::path& cache_folder, int threads) {
  const auto start = std::chrono::steady_clock::now();
  Cache cache(cache_folder, threads);
  GameFolder game(game_folder);

  // The short work comes last, so that no core has to wait for another at the end.
  Atlas atlas(assets);
  const Recordings recordings(assets);
  std::vector<Job> jobs = atlas.drawings();
  jobs.insert(jobs.end(), recordings.jobs().begin(), recordings.jobs().end());
  const std::vector<fs::path> made = cache.make(jobs);
  // The results stand in the order of the jobs, drawings first, so the number of drawings tells
  // where the recordings begin.
  const auto first_recording = made.begin() + static_cast<std::ptrdiff_t>(atlas.drawings().size());
  atlas.put({made.begin(), first_recording}, cache, game);
  recordings.put({first_recording, made.end()}, game);

  game.put_text("missing.txt", recordings.missing());
  copy_folder(assets / "texts", "", game);
  copy_folder(assets / "rooms", "rooms", game);
  copy_folder(assets / "talks", "talks", game);
  copy_folder(assets / "fonts", "fonts", game);
  const int changed = game.finish();
  cache.forget_unused();

  if (changed == 0) return;
  const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
  std::printf("Baked %d files in %.1f s; %zu sprites still lack pictures.\n", changed, seconds.count(),
              atlas.missing_sprites());
}

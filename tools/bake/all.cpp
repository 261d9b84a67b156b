#include "all.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <set>
#include <sstream>
#include <stdexcept>

#include "cache.h"
#include "game_folder.h"
#include "pages.h"
#include "sprites.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

// To be raised when the same file would give another result: all of that sort is then made again.
constexpr const char* drawing_version = "1 librsvg " LIBRSVG_VERSION;
constexpr const char* packing_version = "1";

std::vector<fs::path> files_in(const fs::path& folder, std::string_view extension) {
  std::vector<fs::path> files;
  if (!fs::exists(folder)) return files;
  for (const auto& entry : fs::directory_iterator(folder))
    if (entry.path().extension() == extension) files.push_back(entry.path());
  std::sort(files.begin(), files.end());
  return files;
}

// A frame as `frames.txt` tells it: all but its pixels, and its place once it is on a page.
struct Entry {
  Frame frame;
  int width = 0, height = 0;
  Place place;
};

void write_frames(const fs::path& folder, const std::vector<Frame>& frames, const std::vector<Place>& places = {}) {
  std::ostringstream text;
  for (size_t i = 0; i < frames.size(); ++i) {
    const Frame& frame = frames[i];
    const Place place = places.empty() ? Place() : places[i];
    text << frame.sprite << ' ' << frame.number << ' ' << frame.scale << ' ' << frame.left << ' ' << frame.top << ' '
         << frame.picture.width << ' ' << frame.picture.height << ' ' << place.page << ' ' << place.x << ' ' << place.y << '\n';
  }
  write_if_changed(folder / "frames.txt", text.str());
}

std::vector<Entry> read_frames(const fs::path& folder) {
  std::vector<Entry> entries;
  std::istringstream text(read_text(folder / "frames.txt"));
  for (Entry entry; text >> entry.frame.sprite >> entry.frame.number >> entry.frame.scale >> entry.frame.left >>
                    entry.frame.top >> entry.width >> entry.height >> entry.place.page >> entry.place.x >> entry.place.y;)
    entries.push_back(entry);
  return entries;
}

// Pictures come in two steps, so that small families can share pages: first each file is drawn, then files are packed
// together. A changed file is drawn again, and only the pages that it is on are packed again.
class Pictures {
 public:
  Pictures(const fs::path& assets, Cache& cache) : rows_(sprite_rows(Table(assets / "sprites.tsv"))), cache_(cache) {
    for (const fs::path& file : files_in(assets / "sprites", ".svg")) {
      const std::string text = read_text(file);
      files_.push_back({file.stem(), drawing_version + rows_used(text, rows_) + text, [this, file](const fs::path& folder) {
                          const std::vector<Frame> frames = draw_sprites(file, rows_);
                          std::vector<const Picture*> pictures;
                          for (const Frame& frame : frames) pictures.push_back(&frame.picture);
                          write_pixels(folder / "pixels.zst", pictures);
                          write_frames(folder, frames);
                        }});
    }
  }

  void put_into(GameFolder& game) {
    const std::vector<fs::path> drawn = cache_.make(files_);
    std::vector<Job> groups = group(drawn);
    const size_t stand_ins = groups.size();
    groups.push_back(missing_sprites());

    const std::vector<fs::path> packed = cache_.make(groups);
    for (size_t i = 0; i < packed.size(); ++i) add_group(game, packed[i], i == stand_ins);
    game.put_text("pictures.txt", pages_.str() + index_.str());
  }

  int missing() const { return static_cast<int>(missing_.size()); }

 private:
  // Files go together until they fill a page. Complains about a frame that stands in two files.
  std::vector<Job> group(const std::vector<fs::path>& drawn) {
    constexpr int64_t full_page = 2048 * 1800;
    std::map<std::string, std::string> file_of;
    std::vector<std::vector<fs::path>> groups(1);
    int64_t filled = 0;
    for (size_t i = 0; i < drawn.size(); ++i) {
      int64_t area = 0;
      for (const Entry& entry : read_frames(drawn[i])) {
        const std::string name = entry.frame.sprite + '.' + std::to_string(entry.frame.number);
        const auto [other, first] = file_of.emplace(name, files_[i].name);
        if (!first)
          throw std::runtime_error(name + " is drawn in two files: " + other->second + ".svg and " + files_[i].name + ".svg");
        drawn_.insert({entry.frame.sprite, entry.frame.number});
        area += int64_t{entry.width + 6} * (entry.height + 6);
      }
      if (filled > 0 && filled + area > full_page) {
        groups.emplace_back();
        filled = 0;
      }
      filled += area;
      groups.back().push_back(drawn[i]);
    }

    std::vector<Job> jobs;
    for (const std::vector<fs::path>& folders : groups) {
      std::string inputs = packing_version;
      for (const fs::path& folder : folders) inputs += ' ' + folder.filename().string();
      jobs.push_back({"pages", inputs, [folders](const fs::path& folder) { pack_together(folders, folder); }});
    }
    return jobs;
  }

  static void pack_together(const std::vector<fs::path>& drawn, const fs::path& folder) {
    std::vector<Frame> frames;
    for (const fs::path& family : drawn) {
      const std::vector<Entry> entries = read_frames(family);
      const size_t first = frames.size();
      for (const Entry& entry : entries) {
        frames.push_back(entry.frame);
        frames.back().picture = Picture(entry.width, entry.height);
      }
      std::vector<Picture*> pictures;
      for (size_t i = first; i < frames.size(); ++i) pictures.push_back(&frames[i].picture);
      read_pixels(family / "pixels.zst", pictures);
    }
    write_pages(folder, frames);
  }

  static void write_pages(const fs::path& folder, const std::vector<Frame>& frames) {
    const Pages packed = pack(frames);
    std::ostringstream sizes;
    for (size_t page = 0; page < packed.pages.size(); ++page) {
      const auto& [scale, picture] = packed.pages[page];
      sizes << picture.width << ' ' << picture.height << ' ' << scale << '\n';
      write_pixels(folder / (std::to_string(page) + ".zst"), {&picture});
    }
    write_if_changed(folder / "pages.txt", sizes.str());
    write_frames(folder, frames, packed.places);
  }

  Job missing_sprites() {
    std::ostringstream inputs;
    std::vector<std::pair<std::string, SpriteRow>> sprites;
    for (const auto& [name, row] : rows_) {
      std::vector<int> frames;
      for (int frame = 0; frame < row.frames; ++frame)
        if (!drawn_.contains({name, frame})) frames.push_back(frame);
      if (frames.empty()) continue;
      missing_[name] = frames;
      sprites.push_back({name, row});
      inputs << name << ' ' << row.width << ' ' << row.height << '\n';
    }
    return {"stand-ins", drawing_version + inputs.str(), [sprites](const fs::path& folder) {
              std::vector<Frame> frames;
              for (const auto& [name, row] : sprites) frames.push_back(draw_stand_in(name, row));
              write_pages(folder, frames);
            }};
  }

  void add_group(GameFolder& game, const fs::path& folder, bool stand_ins) {
    const int first_page = page_count_;
    std::istringstream pages(read_text(folder / "pages.txt"));
    for (std::string size; std::getline(pages, size); ++page_count_) {
      const std::string file = std::to_string(page_count_ - first_page) + ".zst";
      pages_ << "page " << page_count_ << ' ' << size << '\n';
      game.put("page-" + std::to_string(page_count_) + ".zst", folder / file, folder.filename().string() + '/' + file);
    }
    for (const Entry& entry : read_frames(folder)) {
      const std::vector<int> numbers = stand_ins ? missing_[entry.frame.sprite] : std::vector{entry.frame.number};
      for (const int number : numbers)
        index_ << (stand_ins ? "missing " : "") << entry.frame.sprite << ' ' << number << ' ' << first_page + entry.place.page
               << ' ' << entry.place.x << ' ' << entry.place.y << ' ' << entry.width << ' ' << entry.height << ' '
               << entry.frame.left << ' ' << entry.frame.top << '\n';
    }
  }

  const SpriteRows rows_;
  Cache& cache_;
  std::vector<Job> files_;
  std::set<std::pair<std::string, int>> drawn_;
  std::map<std::string, std::vector<int>> missing_;  // frames without a picture, by sprite
  std::ostringstream pages_, index_;
  int page_count_ = 0;
};

void copy_folder(const fs::path& from, const std::string& to, GameFolder& game) {
  if (!fs::exists(from)) return;
  for (const auto& entry : fs::recursive_directory_iterator(from))
    if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.'))
      game.put((to / entry.path().lexically_relative(from)).string(), entry.path());
}

}  // namespace

void bake_all(const fs::path& assets, const fs::path& game_path, const fs::path& cache_path, int threads) {
  const auto start = std::chrono::steady_clock::now();
  Cache cache(cache_path, threads);
  GameFolder game(game_path);

  Pictures pictures(assets, cache);
  pictures.put_into(game);
  copy_folder(assets / "texts", "", game);
  copy_folder(assets / "rooms", "rooms", game);
  copy_folder(assets / "fonts", "fonts", game);

  const int changed = game.finish();
  cache.forget_unused();
  if (changed == 0) return;
  const std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
  std::printf("bake: %d files changed in %.1f s; %d sprites lack pictures\n", changed, seconds.count(), pictures.missing());
}

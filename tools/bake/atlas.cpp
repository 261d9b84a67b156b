#include "atlas.h"

#include <librsvg/rsvg.h>

#include <sstream>
#include <stdexcept>

#include "pages.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

// To be raised when the same file would give another result: all pictures are then made again.
constexpr const char* drawing_version = "2 librsvg " LIBRSVG_VERSION "\n";
constexpr const char* packing_version = "1";

// A frame as `frames.txt` tells it: all but its pixels, and its place once it is on a page.
struct Entry {
  Frame frame;
  int width = 0, height = 0;
  Place place;
};

void write_frames(const fs::path& folder, const std::vector<Frame>& frames, const std::vector<Place>& places) {
  std::ostringstream text;
  for (size_t i = 0; i < frames.size(); ++i) {
    const Frame& frame = frames[i];
    text << frame.sprite << ' ' << frame.number << ' ' << frame.scale << ' ' << frame.left << ' ' << frame.top << ' '
         << frame.picture.width << ' ' << frame.picture.height << ' ' << places[i].page << ' ' << places[i].x << ' '
         << places[i].y << '\n';
  }
  write_if_changed(folder / "frames.txt", text.str());
}

std::vector<Entry> read_frames(const fs::path& folder) {
  std::vector<Entry> entries;
  std::istringstream text(read_text(folder / "frames.txt"));
  for (Entry entry; text >> entry.frame.sprite >> entry.frame.number >> entry.frame.scale >> entry.frame.left >>
                    entry.frame.top >> entry.width >> entry.height >> entry.place.page >> entry.place.x >>
                    entry.place.y;)
    entries.push_back(entry);
  return entries;
}

void write_drawing(const fs::path& folder, const std::vector<Frame>& frames) {
  std::vector<const Picture*> pictures;
  for (const Frame& frame : frames) pictures.push_back(&frame.picture);
  write_pixels(folder / "pixels.zst", pictures);
  write_frames(folder, frames, std::vector<Place>(frames.size()));
}

void read_drawing(const fs::path& folder, std::vector<Frame>& frames) {
  const size_t first = frames.size();
  for (Entry& entry : read_frames(folder)) {
    entry.frame.picture = Picture(entry.width, entry.height);
    frames.push_back(std::move(entry.frame));
  }
  std::vector<Picture*> pictures;
  for (size_t i = first; i < frames.size(); ++i) pictures.push_back(&frames[i].picture);
  read_pixels(folder / "pixels.zst", pictures);
}

void write_pages(const fs::path& folder, const std::vector<Frame>& frames) {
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

}  // namespace

Atlas::Atlas(const fs::path& assets) : rows_(sprite_rows(Table(assets / "sprites.tsv"))) {
  for (const fs::path& file : files_in(assets / "sprites", ".svg")) {
    const std::string text = read_text(file);
    drawings_.push_back({file.stem(), drawing_version + rows_used(text, rows_) + text,
                         [this, file](const fs::path& folder) { write_drawing(folder, draw_sprites(file, rows_)); }});
  }
}

void Atlas::pack(const std::vector<fs::path>& drawn, Cache& cache, GameFolder& game) {
  std::vector<Job> groups = group(drawn);
  groups.push_back(stand_ins());
  const std::vector<fs::path> folders = cache.make(groups);

  std::ostringstream pages, frames;
  int page = 0;
  for (const fs::path& folder : folders) {
    const int first_page = page;
    std::istringstream sizes(read_text(folder / "pages.txt"));
    for (std::string size; std::getline(sizes, size); ++page) {
      const std::string file = std::to_string(page - first_page) + ".zst";
      pages << "page " << page << ' ' << size << '\n';
      game.put("page-" + std::to_string(page) + ".zst", folder / file, folder.filename().string() + '/' + file);
    }
    const bool missing = folder == folders.back();
    for (const Entry& entry : read_frames(folder))
      for (const int number : missing ? missing_[entry.frame.sprite] : std::vector{entry.frame.number})
        frames << (missing ? "missing " : "") << entry.frame.sprite << ' ' << number << ' '
               << first_page + entry.place.page << ' ' << entry.place.x << ' ' << entry.place.y << ' ' << entry.width
               << ' ' << entry.height << ' ' << entry.frame.left << ' ' << entry.frame.top << '\n';
  }
  game.put_text("pictures.txt", pages.str() + frames.str());
}

// Files go together until they fill a page.
std::vector<Job> Atlas::group(const std::vector<fs::path>& drawn) {
  constexpr int64_t full_page = 2048 * 1800;
  std::map<std::pair<std::string, int>, std::string> file_of;
  std::vector<std::vector<fs::path>> groups(1);
  int64_t filled = 0;
  for (size_t i = 0; i < drawn.size(); ++i) {
    int64_t area = 0;
    for (const Entry& entry : read_frames(drawn[i])) {
      const std::string& sprite = entry.frame.sprite;
      const int number = entry.frame.number;
      const auto [other, is_first] = file_of.emplace(std::pair(sprite, number), drawings_[i].name);
      if (!is_first)
        throw std::runtime_error(sprite + '.' + std::to_string(number) + " is drawn in two files: " + other->second +
                                 ".svg and " + drawings_[i].name + ".svg");
      drawn_.insert({sprite, number});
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
    jobs.push_back({"pages", inputs, [folders](const fs::path& folder) {
                      std::vector<Frame> frames;
                      for (const fs::path& drawing : folders) read_drawing(drawing, frames);
                      write_pages(folder, frames);
                    }});
  }
  return jobs;
}

Job Atlas::stand_ins() {
  std::ostringstream inputs;
  for (const auto& [name, row] : rows_)
    for (int frame = 0; frame < row.frames; ++frame)
      if (!drawn_.contains({name, frame})) {
        if (missing_[name].empty()) inputs << name << ' ' << row.width << ' ' << row.height << '\n';
        missing_[name].push_back(frame);
      }
  return {"stand-ins", drawing_version + inputs.str(), [this](const fs::path& folder) {
            std::vector<Frame> frames;
            for (const auto& [name, numbers] : missing_) frames.push_back(draw_stand_in(name, rows_.at(name)));
            write_pages(folder, frames);
          }};
}

#include "atlas.h"

#include <librsvg/rsvg.h>

#include <sstream>
#include <stdexcept>

#include "text.h"

namespace fs = std::filesystem;

namespace {

// To be raised when the same file would give another result: all pictures are then made again.
constexpr const char* drawing_version = "5 librsvg " LIBRSVG_VERSION "\n";

// The frames one after the other, and a line for each as src/runtime/pictures.h tells. Equal ones share their bytes.
void write_drawing(const fs::path& folder, const std::vector<Frame>& frames) {
  // From the packed bytes of a picture to where they begin in pixels.
  std::map<std::string, size_t> places;
  std::string pixels;
  std::ostringstream lines;
  for (const Frame& frame : frames) {
    const std::string packed = pack_pixels(frame.picture);
    // For a picture met before, emplace keeps the old entry and nothing is appended; its line then
    // names the earlier place. For a new one, the size before appending is where its bytes begin.
    const auto [place, is_new] = places.emplace(packed, pixels.size());
    if (is_new) pixels += packed;
    lines << frame.sprite << ' ' << frame.number << ' ' << frame.scale << ' ' << frame.picture.width << ' '
          << frame.picture.height << ' ' << frame.left << ' ' << frame.top << ' ' << place->second << ' '
          << packed.size() << '\n';
  }
  write_if_changed(folder / "pixels.zst", pixels);
  write_if_changed(folder / "frames.txt", lines.str());
}

void put_pixels(const std::string& name, const fs::path& folder, GameFolder& game) {
  game.put("pictures/" + name + ".zst", folder / "pixels.zst", folder.filename().string());
}

}  // namespace

Atlas::Atlas(const fs::path& assets) : rows_(sprite_rows(Table(assets / "sprites.tsv"))) {
  for (const fs::path& file : files_in(assets / "sprites", ".svg")) {
    const std::string text = read_text(file);
    // The second part holds all that the result depends on: the drawing version with that of
    // librsvg, the table rows used, and the svg itself. A change in any of them makes the drawing
    // anew. The job keeps this, so the Atlas must neither move nor end before its jobs have run.
    drawings_.push_back({file.stem(), drawing_version + rows_used(text, rows_) + text,
                         [this, file](const fs::path& folder) { write_drawing(folder, draw_sprites(file, rows_)); }});
  }
}

void Atlas::put(const std::vector<fs::path>& drawn, Cache& cache, GameFolder& game) {
  std::map<std::pair<std::string, int>, std::string> file_of;
  std::ostringstream index;
  // The folders come in the order of drawings_, so the same index gives the name.
  for (size_t i = 0; i < drawn.size(); ++i) {
    const std::string& name = drawings_[i].name;
    put_pixels(name, drawn[i], game);
    const std::string frames = read_text(drawn[i] / "frames.txt");
    index << "file " << name << '\n' << frames;
    std::istringstream lines(frames);
    int number;
    for (std::string sprite, rest; lines >> sprite >> number && std::getline(lines, rest);) {
      // A frame may come from one file only. The map remembers which, so that the error can name
      // both.
      const auto [other, is_first] = file_of.emplace(std::pair(sprite, number), name);
      if (!is_first)
        throw std::runtime_error(sprite + '.' + std::to_string(number) + " is drawn in two files: " + other->second +
                                 ".svg and " + name + ".svg");
    }
  }

  for (const auto& [name, row] : rows_)
    for (int frame = 0; frame < row.frames; ++frame)
      if (!file_of.contains({name, frame})) missing_[name].push_back(frame);
  const fs::path folder = cache.make({stand_ins()}).front();
  put_pixels("stand-ins", folder, game);
  index << "file stand-ins\n";
  std::istringstream lines(read_text(folder / "frames.txt"));
  int first;
  for (std::string sprite, rest; lines >> sprite >> first && std::getline(lines, rest);)
    for (const int number : missing_[sprite]) index << "missing " << sprite << ' ' << number << rest << '\n';
  game.put_text("pictures.txt", index.str());
}

// One picture for all frames that a sprite lacks.
Job Atlas::stand_ins() const {
  // Only names and sizes count here. One more missing frame of a sprite already listed changes the
  // index but does not have the pictures made again.
  std::ostringstream inputs;
  for (const auto& [name, frames] : missing_)
    inputs << name << ' ' << rows_.at(name).width << ' ' << rows_.at(name).height << '\n';
  return {"stand-ins", drawing_version + inputs.str(), [this](const fs::path& folder) {
            std::vector<Frame> frames;
            for (const auto& [name, numbers] : missing_) frames.push_back(draw_stand_in(name, rows_.at(name)));
            write_drawing(folder, frames);
          }};
}

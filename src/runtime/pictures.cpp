/*
 * Reads the list of baked pictures into an index and unpacks single pictures from their files.
 * `read_picture_index` checks each line and throws at the first bad one. A `PictureReader` then
 * loads the packed bytes of one frame at once and unpacks them piece by piece into the caller's
 * memory. All readers share one zstd stream, which the constructor resets, so a reader must be
 * finished before another is made.
 */
#include "pictures.h"

#include <zstd.h>

#include <charconv>
#include <cstdio>
#include <stdexcept>
#include <string_view>

#include "asset.h"
#include "files.h"
#include "utf.h"

namespace {
// The words of one line, one after the other.
struct Words {
  std::string_view rest;
  // Once false it stays false, so a whole line can be read first and judged at the end.
  bool good = true;

  std::string_view word() {
    const size_t start = std::min(rest.find_first_not_of(' '), rest.size());
    const size_t end = std::min(rest.find(' ', start), rest.size());
    const std::string_view found = rest.substr(start, end - start);
    rest.remove_prefix(end);
    good = good && !found.empty();
    return found;
  }
  template <typename Number = int>
  Number number(Number least = 0) {
    const std::string_view text = word();
    Number value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill its word: "12x" fails, as do an empty word and a value below `least`.
    good = good && error == std::errc() && end == text.data() + text.size() && value >= least;
    return value;
  }
};

template <typename T>
T& at(std::vector<T>& list, int index) {
  // Lines may come in any order: the list grows as far as needed, and the gaps hold frames with
  // file -1. The index must not be negative.
  if (index >= int(list.size())) list.resize(index + 1);
  return list[index];
}

constexpr int largest_side = 16384, most_frames = 10000;

bool read_line(std::string_view line, PictureIndex& index) {
  Words words{line};
  std::string_view first = words.word();
  if (first == "file") {
    index.files.push_back(index.folder + "/pictures/" + std::string(words.word()) + ".zst");
    return words.good;
  }
  BakedFrame frame;
  frame.missing = first == "missing";
  // A frame belongs to the latest `file` line; one that comes before any such line is refused
  // below.
  frame.file = int(index.files.size()) - 1;
  const Sprite sprite = sprite_find(frame.missing ? words.word() : first);
  const int number = words.number();
  frame.scale = words.number<double>();
  for (int* value : {&frame.width, &frame.height}) *value = words.number();
  for (int* value : {&frame.left, &frame.top}) *value = words.number(-largest_side);  // outlines stand a little outside
  for (size_t* value : {&frame.start, &frame.bytes}) *value = words.number<size_t>();
  if (!words.good || index.files.empty() || number >= most_frames || frame.scale <= 0) return false;
  if (std::max(frame.width, frame.height) > largest_side) return false;
  // A line whose sprite isn't found is still checked in full, then passed over.
  if (sprite) at(at(index.frames, sprite.index), number) = frame;
  return true;
}
}  // namespace

PictureIndex read_picture_index(const std::string& folder) {
  const std::string path = folder + "/pictures.txt";
  const std::optional<std::string> text = read_file(path);
  if (!text) throw std::runtime_error("找不到图片文件 " + path + "，请重新安装游戏。");
  PictureIndex index{folder};
  std::string_view rest = *text;
  // Empty lines count too, so the message names the line as an editor shows it.
  for (int number = 1; !rest.empty(); ++number) {
    const std::string_view line = take_part(rest, '\n');
    if (!line.empty() && !read_line(line, index)) {
      throw std::runtime_error("图片目录 " + path + " 第 " + std::to_string(number) + " 行已损坏，请重新安装游戏。");
    }
  }
  return index;
}

// Shared by all readers: making one takes longer than unpacking a small picture.
static ZSTD_DStream* unpacker() {
  static ZSTD_DStream* stream = ZSTD_createDStream();
  return stream;
}

PictureReader::PictureReader(const PictureIndex& index, const BakedFrame& frame)
    : path_(index.files[size_t(frame.file)]), packed_(frame.bytes, '\0') {
  std::FILE* file = std::fopen(path_.c_str(), "rb");
  if (!file) fail();
  // The bytes are read once, straight into `packed_`, so a buffer in between would only add a
  // copy.
  std::setvbuf(file, nullptr, _IONBF, 0);
  const bool whole = std::fseek(file, long(frame.start), SEEK_SET) == 0 &&
                     std::fread(packed_.data(), 1, packed_.size(), file) == packed_.size();
  std::fclose(file);
  if (!whole) fail();
  ZSTD_initDStream(unpacker());
}

void PictureReader::read(uint32_t* pixels, size_t count) {
  // Goes on where the last call stopped; `unpacked_` carries the place from one call to the next.
  ZSTD_inBuffer in{packed_.data(), packed_.size(), unpacked_};
  ZSTD_outBuffer out{pixels, count * sizeof(uint32_t), 0};
  while (out.pos < out.size) {
    const size_t before = out.pos;
    const size_t result = ZSTD_decompressStream(unpacker(), &out, &in);
    // All input used and nothing new written means that the data ends too early; without this
    // check the loop would never end.
    if (ZSTD_isError(result) || (in.pos == in.size && out.pos == before)) fail();
  }
  unpacked_ = in.pos;
}

void PictureReader::fail() const { throw std::runtime_error("图片文件 " + path_ + " 已损坏，请重新安装游戏。"); }

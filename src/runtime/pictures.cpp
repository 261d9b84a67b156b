#include "pictures.h"

#include <zstd.h>

#include <charconv>
#include <stdexcept>
#include <string_view>

#include "asset.h"
#include "files.h"

namespace {
std::string contents(const std::string& path) {
  std::optional<std::string> text = read_file(path);
  if (!text) throw std::runtime_error("找不到图片文件 " + path + "，请重新安装游戏。");
  return *std::move(text);
}

// The words of one line, one after the other.
struct Words {
  std::string_view rest;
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
    good = good && error == std::errc() && end == text.data() + text.size() && value >= least;
    return value;
  }
};

template <typename T>
T& at(std::vector<T>& list, int index) {
  if (index >= int(list.size())) list.resize(index + 1);
  return list[index];
}

constexpr int largest_page = 16384, most_pages = 10000, most_frames = 10000;

bool read_line(std::string_view line, PictureIndex& index) {
  Words words{line};
  std::string_view first = words.word();
  if (first == "page") {
    const int number = words.number(), width = words.number(), height = words.number();
    const double scale = words.number<double>();
    if (!words.good || number >= most_pages || width > largest_page || height > largest_page || scale <= 0)
      return false;
    at(index.pages, number) = {width, height, scale};
    return true;
  }
  BakedFrame frame;
  frame.missing = first == "missing";
  const Sprite sprite = sprite_find(frame.missing ? words.word() : first);
  const int number = words.number();
  for (int* value : {&frame.page, &frame.x, &frame.y, &frame.width, &frame.height}) *value = words.number();
  for (int* value : {&frame.left, &frame.top}) *value = words.number(-largest_page);  // outlines stand a little outside
  if (!words.good || number >= most_frames || frame.page >= int(index.pages.size())) return false;
  const BakedPage& page = index.pages[frame.page];
  if (frame.x + frame.width > page.width || frame.y + frame.height > page.height) return false;
  if (sprite) at(at(index.frames, sprite.index), number) = frame;
  return true;
}
}  // namespace

PictureIndex read_picture_index(const std::string& folder) {
  const std::string path = folder + "/pictures.txt", text = contents(path);
  PictureIndex index;
  std::string_view rest = text;
  for (int number = 1; !rest.empty(); ++number) {
    const size_t end = std::min(rest.find('\n'), rest.size());
    if (end > 0 && !read_line(rest.substr(0, end), index)) {
      throw std::runtime_error("图片目录 " + path + " 第 " + std::to_string(number) + " 行已损坏，请重新安装游戏。");
    }
    rest.remove_prefix(std::min(end + 1, rest.size()));
  }
  return index;
}

std::vector<uint8_t> read_page(const std::string& folder, int page, const BakedPage& size) {
  const std::string path = folder + "/page-" + std::to_string(page) + ".zst", packed = contents(path);
  std::vector<uint8_t> pixels(size_t(size.width) * size.height * 4);
  if (ZSTD_decompress(pixels.data(), pixels.size(), packed.data(), packed.size()) != pixels.size()) {
    throw std::runtime_error("图片文件 " + path + " 已损坏，请重新安装游戏。");
  }
  return pixels;
}

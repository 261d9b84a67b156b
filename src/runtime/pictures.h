#pragma once
#include <cstdint>
#include <string>
#include <vector>

// The baked pictures. Each drawing is a file in `pictures/`, in which its frames lie packed one after the other, so
// that what is drawn for the first time is read alone, in a moment. `pictures.txt` lists them, a file or a frame a
// line:
//   file zombies                     the next frames lie in pictures/zombies.zst
//   sprZombie 0 2 70 106 12 0 512 9120
//       sprite, frame, scale, width, height, how many clear pixels were left out at the left and at the top of its
//       canvas, where its bytes begin, and how many there are: RGBA, opacity multiplied in, packed by zstd
//   missing sprMummy 0 ...           as above, but a labelled stand-in for a picture that isn't drawn yet
// All lengths are in baked pixels, `scale` to one of the game: usually `pictures_scale`, so that a large window stays
// sharp, 1 for the largest maps, and less for large stand-ins.
inline constexpr int pictures_scale = 2;

struct BakedFrame {
  int file = -1;  // none: nothing is drawn
  double scale = pictures_scale;
  int width = 0, height = 0;
  int left = 0, top = 0;
  size_t start = 0, bytes = 0;
  bool missing = false;
};
struct PictureIndex {
  std::string folder;
  std::vector<std::string> files;
  std::vector<std::vector<BakedFrame>> frames;  // by sprite, then by frame
};
PictureIndex read_picture_index(const std::string& folder);  // throws std::runtime_error naming file and line

// Unpacks a picture from top to bottom, some lines at a time: a whole map would fill the memory for a moment. One is
// read to its end before the next begins.
class PictureReader {
 public:
  PictureReader(const PictureIndex& index, const BakedFrame& frame);  // throws std::runtime_error naming the file
  void read(uint32_t* pixels, size_t count);                          // the next ones; throws as well

 private:
  [[noreturn]] void fail() const;
  std::string path_, packed_;
  size_t unpacked_ = 0;  // bytes of `packed_`
};

#include "tracks.h"

#include <algorithm>
#include <cstdio>
#include <limits>

#include "runtime/fields.h"
#include "runtime/files.h"

namespace {

constexpr double once = -1;
struct Track {
  int number;
  std::string_view name;  // mscMainMenu
  double loop_start = 0;  // `once`: it isn't repeated
  double loop_end = std::numeric_limits<double>::infinity();
};
#define ROW(number, name, ...) {number, "msc" #name __VA_OPT__(, ) __VA_ARGS__},
constexpr Track tracks[] = {TRACKS(ROW)};
#undef ROW

// They keep their places for saved levels, but nothing plays them, so they have no files.
constexpr Stream unplayed[] = {global::mscCurseoftheDungeon, global::mscFuto, global::mscRovezezidadeZoveduz3};

// The stage knows the tracks as global.mscMainMenu and so on.
const bool globals_added = (add_globals([](const FieldCallback& visit) {
                              for (Stream next = first_stream; const Track& track : tracks) {
                                Stream stream = next++;
                                visit(Field(track.name, stream));
                              }
                            }),
                            true);

}  // namespace

void tracks_open() {
  int missing = 0;
  for (const Track& track : tracks) {
    const std::string path = "music/" + std::string(track.name.substr(3)) + ".mp3";
    const Stream stream = stream_open(path, track.loop_start != once);
    missing += std::ranges::find(unplayed, stream) == std::end(unplayed) && !file_exists(path);
    if (track.loop_start > 0) stream_set_loop(stream, track.loop_start, track.loop_end);
  }
  if (missing) std::fprintf(stderr, "%d of %td tracks are missing in music/\n", missing, std::ssize(tracks));
}

Stream track_find(std::string_view name) {
  for (Stream stream = first_stream; const Track& track : tracks) {
    if (track.name.substr(3) == name) return stream;
    ++stream;
  }
  return 0;
}

int number_of_track(Stream track) {
  const Stream place = track - first_stream;
  const int number = place >= 0 && place < std::ssize(tracks) ? tracks[place].number : 0;
  return number > 0 ? number : -4;
}

// Of several with one number the last: 7 is then heard with its opening.
Stream track_of_number(int number) {
  for (Stream place = std::ssize(tracks) - 1; number > 0 && place >= 0; --place)
    if (tracks[place].number == number) return first_stream + place;
  return 0;
}

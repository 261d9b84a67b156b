#include "recordings.h"

#include "text.h"
#if __has_include("sounds.h")
#include "sounds.h"
#endif
#if __has_include("music.h")
#include "music.h"
#endif

namespace fs = std::filesystem;

namespace {

// To be raised when the same recipe or score would sound otherwise: all of that sort are then made again.
[[maybe_unused]] constexpr const char* sound_version = "1 ";
[[maybe_unused]] constexpr const char* music_version = "1 ";

}  // namespace

Recordings::Recordings(const fs::path& assets) {
#if __has_include("music.h")
  // The longest work first, so that no core waits for it at the end.
  for (const fs::path& score : files_in(assets / "music", ".abc")) {
    const std::string name = score.stem();
    const std::string path = name.starts_with("msc") ? "music/" + name.substr(3) + ".mp3" : "sounds/" + name + ".wav";
    add(path, music_version + read_text(score), [score](const fs::path& out) { bake_music(score, out); });
  }
#endif
#if __has_include("sounds.h")
  for (const SoundRecipe& sound : read_sound_recipes(assets / "sounds.txt")) {
    if (sound.recipe == "score") {
      if (!fs::exists(assets / "music" / (sound.name + ".abc"))) missing_ += "sound " + sound.name + '\n';
      continue;
    }
    add("sounds/" + sound.name + ".wav",
        sound_version + sound.name + ' ' + std::to_string(sound.seconds) + (sound.loop ? " loop " : " ") + sound.recipe,
        [sound](const fs::path& out) { bake_sound(sound, out); });
  }
#endif
  const Table tracks(assets / "music.tsv");
  for (size_t i = 0; i < tracks.size(); ++i)
    if (const std::string& name = tracks.get(i, "name"); !fs::exists(assets / "music" / (name + ".abc")))
      missing_ += "track " + name + '\n';
}

void Recordings::add(const std::string& path, const std::string& inputs, std::function<void(const fs::path& out)> make) {
  const std::string file = fs::path(path).filename();
  jobs_.push_back({fs::path(path).stem(), inputs, [file, make](const fs::path& folder) { make(folder / file); }});
  paths_.push_back(path);
}

void Recordings::put(const std::vector<fs::path>& made, GameFolder& game) const {
  for (size_t i = 0; i < made.size(); ++i)
    game.put(paths_[i], made[i] / fs::path(paths_[i]).filename(), made[i].filename());
}

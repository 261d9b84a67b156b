/*
 * Turns the scores and sound recipes of the assets into a list of jobs, and later places the files
 * those jobs made in the game's folder. The constructor fills jobs_ and paths_ side by side
 * through add, and notes names that lack a score; put relies on the results coming in the same
 * order.
 */
#include "recordings.h"

#include "music.h"
#include "sounds.h"
#include "text.h"

namespace fs = std::filesystem;

namespace {

// To be raised when the same recipe or score would sound otherwise: all of that sort are then made again.
constexpr const char* sound_version = "2 ";
constexpr const char* music_version = "2 ";

}  // namespace

Recordings::Recordings(const fs::path& assets) {
  for (const fs::path& score : files_in(assets / "music", ".abc")) {
    const std::string name = score.stem();  // mscDay is a track, sndWinMusic a jingle among the sounds
    const std::string path = name.starts_with("msc") ? "music/" + name.substr(3) + ".mp3" : "sounds/" + name + ".wav";
    add(path, music_version + read_score(score), [score](const fs::path& out) { bake_music(score, out); });
  }
  for (const SoundRecipe& sound : read_sound_recipes(assets / "sounds.txt")) {
    // If its score exists, the loop above has already added the job.
    if (sound.recipe == "score") {
      if (!fs::exists(assets / "music" / (sound.name + ".abc"))) missing_ += "sound " + sound.name + '\n';
      continue;
    }
    add("sounds/" + sound.name + ".wav",
        sound_version + sound.name + ' ' + std::to_string(sound.seconds) + (sound.loop ? " loop " : " ") + sound.recipe,
        [sound](const fs::path& out) { bake_sound(sound, out); });
  }
  // The table serves only to find tracks without a score; their jobs came from the scores.
  const Table tracks(assets / "music.tsv");
  for (size_t i = 0; i < tracks.size(); ++i)
    if (const std::string& name = tracks.get(i, "name"); !fs::exists(assets / "music" / (name + ".abc")))
      missing_ += "track " + name + '\n';
}

void Recordings::add(const std::string& path, const std::string& inputs,
                     std::function<void(const fs::path& out)> make) {
  const std::string file = fs::path(path).filename();
  // The folder is known only when the job runs, so the file's own name is bound here and joined
  // then.
  jobs_.push_back({fs::path(path).stem(), inputs, [file, make](const fs::path& folder) { make(folder / file); }});
  paths_.push_back(path);
}

void Recordings::put(const std::vector<fs::path>& made, GameFolder& game) const {
  for (size_t i = 0; i < made.size(); ++i)
    game.put(paths_[i], made[i] / fs::path(paths_[i]).filename(), made[i].filename());
}

/*
 * Checks music and sound by playing silent files of known length. The fixture starts the audio in
 * a folder of its own and keeps one music object alive. Tests then call music_play, click or
 * create instances, and run() advances input, world and audio together. Each frame hands the audio
 * exactly one frame's time, so stream positions can be compared with frame counts; the numbers
 * below work out at 30 frames a second.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <sndfile.hh>

#include "assets.h"
#include "audio/kinds.h"
#include "audio/music.h"
#include "audio/sounds.h"
#include "combat/factories.h"
#include "core/progress.h"
#include "core/saves.h"
#include "level/course/phases.h"
#include "level/level_main.h"
#include "machinery/kinds.h"
#include "menus/kinds.h"
#include "runtime/files.h"
#include "runtime/input.h"
#include "runtime/world.h"

namespace {

using namespace global;

// The content is 16-bit mono WAV even under a name ending in .mp3. Half a second gives 4000
// samples.
void write_silence(const std::string& path, double seconds) {
  const std::vector<short> samples(static_cast<size_t>(seconds * 8000));
  // The handle is a temporary, so the file is closed and complete when this statement ends.
  SndfileHandle(path, SFM_WRITE, SF_FORMAT_WAV | SF_FORMAT_PCM_16, 1, 8000).write(samples.data(), std::ssize(samples));
}

// The game's own music object, in a folder with a few short tracks.
class Music : public testing::Test {
 protected:
  void SetUp() override {
    std::filesystem::create_directories(folder + "/music");
    std::filesystem::create_directories(folder + "/sounds");
    std::filesystem::current_path(folder);
    // These paths are relative, so the change of folder has to come first.
    write_silence("music/MainMenu.mp3", 4);
    write_silence("music/Minigame2_.mp3", 0.5);
    write_silence("music/Minigame2.mp3", 1);
    write_silence("music/Dozudor.mp3", 18);
    audio::start(".", true);
    save_load_users();
    save_load_user();
    keeper = world().create(kind::Music, 0, 0);
  }
  void TearDown() override {
    keeper->remove();
    world().finish_frame();
    // Pending writes must be done before the folder they go to is deleted.
    finish_writing();
    audio::stop();
    // The fade is global and would carry over into the next test.
    music_set_fade(1, 0);
    // Leave the folder before removing it.
    std::filesystem::current_path("/");
    std::filesystem::remove_all(folder);
  }
  static void run(int frames) {
    while (frames-- > 0) {
      input::latch();
      world().step();
      audio::frame(1 / world().rate);
    }
  }

  // The process number keeps test processes that run side by side out of each other's files.
  const std::string folder = testing::TempDir() + "vantro_music" + std::to_string(getpid());
  Ref<Instance> keeper;
};

TEST_F(Music, FadesArriveExactly) {
  struct Fade {
    double from, speed;
    int frames;
    double to;
  };
  // Adding -0.01 a hundred times to 1 does not give exactly 0 in floating point, yet the check is
  // for equality: the fade has to stop on its end value, not one frame early, and stay there.
  for (const Fade& fade : {Fade{1, -0.01, 100, 0}, {1, -1.0 / 30, 30, 0}, {0, 1.0 / 60, 60, 1}, {0, 1, 1, 1}}) {
    music_set_fade(fade.from, fade.speed);
    run(fade.frames - 1);
    EXPECT_NE(music_fade, fade.to);
    run(1);
    EXPECT_EQ(music_fade, fade.to) << "from " << fade.from << " by " << fade.speed;
    run(3);
    EXPECT_EQ(music_fade, fade.to);
  }
}

TEST_F(Music, TheOpeningLeadsOnceIntoItsTrack) {
  music_play(mscMinigame2_);
  // The opening lasts 0.5 s, or 15 frames, so it still plays after 14 and has given way after 16.
  // The 100 frames that follow take the one-second track past its end several times.
  run(14);
  EXPECT_EQ(music, mscMinigame2_);
  run(2);
  EXPECT_EQ(music, mscMinigame2);
  for (int frame = 0; frame < 100; ++frame) {
    run(1);
    ASSERT_TRUE(stream_is_active(mscMinigame2));
    ASSERT_FALSE(stream_is_active(mscMinigame2_));
  }
}

TEST_F(Music, DozudorLeavesOutItsOpeningLater) {
  music_play(mscDozudor);
  stream_set_position(mscDozudor, 17.9);
  // Six frames are 0.2 s: the first 0.1 s reaches the end at 18, the rest runs on from 16.82.
  run(6);
  EXPECT_NEAR(stream_position(mscDozudor), 16.82 + 0.1, 1e-3);
}

// The way back is not one to one: the opening alone also has number 7, while number 7 leads to the
// combined entry. Unknown numbers give 0, and streams without a number give -4.
TEST_F(Music, NumbersLeadBothWays) {
  for (int number = 1; number <= MusicCount; ++number) EXPECT_EQ(number_of_track(track_of_number(number)), number);
  EXPECT_EQ(track_of_number(7), mscMinigame2_all);
  EXPECT_EQ(number_of_track(mscMinigame2_), 7);
  EXPECT_EQ(track_of_number(127), mscMausoleumDay);
  for (const int number : {-4, 0, 128}) EXPECT_EQ(track_of_number(number), 0);
  for (const Stream none : {mscRovezezidadeZoveduz3, no_music, Stream(0), as_music(sndClick)})
    EXPECT_EQ(number_of_track(none), -4);
}

TEST_F(Music, WhatWasHeardIsKept) {
  // Reads the user's file, not the variables in memory; the key of a track is 1024 plus its
  // number.
  const auto kept = [](int number) { return save_read_user(UserPath, 1024 + number, 0); };
  EXPECT_EQ(kept(24), 0);
  music_play(mscDozudor);
  EXPECT_EQ(kept(24), 1);
  music_play(mscMachinery);  // a secret
  EXPECT_EQ(kept(57), 0);
}

TEST_F(Music, MissingTracksAreHarmless) {
  music_play(mscMainMenu);
  // The folder has no file for this track. It still becomes the current music and the previous one
  // stops, so a later music_play starts from a clean state.
  music_play(mscDay);
  EXPECT_FALSE(stream_is_active(mscMainMenu));
  run(5);
  EXPECT_EQ(music, mscDay);
  music_play(mscMainMenu);
  EXPECT_TRUE(stream_is_active(mscMainMenu));
  music_stop_all();
  EXPECT_EQ(music, no_music);
  run(1);
}

TEST_F(Music, TheRoomPlaysFromWhereTheBarWasPressed) {
  const auto click = [](double x, double y) {
    input::move_to(x, y);
    input::button_down(MouseButton::Left);
    input::button_up(MouseButton::Left);
    run(1);
  };
  const Ref<Instance> room = world().create(kind::MusicRoom, 0, 0);
  // The first click only moves the position: halfway along the bar of a 4 s track is 2 s. The
  // second click starts it, and its own frame plus 29 more make one second, hence 3.
  click(508, 320);
  EXPECT_NEAR(stream_position(mscMainMenu), 2, 1e-3);
  EXPECT_FALSE(stream_is_active(mscMainMenu));
  click(266, 316);
  run(29);
  EXPECT_NEAR(stream_position(mscMainMenu), 3, 1e-3);
  room->remove();
}

TEST_F(Music, QuickPickUpsSoundHigher) {
  write_silence("sounds/sndPoints.wav", 1);
  const auto pitch = [] {
    const Playing sound = sound_play(sndPoints);
    points_sound_pitch_raise(sound);
    return sound_pitch(sound);
  };
  // Pick-ups 20 frames apart raise the pitch by 0.2 each time, up to 2. The 60 frames before the
  // last one are long enough to bring it back to 1.
  for (const double expected : {1.0, 1.2, 1.4, 1.6, 1.8, 2.0, 2.0}) {
    EXPECT_NEAR(pitch(), expected, 1e-9);
    run(20);
  }
  run(40);
  EXPECT_EQ(pitch(), 1);
}

TEST_F(Music, MachinesThatBreakAtWorkFallSilent) {
  const Sound at_work[] = {sndDischarge, sndMetalSaw, sndEarthquake};
  for (const Sound sound : at_work) write_silence("sounds/" + std::string(sound_name(sound)) + ".wav", 2);
  // Two saws share one sound, so it may end only when both are gone, the frozen one included.
  const Ref<Machine> coil = machine_create(400, 352, kind::TeslaCoil), saw = machine_create(800, 352, kind::Devourer),
                     frozen_saw = machine_create(720, 352, kind::Devourer),
                     drum = machine_create(600, 352, kind::ThunderDrum);
  coil->star_power = drum->star_power = 1;
  run(2);
  for (const Sound sound : at_work) EXPECT_TRUE(sound_is_playing(sound)) << sound_name(sound);
  frozen_saw->iced = 10;
  run(1);
  coil->hp = saw->hp = frozen_saw->hp = drum->hp = 0;
  // About 43 frames have passed by now, less than the 2 s of the files, so the silence can't come
  // from a file that simply ran out.
  run(40);  // the saw dies away
  for (const Sound sound : at_work) EXPECT_FALSE(sound_is_playing(sound)) << sound_name(sound);
}

TEST_F(Music, AnEngineThatRollsOutOfTheFieldFallsSilent) {
  write_silence("sounds/sndTrain.wav", 2);
  const Ref<Enemy> engine = enemy_create(1000, 352, MonsterId::HellChariot, OwnParty);
  run(2);
  EXPECT_TRUE(sound_is_playing(sndTrain));
  // Far enough out that the engine is removed, which empties the reference as well.
  engine->x = 1500;
  run(2);
  EXPECT_FALSE(engine);
  EXPECT_FALSE(sound_is_playing(sndTrain));
}

TEST_F(Music, RainIsHeardInASavedLevel) {
  write_silence("sounds/sndRain.wav", 1);
  global::level = 2.10_lv;
  LevelMain saved;
  // Without blood rain the call starts nothing; with the timer set, as a loaded level would have
  // it, the same call does.
  start_storm_sound(saved);
  EXPECT_FALSE(sound_is_playing(sndRain));
  saved.blood_rain_timer = 1;
  start_storm_sound(saved);
  EXPECT_TRUE(sound_is_playing(sndRain));
  global::level = {};
}

}  // namespace

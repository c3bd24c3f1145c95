// Tests what a player hears. The mixer writes its sound into memory instead of a sound card.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/engine_sound.h"
#include "engine/audio/sound_file.h"
#include "engine/audio/spectrum.h"
#include "engine/log.h"
#include "engine/scene/scene.h"
#include "support/folder.h"

namespace engine {
namespace {

constexpr int Rate = AudioStream::SampleRate;

// Makes a clip with a pure sine wave, whose loudness is its level divided by √2.
AudioClip Tone(float frequency, float seconds, float level = 0.25f) {
  std::vector<float> samples(static_cast<size_t>(seconds * Rate));
  for (size_t i = 0; i < samples.size(); ++i)
    samples[i] = level * std::sin(2 * Pi * frequency * i / Rate);
  return AudioClip::FromSamples("tone", samples);
}

// Opens the memory output anew for each test. A test makes sources in the world, lets frames pass
// by listening and compares the recorded loudness.
class Heard : public testing::Test {
 protected:
  // Pause and volume belong to the whole program, so they are set back for the tests that follow.
  // This runs before the world is destroyed, so the output is closed first.
  ~Heard() override {
    audio::SetPaused(false);
    audio::SetVolume(1);
    audio::Close();
  }

  /// Returns the sound of the left speaker for the next `seconds`.
  std::vector<float> Listen(float seconds) {
    // Throws away what was recorded earlier, so the result holds only the new sound.
    audio::TakeRecording();
    // Rounding makes 1/60 s exactly one frame, whatever the float error. The world goes first, so
    // the mixer hears the sources at their new places.
    for (int frame = 0; frame < std::lround(seconds * 60); ++frame) {
      world.Frame();
      audio::Update();
    }
    const auto both = audio::TakeRecording();
    std::vector<float> left;
    // Left and right samples alternate, and the left one comes first.
    for (size_t i = 0; i < both.size(); i += 2) left.push_back(both[i]);
    return left;
  }
  /// Plays the sound for some seconds. Returns how loud its last tenth of a second was.
  float Level(float seconds = 0.3f) {
    const auto heard = Listen(seconds);
    double sum = 0;
    // Measuring only the end leaves out fades at the start. A shorter recording is used whole, and
    // an empty one gives 0 instead of a division by zero.
    const size_t count = std::min<size_t>(heard.size(), Rate / 10);
    for (size_t i = heard.size() - count; i < heard.size(); ++i) sum += heard[i] * heard[i];
    return static_cast<float>(std::sqrt(sum / std::max<size_t>(count, 1)));
  }
  AudioSource& Source(const AudioClip& clip) {
    auto& source = world.Create("Source").Add<AudioSource>();
    source.clip = clip;
    return source;
  }

  World world;
  const bool isOpen = audio::Open(audio::Output::Memory);
};

TEST_F(Heard, volume_stops_at_one_but_a_one_shot_can_be_louder) {
  ASSERT_TRUE(isOpen);
  auto& source = Source(Tone(1000, 5));
  source.Play();
  const float full = Level();
  // The tone has a loudness of 0.177. Each speaker plays it 3 dB quieter: 0.177 / √2 = 0.125.
  EXPECT_NEAR(full, 0.125f, 0.003f);
  // Counts as 1, so the level stays the same. The negative volume below counts as 0.
  source.volume = 1.25f;
  EXPECT_NEAR(Level(), full, full * 0.02f);
  source.volume = -0.3f;
  EXPECT_LT(Level(), 1e-4f);
  source.Stop();
  source.volume = 1;
  // The factor of a one-shot is not cut off at 1, so the tone is twice as loud as before.
  source.PlayOneShot(source.clip, 2);
  EXPECT_NEAR(Level(), 2 * full, full * 0.05f);
}

TEST_F(Heard, many_loud_sounds_together_stay_below_the_limit) {
  // Has no clip of its own, since each one-shot brings one. Eight tones of 0.9 could add up to
  // 7.2, far over the limit, and their different pitches make the peaks meet at changing moments.
  auto& source = Source({});
  for (int i = 0; i < 8; ++i) source.PlayOneShot(Tone(200 + 90 * i, 2, 0.9f));
  float peak = 0;
  for (float sample : Listen(2)) peak = std::max(peak, std::abs(sample));
  EXPECT_GT(peak, 0.5f);
  EXPECT_LE(peak, 1.01f);
}

TEST_F(Heard, a_mixer_group_lowers_the_volume_and_treble_of_its_members) {
  MixerGroup& group = audio::Group("MasterMixer");
  auto& low = Source(Tone(300, 9));
  auto& high = Source(Tone(9000, 9));
  low.group = high.group = &group;
  const auto levelOf = [&](AudioSource& source) {
    // Plays one source at a time, so the other one doesn't add to the level.
    source.Play();
    const float level = Level();
    source.Stop();
    return level;
  };
  const float open = levelOf(high);
  // Lies between the two tones of 300 and 9000 Hz, so only the high one suffers.
  group["ResLowpass"] = 2600;
  EXPECT_LT(levelOf(high), 0.35f * open);
  EXPECT_GT(levelOf(low), 0.95f * open);
  // -20 dB is a factor of 10^(-20/20) = 0.1.
  group["ResVolume"] = -20;
  EXPECT_NEAR(levelOf(low), 0.1f * open, 0.01f * open);
  EXPECT_THROW(group["ResTreble"], std::invalid_argument);
  // The group outlives the test, so its settings are put back.
  group = {};
}

TEST_F(Heard, a_pause_stops_all_sounds_and_drops_new_ones) {
  auto& running = Source(Tone(500, 0.5f));
  auto& crash = Source(Tone(500, 0.5f));
  auto& music = Source(Tone(500, 0.5f));
  // The loop makes the difference: started in a pause, the music waits and begins afterwards,
  // while the sound that plays once is dropped.
  music.loop = true;
  running.Play();
  EXPECT_GT(Level(0.2f), 0.1f);
  audio::SetPaused(true);
  crash.PlayOneShot(crash.clip);
  crash.Play();
  music.Play();
  EXPECT_EQ(Level(2), 0);
  EXPECT_TRUE(running.IsPlaying());
  EXPECT_FALSE(crash.IsPlaying());
  audio::SetPaused(false);
  // The clip lasts 0.5 s. With 0.2 s before the pause this makes 0.4 s, so it still plays, and 0.2
  // s more takes it past its end. The 2 s of the pause don't count.
  Listen(0.2f);
  EXPECT_TRUE(running.IsPlaying());
  Listen(0.2f);
  EXPECT_FALSE(running.IsPlaying());
  EXPECT_TRUE(music.IsPlaying());
  EXPECT_GT(Level(2), 0.1f);
}

TEST_F(Heard, a_sound_fades_with_distance_and_comes_from_its_own_side) {
  auto& ears = world.Create("Ears").Add<AudioListener>();
  auto& horn = Source(Tone(800, 9));
  // Up to this distance the horn has its full level. Beyond it the level falls as reach /
  // distance, so at 50 it is 5 / 50 = 0.1.
  horn.reach = 5;
  horn.transform.SetPosition({0, 0, 5});
  horn.Play();
  const float near = Level();
  horn.transform.SetPosition({0, 0, 50});
  EXPECT_NEAR(Level(), 0.1f * near, 0.02f * near);
  horn.transform.SetPosition({-5, 0, 0});
  const float left = Level();
  // Turns the listener around, so that the left ear is away from the horn.
  ears.transform.SetEuler({0, 180, 0});
  EXPECT_GT(left, 3 * Level());
}

TEST_F(Heard, an_approaching_source_sounds_higher_than_a_leaving_one) {
  auto& horn = Source(Tone(1000, 9));
  // Keeps the whole ride within reach, so the changing distance doesn't change the level.
  horn.reach = 1000;
  horn.Play();
  // Carries on from one measurement to the next: 500 at rest, then down to 400, then back to 500.
  float place = 500;
  const auto pitch = [&](float speed) {
    int waves = 0;
    // Kept across frames, so a wave that begins right at the border between two is counted too.
    float last = 0;
    for (int frame = 0; frame < 60; ++frame) {
      horn.transform.SetPosition({0, 0, place += speed / 60});
      for (const float sample : Listen(1 / 60.f)) {
        // Counts the passages from below zero to above it. Over 60 frames, one second, their
        // number is the frequency in Hz.
        waves += last <= 0 && sample > 0;
        last = sample;
      }
    }
    return waves;
  };
  EXPECT_NEAR(pitch(0), 1000, 20);
  EXPECT_NEAR(pitch(-100), 1290, 40);
  EXPECT_NEAR(pitch(100), 710, 40);
}

TEST_F(Heard, switching_an_object_off_silences_it) {
  auto& source = Source(Tone(500, 5));
  source.Play();
  Listen(0.1f);
  source.object.SetActive(false);
  EXPECT_LT(Level(), 1e-4f);
  // An object that is switched off refuses to play, so the source has to be started again after it
  // is switched on.
  source.Play();
  EXPECT_FALSE(source.IsPlaying());
  source.object.SetActive(true);
  source.Play();
  EXPECT_GT(Level(), 0.1f);
  source.object.Destroy();
  EXPECT_LT(Level(), 1e-4f);
}

TEST_F(Heard, a_sound_stopped_or_paused_midway_does_not_click) {
  auto& source = Source(Tone(200, 5));
  // The pause of the whole audio comes last, because it would silence any case after it. The
  // fixture lifts it again.
  const std::function<void()> stops[] = {[&] { source.Pause(); }, [&] { source.Stop(); },
                                         [] { audio::SetPaused(true); }};
  for (const auto& stop : stops) {
    source.Play();
    auto heard = Listen(1 / 6.f);  // ends at the peak of a wave, where a sudden stop would click
    stop();
    // A slow computer calculates several frames before the sound card goes on.
    for (int frame = 0; frame < 4; ++frame) audio::Update();
    const auto rest = Listen(0.2f);
    // Joins both parts, so the step at the moment of the stop is checked as well.
    heard.insert(heard.end(), rest.begin(), rest.end());
    float steepest = 0;
    for (size_t i = 1; i < heard.size(); ++i)
      steepest = std::max(steepest, std::abs(heard[i] - heard[i - 1]));
    EXPECT_LT(steepest, 0.01f);  // between two samples, the tone itself changes by 0.005 at most
    // Exactly zero: the fade has ended and nothing of the tone remains.
    EXPECT_EQ(rest.back(), 0);
  }
}

TEST_F(Heard, an_engine_follows_throttle_and_mixer_and_a_rival_bypasses_the_mixer) {
  MixerGroup& mixer = audio::Group("MasterMixer");
  auto& bike = world.Create("Bike").Add<EngineSound>();
  bike.currentRpm = 9000;
  mixer.lowPass = EngineSound::OpenLowPass;
  // Two seconds give the engine time to settle before its last tenth is measured.
  const float open = Level(2);
  mixer.lowPass = EngineSound::ClosedLowPass;
  const float closed = Level(2);
  EXPECT_GT(open, 0.02f);
  EXPECT_LT(closed, 0.7f * open);
  mixer.volume = -80;
  EXPECT_LT(Level(), 0.001f);
  // Outside the mixer the -80 dB no longer apply, so the engine is loud again. Its own master
  // volume still works, as the zero below shows.
  bike.SetInMixer(false);
  EXPECT_GT(Level(2), 0.5f * open);
  std::vector<float> steps(128);
  bike.ReadSpectrum(steps);
  EXPECT_GT(*std::max_element(steps.begin(), steps.end()), 0.01f);
  bike.masterVolume = 0;
  EXPECT_LT(Level(), 1e-4f);
  mixer = {};
}

TEST_F(Heard, loops_repeat_without_a_gap) {
  for (const char* path : {"sounds/CoinLoop.ogg", "sounds/NitroLoop.ogg", "sounds/Skid.ogg",
                           "sounds/Gravel.ogg", "sounds/Exterior.ogg", "music/Race.ogg"}) {
    auto& source = Source(path);
    ASSERT_TRUE(source.clip) << path;
    source.loop = true;
    const AudioClip::Data& data = *source.clip.GetData();
    // Starts a quarter of a second before the end, so the seam lies in the middle of the half
    // second that is heard.
    const int start = data.frames - Rate / 4;
    source.Play(float(start) / Rate);
    const auto heard = Listen(0.5f);
    source.Stop();
    Listen(0.1f);

    // The sound must be the clip, again and again. The mixer's limiter may delay it a little.
    const auto& samples = source.clip.Samples();
    double least = 1;
    // Tries each delay up to 20 ms and keeps the best match.
    for (int delay = 0; delay < Rate / 50; ++delay) {
      double error = 0, power = 0;
      // Leaves out the first and last 50 ms, and takes each third sample to save time.
      for (int i = Rate / 20; i < Rate * 9 / 20; i += 3) {
        // Wraps around at the end of the clip: with no delay, i = Rate / 4 is frame 0 again.
        const size_t frame = (start + i - delay) % data.frames;
        // Brings 16-bit samples to the range of -1 to 1. A mono clip is shared between both
        // speakers and loses 3 dB in each, while a stereo clip keeps its left channel as it is.
        const float wanted =
            samples[frame * data.channels] / 32768.f * (data.channels == 1 ? std::sqrt(0.5f) : 1);
        error += (heard[i] - wanted) * (heard[i] - wanted);
        power += wanted * wanted;
      }
      least = std::min(least, error / power);
    }
    EXPECT_LT(least, 0.001) << path;
  }
}

TEST(Silence, sounds_end_on_time_even_without_a_sound_card) {
  World world;
  auto& source = world.Create("Source").Add<AudioSource>();
  source.clip = Tone(440, 1);
  source.Play();
  // No output is open here, so the frames of the world alone move the sound forward.
  world.Run(0.9);
  EXPECT_TRUE(source.IsPlaying());
  world.Run(0.2);
  EXPECT_FALSE(source.IsPlaying());

  source.pitch = 2;
  source.Play();
  // At double pitch the clip of 1 s takes 0.5 s. After 0.3 s, 0.2 s are left, so it still plays
  // 0.15 s after going on and has ended 0.1 s later.
  world.Run(0.3);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  world.Run(5);
  source.Play();  // continues where the sound was paused
  world.Run(0.15);
  EXPECT_TRUE(source.IsPlaying());
  world.Run(0.1);
  EXPECT_FALSE(source.IsPlaying());
}

TEST(Silence, a_missing_sound_card_is_no_error) {
  log::Capture log;
  const bool isHeard = audio::Open(audio::Output::SoundCard);
  audio::Update();
  audio::Close();
  // Holds on computers with and without a sound card: a missing one gives a single line, and that
  // is information, not an error.
  ASSERT_EQ(log.lines.size(), isHeard ? 0 : 1);
  if (!isHeard) EXPECT_EQ(log.lines[0].level, LogLevel::Info);
}

TEST(Silence, ends_when_the_player_plugs_in_headphones) {
  World world;
  const test::Folder folder;
  // Tells the sound system of Linux which cards there are.
  const auto tell = [&](const char* name, const char* cards) {
    // The temporary stream closes at the end of this statement, so the file is complete before the
    // variable points to it.
    std::ofstream(folder.path / name) << cards;
    setenv("ALSA_CONFIG_PATH", (folder.path / name).c_str(), 1);
  };
  // An empty configuration defines no device to open. If one opens all the same, the test can't
  // show anything and is skipped.
  tell("none.conf", "");
  if (audio::Open(audio::Output::SoundCard)) {
    audio::Close();
    unsetenv("ALSA_CONFIG_PATH");
    GTEST_SKIP() << "needs a computer without a sound card";
  }
  // A null device accepts sound and throws it away, which is enough to count as a card.
  tell("headphones.conf", "pcm.default { type null }");
  // Nobody calls Open() again: in these three seconds Update() has to find the new device by
  // itself.
  for (int frame = 0; frame < 180; ++frame) {
    world.Frame();
    audio::Update();
  }
  EXPECT_TRUE(audio::HasOutput());
  audio::Close();
  unsetenv("ALSA_CONFIG_PATH");
}

TEST(Clips, a_missing_or_damaged_file_is_logged_once_and_stays_silent) {
  const test::Folder place;
  const auto& folder = place.path;
  const auto write = [&](const char* name, const std::string& bytes) {
    std::ofstream(folder / name, std::ios::binary) << bytes;
    return (folder / name).string();
  };
  WriteWav((folder / "good.wav").string(), std::vector<float>(4800, 0.5f), 1, Rate);
  const auto read = [](const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
  };
  const std::string wav = read(folder / "good.wav");
  const std::string ogg = read("assets/sounds/Click.ogg");
  ASSERT_GT(ogg.size(), 3000u);
  std::string scratched = ogg;
  // Flips four bits in each of 18 bytes, so each of them surely changes while the length stays the
  // same.
  for (size_t i = 200; i < 2000; i += 100) scratched[i] ^= 0x55;  // damages the sound file
  // The last case overwrites byte 22 of the WAV header, the number of channels, with 3.
  const std::string faulty[] = {
      (folder / "none.ogg").string(),
      folder.string(),
      write("empty.ogg", ""),
      write("text.ogg", "OggS, or so it says, but nothing of the kind follows here"),
      write("cut.ogg", ogg.substr(0, ogg.size() / 2)),
      write("scratched.ogg", scratched),
      write("header.wav", wav.substr(0, 30)),
      write("three_channels.wav", std::string(wav).replace(22, 1, "\3")),
  };
  for (const auto& path : faulty) {
    log::Capture capture;
    // Reads the same path twice under one capture, so the single line expected below shows that
    // the second attempt stays quiet.
    const AudioClip clip(path), again(path);
    EXPECT_FALSE(clip) << path;
    ASSERT_EQ(capture.lines.size(), 1u) << path;
    EXPECT_NE(capture.lines[0].text.find(path), std::string::npos) << capture.lines[0].text;
    Speaker speaker;
    speaker.clip = clip;
    speaker.Play();
    EXPECT_FALSE(speaker.IsPlaying());
  }
  const AudioClip good((folder / "good.wav").string());
  EXPECT_FLOAT_EQ(good.Length(), 0.1f);
  // 0.5 * 32768 = 16384, with a little room for rounding.
  EXPECT_NEAR(good.Samples()[100], 16384, 2);
  // If a sound file was cut off, the game plays what is left.
  const AudioClip cut(write("cut.wav", wav.substr(0, 44 + 4800)));
  // Behind the 44 bytes of the header, 4800 bytes hold 2400 samples of 16 bits, which is 0.05 s
  // instead of the 0.1 s that the header promises.
  EXPECT_FLOAT_EQ(cut.Length(), 0.05f);
}

}  // namespace
}  // namespace engine

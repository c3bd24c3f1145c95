// Tests the player's settings for sound and vibration.
#include "data/window_static_data.h"
#include "sound/settings_service.h"

#include "engine/audio/audio.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/sdk/ads.h"
#include "menu/setting_switches.h"
#include "menu/settings_window.h"
#include "sound/feedback_service.h"
#include "sound/music_service.h"
#include "sound/sound_effect_service.h"
#include "sound/sound_silencer.h"
#include "sound/ui_sound.h"
#include "sound/vibration_service.h"
#include "support/new_game.h"

namespace game {
namespace {

struct Switches : test::NewGame {
  // Taken from the services of the new game, which the base class has already set up by the time
  // these members are made.
  SettingsService& settings = Get<SettingsService>();
  SoundEffectService& effects = Get<SoundEffectService>();
  MusicService& music = Get<MusicService>();
  std::string felt;  // a line for each vibration that the player would feel

  Switches() {
    // Puts a recorder in place of the device's vibration. Each call becomes one line, so tests can
    // compare the strengths or simply count the line ends.
    Get<engine::Haptics>() = engine::Haptics([this](float heavy, float light, float seconds) {
      felt += fmt::format("{:.2f} {:.2f} {:.3f}\n", heavy, light, seconds);
    });
    // Applies the player's settings to sound, music and vibration. It comes after the recorder is
    // in place, so that nothing is missed.
    Get<SettingsMediator>().StartWatch();
  }
  // The pause belongs to the engine and not to this fixture, so it would carry over into the next
  // test.
  ~Switches() override { engine::audio::SetPaused(false); }

  // Counts only the sources of the sound effects. Music is not included.
  int SoundsPlaying() {
    int playing = 0;
    for (const auto& source : Get<SoundEffectService>().object.GetAll<engine::AudioSource>())
      playing += source->IsPlaying();
    return playing;
  }
};

TEST_F(Switches, are_on_at_first_and_each_change_can_be_felt) {
  EXPECT_FALSE(engine::audio::IsPaused());
  EXPECT_TRUE(music.Track().IsPlaying());
  effects.Click();
  EXPECT_EQ(SoundsPlaying(), 1);

  settings.TurnOffVolume();
  EXPECT_FALSE(Saved().Settings.IsVolume);
  EXPECT_TRUE(Saved().Settings.IsVibration);
  EXPECT_TRUE(engine::audio::IsPaused());
  settings.TurnOnVolume();
  EXPECT_FALSE(engine::audio::IsPaused());

  // The player may have an old saved game in which the music is off.
  player.Settings.IsMusic = false;
  // Applies the changed settings again, as at the start of a game.
  Get<SettingsMediator>().StartWatch();
  EXPECT_FALSE(music.Track().IsPlaying());
  settings.TurnOffVibration();
  // Turning the vibration off may itself have been felt, and only what comes afterwards matters.
  felt.clear();
  Get<FeedbackService>().Purchase();
  Get<VibrationService>().Heavy();
  Get<VibrationService>().TransientHaptic(4);
  EXPECT_EQ(felt, "");
  settings.TurnOnVibration();
  Get<FeedbackService>().Purchase();
  EXPECT_NE(felt, "");
}

TEST_F(Switches, extra_sounds_are_dropped_but_the_coin_loop_always_plays) {
  // All clicks fall into the same moment, so they need more sources than there are.
  for (int i = 0; i < 30; ++i) effects.Click();
  const int all = SoundsPlaying();
  EXPECT_LT(all, 30);
  effects.LoopCoins(true);
  // Starts of the loop are counted, not repeated. Two starts make one sound and need two stops.
  effects.LoopCoins(true);
  EXPECT_EQ(SoundsPlaying(), all + 1);
  effects.LoopCoins(false);
  EXPECT_EQ(SoundsPlaying(), all + 1) << "another number still counts";
  effects.TurnOff();
  // The count must also go down while the effects are off, or the loop would never end.
  effects.LoopCoins(false);
  EXPECT_EQ(SoundsPlaying(), all);
}

TEST_F(Switches, lobby_and_race_have_different_music_which_pauses_while_it_is_off) {
  music.PlayTrack(MusicTrack::Race);
  EXPECT_EQ(music.Track().clip.Path(), "music/Race.ogg");
  music.Mute();
  // While the music is muted, a change of track is only remembered. Unmute then plays the new one.
  music.PlayTrack(MusicTrack::Lobby);
  game.world.Run(1.5);  // the track of the lobby starts a second later
  EXPECT_FALSE(music.Track().IsPlaying());
  music.Unmute();
  EXPECT_TRUE(music.Track().IsPlaying());
  EXPECT_EQ(music.Track().clip.Path(), "music/Lobby.ogg");

  music.AddListener();
  music.AddListener();
  // A second call must not add a second listener.
  EXPECT_EQ(music.object.GetAll<engine::AudioListener>().size(), 1);
  music.RemoveListener();
  EXPECT_FALSE(music.Get<engine::AudioListener>());
}

TEST_F(Switches, music_gets_quieter_in_a_pause_and_everything_is_silent_during_an_ad) {
  // One second of frames. It passes at scale 0 too, so the music must fade in real time.
  const auto run = [this] {
    for (int frame = 0; frame < 60; ++frame) game.world.Frame();
  };
  run();
  EXPECT_EQ(music.Track().volume, 1);
  engine::Time::SetScale(0);
  run();
  EXPECT_GT(music.Track().volume, 0.2f);
  EXPECT_LT(music.Track().volume, 0.6f);
  Get<engine::Ads>().ShowRewarded("").Forget();
  run();
  // The ad silences everything through the overall volume, while the pause changes only that of
  // the music.
  EXPECT_EQ(engine::audio::Volume(), 0);
  Get<engine::Ads>().GiveUp();
  engine::Time::SetScale(1);
  run();
  EXPECT_EQ(engine::audio::Volume(), 1);
  EXPECT_EQ(music.Track().volume, 1);
}

TEST_F(Switches, race_music_continues_where_the_last_race_left_it) {
  const auto& lobby = *music.tracks[MusicTrack::Lobby];
  auto& race = *music.tracks[MusicTrack::Race];
  race.pitch = 10;  // plays ten times as fast, so that the track ends after 7.5 s
  race.loop = false;
  const auto run = [this](double seconds) { game.world.Run(seconds); };
  music.PlayTrack(MusicTrack::Race);
  run(3);
  EXPECT_FALSE(lobby.IsPlaying());
  music.PlayTrack(MusicTrack::Lobby);
  // Between two tracks there is a second of silence: after 0.9 s neither plays, and after 1.1 s
  // the lobby is heard.
  run(0.9);
  EXPECT_FALSE(lobby.IsPlaying());
  EXPECT_FALSE(race.IsPlaying());
  run(0.2);
  EXPECT_TRUE(lobby.IsPlaying());
  EXPECT_LT(lobby.volume, 0.5f) << "the music of the lobby fades in";
  music.PlayTrack(MusicTrack::Race);
  run(1);
  EXPECT_TRUE(race.IsPlaying());
  // The race track has now played for 3 + 1 + 4 = 8 s and is over after 7.5 s. Had it begun again
  // from the start, it would be at 5 s and still playing.
  run(4);
  EXPECT_FALSE(race.IsPlaying()) << "the music started again";
}

TEST_F(Switches, coins_in_a_row_play_a_rising_scale) {
  const auto pitch = [this] {
    effects.GetCoin();
    float highest = 0;
    for (const auto& source : Get<SoundEffectService>().object.GetAll<engine::AudioSource>())
      if (source->IsPlaying()) highest = std::max(highest, source->pitch);
    return highest;
  };
  EXPECT_EQ(pitch(), 1);
  const float second = pitch();
  EXPECT_GT(second, 1);
  EXPECT_GT(pitch(), second);
  // After a second without coins the scale begins again at its lowest note, and the higher notes
  // from before have ended.
  for (int frame = 0; frame < 60; ++frame) game.world.Frame();
  EXPECT_EQ(pitch(), 1);
}

TEST_F(Switches, more_coins_vibrate_more_and_counted_coins_vibrate_ten_times) {
  auto& vibration = Get<VibrationService>();
  vibration.TransientHaptic(1);
  vibration.TransientHaptic(4);
  // More coins make the vibration stronger but not longer.
  EXPECT_EQ(felt, "0.12 0.12 0.004\n0.33 0.33 0.004\n");
  felt.clear();
  vibration.Pulses();
  game.world.Run(1);
  EXPECT_EQ(std::ranges::count(felt, '\n'), 10);
}

TEST_F(Switches, reward_sounds_share_their_speakers_and_more_coins_vibrate_more) {
  auto& sounds = Get<legacy::UISound>();
  const auto playing = [&] {
    return std::ranges::count_if(sounds.sources, [](auto& source) { return source->IsPlaying(); });
  };
  // Counts the vibrations since the last call and empties the record.
  const auto shakes = [&] { return std::ranges::count(std::exchange(felt, ""), '\n'); };
  felt.clear();
  sounds.GetCoin(8);
  EXPECT_EQ(shakes(), 1);
  sounds.GetCoin(9);
  // From 8 to 9 coins the number of vibrations goes from one to two.
  EXPECT_EQ(shakes(), 2);
  EXPECT_EQ(playing(), 2);

  for (int gem = 0; gem < 20; ++gem) sounds.FastCoin(4);
  // Twenty gems in the same moment add a single sound to the two that are playing.
  EXPECT_EQ(playing(), 3) << "a shower of gems must not drown everything else";
  game.world.Run(2);

  sounds.GetCoinLoop(true);
  sounds.GetCoinLoop(true);
  sounds.GetCoinLoop(false);
  // Two starts and one stop leave the loop on. It has the last source to itself.
  EXPECT_TRUE(sounds.sources.back()->loop);
  // Twice as many sounds as sources, so that each source is surely taken.
  for (size_t i = 0; i < 2 * sounds.sources.size(); ++i) sounds.PointSumAppeared();
  EXPECT_EQ(playing(), static_cast<int>(sounds.sources.size()));
  felt.clear();
  sounds.Click();  // all sources are busy, so there is no sound, but the device must vibrate
  EXPECT_EQ(shakes(), 1);
  sounds.GetCoinLoop(false);
  // The last stop frees only the source of the loop.
  EXPECT_EQ(playing(), static_cast<int>(sounds.sources.size()) - 1);
}

TEST_F(Switches, a_settings_window_changes_them_and_shows_changes_made_elsewhere) {
  // Changed before the window exists, so the window must read the state when it opens.
  settings.TurnOffVibration();
  const auto address = data.windows.Get(WindowTypeId::Settings).AssetReference;
  auto& object = game.catalogue.Load(address).Result<engine::Template>()->Create(game.world);
  game.world.Frame();
  const auto& window = *object.Get<SettingsWindow>();
  const auto& switches = *object.GetInChildren<SettingSwitches>();
  EXPECT_EQ(SoundsPlaying(), 0) << "only the button that opened the window clicks";
  EXPECT_TRUE(switches.volume->IsOn());
  EXPECT_FALSE(switches.vibration->IsOn());
  EXPECT_FALSE(window.privacyButton->object.IsActive());

  switches.volume->Click();
  EXPECT_FALSE(Saved().Settings.IsVolume);
  settings.TurnOnVibration();
  // The change came from the service and not from the window, yet the open window must follow it.
  EXPECT_TRUE(switches.vibration->IsOn());

  engine::Time::SetScale(0);  // the window must also close while the game is paused
  window.closeButton->Click();
  game.world.Run(0.5);
  engine::Time::SetScale(1);
  // The window should be gone by now. If it still listened to the settings, this change would
  // reach a dead object and leave an error in the log.
  settings.TurnOnVolume();
  EXPECT_EQ(log.Errors(), "");
}

TEST(Shakes, do_nothing_before_the_settings_are_loaded) {
  app::Game game({.assets = "assets"});
  // The game is only built here, without the fixture that gives it a player, and the call must
  // still return quietly.
  game.services.Get<VibrationService>().Heavy();
}

TEST_F(Switches, the_older_mute_brings_the_sound_back_slowly) {
  auto& silencer = game.world.Create("Silencer").Add<legacy::SoundSilencer>();
  engine::audio::SetVolume(0);
  silencer.SmoothActivateSound();
  int frames = 0;
  while (silencer.IsAdShowing() && frames < 100) game.world.Frame(), ++frames;
  EXPECT_EQ(frames, 23);  // the volume rises by 0.045 in each frame, so 23 frames make it full
  engine::audio::SetVolume(0.3f);
  game.world.Frame();
  // Even after the rise is over, the silencer brings a lowered volume back to full in the next
  // frame.
  EXPECT_EQ(engine::audio::Volume(), 1);
}

}  // namespace
}  // namespace game

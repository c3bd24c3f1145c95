// Everything that is heard goes through here. Time passes for sounds whether or not anybody can
// hear them, so a run without a sound card plays exactly like one with it.
//
//   audio::Open(audio::Output::SoundCard);     // once; without it, and with no card, all is silent
//   …every frame, after the world's: audio::Update();
//
// What plays is started through a Speaker (in the scene: AudioSource).
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

namespace engine {

/// Sounds that are turned down or muffled together. Its values also have names, for those who turn
/// them: "ResVolume" and "ResLowpass".
struct MixerGroup {
  static constexpr float Open = 22000;

  float volume = 0;      // dB
  float lowPass = Open;  // Hz; treble above it fades

  float& operator[](std::string_view parameter);
  /// As a factor, 0 to 1 and beyond.
  float Gain() const;
};

namespace audio {

enum class Output {
  None,       // costs next to nothing
  SoundCard,  // none if there is no card
  Memory,     // every frame is kept; see TakeRecording
};

/// Answers whether anything will be heard.
bool Open(Output output);
void Close();
void Update();

/// Of everything, 0 to 1.
void SetVolume(float volume);
float Volume();
/// Everything stops where it is. What is started meanwhile is dropped, but for loops: they begin
/// when the pause ends.
void SetPaused(bool isPaused);
bool IsPaused();

/// From where the scene is heard. The last one to speak in a frame is right.
void SetListener(const Pose& ears);
/// What sounds from the right is heard on the left, as in a mirrored picture.
void SetMirrored(bool isMirrored);

/// By name: "MasterMixer". Made when first asked for.
MixerGroup& Group(std::string_view name);

/// Everything heard since the last call, left and right in turn, 48,000 of each a second. Only of
/// an output into memory; WriteWav (sound_file.h) makes a file of it.
std::vector<float> TakeRecording();

}  // namespace audio
}  // namespace engine

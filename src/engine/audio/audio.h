// Everything that is heard goes through here. Sounds start, run and end the same way with and
// without a sound card, so a race plays the same without one.
//
//   audio::Open(audio::Output::SoundCard);     // once; stays silent without it, or without a card
//   audio::Update();                           // each frame, after the world's
//
// Sounds are started with a Speaker, or with an AudioSource in the scene.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

namespace engine {

/// Sounds that share a volume and a filter. Other code sets them by name, too: "ResVolume" and
/// "ResLowpass".
struct MixerGroup {
  static constexpr float Open = 22000;

  float volume = 0;      // dB
  float lowPass = Open;  // Hz; higher tones are muffled

  float& operator[](std::string_view parameter);
  /// Volume as a factor: 1 is unchanged, more is louder.
  float Gain() const;
};

namespace audio {

enum class Output {
  None,       // no sound, and almost no work for the processor
  SoundCard,  // silent if there is no card
  Memory,     // records all sound, see TakeRecording
};

/// Returns whether there is an output.
bool Open(Output output);
void Close();
void Update();

/// Volume of all sounds together, 0 to 1.
void SetVolume(float volume);
float Volume();
/// Pauses all sounds. Sounds started during the pause are dropped, except loops, which begin when
/// the pause ends.
void SetPaused(bool isPaused);
bool IsPaused();

/// Sets where the scene is heard from. The last call in a frame counts.
void SetListener(const Pose& ears);
/// Swaps left and right, to match a mirrored image.
void SetMirrored(bool isMirrored);

/// Returns a group by name, such as "MasterMixer". Creates it when first asked for.
MixerGroup& Group(std::string_view name);

/// Returns all sound since the last call, left and right samples in turn, 48,000 of each per
/// second. Only works if the output is memory. WriteWav (sound_file.h) saves it as a file.
std::vector<float> TakeRecording();

}  // namespace audio
}  // namespace engine

// Plays all sounds of the game. Sounds start, run and end in the same way with and without a sound
// card, so that a race is the same on every computer.
//
//   audio::Open(audio::Output::SoundCard);     // call this once; without it, the game is silent
//   audio::Update();                           // call this each frame, after World::Frame
//
// Sounds are started with a Speaker, or with an AudioSource in the scene.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math.h"

namespace engine {

/// A group of sounds that share a volume and a filter. Code can also set both by name:
/// group["ResVolume"] and group["ResLowpass"].
struct MixerGroup {
  static constexpr float Open = 22000;

  float volume = 0;      // dB; 0 leaves the sound unchanged
  float lowPass = Open;  // Hz; tones above this frequency get quieter

  float& operator[](std::string_view parameter);
  /// Returns the volume as a factor. 1 leaves the sound unchanged.
  float Gain() const;
};

namespace audio {

enum class Output {
  None,       // no sound, and almost no work for the processor
  SoundCard,  // silent if there is no card
  Memory,     // records all sound, see TakeRecording
};

/// Opens an output. Returns false if there is none, for example without a sound card.
bool Open(Output output);
void Close();
bool HasOutput();
void Update();

/// Sets the volume of all sounds together, 0 to 1.
void SetVolume(float volume);
float Volume();
/// Pauses all sounds. Short sounds that start during the pause are dropped. Loops begin when the
/// pause ends.
void SetPaused(bool isPaused);
bool IsPaused();

/// Sets the position from which the scene is heard. If called several times in a frame, the last
/// call counts.
void SetListener(const Pose& ears);
/// Swaps left and right. Used when the image on the screen is mirrored.
void SetMirrored(bool isMirrored);

/// Returns the group with this name, such as "MasterMixer". Creates the group if it does not exist.
MixerGroup& Group(std::string_view name);

/// Returns everything that was heard since the last call. Left and right samples take turns, with
/// 48,000 of each for a second. Only works with Output::Memory. WriteWav (sound_file.h) saves the
/// result as a file.
std::vector<float> TakeRecording();

}  // namespace audio
}  // namespace engine

#include "engine/audio/audio.h"

#include <utility>

#include <fmt/core.h>

#include "engine/audio/mixer.h"

namespace engine {

float& MixerGroup::operator[](std::string_view parameter) {
  if (parameter == "ResVolume") return volume;
  if (parameter == "ResLowpass") return lowPass;
  throw std::invalid_argument(
      fmt::format("a mixer group has \"ResVolume\" and \"ResLowpass\", not \"{}\"", parameter));
}

float MixerGroup::Gain() const {
  return std::pow(10.f, volume / 20);
}

namespace audio {

bool Open(Output output) {
  return Mixer::Get().Open(output);
}
void Close() {
  Mixer::Get().Close();
}
void Update() {
  Mixer::Get().Update();
}

void SetVolume(float volume) {
  Mixer::Get().volume = Clamp01(volume);
}
float Volume() {
  return Mixer::Get().volume;
}
void SetPaused(bool isPaused) {
  Mixer::Get().SetPaused(isPaused);
}
bool IsPaused() {
  return Mixer::Get().isPaused;
}
void SetListener(const Pose& ears) {
  Mixer::Get().ears = ears;
}
void SetMirrored(bool isMirrored) {
  Mixer::Get().isMirrored = isMirrored;
}

MixerGroup& Group(std::string_view name) {
  auto& groups = Mixer::Get().groups;
  for (auto& [known, group] : groups)
    if (known == name) return *group;
  return *groups.emplace_back(name, std::make_unique<MixerGroup>()).second;
}

std::vector<float> TakeRecording() {
  return std::exchange(Mixer::Get().recording, {});
}

}  // namespace audio
}  // namespace engine

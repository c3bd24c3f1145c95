// A figure that counts toward its new value instead of jumping there, in steps that grow with what
// is missing. While it counts, coins ring.
#pragma once
#include <span>
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class FlyCurrencyParticleGenerator;
class SoundEffectService;

/// While more than `above` is missing, a figure counts on by `step`.
struct CountStep {
  int above, step;
};
/// One step on, never past the target. `steps` fall, and the last is above 0.
int CountOn(int value, int target, std::span<const CountStep> steps);

class TextCountRenderer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  std::string prefix;
  float speed = 0.05f;  // s between two steps; 0: one a frame
  bool hasSound = true;
  engine::Animation<"Add"> animator;  // optional: its value is set while this counts
  /// Optional: some of what is counted down to nothing flies off.
  engine::Ref<FlyCurrencyParticleGenerator> particleGenerator;

  void Constructor(SoundEffectService& sounds) { _sounds = &sounds; }

  int Count() const { return _count; }
  bool IsCounting() const { return _counting.IsRunning(); }
  /// In steps. Out of sight it stays as it is.
  void OnValueChanged(int newValue);
  /// Evenly, over so many seconds.
  void OnValueChanged(int newValue, float seconds);
  /// At once. A count that runs goes on from here.
  void ForceChangeCount(int newValue);
  void Clear() { OnValueChanged(0); }

 protected:
  void OnDisabled() override { SetRinging(false); }

 private:
  engine::Routine CountInSteps(int target);
  engine::Routine CountEvenly(int target, float seconds);
  void SetRinging(bool isOn);
  void Draw();

  SoundEffectService* _sounds = nullptr;
  engine::Routine _counting;
  int _count = 0;
  bool _isRinging = false;
};

}  // namespace game

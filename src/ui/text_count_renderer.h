// A number that counts up or down to its new value. The steps are larger while much is missing.
// Coins ring while it counts.
#pragma once
#include <span>
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class FlyCurrencyParticleGenerator;
class SoundEffectService;

/// Counts by `step` while the difference is larger than `above`.
struct CountStep {
  int above, step;
};
/// Returns the next value on the way to `target`, never past it. `steps` must be sorted from large
/// to small, and the last `step` must be above 0.
int NextCount(int value, int target, std::span<const CountStep> steps);

class TextCountRenderer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  std::string prefix;
  float speed = 0.05f;  // s between steps; 0 is one step a frame
  bool hasSound = true;
  engine::Animation<"Add"> animator;  // optional; on while the number counts
  /// Optional. Throws out icons while the number counts down to 0.
  engine::Ref<FlyCurrencyParticleGenerator> particleGenerator;

  void Constructor(SoundEffectService& sounds) { _sounds = &sounds; }

  int Count() const { return _count; }
  bool IsCounting() const { return _counting.IsRunning(); }
  /// Counts to the new value in steps. Does nothing while the object is switched off.
  void OnValueChanged(int newValue);
  /// Counts to the new value evenly within `seconds`.
  void OnValueChanged(int newValue, float seconds);
  /// Shows the new value at once. A running count continues from there.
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

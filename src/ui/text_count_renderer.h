// A number that counts up or down to its new value. The steps are larger while the number is far
// from this value. A sound of coins plays while the number counts.
#pragma once
#include <span>
#include <string>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class FlyCurrencyParticleGenerator;
class SoundEffectService;

/// While the number differs from its target by more than `above`, it changes by `step`.
struct CountStep {
  int above, step;
};
/// Returns the next number to show on the way from `value` to `target`. `steps` must be sorted from
/// large to small, and the last `step` must be above 0.
int NextCount(int value, int target, std::span<const CountStep> steps);

class TextCountRenderer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;
  std::string prefix;
  float speed = 0.05f;  // time between two steps, s
  bool hasSound = true;
  engine::Animation<"Add"> animator;  // optional; runs while the number counts
  /// Optional. Icons fly out while the number counts down to 0.
  engine::Ref<FlyCurrencyParticleGenerator> particleGenerator;

  void Constructor(SoundEffectService& sounds) { _sounds = &sounds; }

  int Count() const { return _count; }
  bool IsCounting() const { return _counting.IsRunning(); }
  /// Counts to the new value in steps. If the object is switched off, does nothing.
  void OnValueChanged(int newValue);
  /// Counts to the new value evenly within `seconds`.
  void OnValueChanged(int newValue, float seconds);
  /// Shows the new value at once.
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

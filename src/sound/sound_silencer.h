// Older: keeps the sound of the game down while an ad plays, and lets it come back. It turns the
// volume; the newer settings pause the sound.
#pragma once
#include "engine/async/routine.h"
#include "engine/device/facts.h"
#include "engine/scene/component.h"

namespace game::legacy {

class SoundSilencer final : public engine::Component {
 public:
  static constexpr float StepUp = 0.045f;  // of the volume, in a frame

  engine::Platform platform = engine::ThisPlatform;

  /// While it is so, the volume is left alone; otherwise every frame puts it back to full.
  bool IsAdShowing() const { return _isAdShowing; }
  void DeactivateSound() { _isAdShowing = true; }
  void SmoothActivateSound();
  void TurnOffSound();

 protected:
  void OnUpdate() override;
  void OnAppPause(bool isPaused) override;

 private:
  engine::Routine FadeIn();

  bool _isAdShowing = false;
  engine::Routine _fading;
};

}  // namespace game::legacy

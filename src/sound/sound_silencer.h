// Used by the classic game: mutes the game during an ad, then fades the sound in. It changes the
// volume, while VolumeService pauses the sound.
#pragma once
#include "engine/async/routine.h"
#include "engine/device/facts.h"
#include "engine/scene/component.h"

namespace game::legacy {

class SoundSilencer final : public engine::Component {
 public:
  static constexpr float StepUp = 0.045f;  // volume added each frame

  engine::Platform platform = engine::ThisPlatform;

  /// While true, the volume is left alone. Otherwise it is set to full in every frame.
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

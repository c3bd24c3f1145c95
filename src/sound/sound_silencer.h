// Mutes the classic game during an ad, and fades the sound in afterwards. This class changes the
// volume. VolumeService pauses the sound instead.
#pragma once
#include "engine/async/routine.h"
#include "engine/device/facts.h"
#include "engine/scene/component.h"

namespace game::legacy {

class SoundSilencer final : public engine::Component {
 public:
  static constexpr float StepUp = 0.045f;  // volume added each frame

  engine::Platform platform = engine::ThisPlatform;

  /// True while an ad is shown. Then this class does not change the volume. Otherwise it raises the
  /// volume to full.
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

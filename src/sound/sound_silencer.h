// Mutes the classic game during an ad, and lets the sound fade in afterwards. The sounds keep
// playing silently. To pause them, use VolumeService.
#pragma once
#include "engine/async/routine.h"
#include "engine/device/facts.h"
#include "engine/scene/component.h"

namespace game::legacy {

class SoundSilencer final : public engine::Component {
 public:
  static constexpr float FadeRate = 2.7f;  // how fast the sound fades in, 1/s

  engine::Platform platform = engine::ThisPlatform;

  /// True during an ad, and until the sound has faded in again.
  bool IsAdShowing() const { return _isAdShowing; }
  void DeactivateSound() { _isAdShowing = true; }
  void SmoothActivateSound();
  void TurnOffSound();

 protected:
  void OnLateUpdate() override;
  void OnAppPause(bool isPaused) override;

 private:
  engine::Routine FadeIn();

  bool _isAdShowing = false;
  engine::Routine _fading;
};

}  // namespace game::legacy

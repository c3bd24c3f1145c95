// The player's switches, opened from the lobby. Whatever changes them, here or elsewhere, shows.
#pragma once
#include "ui/window_base.h"

namespace game {

class FeedbackService;
class SettingsService;
class SoundEffectService;

class SettingsWindow final : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Toggle> volume, vibration;
  engine::Ref<engine::Button> privacyButton;  // only where the player has a consent to take back

  void Constructor(SettingsService& settings, FeedbackService& feedback,
                   SoundEffectService& sounds);

 protected:
  void Initialize() override;

 private:
  void RefreshPrivacyView();
  void RefreshVolumeView();
  void RefreshVibrationView();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);
  void RevokeConsent();
  void Whoosh();

  SettingsService* _settings = nullptr;
  FeedbackService* _feedback = nullptr;
  SoundEffectService* _sounds = nullptr;
};

}  // namespace game

// The settings window of the lobby. If a setting is changed elsewhere, its switch moves, too.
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
  // Withdraws the player's consent to the use of data. Hidden if no privacy law requires a consent.
  engine::Ref<engine::Button> privacyButton;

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

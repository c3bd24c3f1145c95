// The player's switches, opened from the lobby. Whatever changes them, here or elsewhere, shows.
#pragma once
#include "ui/window_base.h"

namespace game {

class IFeedbackService;
class ISettingsService;
class ISoundEffectService;

class SettingsWindow final : public WindowBase {
 public:
  // Set by the template.
  engine::Ref<engine::Toggle> volume, vibration;
  engine::Ref<engine::Button> privacyButton;  // only where the player has a consent to take back

  void Constructor(ISettingsService& settings, IFeedbackService& feedback,
                   ISoundEffectService& sounds);

 protected:
  void Initialize() override;
  void CleanUp() override;

 private:
  void RefreshPrivacyView();
  void RefreshVolumeView();
  void RefreshVibrationView();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);
  void RevokeConsent();
  void Whoosh();

  ISettingsService* _settings = nullptr;
  IFeedbackService* _feedback = nullptr;
  ISoundEffectService* _sounds = nullptr;
};

}  // namespace game

// The settings window of the lobby.
#pragma once
#include "ui/window_base.h"

namespace game {

class SettingsService;
class SoundEffectService;

class SettingsWindow final : public WindowBase {
 public:
  // Set by the template.
  // Withdraws the player's consent to the use of data. Hidden if no privacy law requires a consent.
  engine::Ref<engine::Button> privacyButton;

  void Constructor(SettingsService& settings, SoundEffectService& sounds);

 protected:
  void Initialize() override;

 private:
  void RevokeConsent();
  void Whoosh();

  SettingsService* _settings = nullptr;
  SoundEffectService* _sounds = nullptr;
};

}  // namespace game

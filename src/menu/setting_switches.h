// The switches for sound and vibration in a window. If a setting is changed elsewhere, its switch
// moves, too.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class FeedbackService;
class SettingsService;

class SettingSwitches : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::Toggle> volume, vibration;

  void Constructor(SettingsService& settings, FeedbackService& feedback);

 protected:
  void OnStart() override;

 private:
  void Show();
  void OnVolumeChanged(bool isOn);
  void OnVibrationChanged(bool isOn);

  SettingsService* _settings = nullptr;
  FeedbackService* _feedback = nullptr;
};

}  // namespace game

/*
 * Registers the services for vibration, feedback, volume and settings in the container, together
 * with the mediator that applies the settings.
 */
#include "engine/container/container.h"
#include "sound/feedback_service.h"
#include "sound/settings_service.h"
#include "sound/vibration_service.h"
#include "sound/volume_service.h"

namespace game {

void InstallSound(engine::Container& services) {
  services.Add<VibrationService>();
  services.Add<FeedbackService>();
  services.Add<VolumeService>();
  services.Add<SettingsService>();
  services.Add<SettingsMediator>();
}

}  // namespace game

/*
 * Binds the services for vibration, sound volume, settings and graphics quality. Haptics is bound
 * with nothing to shake, and Connect() in main.cpp later assigns one that rumbles through the
 * window into the same instance.
 */
#include "app/install/presentation.h"

#include "camera/quality_controller.h"
#include "engine/container/container.h"
#include "engine/device/haptics.h"
#include "sound/feedback_service.h"
#include "sound/settings_service.h"
#include "sound/vibration.h"
#include "sound/vibration_service.h"
#include "sound/volume_service.h"

namespace game {

void InstallPresentation(engine::Container& services) {
  services.Add<engine::Haptics>();  // a program with a window gives it something to shake
  services.Add<Vibration>();
  services.Add<VibrationService>();
  services.Add<FeedbackService>();
  services.Add<VolumeService>();
  services.Add<SettingsService>();
  services.Add<SettingsMediator>();
  services.Add<QualityController>();
}

}  // namespace game

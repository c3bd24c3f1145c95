// The player's own switches: sound, music, vibration. They are saved with his progress.
#pragma once
#include "engine/async/event.h"

namespace presentation {

class ISettingsService {
 public:
  virtual ~ISettingsService() = default;

  engine::Event<> VolumeChanged, MusicChanged, VibrationChanged;

  virtual bool IsVolume() const = 0;
  virtual bool IsMusic() const = 0;
  virtual bool IsVibration() const = 0;
  // Each saves, and tells of the change.
  virtual void TurnOnVolume() = 0;
  virtual void TurnOffVolume() = 0;
  virtual void TurnOnMusic() = 0;
  virtual void TurnOffMusic() = 0;
  virtual void TurnOnVibration() = 0;
  virtual void TurnOffVibration() = 0;
};

}  // namespace presentation

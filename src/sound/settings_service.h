// The player's own switches: sound, music, vibration. They are saved with his progress, and every
// read asks the progress, so that a new one counts at once.
#pragma once
#include "engine/async/event.h"
#include "engine/container/container.h"

namespace engine {
class PublisherSdk;
}

namespace game {

class ISaveLoadService;
class MusicService;
class PersistenceProgressService;
class SoundEffectService;
class VibrationService;
class VolumeService;

class SettingsService {
 public:
  SettingsService(PersistenceProgressService& progress, ISaveLoadService& saving,
                  engine::PublisherSdk& sdk)
      : _progress(progress), _saving(saving), _sdk(sdk) {}

  engine::Event<> VolumeChanged, VibrationChanged;

  bool IsVolume() const;
  bool IsMusic() const;  // as it was saved; no switch of its own leads there
  bool IsVibration() const;
  // Each saves, and tells of the change.
  void TurnOnVolume() { SetVolume(true); }
  void TurnOffVolume() { SetVolume(false); }
  void TurnOnVibration() { SetVibration(true); }
  void TurnOffVibration() { SetVibration(false); }

  /// The player has a consent that he can take back.
  bool IsGdprApplicable() const;
  void RevokeGdprConsent();

 private:
  void SetVolume(bool isOn);
  void SetVibration(bool isOn);

  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  engine::PublisherSdk& _sdk;
};

/// Makes the switches felt: once when the progress has been loaded, and with every change.
class SettingsMediator final : public engine::IInitializable {
 public:
  SettingsMediator(SettingsService& settings, VibrationService& vibration, VolumeService& volume,
                   MusicService& music, SoundEffectService& soundEffects,
                   PersistenceProgressService& progress)
      : _settings(settings),
        _vibration(vibration),
        _volume(volume),
        _music(music),
        _soundEffects(soundEffects),
        _progress(progress) {}

  void Initialize() override;
  void StartWatch();

 private:
  void RefreshVibration();
  void RefreshSound();
  void RefreshMusic();

  SettingsService& _settings;
  VibrationService& _vibration;
  VolumeService& _volume;
  MusicService& _music;
  SoundEffectService& _soundEffects;
  PersistenceProgressService& _progress;
};

}  // namespace game

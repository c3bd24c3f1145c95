// The player's settings for sound, music and vibration. They are part of the saved progress. A
// change has an effect at once.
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
  bool IsMusic() const;  // no button changes this setting
  bool IsVibration() const;
  // Each function changes the setting, saves it and reports the change.
  void TurnOnVolume() { SetVolume(true); }
  void TurnOffVolume() { SetVolume(false); }
  void TurnOnVibration() { SetVibration(true); }
  void TurnOffVibration() { SetVibration(false); }

  /// True if a privacy law lets the player withdraw the consent to the use of data.
  bool IsGdprApplicable() const;
  void RevokeGdprConsent();

 private:
  void SetVolume(bool isOn);
  void SetVibration(bool isOn);

  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  engine::PublisherSdk& _sdk;
};

/// Switches sound, music and vibration on or off, as in the settings.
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

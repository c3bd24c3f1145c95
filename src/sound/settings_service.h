// The player's own switches: sound, music, vibration. They are saved with his progress, and every
// read asks the progress, so that a new one counts at once.
#pragma once
#include "engine/async/event.h"
#include "engine/container/container.h"

namespace engine {
class PublisherSdk;
}

namespace game {

class IMusicService;
class IPersistenceProgressService;
class ISaveLoadService;
class ISoundEffectService;
class IVibrationService;
class IVolumeService;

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

  /// The player has a consent that he can take back.
  virtual bool IsGdprApplicable() const = 0;
  virtual void RevokeGdprConsent() = 0;
};

class SettingsService final : public ISettingsService {
 public:
  SettingsService(IPersistenceProgressService& progress, ISaveLoadService& saving,
                  engine::PublisherSdk& sdk)
      : _progress(progress), _saving(saving), _sdk(sdk) {}

  bool IsVolume() const override;
  bool IsMusic() const override;
  bool IsVibration() const override;
  void TurnOnVolume() override { SetVolume(true); }
  void TurnOffVolume() override { SetVolume(false); }
  void TurnOnMusic() override { SetMusic(true); }
  void TurnOffMusic() override { SetMusic(false); }
  void TurnOnVibration() override { SetVibration(true); }
  void TurnOffVibration() override { SetVibration(false); }
  bool IsGdprApplicable() const override;
  void RevokeGdprConsent() override;

 private:
  void SetVolume(bool isOn);
  void SetMusic(bool isOn);
  void SetVibration(bool isOn);

  IPersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  engine::PublisherSdk& _sdk;
};

/// Makes the switches felt: once when the progress has been loaded, and with every change.
class SettingsMediator final : public engine::IInitializable {
 public:
  SettingsMediator(ISettingsService& settings, IVibrationService& vibration, IVolumeService& volume,
                   IMusicService& music, ISoundEffectService& soundEffects,
                   IPersistenceProgressService& progress)
      : _settings(settings),
        _vibration(vibration),
        _volume(volume),
        _music(music),
        _soundEffects(soundEffects),
        _progress(progress) {}

  void Initialize() override;
  void StartWatch();
  void StopWatch();

 private:
  void RefreshVibration();
  void RefreshSound();
  void RefreshMusic();

  ISettingsService& _settings;
  IVibrationService& _vibration;
  IVolumeService& _volume;
  IMusicService& _music;
  ISoundEffectService& _soundEffects;
  IPersistenceProgressService& _progress;
};

}  // namespace game

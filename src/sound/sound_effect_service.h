// Short sounds of the interface and of the race, by name. They share a few speakers: when all are
// busy, a sound is dropped. Silent until the settings switch it on. Those who also want a shake in
// the hand ask IFeedbackService.
#pragma once
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

namespace engine {
class AudioSource;
}

namespace game {

class ISoundEffectService {
 public:
  virtual ~ISoundEffectService() = default;

  /// Coins that go on until they are stopped.
  virtual void LoopCoins(bool isOn) = 0;
  virtual void ButtonClick() = 0;
  virtual void Whoosh() = 0;
  virtual void Negative() = 0;
  virtual void Click() = 0;
  virtual void Purchase() = 0;
  virtual void Refusal() = 0;
  virtual void TurnOn() = 0;
  virtual void TurnOff() = 0;
  virtual void Overtaking() = 0;
  virtual void NearMiss() = 0;
  virtual void EmptyNitro() = 0;
  virtual void UpdateParam() = 0;
  virtual void GetCoin() = 0;
};

/// The last AudioSource of its object carries the loop, those before it all the rest.
class SoundEffectService final : public engine::Component, public ISoundEffectService {
 public:
  // Set by the template.
  engine::AudioClip buttonClick, click, purchase, overtaking, nearMiss, refusal, emptyNitro,
      negative, updateParam, coin, coinLoop, whoosh;

  void LoopCoins(bool isOn) override;
  void ButtonClick() override { Play(buttonClick); }
  void Whoosh() override { Play(whoosh); }
  void Negative() override { Play(negative); }
  void Click() override { Play(click); }
  void Purchase() override { Play(purchase); }
  void Refusal() override { Play(refusal); }
  void TurnOn() override { _isSound = true; }
  void TurnOff() override { _isSound = false; }
  void Overtaking() override { PlayCar(overtaking); }
  void NearMiss() override { PlayCar(nearMiss); }
  void EmptyNitro() override { Play(emptyNitro); }
  void UpdateParam() override { Play(updateParam); }
  void GetCoin() override;

 protected:
  void OnCreated() override;

 private:
  void Play(const engine::AudioClip& clip, float pitch = 1);
  void PlayCar(const engine::AudioClip& clip);

  bool _isSound = false;
  size_t _coinsInRow = 0;
  double _lastCoin = -10;
  std::vector<engine::Ref<engine::AudioSource>> _sources;
  engine::Ref<engine::AudioSource> _loopSource;
};

}  // namespace game

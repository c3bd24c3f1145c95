// Plays short sounds of the interface and the race. If too many sounds play at once, new ones are
// left out. For a sound with vibration use FeedbackService.
#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

namespace engine {
class AudioSource;
}

namespace game {

/// Uses all AudioSources of its object. The last one only plays the sound of coins being counted.
/// All other sounds share the rest.
class SoundEffectService final : public engine::Component {
 public:
  // Set by the template.
  engine::AudioClip buttonClick, click, purchase, refusal, emptyNitro, negative, updateParam, coin,
      coinLoop, whoosh;

  /// Each counter calls this when it begins to count and when it stops. The sound of coins plays
  /// until the last one has stopped.
  void LoopCoins(bool isOn);
  void ButtonClick() { Play(buttonClick); }
  void Whoosh() { Play(whoosh); }
  void Negative() { Play(negative); }
  void Click() { Play(click); }
  void Purchase() { Play(purchase); }
  void Refusal() { Play(refusal); }
  void TurnOn() { _isSound = true; }
  void TurnOff() { _isSound = false; }
  void EmptyNitro() { Play(emptyNitro); }
  void UpdateParam() { Play(updateParam); }
  void GetCoin();

 protected:
  void OnCreated() override;

 private:
  void Play(const engine::AudioClip& clip, float pitch = 1);

  bool _isSound = false;
  int _counters = 0;  // how many counters are counting coins now
  size_t _coinsInRow = 0;
  double _lastCoin = -10;
  std::vector<engine::Ref<engine::AudioSource>> _sources;
  engine::Ref<engine::AudioSource> _loopSource;
};

}  // namespace game

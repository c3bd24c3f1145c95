// Plays the classic game's sounds for buttons and rewards, most of them with vibration. All sounds
// share a few audio sources. If all sources are busy, a sound is not played.
//
//   void Constructor(UISound& sound);       // one for the whole game, outlives the scenes
//   _sound->GetCoin(5);
//
// The sound setting does not stop single sounds. It pauses all sounds of the game.
#pragma once
#include <vector>

#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

namespace engine {
class AudioSource;
}

namespace game {

class Vibration;

namespace legacy {

class UISound final : public engine::Component {
 public:
  // Set by the template.
  std::vector<engine::Ref<engine::AudioSource>> sources;  // the last one also plays the coin loop
  engine::AudioClip scroll, click, hit, clickElektronik, clickDisabled, swipe, pointAppeared,
      pointSumAppeared, purchased, getReward, refuelled, toGame, whoosh, wrong, gasStationBell,
      piggyBankBrokes;
  std::vector<engine::AudioClip> coins;  // 0 to 2 are single coins, picked at random; 3 is the loop
  std::vector<engine::AudioClip> salvos;

  void Constructor(Vibration& vibration) { _vibration = &vibration; }

  void Click();
  void ClickElektronik();
  void ClickDisabled() { Play(clickDisabled, 1.2f); }
  void Hit() { Play(hit, 1); }
  void PiggyBankBrokes() { Play(piggyBankBrokes, 1); }
  void Swipe() { Play(swipe, 1); }
  void Scroll() { Play(scroll, 0.5f); }
  void GasStationBell() { Play(gasStationBell, 1); }
  void PointAppeared();
  void PointSumAppeared() { Play(pointSumAppeared, 1.1f); }
  void Purchased();
  void GetReward();
  void Refuelled() { Play(refuelled, 1.2f); }
  void ToGame();
  void Whoosh() { Play(whoosh, 0.9f); }
  void Wrong();
  void Salut(int index, float volume) { Play(salvos.at(static_cast<size_t>(index)), volume); }
  /// Plays a coin. A higher `volumeMult` is for several coins at once. It is louder and vibrates
  /// more.
  void GetCoin(float volumeMult);
  void FastCoin(int index);
  void GetCoinLoop(bool play, bool iosOnly);
  void StopCoinLoopVibrate() { _coinPulses.Stop(); }

  void Play(const engine::AudioClip& clip, float volume);

 private:
  engine::Ref<engine::AudioSource> IdleSource() const;
  engine::Routine StartGame();

  Vibration* _vibration = nullptr;
  engine::Routine _coinPulses;
};

}  // namespace legacy
}  // namespace game

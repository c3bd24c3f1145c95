// Plays the classic game's sounds for buttons and rewards, most of them with vibration. If too many
// sounds play at once, new ones are left out.
//
//   void Constructor(UISound& sound);       // one for the whole game, outlives the scenes
//   _sound->GetCoin(5);
//
// These functions need not check whether the player has turned the sound off. That setting pauses
// all sounds of the game.
#pragma once
#include <vector>

#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

namespace engine {
class AudioSource;
}

namespace game {

class VibrationService;

namespace legacy {

class UISound final : public engine::Component {
 public:
  // --- set by the template

  // All sounds share these sources. The last one also plays the sound of coins being counted.
  std::vector<engine::Ref<engine::AudioSource>> sources;
  engine::AudioClip scroll, click, hit, clickElektronik, clickDisabled, swipe, pointAppeared,
      pointSumAppeared, purchased, getReward, refuelled, toGame, whoosh, wrong, gasStationBell,
      piggyBankBrokes;
  // The first three are the sounds of a single coin; one of them is chosen at random. The last one
  // plays while coins are counted.
  std::vector<engine::AudioClip> coins;
  std::vector<engine::AudioClip> salvos;

  void Constructor(VibrationService& vibration) { _vibration = &vibration; }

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
  /// Plays the sound of one or more coins. A higher `volumeMult` makes it louder and vibrates more.
  void GetCoin(float volumeMult);
  /// Plays the sound of one gem of a shower. Leaves out sounds that follow too quickly.
  void FastCoin(int index);
  /// Each counter calls this when it begins to count and when it stops. The sound of coins plays
  /// until the last one has stopped.
  void GetCoinLoop(bool play);
  void StopCoinLoopVibrate() { _coinPulses.Stop(); }

  void Play(const engine::AudioClip& clip, float volume);

 private:
  engine::Ref<engine::AudioSource> IdleSource() const;
  engine::Routine StartGame();

  VibrationService* _vibration = nullptr;
  engine::Routine _coinPulses;
  int _counters = 0;           // how many counters are counting coins now
  double _lastFastCoin = -10;  // time when FastCoin last played a sound, s
};

}  // namespace legacy
}  // namespace game

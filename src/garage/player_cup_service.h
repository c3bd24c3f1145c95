// The trophies on the player's racer card (not the cups in his wallet). They move as a race against
// rivals ends. Not saved here.
#pragma once
#include "engine/container/container.h"

namespace game {

class PersistenceProgressService;
class Race;

class PlayerCupService final : public engine::IInitializable {
 public:
  PlayerCupService(Race& race, PersistenceProgressService& progress)
      : _race(race), _progress(progress) {}

  void Initialize() override;

  int CupIncreaseStep() const { return 10; }
  int CupReduceStep() const { return 5; }
  /// Before the last race counted: the card counts up from there.
  int OldValue() const { return _oldValue; }
  void RegisterWin() { Change(CupIncreaseStep()); }
  void RegisterLose() { Change(-CupReduceStep()); }

 private:
  void RaceEnded();
  void Change(int step);

  Race& _race;
  PersistenceProgressService& _progress;
  int _oldValue = 0;
};

}  // namespace game

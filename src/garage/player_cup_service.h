// Counts the cups on the player's racer card. A win against rivals adds cups, and a loss takes some
// away. These cups cannot be spent. The cups that buy outfits are counted separately (see
// money/race_reward_service.h). This service does not save the number.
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
  /// Returns the number of cups before the last race. The window after the race shows it first.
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

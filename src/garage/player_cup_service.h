// The trophies on the player's racer card (not the cups in his wallet). They move as a race against
// rivals ends. Not saved here.
#pragma once
#include "engine/container/container.h"

namespace game {

class IPersistenceProgressService;
class Race;

class IPlayerCupService {
 public:
  virtual ~IPlayerCupService() = default;
  virtual int CupIncreaseStep() const = 0;
  virtual int CupReduceStep() const = 0;
  /// Before the last race counted: the card counts up from there.
  virtual int OldValue() const = 0;
  virtual void RegisterWin() = 0;
  virtual void RegisterLose() = 0;
};

class PlayerCupService final : public IPlayerCupService, public engine::IInitializable {
 public:
  PlayerCupService(Race& race, IPersistenceProgressService& progress)
      : _race(race), _progress(progress) {}

  void Initialize() override;
  int CupIncreaseStep() const override { return 10; }
  int CupReduceStep() const override { return 5; }
  int OldValue() const override { return _oldValue; }
  void RegisterWin() override { Change(CupIncreaseStep()); }
  void RegisterLose() override { Change(-CupReduceStep()); }

 private:
  void RaceEnded();
  void Change(int step);

  Race& _race;
  IPersistenceProgressService& _progress;
  int _oldValue = 0;
};

}  // namespace game

// Enters the right state for each kind of level. So buttons and windows do not need to know the
// kinds of levels.
#pragma once

namespace game {

class GameStateMachine;
class LevelDescriptionService;
class LevelStateMachine;

class ILoadConductorService {
 public:
  virtual ~ILoadConductorService() = default;
  /// Loads the level's scene and starts the race.
  virtual void Load(int level) = 0;
  /// Restarts the race in the loaded scene.
  virtual void Reload(int level) = 0;
  /// Leaves the lobby and starts the race.
  virtual void LoadStateAfterGarage(int level) = 0;
};

class LoadConductorService final : public ILoadConductorService {
 public:
  LoadConductorService(GameStateMachine& gameMachine, LevelStateMachine& levelMachine,
                       LevelDescriptionService& levels)
      : _gameMachine(gameMachine), _levelMachine(levelMachine), _levels(levels) {}

  void Load(int level) override;
  void Reload(int level) override;
  void LoadStateAfterGarage(int level) override;

 private:
  struct Way;
  const Way& WayOf(int level) const;

  GameStateMachine& _gameMachine;
  LevelStateMachine& _levelMachine;
  LevelDescriptionService& _levels;
};

}  // namespace game

// Starts and restarts levels. Each kind of level has its own states. This service chooses the right
// one, so buttons and windows need only the level's number.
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
  /// Leaves the lobby and starts the race on the loaded level.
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

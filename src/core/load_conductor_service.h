// Which state comes next for a level, by its kind: so that buttons, windows and the start need not
// know the kinds.
#pragma once

namespace game {

class GameStateMachine;
class LevelDescriptionService;
class LevelStateMachine;

class ILoadConductorService {
 public:
  virtual ~ILoadConductorService() = default;
  /// Loads the level's scene and goes into the race.
  virtual void Load(int level) = 0;
  /// Begins the race anew in the scene that is loaded.
  virtual void Reload(int level) = 0;
  /// From the lobby into the race.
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

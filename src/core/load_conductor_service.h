// Which state comes next for a level, by its kind: so that buttons, windows and the start need not
// know the kinds.
#pragma once

namespace core {
class GameStateMachine;
class ILevelDescriptionService;
class LevelStateMachine;
}  // namespace core

namespace flow {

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
  LoadConductorService(core::GameStateMachine& gameMachine, core::LevelStateMachine& levelMachine,
                       core::ILevelDescriptionService& levels)
      : _gameMachine(gameMachine), _levelMachine(levelMachine), _levels(levels) {}

  void Load(int level) override;
  void Reload(int level) override;
  void LoadStateAfterGarage(int level) override;

 private:
  struct Way;
  const Way& WayOf(int level) const;

  core::GameStateMachine& _gameMachine;
  core::LevelStateMachine& _levelMachine;
  core::ILevelDescriptionService& _levels;
};

}  // namespace flow

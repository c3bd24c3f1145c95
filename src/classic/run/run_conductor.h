// Lets the main game's buttons start and restart runs of the classic game. The level numbers that
// these buttons pass are ignored.
#pragma once
#include "core/i_load_conductor_service.h"

namespace game {
class GameStateMachine;
}

namespace classic {

class RunConductor final : public game::ILoadConductorService {
 public:
  explicit RunConductor(game::GameStateMachine& machine) : _machine(machine) {}

  void Load(int level) override;
  /// Restarts the run in the scene that is already loaded.
  void Reload(int level) override;
  void LoadStateAfterGarage(int level) override { Load(level); }

 private:
  game::GameStateMachine& _machine;
};

}  // namespace classic

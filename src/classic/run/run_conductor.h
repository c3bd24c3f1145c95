// Where the live buttons lead in the classic game: whatever level they name, it is the run that is
// ridden now.
#pragma once
#include "core/load_conductor_service.h"

namespace classic {

class RunConductor final : public game::ILoadConductorService {
 public:
  explicit RunConductor(game::GameStateMachine& machine) : _machine(machine) {}

  void Load(int level) override;
  /// The same run again, in the scene that is there.
  void Reload(int level) override;
  void LoadStateAfterGarage(int level) override { Load(level); }

 private:
  game::GameStateMachine& _machine;
};

}  // namespace classic

// START: out of the lobby into the race of the level that is loaded.
#pragma once
#include "ui/button_actions.h"

namespace game {

class ILoadConductorService;
class IPersistenceProgressService;

class GarageStartButton final : public ButtonAction {
 public:
  void Constructor(IPersistenceProgressService& progress, ILoadConductorService& conductor);
  void Act() override;

  /// The level was changed under the lobby: it has to be loaded first.
  void BecomeReloadLevel() { _isLoadStateAfterGarage = false; }
  void BecomeLoadStateAfterGarage() { _isLoadStateAfterGarage = true; }

 private:
  IPersistenceProgressService* _progress = nullptr;
  ILoadConductorService* _conductorService = nullptr;
  bool _isLoadStateAfterGarage = true;
};

}  // namespace game

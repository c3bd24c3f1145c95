// START, in the lobby and in the windows over it: into the race of the level that is loaded. If a
// tester has changed it meanwhile, the new one is loaded first.
#pragma once
#include "ui/button_actions.h"

namespace game {

class IGameFactory;
class ILoadConductorService;
class IPersistenceProgressService;

class GarageStartButton final : public ButtonAction {
 public:
  void Constructor(IPersistenceProgressService& progress, ILoadConductorService& conductor,
                   IGameFactory& factory);
  void Act() override;

 private:
  IPersistenceProgressService* _progress = nullptr;
  ILoadConductorService* _conductorService = nullptr;
  IGameFactory* _factory = nullptr;
};

}  // namespace game

// The START button, in the lobby and in windows over the lobby. Starts the race on the loaded
// level. If a tester chose another level, loads that level first.
#pragma once
#include "ui/button_actions.h"

namespace game {

class GameFactory;
class ILoadConductorService;
class PersistenceProgressService;

class GarageStartButton final : public ButtonAction {
 public:
  void Constructor(PersistenceProgressService& progress, ILoadConductorService& conductor,
                   GameFactory& factory);
  void Act() override;

 private:
  PersistenceProgressService* _progress = nullptr;
  ILoadConductorService* _conductorService = nullptr;
  GameFactory* _factory = nullptr;
};

}  // namespace game

// OPPONENTS: leaves the lobby for a search, after which the race begins. There is nobody to search
// for on a level without rivals, and nobody is found without a network.
#pragma once
#include "engine/async/task.h"
#include "ui/button_actions.h"

namespace game {

class DeviceDataService;
class IWindowService;
class InfoPopups;
class LevelDescriptionService;
class PersistenceProgressService;

class StartMatchMakingButton final : public ButtonAction {
 public:
  engine::Ref<engine::SceneObject> lobby;  // set by the template: what it leaves

  void Constructor(IWindowService& windows, PersistenceProgressService& progress,
                   LevelDescriptionService& levels, DeviceDataService& device, InfoPopups& popups);
  void Act() override { Open().Forget(); }

 protected:
  void OnStart() override;

 private:
  engine::Task<> Open();

  IWindowService* _windowService = nullptr;
  PersistenceProgressService* _progress = nullptr;
  LevelDescriptionService* _levels = nullptr;
  DeviceDataService* _device = nullptr;
  InfoPopups* _popups = nullptr;
  bool _isOpening = false;
};

}  // namespace game

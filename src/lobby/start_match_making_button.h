// The button RACE RIVALS. Leaves the lobby and searches for an opponent before the race. Works only
// with a network, on a level with rivals.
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
  engine::Ref<engine::SceneObject> lobby;  // set by the template; is closed when the search begins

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

// OPPONENTS: leaves the lobby for a search, after which the race begins. There is nobody to search
// for on a level without rivals.
#pragma once
#include "engine/async/task.h"
#include "ui/button_actions.h"

namespace game {

class IWindowService;
class LevelDescriptionService;
class PersistenceProgressService;

class StartMatchMakingButton final : public ButtonAction {
 public:
  engine::Ref<engine::SceneObject> lobby;  // set by the template: what it leaves

  void Constructor(IWindowService& windows, PersistenceProgressService& progress,
                   LevelDescriptionService& levels);
  void Act() override { Open().Forget(); }

 protected:
  void OnStart() override;

 private:
  engine::Task<> Open();

  IWindowService* _windowService = nullptr;
  PersistenceProgressService* _progress = nullptr;
  LevelDescriptionService* _levels = nullptr;
  bool _isOpening = false;
};

}  // namespace game

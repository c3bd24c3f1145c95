// The player's bike before the moon, on the menu's main page. A finger turns it.
#pragma once
#include "data/type_ids.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class IGameFactory;
class IPersistenceProgressService;
class MotoPreviewService;
}  // namespace game

namespace classic {

class MenuBike final : public engine::Component, public engine::ITouched {
 public:
  // Set by the template.
  engine::Ref<engine::Image> picture;

  void Constructor(game::IGameFactory& factory, game::IPersistenceProgressService& progress) {
    _factory = &factory;
    _progress = &progress;
  }

  void OnDrag(const engine::Touch& touch) override;

 protected:
  void OnEnabled() override { Show().Forget(); }
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  engine::Task<> Show();

  game::IGameFactory* _factory = nullptr;
  game::IPersistenceProgressService* _progress = nullptr;
  engine::Ref<game::MotoPreviewService> _stage;
  bool _isCreating = false;
};

}  // namespace classic

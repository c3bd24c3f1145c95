// A bike in front of the moon. The main page shows the selected bike. The garage shows the bike
// that the player looks at. The player can turn the bike with a finger. The camera sways a little.
#pragma once
#include <optional>

#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class GameFactory;
class MotoPreviewService;
}  // namespace game

namespace classic {

class CarStorage;
struct CarProps;

class MenuBike final : public engine::Component, public engine::ITouched {
 public:
  // The picture of the bike. Set by the template.
  engine::Ref<engine::Image> picture;
  bool glidesIn = false;  // true if the camera comes closer when the page opens

  void Constructor(game::GameFactory& factory, CarStorage& storage) {
    _factory = &factory;
    _storage = &storage;
  }

  /// Shows this bike in its current colour.
  void LookAt(const CarProps& car);

  engine::Event<> Tapped;

  void OnDrag(const engine::Touch& touch) override;
  void OnRelease(const engine::Touch& touch) override;

 protected:
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;
  void OnDestroyed() override;

 private:
  engine::Task<> Show();
  /// Returns the bike that the page shows.
  const CarProps& Viewed() const;

  game::GameFactory* _factory = nullptr;
  CarStorage* _storage = nullptr;
  const CarProps* _viewed = nullptr;  // set by LookAt; if empty, the selected bike is shown
  // The bike that was put on the stage since the page opened.
  std::optional<game::MotoTypeId> _onStage;
  engine::Ref<game::MotoPreviewService> _stage;
  bool _isCreating = false;
  engine::Vector3 _eye{0, 0, 0};
};

}  // namespace classic

// A bike before the moon: on the main page the player's own, in the garage the one he looks at. A
// finger turns it. The picture sways a little; in the garage it comes nearer as one enters.
#pragma once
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
  // Set by the template.
  engine::Ref<engine::Image> picture;
  float fieldOfView = 23;  // degrees
  bool glidesIn = false;   // from where the main page has shown it

  void Constructor(game::GameFactory& factory, CarStorage& storage) {
    _factory = &factory;
    _storage = &storage;
  }

  /// This one from now on, in the colour that it has.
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

  game::GameFactory* _factory = nullptr;
  CarStorage* _storage = nullptr;
  const CarProps* _viewed = nullptr;  // none: the one he rides
  engine::Ref<game::MotoPreviewService> _stage;
  bool _isCreating = false;
  engine::Vector3 _eye{0, 0, 0};
};

}  // namespace classic

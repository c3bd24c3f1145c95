// A bike's picture for cards and panels, taken from its model. The static data of each bike name
// the address of its icon:
//
//   auto icon = co_await _factory.Create(_staticData.ForCar(moto).IcoSprite, card);
//   image->photo = icon->Get<MotoIcon>()->Picture();
//
// It is taken when its object is first seen, and kept as long as that lives.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/brush.h"

namespace engine {
class Camera;
}

namespace game {

class MotoIcon final : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<engine::Camera> eye;

  engine::Photo Picture() const;
  /// In pixels, for a small one; before it is first seen.
  void SetWidth(int width);

 protected:
  void OnCreated() override;

 private:
  void CloseEye();
  int _drawn = 0;
};

}  // namespace game

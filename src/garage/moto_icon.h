// Draws an image of a bike from its 3D model, for cards and panels. The static data of each bike
// contain the address of its icon:
//
//   auto icon = co_await _factory.Create(_staticData.ForCar(moto).IcoSprite, card);
//   image->photo = icon->Get<MotoIcon>()->Picture();
//
// The image is drawn when the icon is first visible. It exists as long as the icon's object.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/brush.h"

namespace engine {
class Camera;
}

namespace game {

class MotoIcon final : public engine::Component {
 public:
  // The camera that draws the image of the bike. The template sets it.
  engine::Ref<engine::Camera> camera;

  engine::Photo Picture() const;
  /// Changes the width of the image, in pixels. The height changes, too, so that the bike keeps its
  /// shape. Call this before the icon is first seen.
  void SetWidth(int width);

 protected:
  void OnCreated() override;

 private:
  void StopAfterSettling();
  int _drawn = 0;
};

}  // namespace game

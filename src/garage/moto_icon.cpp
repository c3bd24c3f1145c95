#include "garage/moto_icon.h"

#include "engine/render/camera.h"
#include "engine/render/renderer.h"

namespace game {

engine::Photo MotoIcon::Picture() const {
  return {.image = camera->image};
}

void MotoIcon::SetWidth(int width) {
  const auto& image = *camera->image;
  camera->image =
      std::make_shared<engine::DrawnImage>(width, width * image.Height() / image.Width());
}

void MotoIcon::OnCreated() {
  camera->AfterDrawing.Add(this, &MotoIcon::StopAfterSettling);
}

/// Stops drawing after the second frame, when bloom and light have settled. The icon costs nothing
/// after that.
void MotoIcon::StopAfterSettling() {
  constexpr int Settled = 2;
  if (++_drawn >= Settled) object.SetActive(false);
}

}  // namespace game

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

/// Stops drawing after the second frame, because the image no longer changes then. Afterwards the
/// icon costs no time.
void MotoIcon::StopAfterSettling() {
  constexpr int FramesToSettle = 2;
  if (++_drawn >= FramesToSettle) object.SetActive(false);
}

}  // namespace game

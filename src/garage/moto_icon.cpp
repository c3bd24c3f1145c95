#include "garage/moto_icon.h"

#include "engine/render/camera.h"
#include "engine/render/renderer.h"

namespace game {

engine::Photo MotoIcon::Picture() const {
  return {.image = eye->image};
}

void MotoIcon::SetWidth(int width) {
  const auto& image = *eye->image;
  eye->image = std::make_shared<engine::DrawnImage>(width, width * image.Height() / image.Width());
}

void MotoIcon::OnCreated() {
  eye->AfterDrawing.Add(this, &MotoIcon::CloseEye);
}

/// Bloom and light settle with the second picture. Then it costs nothing more.
void MotoIcon::CloseEye() {
  constexpr int Settled = 2;
  if (++_drawn >= Settled) object.SetActive(false);
}

}  // namespace game

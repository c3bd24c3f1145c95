#include "road/signal_glow.h"

namespace game {

using engine::Vector3;

engine::Bounds SignalGlow::WorldBounds() const {
  const Vector3 place = transform.Position(), reach{size, size, size};
  return {place - reach, place + reach};
}

void SignalGlow::Gather(engine::Shot& shot) {
  // The glow round a signal lamp is at least this large, in metres for each metre from the camera.
  // So distant lamps stay visible.
  constexpr float LeastSize = 0.011f;
  // The glow round a signal lamp fades as the camera comes near: it is brightest at `Clear` m and
  // gone at `Near` m.
  constexpr float Near = 20, Clear = 70;
  constexpr float Brightest = 8;
  const float strength = lamp->Strength(slot);
  const Vector3 place = transform.Position();
  const float distance = place.z - shot.view.eye.position.z;
  if (strength <= 0 || distance < Near) return;
  shot.specks.push_back(
      {.place = place,
       .size = std::max(size, distance * LeastSize),
       .color = lamp->Get(slot),
       .glow = Brightest * strength * engine::InverseLerp(Near, Clear, distance)});
}

}  // namespace game

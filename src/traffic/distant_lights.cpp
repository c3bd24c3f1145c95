#include "traffic/distant_lights.h"

#include "road/car_paint.h"
#include "road/level_road_service.h"
#include "road/world_loop.h"
#include "traffic/seeded_random.h"

namespace game {

using engine::Color;
using engine::Vector3;

void DistantLights::SetTraffic(TrafficType type, LineCount lines) {
  const bool isRightOncoming = type == TrafficType::Backward;
  const bool isLeftOncoming = type != TrafficType::Forward;
  const Lane right{1.5f, isRightOncoming}, left{-1.5f, isLeftOncoming};
  // On the other half of the road, cars drive in the opposite direction.
  const Lane near{-6.5f, !isRightOncoming}, far{-9.5f, !isRightOncoming};
  switch (lines) {
    case LineCount::Two:
    case LineCount::Four:
      _lanes = {right, left, near, far};
      break;
    case LineCount::Three:
      _lanes = {right, left, near};
      break;
    case LineCount::FourAndTrafficRight:
      _lanes = {right, left};
      break;
    case LineCount::FourAndTrafficLeft:
      _lanes = {{near.x, isRightOncoming}, {far.x, isLeftOncoming}};
      break;
  }
}

void DistantLights::Gather(engine::Shot& shot) {
  if (!_outline) {
    _outline = world.Services()->Get<engine::ModelLibrary>().Get("road/passing_car");
    _paint.rim = car_paint::EdgeLight;
    _paint.Set(engine::PaintSlot::Body, Color::Hex(car_paint::Slate));
  }
  for (const Lane& lane : _lanes) Gather(lane, shot);
}

void DistantLights::Gather(const Lane& lane, engine::Shot& shot) const {
  constexpr float CarSpeed = 25;     // m/s
  constexpr float CarSpacing = 130;  // m
  constexpr float Near = 350;        // lights closer to the camera than this are invisible, m
  constexpr float Clear = 450;       // lights at this distance have their full brightness, m
  constexpr float Far = 1000;        // lights farther from the camera than this are invisible, m
  constexpr float OutlineTo = 650;   // cars nearer than this also have an outline, m
  constexpr float LampHeight = 0.7f, LampX = 0.65f;  // position of a lamp on the car, m
  constexpr float GlowSize = 0.85f;                  // m
  constexpr Color HeadLamps = Color::Hex(0xFFF3DC), TailLights = Color::Hex(0xFF1C14);
  const double driven =
      shot.time * (lane.isOncoming ? -CarSpeed : CarSpeed) - double(_loop->StartOffsetValue);
  const float cameraZ = shot.view.eye.position.z;
  const auto first = static_cast<int>(std::ceil((cameraZ + Near - driven) / CarSpacing));
  const auto last = static_cast<int>(std::floor((cameraZ + Far - driven) / CarSpacing));
  for (int car = first; car <= last; ++car) {
    const float shift = static_cast<float>(SeededRandom(car).Next(0, 100)) / 100 * CarSpacing;
    const auto z = static_cast<float>(car * CarSpacing + driven) + shift;
    const float distance = z - cameraZ;
    if (distance < Near || !_road->CanGetDataAtDistance(z)) continue;
    const float strength =
        engine::InverseLerp(Near, Clear, distance) * engine::InverseLerp(Far, 800, distance);
    const Vector3 place(lane.x, _road->PointOnDistance(z).y, z);
    for (const float side : {-LampX, LampX})
      shot.specks.push_back({.place = place + Vector3(side, LampHeight, 0),
                             .size = GlowSize,
                             .color = lane.isOncoming ? HeadLamps : TailLights,
                             .glow = (lane.isOncoming ? 3.f : 2.f) * strength});
    if (distance < OutlineTo) DrawOutline(place, engine::InverseLerp(Near, Clear, distance), shot);
  }
}

/// Draws the outline of a car, which is only a few pixels tall. The car grows out of the road while
/// its lamps fade in.
void DistantLights::DrawOutline(Vector3 place, float height, engine::Shot& shot) const {
  const engine::Matrix4 pose = engine::ToMatrix({place, engine::NoRotation}, {1, height, 1});
  for (const engine::ModelPart& part : _outline->parts)
    if (part.mesh)
      shot.meshes.push_back({.mesh = part.mesh.get(),
                             .material = &_paint,
                             .pose = pose * _outline->Place(part),
                             .shade = engine::Shade::None});
}

}  // namespace game

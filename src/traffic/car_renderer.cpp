#include "traffic/car_renderer.h"

#include "road/lanes.h"
#include "traffic/sheet_metal.h"

namespace game {

using engine::Bounds;
using engine::Matrix4;

namespace {

/// Returns the mesh of a part, or null if the model or the part does not exist.
const engine::Mesh* FindMesh(const std::shared_ptr<const engine::Model>& model,
                             std::string_view part) {
  const engine::ModelPart* found = model ? model->Find(part) : nullptr;
  return found ? found->mesh.get() : nullptr;
}

}  // namespace

void CarRenderer::Show(Look car, Look wheels) {
  constexpr std::string_view AnyWheel = "WheelRL";
  _car = std::move(car);
  _wheel = std::move(wheels);
  _parts.clear();
  _wheels.clear();
  for (const engine::ModelPart& part : _car.model->parts) {
    if (!part.mesh) continue;
    const Matrix4 place = _car.model->Place(part);
    if (!part.name.starts_with("Wheel")) {
      _parts.push_back({part.mesh.get(), FindMesh(_car.simple, part.name), place});
      continue;
    }
    const engine::Vector3 size = part.mesh->GetBounds().Size();
    const engine::Mesh* shown = FindMesh(_wheel.model, AnyWheel);
    _parts.push_back({.mesh = shown,
                      .simple = FindMesh(_wheel.simple, AnyWheel),
                      .place = place,
                      .wheel = static_cast<int>(_wheels.size()),
                      .size = size / shown->GetBounds().Size()});
    _wheels.push_back({.hub = engine::Vector3(place[3]),
                       .radius = size.y / 2,
                       .isSteered = part.name.starts_with("WheelF")});
  }
  _intact = _parts.front().mesh;
  _bounds = _car.model->GetBounds();
}

void CarRenderer::AddTaxiSign(std::shared_ptr<const engine::Model> sign) {
  const engine::ModelPart* roof = _car.model->Find("Roof");
  if (!roof) return;
  _sign = std::move(sign);
  for (const engine::ModelPart& part : _sign->parts)
    if (part.mesh)
      _parts.push_back({.mesh = part.mesh.get(),
                        .simple = nullptr,
                        .place = _car.model->Place(*roof) * _sign->Place(part),
                        .isSign = true});
}

const Bounds& CarRenderer::BodyBounds() const {
  return _intact->GetBounds();
}

void CarRenderer::Dent(engine::Vector3 at, engine::Vector3 blow) {
  if (!_bent) _bent = std::make_unique<engine::Mesh>(*_intact);
  const Blow dent(_intact->GetBounds(), at, blow);
  dent.Bend(*_bent);
  _parts.front().mesh = _bent.get();
  // Moves the wheels with the dented body, but not up or down, so that they stay on the road.
  for (Part& part : _parts)
    if (part.wheel >= 0)
      part.push += dent.PushAt(_wheels[part.wheel].hub) * engine::Vector3(1, 0, 1);
}

void CarRenderer::Straighten() {
  if (!_bent) return;
  _parts.front().mesh = _intact;
  _bent.reset();
  for (Part& part : _parts) part.push = engine::Zero;
}

engine::Color CarRenderer::LampColor(engine::PaintSlot slot) const {
  for (const Part& part : _parts)
    for (const engine::Lamp& lamp : part.mesh->Lamps())
      if (lamp.slot == slot) return lamp.color;
  return engine::Color::Hex(0xFFB03A);
}

void CarRenderer::SetClearness(float clearness) {
  // Makes the car transparent only while it appears, because transparent cars need more draw calls.
  material.kind =
      clearness < 1 ? engine::Material::Kind::SeeThrough : engine::Material::Kind::Solid;
  material.tint.a = clearness;
  material.glow = clearness;
}

/// Returns the position and size at which the car is drawn. Distant cars are larger and in the
/// middle of their lane. So a player at 150 m/s can see from 200 m away which lane is taken. Near
/// cars have their true size and place.
Matrix4 CarRenderer::SeenFromAfar(const engine::View& view) {
  constexpr float GrowthStart = 45, GrowthEnd = 200;  // m from the camera; distant cars grow
  constexpr float LargestScale = 2;  // distant cars are drawn up to this many times as large
  constexpr float LargestLaneShare = 0.92f;  // distant cars fill at most this share of a lane
  constexpr float LeastHaze = 0.4f;
  // Cars this far beside the lanes keep their true size and place, m.
  constexpr float RoadsideDistance = 2;
  Matrix4 car = transform.WorldMatrix();
  const float distance = std::abs(car[3].z - view.eye.position.z);
  const float share = engine::InverseLerp(GrowthStart * view.lens, GrowthEnd, distance) *
                      engine::InverseLerp(LaneWidth + RoadsideDistance, LaneWidth, car[3].x);
  material.haze = engine::Lerp(1, LeastHaze, share);
  if (share <= 0) return car;
  const float largestSize = std::min(LargestScale, LargestLaneShare * LaneWidth / _bounds.Size().x);
  const float size = engine::Lerp(1, std::max(largestSize, 1.f), share);
  // Moves the car toward the middle of its lane, but less near the lane's edge. So a car that
  // changes lanes does not jump.
  const float middle = (std::floor(car[3].x / LaneWidth) + 0.5f) * LaneWidth;
  const float aside = (car[3].x - middle) / (LaneWidth / 2);
  car[3].x =
      engine::Lerp(car[3].x, middle + aside * aside * aside * (LaneWidth / 2), share * share);
  for (int i = 0; i < 3; ++i) car[i] *= size;
  return car;
}

Bounds CarRenderer::WorldBounds() const {
  return _bounds.Moved(transform.WorldMatrix());
}

void CarRenderer::Gather(engine::Shot& shot) {
  Matrix4 car = SeenFromAfar(shot.view);
  car[3].x += aside;
  const Matrix4 body = car * engine::ToMatrix({engine::Zero, engine::FromEuler(dip, 0, -lean)});
  for (const Part& part : _parts) {
    if (part.isSign && !isTaxi) continue;
    Matrix4 pose = body * part.place;
    if (part.wheel >= 0) {
      const Wheel& wheel = _wheels[part.wheel];
      const float lift =
          part.wheel < static_cast<int>(wheelLifts.size()) ? wheelLifts[part.wheel] : 0;
      const float turned = wheelTurn / wheel.radius * engine::RadiansToDegrees;
      pose = car * engine::ToMatrix({wheel.hub + part.push + engine::Up * lift,
                                     engine::FromEuler(0, wheel.isSteered ? steerAngle : 0, 0) *
                                         engine::AngleAxis(turned, engine::Right)},
                                    part.size);
    }
    shot.meshes.push_back({.mesh = part.mesh,
                           .simple = part.simple,
                           .material = &material,
                           .pose = pose,
                           .shade = part.wheel < 0 ? engine::Shade::Cast : engine::Shade::CastOnly,
                           .whole = this});
  }
}

}  // namespace game

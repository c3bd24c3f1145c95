#include "traffic/passing_cars.h"

#include "road/level_road_service.h"
#include "road/world_loop.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/seeded_random.h"

namespace game {

using engine::Color;
using engine::PaintSlot;
using engine::Vector3;

namespace {
constexpr float Pace = 25;         // speed of the passing cars on a free road, m/s
constexpr float SightBehind = 15;  // cars farther behind the camera are out of sight, m
constexpr Color Colors[] = {Color::Hex(0x7C2438), Color::Hex(0xC08A45), Color::Hex(0x3B4A6B),
                            Color::Hex(0x2C5A66), Color::Hex(0xE9E3D6)};
}  // namespace

void PassingCars::Constructor(const LevelRoadService& road, WorldLoop& loop) {
  _road = &road;
  loop.Moved.Add(this, &PassingCars::MoveBack);
}

void PassingCars::SetTraffic(TrafficType type, LineCount lines) {
  _isOncoming = type != TrafficType::Backward;
  _lanes.clear();
  if (lines == LineCount::Two) _lanes = {-6.5f, -9.5f};
  if (lines == LineCount::Three) _lanes = {-10.4f};
  for (Car& car : _cars) car.isThere = false;
  for (Car& car : _cars) car.trips = 0;
}

void PassingCars::MoveBack(float distance) {
  for (Car& car : _cars) car.z -= distance;
}

void PassingCars::Gather(engine::Shot& shot) {
  if (_lanes.empty()) return;
  if (!_model) {
    auto& models = world.Services()->Get<engine::ModelLibrary>();
    _model = models.GetFar("traffic/peleus");
    _outline = models.Get("road/passing_car");
  }
  // The cars drive for at most this many seconds between two drawn frames, so that they never
  // seem to jump.
  constexpr double LongestStep = 0.1;
  const auto step = engine::Clamp(float(shot.time - _time), 0, float(LongestStep));
  _time = shot.time;
  if (step > 0) Drive(step, shot.view.eye.position.z);
  for (const Car& car : _cars)
    if (car.isThere && _road->CanGetDataAtDistance(car.z)) Draw(car, shot);
}

void PassingCars::Drive(float seconds, float cameraZ) {
  constexpr float FollowingGap = 20;  // a car this close to another one takes on its speed, m
  constexpr float GapToRealCars = 8;  // a car this close to a real car gets a new place, m
  constexpr float Farthest = 900;     // cars farther ahead of the camera get a new place, m
  for (size_t i = 0; i < _cars.size(); ++i) {
    Car& car = _cars[i];
    // Dims distant cars beyond the red wall, so that the player sees the cars on this side better.
    car.paint.glow = engine::Lerp(1, 0.25f, engine::InverseLerp(90, 160, car.z - cameraZ));
    if (car.isThere)
      car.z += PaceNear(car, FollowingGap).value_or(Pace) * (_isOncoming ? -seconds : seconds);
    // Gives the car a new place if a real car comes too close. Real cars appear so far away that
    // the player does not notice.
    const bool isFree = !RealCarNear(car, GapToRealCars);
    if (!car.isThere || !isFree || car.z < cameraZ - SightBehind || car.z > cameraZ + Farthest)
      SendAgain(i, cameraZ);
  }
}

void PassingCars::SendAgain(size_t number, float cameraZ) {
  // When a race starts, the first car is this far ahead of the camera, m.
  constexpr float FirstDistance = 50;
  constexpr float Nearest = 420;  // later cars appear at least this far ahead of the camera, m
  constexpr float Spread = 230;   // largest random distance that is added to `Nearest`, m
  constexpr float LeastGap = 35;  // least distance from a new car to the next one, m
  Car& car = _cars[number];
  SeededRandom random(static_cast<int>(number) * 1000 + car.trips);
  const auto share = static_cast<float>(random.Next(0, 100)) / 100;
  // At the start of a race, some cars beyond the red wall are near. Later ones start so far away
  // that only their lamps show.
  const bool isFirst = car.trips++ == 0;
  const float from = isFirst ? FirstDistance + 28 * static_cast<float>(number) : Nearest;
  car.x = _lanes[static_cast<size_t>(random.Next(0, static_cast<int>(_lanes.size())))];
  car.z = cameraZ + from + share * (isFirst ? LeastGap : Spread);
  car.isThere = !PaceNear(car, LeastGap);
  car.paint.rim = CarRenderer::EdgeLight;
  car.paint.Set(PaintSlot::Body, Colors[random.Next(0, int(std::size(Colors)))]);
}

bool PassingCars::IsNear(const Car& car, float x, float z, float room) {
  constexpr float HalfLane = 2;  // half the width of a lane, m
  return std::abs(x - car.x) < HalfLane && std::abs(z - car.z) < room;
}

std::optional<float> PassingCars::RealCarNear(const Car& car, float room) const {
  if (const auto spawner = object.Get<CarEnemySpawner>())
    for (const auto& other : spawner->ActiveUnits())
      if (IsNear(car, other->CarPosition().x, other->CarPosition().z, room)) return other->Speed();
  return {};
}

std::optional<float> PassingCars::PaceNear(const Car& car, float room) const {
  if (const auto pace = RealCarNear(car, room)) return pace;
  for (const Car& other : _cars)
    if (&other != &car && other.isThere && IsNear(car, other.x, other.z, room)) return Pace;
  return {};
}

void PassingCars::Draw(const Car& car, engine::Shot& shot) const {
  constexpr float OutlineFrom = 45;    // cars farther away than this are drawn as outlines, m
  constexpr float LampsFrom = 90;      // cars farther away than this show a lamp, m
  constexpr float LampHeight = 0.7f;   // height of the lamp above the road, m
  constexpr float LampSize = 0.0028f;  // size of the lamp for each metre from the camera, m
  const Vector3 place{car.x, _road->PointOnDistance(car.z).y, car.z};
  const auto turn = engine::FromEuler(0, _isOncoming ? 180 : 0, 0);
  const engine::Matrix4 pose = engine::ToMatrix({place, turn});
  const float distance = car.z - shot.view.eye.position.z;
  const engine::Model& model = distance < OutlineFrom ? *_model : *_outline;
  for (const engine::ModelPart& part : model.parts)
    if (part.mesh)
      shot.meshes.push_back(
          {.mesh = part.mesh.get(),
           .material = &car.paint,
           .pose = pose * model.Place(part),
           .shade = part.name == "Body" ? engine::Shade::Cast : engine::Shade::CastOnly});
  if (distance < LampsFrom) return;
  shot.specks.push_back({.place = place + Vector3{0, LampHeight, 0},
                         .size = distance * LampSize,
                         .color = _isOncoming ? Color::Hex(0xFFF3DC) : Color::Hex(0xFF1C14),
                         .glow = (_isOncoming ? 0.9f : 0.8f) *
                                 engine::InverseLerp(LampsFrom, 2 * LampsFrom, distance)});
}

}  // namespace game

#include "traffic/passing_cars.h"

#include "road/car_paint.h"
#include "road/lanes.h"
#include "road/level_road_service.h"
#include "road/world_loop.h"
#include "traffic/car_enemy_spawner.h"
#include "traffic/seeded_random.h"

namespace game {

using engine::Color;
using engine::PaintSlot;
using engine::Vector3;

namespace {
constexpr float Pace = 25;          // speed of the passing cars on a free road, m/s
constexpr float SightBehind = 15;   // cars farther behind the camera are out of sight, m
constexpr float GapToRealCars = 8;  // a car this close to a real car gets a new place, m
constexpr Color HeadLamps = Color::Hex(0xFFF3DC);
}  // namespace

void PassingCars::Constructor(const LevelRoadService& road, WorldLoop& loop) {
  _road = &road;
  loop.Moved.Add(this, &PassingCars::MoveBack);
}

void PassingCars::SetTraffic(TrafficType type, LineCount lines) {
  _isOncoming = type != TrafficType::Backward;
  _lanes.clear();
  if (lines == LineCount::Two) _lanes = {{-5.8f, 11}, {-9.8f, 25}};
  if (lines == LineCount::Three) _lanes = {{-10, 11}};
  for (Car& car : _cars) car.isThere = false;
  for (Car& car : _cars) car.trips = 0;
}

void PassingCars::MoveBack(float distance) {
  _cameraZ -= distance;
  for (Car& car : _cars) car.z -= distance;
}

void PassingCars::Gather(engine::Shot& shot) {
  if (_lanes.empty()) return;
  // The cars drive for at most this many seconds between two drawn frames, so that they never
  // seem to jump.
  constexpr double LongestStep = 0.1;
  const auto step = engine::Clamp(float(shot.time - _time), 0, float(LongestStep));
  _time = shot.time;
  // If the camera has jumped, for example after a crash, all cars get new places around it.
  constexpr float LongestCameraStep = 40;  // m
  const float cameraZ = shot.view.eye.position.z;
  if (std::abs(cameraZ - std::exchange(_cameraZ, cameraZ)) > LongestCameraStep)
    for (Car& car : _cars) car.isThere = false;
  if (step > 0) Drive(step, shot.view.eye);
  for (const Car& car : _cars)
    if (car.isThere && _road->CanGetDataAtDistance(car.z)) Draw(car, shot);
}

void PassingCars::OnCreated() {
  auto& models = world.Services()->Get<engine::ModelLibrary>();
  using namespace car_paint;
  constexpr struct {
    const char* model;
    uint32_t color;
  } Kinds[] = {{"peleus", Wine},   {"luna", Bone},   {"chandra", Slate}, {"flora", Ochre},
               {"ichor", Teal},    {"peleus", Bone}, {"luna", Teal},     {"minotaurus", Wine},
               {"chandra", Ochre}, {"flora", Slate}, {"ichor", Bone}};
  for (const auto& [model, color] : Kinds) {
    const std::string address = std::string("traffic/") + model;
    _kinds.push_back({models.Get(address), models.GetFar(address), Color::Hex(color)});
  }
  _outline = models.Get("road/passing_car");
}

void PassingCars::Drive(float seconds, const engine::Pose& eye) {
  constexpr float FollowingGap = 16;  // a car this close to a real car takes on its speed, m
  constexpr float FadeTime = 0.2f;    // s
  // The winner's camera looks back, and sees how cars drive away.
  constexpr float SightOfWinner = 300;  // m
  const bool looksBack = (eye.rotation * engine::Forward).z < 0;
  const float end = eye.position.z - (looksBack ? SightOfWinner : SightBehind);
  for (size_t i = 0; i < _cars.size(); ++i) {
    Car& car = _cars[i];
    // Dims distant cars beyond the red wall, so that the player sees the cars on this side better.
    car.paint.glow = engine::Lerp(1, 0.25f, engine::InverseLerp(90, 160, car.z - eye.position.z));
    if (car.isThere) {
      car.z += RealCarNear(car, FollowingGap).value_or(Pace) * (_isOncoming ? -seconds : seconds);
      // Real cars may change into this lane to avoid the player. The car there then fades and gets
      // a new place.
      if (RealCarNear(car, GapToRealCars)) car.share -= seconds / FadeTime;
    }
    if (!car.isThere || car.z < end || car.share <= 0) SendAgain(i, eye.position.z);
  }
}

void PassingCars::SendAgain(size_t number, float cameraZ) {
  Car& car = _cars[number];
  car.isThere = false;
  const auto endOf = [&](const Lane& lane) {
    float end = cameraZ - SightBehind;
    for (const Car& other : _cars)
      if (other.isThere && other.lane == &lane) end = std::max(end, other.z);
    return end;
  };
  car.lane = &*std::ranges::min_element(_lanes, {}, endOf);
  const size_t trip = number + car.trips++;
  SeededRandom random(static_cast<int>(trip));
  car.z = endOf(*car.lane);
  do {
    car.z += static_cast<float>(random.Next(car.lane->leastGap, 2 * car.lane->leastGap));
  } while (RealCarNear(car, GapToRealCars));
  car.isThere = true;
  car.share = 1;
  car.kind = &_kinds[trip % _kinds.size()];
  car.paint.rim = car_paint::EdgeLight;
  car.paint.Set(PaintSlot::Body, car.kind->color);
  car.paint.Set(PaintSlot::HeadLamp, HeadLamps, 1.7f);
}

std::optional<float> PassingCars::RealCarNear(const Car& car, float room) const {
  if (const auto spawner = object.Get<CarEnemySpawner>())
    for (const auto& other : spawner->ActiveUnits()) {
      const Vector3 place = other->CarPosition();
      if (std::abs(place.x - car.lane->x) < LaneWidth / 2 && std::abs(place.z - car.z) < room)
        return other->Speed();
    }
  return {};
}

void PassingCars::Draw(const Car& car, engine::Shot& shot) const {
  constexpr float WheelsUntil = 45;    // the wheels of cars farther away are too small to see, m
  constexpr float OutlineFrom = 80;    // cars farther away than this are drawn as outlines, m
  constexpr float LampsFrom = 90;      // cars farther away than this show a lamp, m
  constexpr float LampHeight = 0.7f;   // height of the lamp above the road, m
  constexpr float LampSize = 0.0028f;  // size of the lamp for each metre from the camera, m
  const Vector3 place{car.lane->x, _road->PointOnDistance(car.z).y, car.z};
  const auto turn = engine::FromEuler(0, _isOncoming ? 180 : 0, 0);
  engine::Matrix4 pose = engine::ToMatrix({place, turn});
  const float distance = car.z - shot.view.eye.position.z;
  const bool isNear = distance < OutlineFrom;
  const engine::Model& model = isNear ? *car.kind->model : *_outline;
  const auto sizeOf = [](const engine::Model& whole) {
    return whole.Find("Body")->mesh->GetBounds().Size();
  };
  // The outline is as large as the car, so that vans do not seem to grow when they come near.
  if (!isNear) pose = glm::scale(pose, sizeOf(*car.kind->model) / sizeOf(model));
  for (const engine::ModelPart& part : model.parts)
    if (part.mesh && (part.name == "Body" || distance < WheelsUntil))
      shot.meshes.push_back(
          {.mesh = part.mesh.get(),
           .simple = isNear ? car.kind->simple->Find(part.name)->mesh.get() : nullptr,
           .material = &car.paint,
           .pose = pose * model.Place(part),
           .shade = part.name == "Body" ? engine::Shade::Cast : engine::Shade::CastOnly,
           .share = car.share,
           .whole = &car});
  if (distance < LampsFrom) return;
  shot.specks.push_back({.place = place + Vector3{0, LampHeight, 0},
                         .size = distance * LampSize,
                         .color = _isOncoming ? HeadLamps : Color::Hex(0xFF1C14),
                         .glow = (_isOncoming ? 0.9f : 0.8f) *
                                 engine::InverseLerp(LampsFrom, 2 * LampsFrom, distance)});
}

}  // namespace game

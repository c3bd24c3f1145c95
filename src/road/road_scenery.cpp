/*
 * Keeps a window of 240 m road pieces around the camera and turns them into meshes for the
 * renderer. Each late update first drops all pieces if the race has changed, then sets the bend
 * and height of the road on the camera, deletes pieces out of range and builds missing ones.
 * BuildPiece fills a RoadPiece with raw mesh pointers, the shared pointers that own them, and
 * indexes of the meshes that move, carry text or belong to cars. Gather copies those meshes into a
 * shot and adjusts only the copies, so a piece can be drawn again unchanged.
 */
#include "road/road_scenery.h"

#include <algorithm>

#include "engine/log.h"
#include "road/car_paint.h"
#include "road/level_road_service.h"
#include "road/road_ground.h"
#include "road/tubes_rocking.h"
#include "road/world_loop.h"

namespace game {

using engine::Material;
using engine::PaintSlot;

namespace {
constexpr float PieceLength = 240;  // length of a piece of road, m
constexpr float DrawnAhead = 900;   // m of road drawn ahead of the camera; fog hides the rest
constexpr float KeptBehind = 160;   // m of road kept in case the camera turns round
constexpr int PiecesAFrame = 1;     // pieces built in one frame; more would make the game stutter
}  // namespace

void RoadPiece::Gather(engine::Shot& shot) {
  // The shot may already hold meshes of other renderers, so the indexes stored in this piece count
  // from here.
  const size_t first = shot.meshes.size();
  for (const engine::DrawnMesh& thing : things) shot.meshes.push_back(thing);
  for (const Moving& part : moving) {
    const auto time = static_cast<float>(engine::Time::Now()) + part.phase;
    const float angle = TubesRocking::Angle(part.isRocking, time);
    // Multiplying on the right turns the part about its own z axis, after its place in the world
    // is already set.
    shot.meshes[first + part.thing].pose *= glm::mat4_cast(engine::FromEuler(0, 0, angle));
  }
  for (const CarPart& part : cars) {
    engine::DrawnMesh& thing = shot.meshes[first + part.thing];
    const float distance = std::abs(thing.pose[3].z - shot.view.eye.position.z);
    // Clears the mesh instead of erasing the entry, because erasing would shift the indexes of the
    // parts after it. The near limit is included and the far one is not: at exactly 60 m a car
    // body is gone and its outline is there, never both.
    if (distance < part.seenFrom || distance >= part.seenUntil) thing.mesh = nullptr;
  }
}

void RoadPiece::Shift(engine::Vector3 shift) {
  const engine::Matrix4 there = glm::translate(engine::Matrix4(1), shift);
  for (engine::DrawnMesh& thing : things) {
    // Only the translation column changes, and the 0 leaves its last component as it was, so
    // rotation and scale survive.
    thing.pose[3] += engine::Vector4(shift, 0);
    if (!thing.reach.IsEmpty()) thing.reach = thing.reach.Moved(there);
  }
  bounds = bounds.Moved(there);
}

void RoadScenery::Constructor(engine::Graphics& graphics, engine::ModelLibrary& models,
                              const LevelRoadService& level, WorldLoop& loop) {
  _graphics = &graphics;
  _level = &level;
  _models = &models;
  loop.Moved.Add(this, &RoadScenery::MoveBack);
  const auto ground = [](Material::Kind kind) {
    auto material = std::make_shared<Material>();
    material->kind = kind;
    material->rim = 0;
    return material;
  };
  // Parked cars have only their tail lights on.
  using namespace car_paint;
  for (const uint32_t color : {Wine, Bone, Slate, Ochre, Teal}) {
    const auto paint = _carPaints.emplace_back(std::make_shared<Material>());
    paint->rim = EdgeLight;
    paint->Set(PaintSlot::Body, engine::Color::Hex(color));
    for (const PaintSlot off : {PaintSlot::BrakeLight, PaintSlot::HeadLamp,
                                PaintSlot::LeftIndicator, PaintSlot::RightIndicator})
      paint->Set(off, {}, 0);
  }
  _asphalt = ground(Material::Kind::Road);
  _water = ground(Material::Kind::Water);
  _land = ground(Material::Kind::Solid);
}

void RoadScenery::OnEnabled() {
  _graphics->air = air;
}

void RoadScenery::OnLateUpdate() {
  if (!_graphics->CanDraw()) return;
  _graphics->air.CloudsAt = _level->cloudsAt;
  if (!_hasSea) BuildTheSea();
  // Must run before any piece is built, since BuildPiece reads the lines, railways and gates from
  // _race.
  RepaintIfNeeded();
  const auto camera = _graphics->MainCamera();
  if (!camera) return;
  SetCamera(*camera);
  const float at = camera->transform.Position().z;
  // Rounds down, not towards zero, because numbers can be negative: with the camera at 100 m, (100
  // - 160) / 240 = -0.25 gives piece -1, where a plain cast would give 0.
  const int first =
      static_cast<int>(std::floor(std::max(at - KeptBehind, -RoadLayout::Before) / PieceLength));
  // The 1 m taken off avoids an empty piece at the end: a road of 2400 m ends with piece 9, while
  // 2400 / 240 would ask for piece 10.
  const int last = static_cast<int>(std::min(at + DrawnAhead, road->Length() - 1) / PieceLength);
  // Keeps the road behind a camera that looks back, such as the winner's. Otherwise the player
  // would see how pieces vanish.
  const bool looksBack = camera->transform.Forward().z < 0;
  std::erase_if(_pieces, [&](const auto& piece) {
    const bool isNear = (piece->number >= first || looksBack) && piece->number <= last;
    if (!isNear) piece->object.Destroy();
    return !isNear;
  });
  // With no pieces at all, as on the first frame or after a repaint, the whole range is built at
  // once, so that the player sees no gaps. Later the nearest missing piece comes first.
  int allowed = _pieces.empty() ? INT32_MAX : PiecesAFrame;
  for (int number = first; number <= last && allowed > 0; ++number) {
    if (std::ranges::any_of(_pieces, [=](const auto& piece) { return piece->number == number; }))
      continue;
    BuildPiece(number);
    --allowed;
  }
}

void RoadScenery::SetCamera(engine::Camera& camera) {
  const float at = camera.transform.Position().z;
  // Takes the bend 120 m ahead of the camera, not under it.
  camera.roadBend = Bend * road->Bend(at + 120);
  const auto [height, rise] = road->InclineAt(at, camera.transform.Forward().z < 0);
  camera.groundHeight = height;
  camera.groundRise = rise;
}

void RoadScenery::MoveBack(float distance) {
  for (const auto& piece : _pieces) {
    piece->Shift({0, 0, -distance});
    // The number must keep matching the place, or OnLateUpdate would delete the piece and build it
    // anew. This needs a distance of whole pieces: 2400 m turns piece 11 into piece 1, but a
    // remainder would be cut off here and not in the shift.
    piece->number -= static_cast<int>(distance / PieceLength);
  }
}

void RoadScenery::RepaintIfNeeded() {
  if (_race == *_level) return;
  _race = *_level;
  for (const auto& piece : _pieces) piece->object.Destroy();
  _pieces.clear();
}

bool RoadScenery::IsOfAnotherRace(const RoadThing& thing) const {
  constexpr float Near = 50;  // gates farther from the start than this belong to other races, m
  return thing.model.starts_with("road/start_") &&
         std::abs(thing.pose.position.z - _race.raceStart) > Near;
}

bool RoadScenery::SpoilsGates(const RoadThing& thing) const {
  constexpr float Near = 70;     // signs closer to the finish than this hide it from the camera, m
  constexpr float NearCar = 10;  // cars closer to the finish than this would touch the gate, m
  if (thing.model.starts_with("road/light_gate")) return _race.hasGates;
  const float distance = std::abs(thing.pose.position.z - _race.raceEnd);
  // Any sign bridge is judged by the first distance alone; everything else must be a car and
  // within the second.
  return thing.model.starts_with("road/sign_bridge") ? distance < Near
                                                     : thing.IsCar() && distance < NearCar;
}

void RoadScenery::Break(RoadThing& thing, const std::vector<RoadLayout::Hole>& holes) {
  if (thing.model != "road/pier") return;
  for (const RoadLayout::Hole& hole : holes) {
    if (thing.pose.position.z < hole.from || thing.pose.position.z > hole.to) continue;
    thing.model = "road/pier_broken";
    if (hole.side == RoadSide::Right) thing.pose.rotation *= engine::FromEuler(0, 180, 0);
  }
}

void RoadScenery::BuildTheSea() {
  // Set before the mesh is checked, so that a road without a sea is not tried again every frame.
  // The sea stays out of _pieces, so neither deletion nor MoveBack touches it.
  _hasSea = true;
  const auto mesh = BuildSea(*road);
  if (!mesh) return;
  auto& sea = object.Child("Sea").Add<RoadPiece>();
  sea.things.push_back({.mesh = mesh.get(), .material = _water.get()});
  sea.bounds = mesh->GetBounds();
  sea.kept.push_back(mesh);
}

void RoadScenery::BuildPiece(int number) {
  const float start = static_cast<float>(number) * PieceLength;
  // The first and last pieces are cut to the ends of the road, so they can be shorter than 240 m.
  const float from = std::max(start, -RoadLayout::Before);
  const float to = std::min(start + PieceLength, road->Length());
  auto& piece = object.Child("Piece" + std::to_string(number)).Add<RoadPiece>();
  piece.number = number;
  _pieces.push_back(piece);
  piece.bounds = engine::Bounds::Empty();
  const auto add = [&](const engine::DrawnMesh& thing) {
    piece.things.push_back(thing);
    // Reads the mesh, so callers must skip parts without one.
    piece.bounds.Add(thing.mesh->GetBounds().Moved(thing.pose));
  };
  const auto holes = road->Holes(_race.lines);
  const GroundMeshes ground = BuildGround(*road, _race.middleLine, holes, from, to);
  for (const auto& [mesh, material] :
       {std::pair(ground.asphalt, _asphalt), std::pair(ground.land, _land)}) {
    if (mesh->indices.empty()) continue;
    piece.kept.push_back(mesh);
    add({.mesh = mesh.get(), .material = material.get()});
  }
  std::vector<RailTrack> railways;
  for (const float at : _race.railways) railways.push_back(RailTrack::Of(*road, {.At = at}));
  for (RoadThing thing : road->Things(from, to, railways)) {
    if (IsOfAnotherRace(thing) || SpoilsGates(thing)) continue;
    if (thing.IsCar()) {
      AddCar(thing, piece);
      continue;
    }
    // Has to come before the models are fetched, because it may change the model name. It works on
    // the loop's own copy of the thing.
    Break(thing, holes);
    const auto model = _models->Get(thing.model);
    const auto simple = _models->GetFar(thing.model);
    piece.kept.push_back(model);
    piece.kept.push_back(simple);
    const engine::Matrix4 place = engine::ToMatrix(thing.pose, engine::Vector3(thing.size));
    for (const engine::ModelPart& part : model->parts) {
      if (!part.mesh) continue;
      const engine::ModelPart* other = simple ? simple->Find(part.name) : nullptr;
      // The index is the size of the list before add() appends this part, so this and the words
      // below must be recorded first. The position along the road serves as phase: two pumps 30 m
      // apart move 30 s apart.
      if (const bool isRocking = part.name == TubesRocking::Rocks;
          isRocking || part.name == TubesRocking::TurnsRound)
        piece.moving.push_back({piece.things.size(), isRocking, thing.pose.position.z});
      const bool isWords = part.name.starts_with(RoadPiece::Words);
      if (isWords) piece.words.push_back(piece.things.size());
      // Side streets and marks on the road are as wet as the asphalt around them.
      constexpr float FlatHeight = 0.05f;  // m
      const engine::Matrix4 inModel = model->Place(part);
      // Measured in the model's own space, so a hill does not matter: a mark 0.02 m high gets the
      // asphalt material, a kerb 0.1 m high does not.
      const bool isFlat = part.mesh->GetBounds().Moved(inModel).max.y < FlatHeight;
      add({.mesh = part.mesh.get(),
           .simple = other ? other->mesh.get() : nullptr,
           .material = isFlat ? _asphalt.get() : nullptr,
           .pose = place * inModel,
           // All parts of a sign disappear at the same distance.
           .reach = model->GetBounds().Moved(place)});
    }
  }
}

/// Adds a parked car. Far from the camera, it is only an outline without wheels.
void RoadScenery::AddCar(const RoadThing& thing, RoadPiece& piece) const {
  constexpr float WheelsUntil = 30, OutlineFrom = 60, OutlineUntil = 300;  // m from the camera
  const auto model = _models->Get(thing.model), simple = _models->GetFar(thing.model);
  const auto outline = _models->Get("road/passing_car");
  piece.kept.insert(piece.kept.end(), {model, simple, outline});
  const engine::Matrix4 place = engine::ToMatrix(thing.pose);
  // Changes the colour every few metres, so that neighbours rarely look the same.
  const auto color = static_cast<size_t>(std::abs(thing.pose.position.z) * 0.41f);
  const auto add = [&](const engine::Model& from, const engine::ModelPart& part, float seenFrom,
                       float seenUntil) {
    // Only parts of the car itself have a simpler version; the outline is already simple.
    const engine::ModelPart* other = &from == model.get() ? simple->Find(part.name) : nullptr;
    piece.cars.push_back({piece.things.size(), seenFrom, seenUntil});
    // The paints repeat in turn: a car at 100 m has color 41, and 41 % 5 = 1 picks the second of
    // the five.
    piece.things.push_back(
        {.mesh = part.mesh.get(),
         .simple = other ? other->mesh.get() : nullptr,
         .material = _carPaints[color % _carPaints.size()].get(),
         .pose = place * from.Place(part),
         .shade = part.name == "Body" ? engine::Shade::Cast : engine::Shade::CastOnly});
  };
  // The body is drawn up to 60 m and all other parts only up to 30 m.
  for (const engine::ModelPart& part : model->parts)
    if (part.mesh) add(*model, part, 0, part.name == "Body" ? OutlineFrom : WheelsUntil);
  // Takes over exactly where the body ends. It uses just the first part of the outline model,
  // which must therefore have one with a mesh.
  add(*outline, outline->parts.front(), OutlineFrom, OutlineUntil);
  // The local add() does not grow the bounds as the one in BuildPiece does, so the whole car is
  // added here once.
  piece.bounds.Add(model->GetBounds().Moved(place));
}

}  // namespace game

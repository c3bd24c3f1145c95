#include "templates/road_things.h"

#include <filesystem>

#include "bike/car_trailer.h"
#include "bike/speed_booster.h"
#include "effects/collision_sound.h"
#include "engine/audio/audio_source.h"
#include "engine/content/content_catalogue.h"
#include "engine/content/resources.h"
#include "engine/render/mesh_renderer.h"
#include "road/big_train.h"
#include "road/booster_lane.h"
#include "road/falling_stones.h"
#include "road/jump_ramp.h"
#include "road/lanes.h"
#include "road/layers.h"
#include "road/level_road_service.h"
#include "road/loose_things.h"
#include "road/rising_lanterns.h"
#include "road/road_barrier.h"
#include "road/road_collider_creator.h"
#include "road/signal_glow.h"
#include "road/train.h"
#include "road/transform_randomizer.h"
#include "road/tubes_rocking.h"

namespace templates {

using engine::Material;
using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr std::string_view LoosePrefix = "Loose/", SignPrefix = "RoadSign/", DecorPrefix = "Decor/";
/// Middle of the signal's front, m from the origin of gate_beam.
constexpr Vector3 BoardMiddle{2.7f, 6.65f, -0.4f};

/// Adds a glow around a lamp, so that players see it from far away. The glow has the colour that
/// the material `lamp` has in `slot`.
void AddGlow(SceneObject& object, const std::shared_ptr<Material>& lamp, engine::PaintSlot slot,
             Vector3 place) {
  SceneObject& shine = object.Child("Glow");
  shine.transform.SetLocalPosition(place);
  auto& glow = shine.Add<game::SignalGlow>();
  glow.lamp = lamp;
  glow.slot = slot;
}

// --- barrier

/// Adds the arm of the barrier, which turns around its post. It consists of pieces of 1 m.
SceneObject& PutArm(SceneObject& gate, game::RoadBarrier& barrier, int lanes) {
  constexpr Vector3 Axis{0, 1.05f, -0.12f};
  constexpr float AxisToFirstPiece = 0.3f;  // m
  const int length = 4 * lanes;
  SceneObject& arm = gate.Child("Arm");
  arm.transform.SetLocalPosition(Axis);
  arm.layer = game::Layer::Sensors;
  arm.Add<engine::RigidBody>().isKinematic = true;
  auto& trigger = arm.Add<engine::BoxCollider>();
  // The trigger reaches below the arm, so that the bike touches it.
  trigger.center = {AxisToFirstPiece + static_cast<float>(length) / 2, -0.35f, 0};
  trigger.size = {static_cast<float>(length), 1, 0.3f};
  trigger.isTrigger = true;
  arm.Add<game::CollisionSound>().sounds = {"sounds/Barrier.ogg"};
  auto& line = arm.Add<game::RoadBarrierLine>();
  line.barrier = barrier;
  line.trigger = trigger;
  PutRoadModel(arm, "gate_weight");
  for (int i = 0; i < length; ++i)
    line.segments.push_back(PutRoadModel(arm, "gate_arm",
                                         {AxisToFirstPiece + static_cast<float>(i), 0, 0},
                                         {.material = barrier.armLamps}));
  return arm;
}

/// Builds the barrier for the left side of the road. It can close one or two lanes.
void DrawRoadBarrier(SceneObject& object) {
  // The arrows or crosses on the asphalt are this far to the right of the beam's origin, m.
  constexpr float FirstMark = 2.7f;
  auto& barrier = object.Add<game::RoadBarrier>();
  barrier.signal = std::make_shared<Material>();
  barrier.armLamps = std::make_shared<Material>();
  PutRoadModel(object, "gate_post", engine::Zero, {.shade = engine::Shade::Soft});
  for (const int lanes : {1, 2}) {
    barrier.lines.push_back(PutArm(object, barrier, lanes));
    SceneObject& beam =
        PutRoadModel(object, "gate_beam", {game::LaneWidth * static_cast<float>(lanes - 1), 0, 0});
    barrier.beams.push_back(beam);
    const engine::ModelLook lit{.material = barrier.signal};
    barrier.openSigns.push_back(PutRoadModel(beam, "gate_signal_open", engine::Zero, lit));
    barrier.openSigns.push_back(PutRoadModel(beam, "gate_mark_open", {FirstMark, 0, 0}, lit));
    barrier.shutSigns.push_back(PutRoadModel(beam, "gate_signal_shut", engine::Zero, lit));
    barrier.shutSigns.push_back(PutRoadModel(beam, "gate_mark_shut", {FirstMark, 0, 0}, lit));
    AddGlow(beam, barrier.signal, engine::PaintSlot::LeftIndicator, BoardMiddle);
  }
}

// --- train

constexpr float HornReach =
    420;  // trains sound their horns at most this far ahead of the player, m

/// Adds headlights, which show from far away in which lane the train comes.
void AddHeadlights(SceneObject& engineCar, Vector3 nose) {
  const auto lamp = std::make_shared<Material>();
  lamp->Set(engine::PaintSlot::HeadLamp, engine::Color::Hex(0xFFE8C0), 0.5f);
  for (const float side : {-1.f, 1.f})
    AddGlow(engineCar, lamp, engine::PaintSlot::HeadLamp, {side * nose.x, nose.y, nose.z});
}

void DrawTrain(SceneObject& object) {
  struct Wagon {
    const char* model;
    // Length of the wagon, and distance from its middle to the wheels at each end, m.
    float length, halfWheelbase;
  };
  constexpr Wagon Wagons[] = {{"train_engine", 14.2f, 4.2f}, {"train_hopper", 11.8f, 3.7f},
                              {"train_hopper", 11.8f, 3.7f}, {"train_boxes", 11.8f, 3.7f},
                              {"train_hopper", 11.8f, 3.7f}, {"train_boxes", 11.8f, 3.7f}};
  // Width and height of a wagon, m. The length is 0 here, because each kind of wagon has its own.
  constexpr Vector3 WagonSize{2.9f, 3.4f, 0};
  auto& train = object.Add<game::Train>();
  auto& horn = object.Add<engine::AudioSource>();
  horn.clip = "sounds/TrainHorn.ogg";
  horn.reach = HornReach;
  train.horn = horn;
  for (const Wagon& wagon : Wagons) {
    SceneObject& car = object.Child(wagon.model);
    car.layer = game::Layer::Traffic;
    auto& body = car.Add<engine::RigidBody>();
    body.mass = 60000;
    body.isKinematic = true;
    auto& box = car.Add<engine::BoxCollider>();
    box.center = {0, WagonSize.y / 2 + 0.2f, 0};
    box.size = {WagonSize.x, WagonSize.y, wagon.length};
    auto& part = car.Add<game::TrainCar>();
    part.train = train;
    part.body = body;
    part.middle = train.length + wagon.length / 2;
    part.halfWheelbase = wagon.halfWheelbase;
    PutRoadModel(car, wagon.model, engine::Zero, {.shade = engine::Shade::Cast});
    if (train.cars.empty()) AddHeadlights(car, {0.82f, 1.4f, 6.8f});
    train.cars.push_back(part);
    train.length += wagon.length;
  }
}

void DrawBigTrain(SceneObject& object) {
  constexpr int Coaches = 9;
  constexpr float EngineLength = 16, CoachLength = 19.6f;  // m
  auto& train = object.Add<game::BigTrain>();
  const auto add = [&](const char* model, float length, float halfWheelbase) {
    SceneObject& coach = PutRoadModel(object, model, engine::Zero, {.shade = engine::Shade::Soft});
    train.coaches.push_back({coach, train.length + length / 2, halfWheelbase});
    train.length += length;
  };
  add("express_engine", EngineLength, 4.6f);
  AddHeadlights(*train.coaches.front().object, {0.62f, 1.35f, 8.7f});
  for (int i = 0; i < Coaches; ++i) add("express_coach", CoachLength, 6.6f);
  // The sound comes from the middle of the train, where it should be loudest.
  SceneObject& middle = *train.coaches[Coaches / 2].object;
  auto& rolling = middle.Add<engine::AudioSource>();
  rolling.clip = "sounds/TrainRoll.ogg";
  rolling.loop = true;
  rolling.reach = 14;
  train.rolling = rolling;
  auto& horn = train.coaches.front().object->Add<engine::AudioSource>();
  horn.clip = "sounds/TrainHorn.ogg";
  horn.volume = 0.6f;
  horn.reach = HornReach;
  train.horn = horn;
}

// --- warning signs

/// Adds a sign with two warning lamps. They are `aside` metres from its middle and `height` metres
/// above the ground.
game::WarningLamps& PutLamps(SceneObject& object, const std::string& model, float aside,
                             float height) {
  auto& lamps = object.Add<game::WarningLamps>();
  lamps.lamps = std::make_shared<Material>();
  PutRoadModel(object, model, engine::Zero, {.material = lamps.lamps});
  AddGlow(object, lamps.lamps, engine::PaintSlot::LeftIndicator, {-aside, height, -0.1f});
  AddGlow(object, lamps.lamps, engine::PaintSlot::RightIndicator, {aside, height, -0.1f});
  return lamps;
}

void DrawCrossingSignal(SceneObject& object) {
  auto& lamps = PutLamps(object, "crossing_signal", 0.46f, 2.35f);
  lamps.color = engine::Color::Hex(0xFF1808);
  lamps.isForTrains = true;
}

void DrawSign(SceneObject& object) {
  PutLamps(object, object.name.substr(SignPrefix.size()), 0.72f, 3.72f);
}

/// Adds a mast on the right of the road, with a beam over one lane. If the object's name ends with
/// "Second", there are beams over two lanes. Returns the beams.
std::vector<SceneObject*> PutMast(SceneObject& object) {
  const int lanes = object.name.ends_with("Second") ? 2 : 1;
  // Mirrors the models, which are made for the left side of the road.
  object.transform.SetLocalScale({-1, 1, 1});
  PutRoadModel(object, "gate_post", engine::Zero, {.shade = engine::Shade::Soft});
  std::vector<SceneObject*> beams;
  for (int lane = 0; lane < lanes; ++lane)
    beams.push_back(
        &PutRoadModel(object, "gate_beam", {game::LaneWidth * static_cast<float>(lane), 0, 0}));
  return beams;
}

void PutBoard(SceneObject& beam, const char* model, engine::Color color, float strength) {
  const auto light = std::make_shared<Material>();
  light->Set(engine::PaintSlot::LeftIndicator, color, strength);
  PutRoadModel(beam, model, engine::Zero, {.material = light});
  AddGlow(beam, light, engine::PaintSlot::LeftIndicator, BoardMiddle);
}

/// Adds a red cross above the closed lane. If this is the second lane from the right, also adds a
/// green arrow above the rightmost lane. Players see these signs earlier than marks on the road.
void DrawLaneSignal(SceneObject& object) {
  constexpr engine::Color Green = engine::Color::Hex(0x18D890), Red = engine::Color::Hex(0xFF1808);
  const auto beams = PutMast(object);
  for (SceneObject* beam : beams)
    if (beam == beams.back())
      PutBoard(*beam, "gate_signal_shut", Red, 0.45f);
    else
      PutBoard(*beam, "gate_signal_open", Green, 0.45f);
}

/// Adds arrows above the lane with a speed zone.
void DrawBoostSignal(SceneObject& object) {
  PutBoard(*PutMast(object).back(), "boost_signal", game::BoosterLane::Light, 0.6f);
}

/// Builds a speed zone: a lane that makes bikes faster. Its arrows light up in groups.
void DrawBooster(SceneObject& object) {
  constexpr int Lights = 5;
  // Size of the zone, m; so long that even the fastest bike is in it for several physics steps.
  constexpr Vector3 ZoneSize{3.6f, 3, 12};
  object.layer = game::Layer::Sensors;
  auto& lane = object.Add<game::BoosterLane>();
  for (int i = 0; i < Lights; ++i) lane.lights.push_back(std::make_shared<Material>());
  for (int i = 0; i < lane.Arrows; ++i)
    lane.arrows.push_back(PutRoadModel(object, "boost_arrow",
                                       {0, 0, lane.Apart * static_cast<float>(i)},
                                       {.material = lane.lights.at(i % Lights)}));
  auto& zone = object.Add<engine::BoxCollider>();
  zone.center = {0, ZoneSize.y / 2, ZoneSize.z / 2};
  zone.size = ZoneSize;
  zone.isTrigger = true;
  auto& booster = object.Add<game::SpeedBooster>();
  booster.lane = lane;
  booster.intensity = 0.12f;  // low, so that bikes speed up gently
}

/// Marks a closed lane with glowing crosses, over 45 m.
void DrawClosedLane(SceneObject& object) {
  const auto light = std::make_shared<Material>();
  light->Set(engine::PaintSlot::LeftIndicator, engine::Color::Hex(0xFF1808), 0.45f);
  PutRoadModel(object, "gate_mark_shut", engine::Zero, {.material = light});
}

// --- things that bikes can knock over

void DrawBoulder(SceneObject& object) {
  // Factor of the boulder's size, and radius of its collider in metres.
  constexpr float Size = 1.3f, Radius = 0.82f * Size;
  object.layer = game::Layer::Stones;
  auto& body = object.Add<engine::RigidBody>();
  body.mass = 900;
  auto& ball = object.Add<engine::SphereCollider>();
  ball.radius = Radius;
  auto& stone = object.Add<game::StoneObstacle>();
  stone.body = body;
  stone.radius = Radius;
  PutRoadModel(object, "boulder", engine::Zero, {.shade = engine::Shade::Soft})
      .transform.SetLocalScale(engine::One * Size);
}

void DrawDecor(SceneObject& object) {
  SceneObject& look = PutRoadModel(object, object.name.substr(DecorPrefix.size()), engine::Zero,
                                   {.shade = engine::Shade::Soft});
  using Restless = game::TubesRocking;
  for (const char* name : {Restless::Rocks, Restless::TurnsRound})
    if (const auto part = look.Find(name))
      part->Add<Restless>().isRocking = name == Restless::Rocks;
}

void DrawRisingLanterns(SceneObject& object) {
  constexpr int Count = 14;
  auto& group = object.Add<game::RisingLanterns>();
  constexpr float Size = 2.3f;
  for (int i = 0; i < Count; ++i) {
    SceneObject& lantern = PutRoadModel(object, "lantern");
    lantern.transform.SetLocalScale(engine::One * Size);
    for (const auto& part : lantern.GetAllInChildren<engine::MeshRenderer>())
      part->object.layer = game::Layer::Extras;
    group.lanterns.push_back(lantern);
  }
}

void DrawTrailer(SceneObject& object) {
  object.Add<game::CarTrailer>();
  PutRoadModel(object, "trailer", engine::Zero, {.shade = engine::Shade::Cast});
}

void DrawJumpRamp(SceneObject& object) {
  using game::JumpRamp;
  constexpr game::RoadColliderCreator::Border Side{.width = 0.7f, .drop = JumpRamp::Height};
  game::RoadColliderCreator{
      .halfWidth = JumpRamp::HalfWidth, .leftBorder = Side, .rightBorder = Side}
      .CreateRoadColliders(object, JumpRamp::Points());
  PutRoadModel(object, "jump_ramp");
}

void DrawLoose(SceneObject& object) {
  const std::string model = object.name.substr(LoosePrefix.size());
  object.layer = game::Layer::Sensors;
  auto& body = object.Add<engine::RigidBody>();
  body.mass = 6;
  body.isKinematic = true;
  auto& box = object.Add<engine::BoxCollider>();
  box.center = {0, 0.36f, 0};
  box.size = {0.8f, 0.7f, 0.8f};
  box.isTrigger = true;
  auto& thing = object.Add<game::NewCollisionObstacle>();
  thing.body = body;
  thing.trigger = box;
  object.Add<game::CollisionSound>().sounds = {"sounds/Crate.ogg"};
  // Turns each object a little and changes its size, so that the objects do not look alike.
  auto& look = PutRoadModel(object, model, engine::Zero, {.shade = engine::Shade::Cast})
                   .Add<game::TransformRandomizer>();
  look.angle = {0, 12, 0};
  look.size = 0.06f;
}

}  // namespace

SceneObject& PutRoadModel(SceneObject& object, const std::string& model, Vector3 place,
                          engine::ModelLook look) {
  SceneObject& part = object.Child(model);
  part.transform.SetLocalPosition(place);
  engine::AddModel(part, "road/" + model, look);
  return part;
}

void AddRoadThings(engine::ContentCatalogue& catalogue) {
  // Adds a template for each model of the road, so that levels can use it as decoration.
  const auto folder = engine::Resources::FindFolder() / "models/road";
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    const std::string model = file.path().stem().string();
    if (file.path().extension() == ".glb" && model.find('.') == std::string::npos)
      catalogue.Add(std::string(DecorPrefix) + model, DrawDecor);
  }
  catalogue.Add("Decor/rising_lanterns", DrawRisingLanterns);
  catalogue.Add("RoadBarrier", DrawRoadBarrier);
  catalogue.Add("Train", DrawTrain);
  catalogue.Add("Trailer", DrawTrailer);
  catalogue.Add("BigTrain", DrawBigTrain);
  catalogue.Add("JumpRamp", DrawJumpRamp);
  catalogue.Add("ClosedLane", DrawClosedLane);
  for (const char* lane : {"LaneSignal/First", "LaneSignal/Second"})
    catalogue.Add(lane, DrawLaneSignal);
  for (const char* lane : {"BoostSignal/First", "BoostSignal/Second"})
    catalogue.Add(lane, DrawBoostSignal);
  catalogue.Add("Booster", DrawBooster);
  catalogue.Add("CrossingSignal", DrawCrossingSignal);
  catalogue.Add("Boulder", DrawBoulder);
  for (const char* model : {"crate", "barrel", "cone"})
    catalogue.Add(std::string(LoosePrefix) + model, DrawLoose);
  for (const char* model :
       {"warns_of_gate", "warns_of_train", "warns_of_stones", "warns_of_side_road", "warns_of_stop",
        "warns_of_ferry", "warns_of_left_stop", "warns_of_gap"})
    catalogue.Add(std::string(SignPrefix) + model, DrawSign);
}

}  // namespace templates

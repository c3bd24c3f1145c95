// Draws the ground and everything beside the road. It builds the road piece by piece ahead of the
// camera, and deletes the pieces behind it unless the camera looks back. Without a screen it builds
// nothing.
#pragma once
#include <memory>

#include "engine/render/graphics.h"
#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"
#include "road/level_road_service.h"
#include "road/road_layout.h"

namespace game {

class WorldLoop;

/// A piece of the road in the scene.
class RoadPiece : public engine::SceneRenderer {
 public:
  int number = 0;  // number of this piece of road; 0 is at the start of the road
  std::vector<engine::DrawnMesh> things;
  engine::Bounds bounds;
  std::vector<std::shared_ptr<const void>> kept;  // keeps the models and meshes of `things` alive

  /// A part that always moves, such as the arm of an oil pump.
  struct Moving {
    size_t thing;  // index of the moving part in `things`
    bool isRocking;
    float phase;  // s by which this part is ahead of others, so that parts do not move alike
  };
  std::vector<Moving> moving;

  /// A part of a parked car.
  struct CarPart {
    size_t thing;               // index of the part in `things`
    float seenFrom, seenUntil;  // the part is drawn between these distances from the camera, m
  };
  std::vector<CarPart> cars;

  /// In a model of a sign, the name of each part with text begins with this word. RoadWords hides
  /// these parts while the interface covers them.
  static constexpr const char* Words = "Words";
  std::vector<size_t> words;  // indexes in `things` of all parts with text

  void Shift(engine::Vector3 shift);

  engine::Bounds WorldBounds() const override { return bounds; }
  void Gather(engine::Shot& shot) override;
};

class RoadScenery : public engine::Component {
 public:
  /// How strongly the road bends at most. 0.00037 moves the road 3.7 m to the side within 100 m.
  /// Only the picture shows the bend: the real road is straight.
  static constexpr float Bend = 0.00037f;

  // Set by the template that builds this object.
  std::shared_ptr<const RoadLayout> road;
  engine::Atmosphere air;

  void Constructor(engine::Graphics& graphics, engine::ModelLibrary& models,
                   const LevelRoadService& level, WorldLoop& loop);

 protected:
  void OnEnabled() override;
  void OnLateUpdate() override;

 private:
  void SetCamera(engine::Camera& camera);
  /// Deletes all pieces of the road if a new race needs a different road, for example with yellow
  /// lines in another place. OnLateUpdate then builds new pieces.
  void RepaintIfNeeded();
  /// True for a start gate at which this race does not start.
  bool IsOfAnotherRace(const RoadThing& thing) const;
  /// True for a sign or a parked car so close to the finish that it would hide or touch the gate.
  /// Also true for an arch that looks like one of the gates on the way.
  bool SpoilsGates(const RoadThing& thing) const;
  /// Replaces a pier with its broken model where planks are missing. The broken model has its hole
  /// on the left, so it is turned round for a hole on the right.
  static void Break(RoadThing& thing, const std::vector<RoadLayout::Hole>& holes);
  void BuildPiece(int number);
  void AddCar(const RoadThing& thing, RoadPiece& piece) const;
  void BuildTheSea();
  /// Moves all pieces back by one lap of a ring. The player sees no change, because the road looks
  /// the same one lap earlier.
  void MoveBack(float distance);

  engine::Graphics* _graphics = nullptr;
  engine::ModelLibrary* _models = nullptr;
  const LevelRoadService* _level = nullptr;
  RaceRoad _race;  // the race for which the pieces were built
  bool _hasSea = false;
  std::vector<engine::Ref<RoadPiece>> _pieces;  // the pieces of road that exist now
  std::shared_ptr<engine::Material> _asphalt, _land, _water;
  std::vector<std::shared_ptr<engine::Material>> _carPaints;  // for parked cars
};

}  // namespace game

// Draws the ground and everything beside the road. It builds the road piece by piece ahead of the
// camera, and deletes the pieces behind it. Without a screen it builds nothing.
#pragma once
#include <map>
#include <memory>

#include "engine/render/graphics.h"
#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"
#include "road/road_layout.h"

namespace game {

class LevelRoadService;
class WorldLoop;

/// A piece of the road in the scene.
class RoadPiece : public engine::SceneRenderer {
 public:
  std::vector<engine::DrawnMesh> things;
  engine::Bounds bounds;
  std::vector<std::shared_ptr<const void>> kept;  // keeps the models and meshes of `things` alive

  /// Parts that always move (see TubesRocking).
  struct Moving {
    size_t thing;  // index in `things`
    bool isRocking;
    float phase;  // s ahead of other parts, so that they do not move alike
  };
  std::vector<Moving> moving;

  /// Model parts with this prefix are words on signs. `words` holds their indexes in `things`.
  /// RoadWords hides them while the interface covers them.
  static constexpr const char* Words = "Words";
  std::vector<size_t> words;

  void Shift(engine::Vector3 way);

  engine::Bounds WorldBounds() const override { return bounds; }
  void Gather(engine::Shot& shot) override;
};

class RoadScenery : public engine::Component {
 public:
  /// Strongest bend of the road as it is drawn (see View).
  static constexpr float Bend = 0.00037f;

  // Set by the template.
  std::shared_ptr<const RoadLayout> road;
  engine::Atmosphere air;

  void Constructor(engine::Graphics& graphics, engine::ModelLibrary& models,
                   const LevelRoadService& level, WorldLoop& loop);

 protected:
  void OnEnabled() override;
  void OnLateUpdate() override;

 private:
  void SetCamera(engine::Camera& camera);
  /// Deletes all pieces if a new race needs others, for example if its yellow lines are elsewhere.
  void RepaintIfNeeded();
  /// True for a start gate that is not the start of this race.
  bool IsOfAnotherRace(const RoadThing& thing) const;
  /// True for a sign so close to the finish that it would hide it.
  bool HidesGate(const RoadThing& thing) const;
  /// Swaps a pier for the broken one if planks are missing there. The broken model has its hole on
  /// the left, so it is turned for the right side.
  static void Break(RoadThing& thing, const std::vector<RoadLayout::Hole>& holes);
  void BuildPiece(int number);
  void BuildTheSea();
  /// Moves all pieces back by one lap of a ring. The road looks the same there.
  void MoveBack(float way);

  engine::Graphics* _graphics = nullptr;
  engine::ModelLibrary* _models = nullptr;
  const LevelRoadService* _level = nullptr;
  float _middleLine = 0, _raceStart = 0, _raceEnd = 0;
  LineCount _lines = LineCount::Two;
  std::vector<float> _railways;  // of the level, m along the road
  bool _hasSea = false;
  std::map<int, engine::Ref<engine::SceneObject>> _pieces;  // by number, 0 at the start
  std::shared_ptr<engine::Material> _asphalt, _land, _water;
};

}  // namespace game

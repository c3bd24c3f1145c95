// The road as it is seen: its ground and everything beside it, made piece by piece ahead of the eye
// and taken away behind it. Without a screen nothing is made.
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

/// A stretch of road in the scene.
class RoadPiece : public engine::SceneRenderer {
 public:
  std::vector<engine::DrawnMesh> things;
  engine::Bounds bounds;
  std::vector<std::shared_ptr<const void>> kept;  // what the things point to

  /// Parts that never rest: see TubesRocking.
  struct Moving {
    size_t thing;  // of `things`
    bool isRocking;
    float phase;  // s by which it is ahead of the others
  };
  std::vector<Moving> moving;

  /// How parts of models begin that are words on signs; `words` says which of `things` are. Where
  /// something else is to be read they go: see RoadWords.
  static constexpr const char* Words = "Words";
  std::vector<size_t> words;

  void Shift(engine::Vector3 way);

  engine::Bounds WorldBounds() const override { return bounds; }
  void Gather(engine::Shot& shot) override;
};

class RoadScenery : public engine::Component {
 public:
  /// Of a race's picture where a road bends most, see View.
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
  /// The next race on this road may begin elsewhere, and have its yellow lines elsewhere.
  void RepaintIfNeeded();
  /// A gate that says START where a race is nearly over would deceive.
  bool IsOfAnotherRace(const RoadThing& thing) const;
  /// A sign over the road so near the gate that nobody reads it.
  bool HidesGate(const RoadThing& thing) const;
  /// A pier with broken planks is another model; turned round it has them on the right.
  static void Break(RoadThing& thing, const std::vector<RoadLayout::Hole>& holes);
  void BuildPiece(int number);
  void BuildTheSea();
  /// Pieces in sight go along: the road looks the same there.
  void MoveBack(float way);

  engine::Graphics* _graphics = nullptr;
  engine::ModelLibrary* _models = nullptr;
  const LevelRoadService* _level = nullptr;
  float _middleLine = 0, _raceStart = 0, _raceEnd = 0;
  LineCount _lines = LineCount::Two;
  std::vector<float> _railways;  // of the level
  bool _hasSea = false;
  std::map<int, engine::Ref<engine::SceneObject>> _pieces;  // by number, counted from the start
  std::shared_ptr<engine::Material> _asphalt, _land, _water;
};

}  // namespace game

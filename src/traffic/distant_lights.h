// Cars that are too far away to be there yet: two lamps each, and an outline as far as one sees it.
// They fade where the real traffic begins.
#pragma once
#include "data/traffic_settings.h"
#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"

namespace game {

class LevelRoadService;
class WorldLoop;

class DistantLights : public engine::SceneRenderer {
 public:
  void Constructor(const LevelRoadService& road, const WorldLoop& loop) {
    _road = &road;
    _loop = &loop;
  }

  /// For a level whose cars drive like this: no lamps where no car will ever come. Before the first
  /// it is a two-way road: seen in the duel.
  void SetTraffic(TrafficType type, LineCount lines);

  engine::Bounds WorldBounds() const override { return {engine::Zero, engine::Zero}; }
  void Gather(engine::Shot& shot) override;

 protected:
  void OnCreated() override { SetTraffic(TrafficType::TwoSide, LineCount::Two); }

 private:
  struct Lane {
    float x;  // m
    bool isOncoming;
  };
  void Gather(const Lane& lane, engine::Shot& shot) const;
  void DrawOutline(engine::Vector3 place, float height, engine::Shot& shot) const;

  const LevelRoadService* _road = nullptr;
  const WorldLoop* _loop = nullptr;
  std::vector<Lane> _lanes;
  std::shared_ptr<const engine::Model> _outline;
  engine::Material _paint;
};

}  // namespace game

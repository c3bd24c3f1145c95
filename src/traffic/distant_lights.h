// Shows lights of distant cars, so that the road looks busy. No real cars exist that far away. Each
// car has two lamps. The nearer cars also have an outline. The lights fade out where the real
// traffic begins.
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

  /// Chooses the lanes in which lights of distant cars appear, to fit the level's traffic. Until
  /// the first call, during the duel, the road counts as a two-way road.
  void SetTraffic(TrafficType type, LineCount lines);

  engine::Bounds WorldBounds() const override { return {engine::Zero, engine::Zero}; }
  void Gather(engine::Shot& shot) override;

 protected:
  void OnCreated() override { SetTraffic(TrafficType::TwoSide, LineCount::Two); }

 private:
  struct Lane {
    float x;  // x of the cars in this lane, m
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

// Cars on the half of the road that a wall of light closes. Nobody can touch them, so they are no
// more than a model, two lamps and a speed. They mind the real cars there, and exist only while
// somebody draws: no race goes another way because of them.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "data/traffic_settings.h"
#include "engine/render/model.h"
#include "engine/render/scene_renderer.h"

namespace game {

class LevelRoadService;
class WorldLoop;

class PassingCars : public engine::SceneRenderer {
 public:
  void Constructor(const LevelRoadService& road, WorldLoop& loop);

  /// For a level whose cars drive like this. Where no half is closed there are none.
  void SetTraffic(TrafficType type, LineCount lines);

  engine::Bounds WorldBounds() const override { return {engine::Zero, engine::Zero}; }
  void Gather(engine::Shot& shot) override;

 private:
  struct Car {
    float x = 0, z = 0;  // m
    int trips = 0;       // each has its own place and colour
    bool isThere = false;
    engine::Material paint;
  };
  void MoveBack(float way);
  void Drive(float seconds, float eye);
  /// To somewhere ahead where there is room. If there is none, it waits.
  void SendAgain(size_t number, float eye);
  static bool IsNear(const Car& car, float x, float z, float room);
  /// m/s, of one of those that can be touched.
  std::optional<float> RealCarNear(const Car& car, float room) const;
  /// m/s, of whoever else is within so many m in this lane.
  std::optional<float> PaceNear(const Car& car, float room) const;
  void Draw(const Car& car, engine::Shot& shot) const;

  const LevelRoadService* _road = nullptr;
  std::array<Car, 22> _cars;
  std::vector<float> _lanes;  // x
  bool _isOncoming = true;
  double _time = 0;
  std::shared_ptr<const engine::Model> _model, _outline;
};

}  // namespace game

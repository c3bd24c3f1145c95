// Cars on the half of the road beyond the red wall. The player cannot touch these cars, so they
// have no physics. They have only a model, two lamps and a speed. They move only when a frame is
// drawn, and never affect a race. Here, "a real car" is a CarEnemy, which the player can hit.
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

  /// Sets the lanes and the direction of the passing cars for a level. There are no passing cars if
  /// the level uses the whole road.
  void SetTraffic(TrafficType type, LineCount lines);

  engine::Bounds WorldBounds() const override { return {engine::Zero, engine::Zero}; }
  void Gather(engine::Shot& shot) override;

 private:
  struct Car {
    float x = 0, z = 0;  // position, m
    int trips = 0;       // how often the car was placed; decides its next place and colour
    bool isThere = false;
    engine::Material paint;
  };
  void MoveBack(float distance);
  void Drive(float seconds, float cameraZ);
  /// Sends the car to a new place ahead. The car waits if there is no room.
  void SendAgain(size_t number, float cameraZ);
  static bool IsNear(const Car& car, float x, float z, float room);
  /// Returns the speed of a real car in the lane of `car`, at most `room` metres away, m/s. Returns
  /// none if there is no such car.
  std::optional<float> RealCarNear(const Car& car, float room) const;
  /// Returns the speed of a real or passing car in the lane of `car`, at most `room` metres away,
  /// m/s. Returns none if there is no such car.
  std::optional<float> PaceNear(const Car& car, float room) const;
  void Draw(const Car& car, engine::Shot& shot) const;

  const LevelRoadService* _road = nullptr;
  std::array<Car, 22> _cars;
  std::vector<float> _lanes;  // x of each lane
  bool _isOncoming = true;
  double _time = 0;
  std::shared_ptr<const engine::Model> _model, _outline;
};

}  // namespace game

// Dense traffic on the half of the road beyond the red wall, so that cars pass close to the player
// at almost any moment. The player cannot touch these cars, so they have no physics. They move only
// when a frame is drawn, and never affect a race. Here, "a real car" is a CarEnemy, which the
// player can hit.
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

 protected:
  /// Loads the models while the loading screen is still shown.
  void OnCreated() override;

 private:
  struct Kind {
    std::shared_ptr<const engine::Model> model, simple;
    engine::Color color;
  };
  struct Lane {
    float x;       // m
    int leastGap;  // shortest distance from one car to the next, m; the longest is twice as long
  };
  struct Car {
    const Lane* lane = nullptr;
    float z = 0;       // m
    size_t trips = 0;  // how often the car was placed; decides its next place and kind
    bool isThere = false;
    float share = 1;  // opacity, from 0 (invisible) to 1 (solid)
    const Kind* kind = nullptr;
    engine::Material paint;
  };
  void MoveBack(float distance);
  void Drive(float seconds, const engine::Pose& eye);
  /// Sends the car to the end of a lane, behind the last car there.
  void SendAgain(size_t number, float cameraZ);
  /// Returns the speed of a real car in the lane of `car`, at most `room` metres away, m/s. Returns
  /// none if there is no such car.
  std::optional<float> RealCarNear(const Car& car, float room) const;
  void Draw(const Car& car, engine::Shot& shot) const;

  const LevelRoadService* _road = nullptr;
  std::array<Car, 30> _cars;
  std::vector<Lane> _lanes;
  bool _isOncoming = true;
  double _time = 0;    // game time of the last drawn frame
  float _cameraZ = 0;  // z of the camera in the last drawn frame, m
  std::vector<Kind> _kinds;
  std::shared_ptr<const engine::Model> _outline;
};

}  // namespace game

// Cars on the half of the road behind the wall of light. The player cannot touch them, so they have
// no physics, only a model, two lamps and a speed. They only move when a frame is drawn and never
// change a race.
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

  /// Chooses lanes and direction for a level. No cars if the level uses the whole road.
  void SetTraffic(TrafficType type, LineCount lines);

  engine::Bounds WorldBounds() const override { return {engine::Zero, engine::Zero}; }
  void Gather(engine::Shot& shot) override;

 private:
  struct Car {
    float x = 0, z = 0;  // m
    int trips = 0;       // gives the car its place and colour
    bool isThere = false;
    engine::Material paint;
  };
  void MoveBack(float way);
  void Drive(float seconds, float eye);
  /// Sends the car to a place ahead. It waits if there is no room.
  void SendAgain(size_t number, float eye);
  static bool IsNear(const Car& car, float x, float z, float room);
  /// Speed of a real car within `room` metres, m/s. None if there is none.
  std::optional<float> RealCarNear(const Car& car, float room) const;
  /// Speed of any other car in this lane within `room` metres, m/s.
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

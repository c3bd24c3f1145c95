// Draws rain with lightning, or a sandstorm. The drops fill only a box around the camera. A drop
// that leaves the box enters again on the other side.
#pragma once
#include <memory>

#include "engine/render/scene_renderer.h"
#include "road/road_layout.h"

namespace game {

class WeatherView : public engine::SceneRenderer {
 public:
  // Set by the template that builds this object.
  Weather weather = Weather::Clear;
  std::shared_ptr<const RoadLayout> road;  // used to stop the rain in tunnels

  float amount = 1;  // share of the drops that are drawn; 0 means clear weather

  engine::Bounds WorldBounds() const override { return {}; }
  void Gather(engine::Shot& shot) override { Add(weather, road.get(), shot, amount); }

  /// Adds the weather to a frame.
  static void Add(Weather weather, const RoadLayout* road, engine::Shot& shot, float amount = 1);
};

}  // namespace game

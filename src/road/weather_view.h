// Rain with its lightning, and blown sand round the eye. Nothing falls where nobody looks: the
// drops live in a box that moves along, and each one that leaves it comes in on the other side.
#pragma once
#include <memory>

#include "engine/render/scene_renderer.h"
#include "road/road_layout.h"

namespace game {

class WeatherView : public engine::SceneRenderer {
 public:
  // Set by the template.
  Weather weather = Weather::Clear;
  std::shared_ptr<const RoadLayout> road;  // its tunnels stay dry

  float amount = 1;  // of what falls; 0: the sky has cleared

  engine::Bounds WorldBounds() const override { return {}; }
  void Gather(engine::Shot& shot) override { Add(weather, road.get(), shot, amount); }

  /// Reads eye, travel and time of the shot.
  static void Add(Weather weather, const RoadLayout* road, engine::Shot& shot, float amount = 1);
};

}  // namespace game

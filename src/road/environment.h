// Changes the sky during a race, for example from day to evening. Each race starts with the first
// sky again.
#pragma once
#include "engine/render/atmosphere.h"
#include "engine/scene/scene.h"

namespace engine {
class Graphics;
}

namespace game {

class LevelDescriptionService;
class Race;
class WeatherView;

class Environment : public engine::Component {
 public:
  // Set by the template: the sky at the start and at the finish.
  engine::Atmosphere air, later;
  // Rain that stops during the race. If not set, the weather stays the same.
  engine::Ref<WeatherView> clearing;

  void Constructor(engine::Graphics& graphics, Race& race, LevelDescriptionService& levels);

 protected:
  void OnUpdate() override;

 private:
  /// Returns the share of the race that the player has ridden, 0 to 1.
  float RiddenShare() const;

  engine::Graphics* _graphics = nullptr;
  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  float _shown = 0;
};

}  // namespace game

// Lets the day go by: the sky of one scene turns into that of another while the player rides. At
// the finish it has become late; a race begun anew begins by day again.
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
  // Set by the template.
  engine::Atmosphere air, later;
  engine::Ref<WeatherView> clearing;  // its rain ends on the way; none: the weather stays

  void Constructor(engine::Graphics& graphics, Race& race, LevelDescriptionService& levels);

 protected:
  void OnUpdate() override;

 private:
  /// Of the way, from 0 to 1.
  float Ridden() const;

  engine::Graphics* _graphics = nullptr;
  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  float _shown = 0;
};

}  // namespace game

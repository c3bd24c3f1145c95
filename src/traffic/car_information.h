// For whoever tunes traffic: a label above each car with its number, its seed, an S for each time
// it has changed lanes, and how far it still drives before it does so again. Shown while the build
// option TrafficInfo is "Both".
#pragma once
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;
class CarLineSwitcher;

class CarInformation : public engine::Component {
 public:
  engine::Ref<engine::WorldText> text;  // set by the template

  /// Anew each time its car comes back to the road.
  void Initialize(int index, int seed);

 protected:
  void OnUpdate() override;

 private:
  std::string _name;
  engine::Ref<CarEnemy> _car;
  engine::Ref<CarLineSwitcher> _switcher;
};

}  // namespace game

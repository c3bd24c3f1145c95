// Shows a label above each car, for tuning the traffic. The label has the car's number, its seed,
// an S for each lane change, and the metres to the next lane change. Shown if the build option
// TrafficInfo is "Both".
#pragma once
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;
class CarLineSwitcher;

class CarInformation : public engine::Component {
 public:
  engine::Ref<engine::WorldText> text;  // set by the template

  /// Sets the text of the label above the car. Called each time the car comes back to the road.
  void Initialize(int index, int seed);

 protected:
  void OnUpdate() override;

 private:
  std::string _name;
  engine::Ref<CarEnemy> _car;
  engine::Ref<CarLineSwitcher> _switcher;
};

}  // namespace game

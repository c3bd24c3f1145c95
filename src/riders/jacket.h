// Moves the loose ends of a rider's jacket, the scarf and the hair. While the bike stands, the
// scarf lies on the rider's back and the others hang down. They fly in the wind when the bike is
// fast. After a crash, only the scarf still flies behind the rider.
#pragma once

#include <vector>

#include "engine/scene/scene.h"

namespace game {

class CarControl;
class LooseCloth;
class PersonageControl;

class Jacket : public engine::Component {
 public:
  // --- set by the template
  std::vector<engine::Ref<LooseCloth>> cloth;
  engine::Ref<LooseCloth> hair, scarf;  // attached to the rider, so they leave the bike in a crash
  engine::Ref<PersonageControl> personage;
  float fullSpeed = 80;  // from this speed on, the wind is at its strongest, m/s
  // Steady push of the wind at full speed, m/s².
  engine::Vector3 externalAcceleration{0, -20, -100};
  // Push of the strongest gusts at full speed, m/s².
  engine::Vector3 randomAcceleration{110, 90, 60};
  float backPush = 12;  // pushes the scarf onto the back while there is no wind, m/s²

  void DisableJacket();

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnPhysicsStep() override;

 private:
  void InitJacket(engine::Ref<CarControl> carControl);
  void Run(bool isRunning);
  void Blow(float share);
  void TrailScarf();

  engine::Ref<CarControl> _carControl;
};

}  // namespace game

// The loose ends of a rider's jacket, his scarf and his hair: still while he waits, wild at full
// speed. Once he has lost his bike the ends are left alone, his hair hangs down, and his scarf
// trails behind him as he flies.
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
  engine::Ref<LooseCloth> hair, scarf;  // hang from him wherever he is
  engine::Ref<PersonageControl> personage;
  float fullSpeed = 80;                                // m/s
  engine::Vector3 externalAcceleration{0, -20, -100};  // m/s² there
  engine::Vector3 randomAcceleration{110, 90, 60};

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

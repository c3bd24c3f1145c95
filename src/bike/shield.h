// Absorbs one critical impact, so that the rider stays on the bike. Shields are collected on the
// road.
#pragma once
#include "bike/moto_death.h"

namespace game {

class VibrationService;

class Shield : public engine::Component {
 public:
  // Set by the template that builds this object. The template must add Shield after MotoDeath.
  // Otherwise an impact would end the shield first, and then kill the rider.
  engine::Ref<ImpactAbsorber> impact;
  engine::Ref<MotoDeath> death;

  void Constructor(VibrationService& vibration) { _vibration = &vibration; }

  void Activate() { SetActive(true); }
  /// Ends the shield. Called after every critical impact.
  void Deactivate(engine::Vector3 impulse);
  bool IsOn() const { return _isOn; }
  engine::Event<> ShieldActiveStatusChanged;

 protected:
  void OnStart() override { impact->ReceivedCritical.Add(this, &Shield::Deactivate); }

 private:
  void SetActive(bool isOn);

  VibrationService* _vibration = nullptr;
  bool _isOn = false;
};

}  // namespace game

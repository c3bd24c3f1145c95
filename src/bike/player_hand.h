// Player input for the bike. A finger on the screen is full throttle, and a drag steers (see
// SteerTargetSetter).
#pragma once
#include "bike/mind.h"
#include "data/firebase_parameters.h"

namespace game {

class Finger;

class PlayerHand : public Mind {
 public:
  void Constructor(Finger& finger, legacy::FirebaseParameters& parameters);

  float Throttle() override;
  float SafeDistanceFactor() override;
  bool ThrottleChanges() const override;
  bool IsPlayer() const override { return true; }

 protected:
  void OnUpdate() override;

 private:
  Finger* _finger = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  float _lifted = 0;  // seconds since the finger left the screen
};

}  // namespace game

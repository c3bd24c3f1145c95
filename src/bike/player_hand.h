// The mind of the player's bike: his finger. Held on the screen it is full throttle; where a drag
// leads (SteerTargetSetter), the bike rides.
#pragma once
#include "bike/mind.h"
#include "data/firebase_parameters.h"

namespace game {

class Finger;

class PlayerHand : public Mind {
 public:
  void Constructor(Finger& finger, legacy::FirebaseParameters& parameters);

  float Throttle() override;
  float Care() override;
  bool Tips() const override;
  bool IsPlayer() const override { return true; }

 protected:
  void OnUpdate() override;

 private:
  Finger* _finger = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  float _lifted = 0;  // s since the thumb left the screen
};

}  // namespace game

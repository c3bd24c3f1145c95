// Arrests a player who rides slowly beside the police for too long. A component of the player's
// bike.
#pragma once
#include "engine/async/event.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/scene.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class Run;

class Arrest : public engine::Component {
 public:
  engine::Ref<engine::RigidBody> body;  // the player's bike; set where this component is added

  engine::Event<> ProgressChanged;  // sent every frame while the arrest progresses
  engine::Event<> StopArrest;       // sent when the player gets away
  engine::Event<> Happened;         // sent once, at the arrest

  void Constructor(game::legacy::FirebaseParameters& parameters, Run& run);

  /// Returns the progress from 0 to 1. At 1 the player is arrested.
  float Progress() const;

 protected:
  void OnUpdate() override;

 private:
  bool IsPoliceNear() const;
  bool IsSlow() const;

  game::legacy::FirebaseParameters* _parameters = nullptr;
  Run* _run = nullptr;
  float _arrestTime = 0;  // time that counts towards the arrest, s
  bool _isArrested = false;
};

}  // namespace classic

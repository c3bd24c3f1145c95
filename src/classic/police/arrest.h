// On the player's bike: counts while he is slow with the police beside him. Who is slow for too
// long is arrested.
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
  engine::Ref<engine::RigidBody> body;  // set by whoever adds it

  engine::Event<> ProgressChanged;  // each frame while it counts
  engine::Event<> StopArrest;       // he got away
  engine::Event<> Happened;         // once

  void Constructor(game::legacy::FirebaseParameters& parameters, Run& run);

  /// 0 to 1, then he is arrested.
  float Progress() const;

 protected:
  void OnUpdate() override;

 private:
  bool IsPoliceNear() const;
  bool IsSlow() const;

  game::legacy::FirebaseParameters* _parameters = nullptr;
  Run* _run = nullptr;
  float _arrestTime = 0;  // s
  bool _isArrested = false;
};

}  // namespace classic

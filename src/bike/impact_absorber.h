// Sorts collisions by force. Critical collisions can kill the rider. Lighter ones are only heard
// and felt. The lightest are ignored.
#pragma once
#include "bike/touch_observers.h"
#include "engine/scene/scene.h"
#include "road/layers.h"

namespace game {

class Upgrades;

class ImpactAbsorber : public engine::Component {
 public:
  // --- set by the template; impulses in N s
  engine::Ref<CollisionObserver> collisionObserver;
  engine::Ref<Upgrades> upgrades;
  /// An impact above this limit can kill the rider. Touching a car's side or rolling into its back
  /// stays below the limit. Hitting a car's back at 14 m/s exceeds it. Armour softens the
  /// impact first (see Upgrades).
  float deathImpulseThreshold = 8000;
  float soundImpulseThreshold = 600;
  /// Layers of the objects that can kill the rider. Bikes never do, whatever their layer.
  engine::LayerMask receiveFrom =
      engine::LayerBit(Layer::RestingProps) | engine::LayerBit(Layer::Traffic) |
      engine::LayerBit(Layer::PassedObstacles) | engine::LayerBit(Layer::DamageToPlayer) |
      engine::LayerBit(Layer::Stones);

  /// Reported after an impact that can kill the rider. Passes the impulse. MotoDeath must subscribe
  /// before Shield, because Shield ends the player's protection after each such impact.
  engine::Event<engine::Vector3> ReceivedCritical;
  engine::Event<engine::Vector3> Received;

 protected:
  void OnStart() override;

 private:
  void OnReceiveImpact(const engine::Collision& collision);
  bool CanKill(const engine::Collision& collision) const;
};

}  // namespace game

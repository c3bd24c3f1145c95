// Sorts what hits the bike by how hard it was: a critical impact can kill, an ordinary one is heard
// and felt, the rest is nothing.
#pragma once
#include "bike/touch_observers.h"
#include "engine/scene/scene.h"
#include "road/layers.h"

namespace game {

class ImpactAbsorber : public engine::Component {
 public:
  // --- set by the template; impulses in N s
  engine::Ref<CollisionObserver> collisionObserver;
  /// Coasting into the back of traffic and every touch of a flank stay below; 14 m/s into a back
  /// does not.
  float deathImpulseThreshold = 8000;
  float soundImpulseThreshold = 600;
  /// Who can kill. Other bikes never do, whatever layer they are on.
  engine::LayerMask receiveFrom =
      engine::LayerBit(Layer::RestingProps) | engine::LayerBit(Layer::Traffic) |
      engine::LayerBit(Layer::PassedObstacles) | engine::LayerBit(Layer::DamageToPlayer) |
      engine::LayerBit(Layer::Stones);

  /// With the impulse. MotoDeath must be the first to hear of it: a shield that takes the blow ends
  /// with it.
  engine::Event<engine::Vector3> ReceivedCritical;
  engine::Event<engine::Vector3> Received;

 protected:
  void OnStart() override;

 private:
  void OnReceiveImpact(const engine::Collision& collision);
  bool CanKill(const engine::Collision& collision) const;
};

}  // namespace game

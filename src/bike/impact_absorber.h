// Sorts collisions by force. Critical collisions can kill the rider. Lighter ones are only heard
// and felt. The lightest are ignored.
#pragma once
#include "bike/touch_observers.h"
#include "engine/scene/scene.h"
#include "road/layers.h"

namespace game {

class ImpactAbsorber : public engine::Component {
 public:
  // --- set by the template; impulses in N s
  engine::Ref<CollisionObserver> collisionObserver;
  /// High enough that a rider survives touching a car's side, or rolling into its back. Hitting a
  /// car's back at 14 m/s kills.
  float deathImpulseThreshold = 8000;
  float soundImpulseThreshold = 600;
  /// Layers of objects that can kill. Other bikes never kill, whatever their layer.
  engine::LayerMask receiveFrom =
      engine::LayerBit(Layer::RestingProps) | engine::LayerBit(Layer::Traffic) |
      engine::LayerBit(Layer::PassedObstacles) | engine::LayerBit(Layer::DamageToPlayer) |
      engine::LayerBit(Layer::Stones);

  /// Reported after an impact, with its impulse. MotoDeath must subscribe before Shield, because a
  /// shield ends with the impact that it absorbs.
  engine::Event<engine::Vector3> ReceivedCritical;
  engine::Event<engine::Vector3> Received;

 protected:
  void OnStart() override;

 private:
  void OnReceiveImpact(const engine::Collision& collision);
  bool CanKill(const engine::Collision& collision) const;
};

}  // namespace game

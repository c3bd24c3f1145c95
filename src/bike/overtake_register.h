// Detects when the bike overtakes a car or narrowly misses an oncoming one. Rewards, streaks and
// sounds depend on this.
#pragma once
#include "bike/moto_death.h"
#include "bike/touch_observers.h"

namespace game {

class GameService;
class CarEnemy;
class StaticDataService;

/// Detects overtakes. A car counts once, when the bike has left it behind.
class OvertakeRegister : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<TriggerObserver> triggerObserver;
  engine::Ref<MotoDeath> death;

  void Constructor(GameService& game) { _game = &game; }

  engine::Event<engine::Ref<engine::SceneObject>> Overtake;  // passes the overtaken car

 protected:
  void OnStart() override;

 private:
  void TryRegister(engine::Collider& collider);

  GameService* _game = nullptr;
};

/// Detects near misses: an oncoming car comes close to the bike and passes it without a crash.
class NearMissRegistrar : public engine::Component {
 public:
  using Car = engine::Ref<CarEnemy>;

  // --- set by the template
  engine::Ref<TriggerObserver> enterObserver, exitObserver, dangerEffectObserver;
  engine::Ref<ImpactAbsorber> impact;
  engine::Ref<MotoDeath> death;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  engine::Event<> NearMissed;
  /// Reported with true when a car comes dangerously close, and with false when the danger is over.
  /// Also passes the car, or none if it no longer exists.
  engine::Event<Car, bool> NearMissProcess;

 protected:
  void OnStart() override;

 private:
  Car Oncoming(const engine::Collider& collider) const;
  bool IsEnoughFast() const;
  bool IsEnoughCloseByX(const CarEnemy& car) const;
  bool CanBegin(const CarEnemy& car) const;

  void TryBegin(engine::Collider& collider);
  void TryRegister(engine::Collider& collider);
  void DangerEnters(engine::Collider& collider);
  void DangerLeaves(engine::Collider& collider);
  void Cancel(engine::Vector3 impulse);
  engine::Routine EndManeuverWaiter(Car car);

  StaticDataService* _staticData = nullptr;
  Car _nearMissing;
  double _beginTime = -100;
};

/// Keeps the triggers for near misses level and pointing along the road while the bike leans and
/// turns.
class NearMissTriggersFixer : public engine::Component {
 protected:
  void OnPhysicsStep() override { transform.SetRotation(engine::NoRotation); }
};

}  // namespace game

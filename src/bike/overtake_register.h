// Notices when the bike has overtaken a car, and when an oncoming one has gone by within a hand's
// breadth. Money, streaks and sounds follow from their events.
#pragma once
#include "bike/moto_death.h"
#include "bike/touch_observers.h"

namespace game {

class GameService;
class ITrafficCar;
class StaticDataService;

/// Each car counts once, when it has left the trigger behind the bike.
class OvertakeRegister : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<TriggerObserver> triggerObserver;
  engine::Ref<MotoDeath> death;

  void Constructor(GameService& game) { _game = &game; }

  engine::Event<engine::Ref<engine::SceneObject>> Overtake;  // the car

 protected:
  void OnStart() override;

 private:
  void TryRegister(engine::Collider& collider);

  GameService* _game = nullptr;
};

/// Oncoming cars. One begins when it enters the trigger ahead, close enough to the side, and counts
/// when it has left soon after and gone by.
class NearMissRegistrar : public engine::Component {
 public:
  using Car = engine::Ref<ITrafficCar>;

  // --- set by the template
  engine::Ref<TriggerObserver> enterObserver, exitObserver, dangerEffectObserver;
  engine::Ref<ImpactAbsorber> impact;
  engine::Ref<MotoDeath> death;

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  engine::Event<> NearMissed;
  /// This car is coming close (true) or is no danger any more. None: no car at all is.
  engine::Event<Car, bool> NearMissProcess;

 protected:
  void OnStart() override;

 private:
  Car Oncoming(const engine::Collider& collider) const;
  bool IsEnoughFast() const;
  bool IsEnoughCloseByX(const ITrafficCar& car) const;
  bool CanBegin(const ITrafficCar& car) const;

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

/// Keeps the triggers it carries along the road while the bike leans and turns.
class NearMissTriggersFixer : public engine::Component {
 protected:
  void OnPhysicsStep() override { transform.SetRotation(engine::NoRotation); }
};

}  // namespace game

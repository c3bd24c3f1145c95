// The root of every rider figure. Connects the rider's parts, from sitting down to being thrown
// off.
//
//   rider.Stoped.Add(this, &CameraAlongRagDoll::RiderStopped);
//   rider.Die(speed);                  // the rider leaves the bike; cameras follow rider.Root()
//
// Only the first child, the body, is thrown off. The other children stay on the bike. They are
// removed together with this rider when the next rider comes.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class DamageEffectView;
class IKStateOptimizer;
class Jacket;
class MotoBikerSitPosition;
class PersonageIKVisualizer;
class Ragdoll;
class StaticDataService;

/// Objects that a hand can hold in a fight. Hidden outside of fights.
struct FightHandProps {
  engine::Ref<engine::SceneObject> BoxHand;     // a boxing glove
  engine::Ref<engine::SceneObject> BitaObject;  // a bat
};

class PersonageControl : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> PersonageIK;
  engine::Ref<Ragdoll> Ragdoll;
  engine::Ref<IKStateOptimizer> IKStateOptimizer;
  engine::Ref<Jacket> Jacket;
  FightHandProps LeftHandFightProps, RightHandFightProps;
  engine::Ref<DamageEffectView> DamageEffect;
  engine::Ref<engine::SceneObject> AngryEffect;  // shown while a rival is about to strike

  void Constructor(StaticDataService& staticData);

  /// Puts the rider on the bike at once. Without `carControl`, as in the garage, the rider only
  /// sits on it.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat,
                      engine::Ref<game::CarControl> carControl);
  /// Returns the rider's bike, or none in the garage.
  engine::Ref<game::CarControl> CarControl() const { return _carControl; }
  engine::Event<engine::Ref<game::CarControl>> PersonageSpawned;

  /// Makes the right hand follow the throttle during the start duel. `accelerate` reports true
  /// while the revs rise.
  void InitDragRace(engine::Event<bool>& accelerate);

  /// Hides the boxing gloves and bats.
  void EmptyHands();
  /// Throws the rider off, forward and a little up. `power` is the bike's speed, m/s.
  void Die(float power);
  bool IsDead() const { return _isDead; }
  /// Returns the hip. Cameras follow it during the flight.
  engine::Ref<engine::SceneObject> Root() const;
  /// Reported once after each throw, when the rider lies still or has flown for long enough.
  engine::Event<> Stoped;

 protected:
  void OnDestroyed() override;

 private:
  engine::Routine WaitStop(float waitTime);
  engine::Routine WaitStop();

  StaticDataService* _staticData = nullptr;
  engine::Ref<game::CarControl> _carControl;
  bool _isDead = false;
};

}  // namespace game

// The root of every rider figure. Holds its parts together, from sitting down to being thrown off.
//
//   rider.Stoped.Add(this, &CameraAlongRagDoll::RiderStopped);
//   rider.Die(speed);                  // the rider leaves the bike; cameras follow rider.Root()
//
// Only its first child, the body, is thrown off. The rest stays on the bike and is removed together
// with this rider when the next one comes.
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

/// What a hand can hold in a fight. Both are hidden otherwise.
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

  /// Seats the rider at once. Without `carControl`, as in the garage, the rider only sits there.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat,
                      engine::Ref<game::CarControl> carControl);
  /// The rider's bike. None in the garage.
  engine::Ref<game::CarControl> CarControl() const { return _carControl; }
  engine::Event<engine::Ref<game::CarControl>> PersonageSpawned;

  /// Lets the right hand follow the throttle during the start duel. The event passes true while the
  /// revs rise.
  void InitDragRace(engine::Event<bool>& accelerate);

  /// Hides gloves and bats.
  void EmptyHands();
  /// Throws the rider off, forward and a little up. `power` is the bike's speed, m/s.
  void Die(float power);
  bool IsDead() const { return _isDead; }
  /// The hip, which cameras follow during the flight.
  engine::Ref<engine::SceneObject> Root() const;
  /// Reported once after each throw, when the rider lies still or has flown long enough.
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

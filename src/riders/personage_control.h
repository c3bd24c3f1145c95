// The root of every rider. Connects the parts of the figure, and moves it onto the bike and off
// again.
//
//   rider.Stoped.Add(this, &CameraAlongRagDoll::RiderStopped);
//   rider.Die(speed);                  // the rider leaves the bike; cameras follow rider.Root()
//
// A crash only throws off the first child, which is the body. Everything else stays on the bike
// until the next rider replaces this one.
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

/// What a hand can hold in a fight. Hidden at other times.
struct FightHandProps {
  engine::Ref<engine::SceneObject> BoxHand;     // a boxing glove
  engine::Ref<engine::SceneObject> BitaObject;  // a bat
};

class PersonageControl : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<PersonageIKVisualizer> PersonageIK;
  engine::Ref<game::Ragdoll> Ragdoll;
  engine::Ref<game::IKStateOptimizer> IKStateOptimizer;
  engine::Ref<game::Jacket> Jacket;
  FightHandProps LeftHandFightProps, RightHandFightProps;
  engine::Ref<DamageEffectView> DamageEffect;
  engine::Ref<engine::SceneObject> AngryEffect;  // shown while a rival is about to strike

  void Constructor(StaticDataService& staticData);

  /// Seats the rider on the bike at once. Without `carControl`, the rider only sits there, as in
  /// the garage.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat,
                      engine::Ref<game::CarControl> carControl);
  /// Returns the rider's bike, or none in the garage.
  engine::Ref<game::CarControl> CarControl() const { return _carControl; }
  engine::Event<engine::Ref<game::CarControl>> PersonageSpawned;

  /// Lets the right hand turn the throttle during the duel at the start. `accelerate` reports true
  /// while the revs rise.
  void InitDragRace(engine::Event<bool>& accelerate);

  /// Hides the boxing gloves and bats.
  void EmptyHands();
  /// Throws the rider off the bike, forward and a little up. `power` is the speed of the bike, m/s.
  void Die(float power);
  bool IsDead() const { return _isDead; }
  /// Returns the hip, which cameras follow after a crash.
  engine::Ref<engine::SceneObject> Root() const;
  /// Reported once after each crash, when the rider lies still. If the fall takes too long,
  /// reported before its end.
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

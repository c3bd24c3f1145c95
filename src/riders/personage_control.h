// The root of every rider figure: holds its parts together, from taking a seat to being thrown off.
//
//   rider.Stoped.Add(this, &CameraAlongRagDoll::RiderStopped);
//   rider.Die(speed);                  // he leaves the bike; cameras follow rider.Root()
//
// Only its first child, the body, is thrown. What stays under the bike is empty and goes with the
// next rider.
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

/// What a hand can hold in a fight; both are switched off in between.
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
  engine::Ref<engine::SceneObject> AngryEffect;  // over a rival who is about to strike

  void Constructor(StaticDataService& staticData);

  /// Takes a seat at once. Without a bike that rides (in the garage) he only sits there.
  void PutBikerToMoto(engine::Ref<MotoBikerSitPosition> seat,
                      engine::Ref<game::CarControl> carControl);
  /// The bike he sits on; none in the garage.
  engine::Ref<game::CarControl> CarControl() const { return _carControl; }
  engine::Event<engine::Ref<game::CarControl>> PersonageSpawned;

  /// While the start duel runs, his right hand follows the throttle: true as it rises.
  void InitDragRace(engine::Event<bool>& accelerate);

  /// No glove, no bat.
  void EmptyHands();
  /// Throws him off, ahead and a little up. `power` is the bike's speed in m/s.
  void Die(float power);
  bool IsDead() const { return _isDead; }
  /// The hip: what cameras follow while he flies.
  engine::Ref<engine::SceneObject> Root() const;
  /// Once after each throw, when he has come to rest or flown long enough.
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

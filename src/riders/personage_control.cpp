#include "riders/personage_control.h"

#include "bike/car_control.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "riders/ik_state_optimizer.h"
#include "riders/jacket.h"
#include "riders/personage_ik_visualizer.h"
#include "riders/ragdoll.h"

namespace game {

using namespace engine;

namespace {

constexpr Vector3 ThrowDirection{0, 0.13f, 1};
// For this many seconds after the throw, the rider never counts as lying still, because the body is
// only just gaining speed.
constexpr float TimeToGainSpeed = 0.05f;
// Even after a short fall, the camera stays with the rider for this many seconds.
constexpr float ShortestFlight = 1.1f;
// After this many seconds the race goes on, even if the rider is still falling.
constexpr float LongestFlight = 1.5f;
// Square of the speed below which the rider counts as lying still, m²/s².
constexpr float StoppedSpeedSquared = 10;

}  // namespace

void PersonageControl::Constructor(StaticDataService& staticData) {
  _staticData = &staticData;
}

void PersonageControl::PutBikerToMoto(Ref<MotoBikerSitPosition> seat,
                                      Ref<game::CarControl> carControl) {
  _carControl = carControl;
  PersonageIK->PutBikerToMoto(seat, carControl);
  if (carControl && Ragdoll) Ragdoll->Init(carControl);
  PersonageSpawned(carControl);
}

void PersonageControl::InitDragRace(Event<bool>& accelerate) {
  accelerate.Add(PersonageIK.Get(), &PersonageIKVisualizer::DragRaceAccelerate);
}

Ref<SceneObject> PersonageControl::Root() const {
  const Ref<RigidBody> hip = Ragdoll ? Ragdoll->RootHip() : nullptr;
  return hip ? Ref<SceneObject>(hip->object) : nullptr;
}

// --- thrown off

void PersonageControl::EmptyHands() {
  for (const FightHandProps& hand : {LeftHandFightProps, RightHandFightProps})
    for (const Ref<SceneObject>& prop : {hand.BoxHand, hand.BitaObject})
      if (prop) prop->SetActive(false);
}

void PersonageControl::Die(float power) {
  if (!Ragdoll) return;
  _isDead = true;
  PersonageIK->SetEnabled(false);
  if (IKStateOptimizer) IKStateOptimizer->SetEnabled(false);
  if (Jacket) Jacket->DisableJacket();
  EmptyHands();  // otherwise a bat in the hand would hit the rider's own bike
  Ragdoll->Enable();
  Ragdoll->object.SetParent(nullptr);
  Ragdoll->Push(ThrowDirection, power);
  const float flyTime = _staticData->Balance().Gameplay.RagdollFlyTime;
  if (flyTime > 0)
    WaitStop(flyTime);
  else
    WaitStop();
}

Routine PersonageControl::WaitStop(float waitTime) {
  co_await Seconds(TimeToGainSpeed + waitTime);
  Stoped();
}

Routine PersonageControl::WaitStop() {
  co_await Seconds(TimeToGainSpeed);
  const double latest = Time::Now() + LongestFlight;
  co_await Seconds(ShortestFlight);
  co_await Until([this, latest] {
    const Ref<RigidBody> hip = Ragdoll ? Ragdoll->RootHip() : nullptr;
    return !hip || Time::Now() >= latest ||
           glm::dot(hip->velocity, hip->velocity) <= StoppedSpeedSquared;
  });
  Stoped();
}

void PersonageControl::OnDestroyed() {
  if (Ragdoll) Ragdoll->object.Destroy();
}

}  // namespace game

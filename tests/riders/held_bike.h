// Holds a bike in the air while its rider moves as in a race. For tests that only check the rider.
#pragma once
#include "bike/steer_target_setter.h"
#include "riders/body.h"
#include "riders/rig_transforms.h"
#include "stage.h"

namespace game {

// The constructor builds a bike, seats a rider and freezes the body, so the set speed moves
// nothing. Tests then turn the bars or shift the steering target, let the stage run, and measure
// how far hands and feet are from their points on the bike.
class HeldBike {
 public:
  HeldBike(Stage& stage, const Family& family, engine::Vector3 place)
      : bike(stage.MakeBike(family, place)),
        control(bike.Get<CarControl>()),
        seat(bike.GetInChildren<MotoBikerSitPosition>()),
        _steering(bike.Find("Model/Steering")),
        _straight(_steering->transform.LocalRotation()) {
    rider = stage.Seat(bike);
    control->SetEnabled(false);
    control->speed = 30;
    bike.Get<engine::RigidBody>()->constraints = engine::FreezeAll;
  }

  // The angle counts from the straight position, so calls do not add up: 20 and then -10 leaves
  // the bars at -10 degrees.
  void TurnBars(float degrees) {
    _steering->transform.SetLocalRotation(_straight * engine::AngleAxis(degrees, engine::Up));
  }
  void SteerTo(float way) {
    auto target = bike.Get<SteerTargetSetter>();
    const float x = bike.transform.Position().x;
    // The range is centred on the bike, so targets up to 10 m to either side fit wherever it is
    // held. At x 50, a `way` of -3 gives 40 to 60 and a target of 47.
    target->clamp = {x - 10, x + 10};
    target->Set(x + way);
  }

  const engine::Transform& Bone(std::string_view name) const {
    // The name must exist in the rider's tree, because the result is used without a null check.
    return Find(rider->object, name)->transform;
  }
  /// Returns how far the hand is from its handlebar, m.
  float HandOff(bool isLeft) const {
    // This point is in the hand bone's own space, so it turns with the hand; x is mirrored for the
    // left one.
    const engine::Vector3 fist = engine::Vector3(isLeft ? -0.015f : 0.015f, -0.065f, 0.01f) / 0.93f;
    const auto& grip = isLeft ? seat->Points.LeftArm : seat->Points.RightArm;
    return engine::Distance(Bone(isLeft ? "HandLeft" : "HandRight").PointToWorld(fist),
                            grip->transform.Position());
  }
  float FootOff(bool isLeft) const {
    const auto& peg = isLeft ? seat->Points.LeftLeg : seat->Points.RightLeg;
    return engine::Distance(Bone(isLeft ? "FootLeft" : "FootRight").Position(),
                            peg->transform.Position());
  }
  bool IsHandFree(bool isLeft) const {
    return (isLeft ? seat->leftArmFree : seat->rightArmFree) > 0;
  }
  bool IsFootFree(bool isLeft) const {
    return (isLeft ? seat->leftLegFree : seat->rightLegFree) > 0;
  }

  engine::SceneObject& bike;
  engine::Ref<CarControl> control;
  engine::Ref<MotoBikerSitPosition> seat;
  engine::Ref<PersonageControl> rider;

 private:
  // Searches depth first, starting with the object itself, and returns the first exact match or
  // null.
  static const engine::SceneObject* Find(const engine::SceneObject& object, std::string_view name) {
    if (object.name == name) return &object;
    for (const engine::SceneObject* child : object.Children())
      if (const engine::SceneObject* found = Find(*child, name)) return found;
    return nullptr;
  }

  // Must stay declared before `_straight`, which is initialized from it.
  engine::Ref<engine::SceneObject> _steering;
  engine::Quaternion _straight;
};

}  // namespace game

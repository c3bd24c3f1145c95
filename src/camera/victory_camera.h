// Shows the winner from low ahead. Behind the winner are the sun, the finish, the crowd and the
// next rival. The camera stands to the side, so that the word on the finish is visible beside the
// rider. It moves to the front as the bike rolls on.
#pragma once
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace engine {
class RigidBody;
}

namespace game {

class VictoryCamera : public engine::Component,
                      public ICameraViewCalculator,
                      public IFixedUpdateCalculator {
 public:
  // --- set by the template; m and degrees
  float ahead = 6.5f, above = 0.7f;
  // x between which the camera stays; the rails of a pier are just outside.
  float mostLeft = -12, mostRight = 4;
  float word = -4;  // x of the middle of the word on the finish
  // Angles at the camera between the rider and the word, or between the rider and the next rival:
  float toWord = 10.1f;         // degrees if the word is on the side of the rider's raised arm
  float toWordPastHisLeft = 9;  // degrees if the word is on the rider's other side
  float toSecond = 9.6f;
  // Angles from the middle of the screen:
  float besideMiddle = 3.6f;  // angle to the rider
  float sunBesideMiddle = 2;  // angle to the sun, which is on the other side
  float raised = 4;
  float fieldOfView = 39;  // narrow, so that sun and finish look large
  float roll = 2;          // degrees, against the lean of the bike

  /// Returns the position for a rival who is `behind` m behind the winner, relative to the winner.
  /// At this position the rival is visible beside the winner.
  engine::Vector3 PlaceOfSecond(float behind) const;

  void Follow(engine::Ref<engine::SceneObject> bike) override;
  void FixedCalculate() override;

 private:
  /// Least distance from the finish for which the camera's place is calculated, m. With a shorter
  /// distance the camera would leave the road.
  static constexpr float Typical = 25;
  /// Returns how far the camera is to the right of the rider, m. `x` is the rider's position, and
  /// `way` is the distance from the finish.
  float Aside(float x, float way) const;
  float FittedFieldOfView() const;

  engine::Ref<engine::RigidBody> _bike;
  float _gate = 0;  // z of the finish, m
  float _side = 1;  // side of the rider on which the camera is; 1 is right, -1 left
  bool _isNew = false;
};

}  // namespace game

// Shows the winner from the front, low above the road. Behind the winner are the sun, the finish,
// the crowd and the next rival. At first the camera is to the side, so that players can read the
// word "FINISH" beside the rider. As the bike rolls on, the camera moves to the front.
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
  // --- set by the template; in metres and degrees
  float ahead = 6.1f, above = 0.5f;  // so low that the raised fist is above the gate
  // Least and greatest x of the camera. Farther out, the rails of a pier would be in its way.
  float mostLeft = -12, mostRight = 4;
  float word = -4;  // x of the middle of the word "FINISH" over the road, m
  // Angles from the rider to other things, as seen from the camera, in degrees:
  float toWord = 10.1f;             // angle to "FINISH" beside the rider's right arm
  float toWordPastHisLeft = 10.6f;  // angle to "FINISH" beside the rider's left arm
  float toSecond = 11.2f;           // angle from the rider to the next rival, degrees
  float besideMiddle = 3.6f;        // angle from the rider to the middle of the screen, degrees
  // Other angles, in degrees:
  float sunBesideMiddle = 2;  // degrees from the screen's middle to the sun, away from the rider
  float raised = 4;           // how far the camera looks up, degrees
  float fieldOfView = 39;     // field of view, degrees; small, so that sun and finish look large
  float roll = 2;             // how far the camera tilts against the lean of the bike, degrees

  /// Returns where to put the next rival, so that the camera shows both riders side by side. The
  /// place is measured from the winner, and is `behind` metres back.
  engine::Vector3 PlaceOfSecond(float behind) const;

  void Follow(engine::Ref<engine::SceneObject> bike) override;
  void FixedCalculate() override;

 private:
  /// Right after the finish, the camera is placed as if the bike were already this many metres past
  /// it. Closer to the finish, the word "FINISH" could only be seen from beside the road.
  static constexpr float LeastPastFinish = 25;
  /// Returns how far to the right of the rider the camera is, m. The rider is at `x`, and
  /// `pastFinish` metres past the finish.
  float Aside(float x, float pastFinish) const;

  engine::Ref<engine::RigidBody> _bike;
  float _gate = 0;  // z of the finish, m
  float _side = 1;  // 1 if the camera is to the right of the rider, -1 if it is to the left
};

}  // namespace game

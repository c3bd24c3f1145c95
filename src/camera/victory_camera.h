// He has won: for a moment he is seen from ahead, near and low, with the sun, the gate, the crowd
// and the paper rain behind him, and beside him whoever comes second. The eye stands so far to the
// side that the gate's word is read beside him, whichever lane he has taken; as he rolls away from
// the gate it goes round to his front.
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
  float mostLeft = -12, mostRight = 4;  // x: a pier has its rails right beside the lanes
  float word = -4;                      // x of its middle
  // As the eye sees them, from him:
  float toWord = 10.1f;         // past his raised arm
  float toWordPastHisLeft = 9;  // there is none
  float toSecond = 9.6f;
  // In the picture:
  float besideMiddle = 3.6f;  // he
  float sunBesideMiddle = 2;  // on the other side
  float raised = 4;
  float fieldOfView = 39;  // a long lens: sun and gate are large
  float roll = 2;          // away from his lean

  /// Where one rides who is so far behind the winner, and seen beside him; from the winner.
  engine::Vector3 PlaceOfSecond(float behind) const;

  void Follow(engine::Ref<engine::SceneObject> bike) override;
  void FixedCalculate() override;

 private:
  /// m behind the gate: nearer to it the eye would have to leave the road.
  static constexpr float Typical = 25;
  /// Where the eye stands, m to his left, if he is there and has come so far from the gate.
  float Aside(float x, float way) const;
  float FittedFieldOfView() const;

  engine::Ref<engine::RigidBody> _bike;
  float _gate = 0;  // z
  float _side = 1;  // of him, on which the eye stands: 1 is the right of the road
  bool _isNew = false;
};

}  // namespace game

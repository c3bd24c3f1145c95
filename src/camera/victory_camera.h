// He has won: for a moment he is seen from ahead, near and low, with the gate, the crowd and the
// paper rain behind him. Whichever lane he has taken, the eye stands where the gate's word is read
// beside him.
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
  float ahead = 4.1f, above = 0.6f;
  float aside = 0.9f;          // to the left: there the crowd is behind him, too
  float asideByLane = 0.125f;  // more to the right for each metre that he is right of the word
  float word = -4;             // x of its middle
  float seenFromTheRight = 3;  // m right of the word, if there is still road for the eye
  float mostRight = 4;         // x
  float lookHeight = 1.35f;
  float fieldOfView = 55;
  float roll = 6;  // away from his lean

  void Follow(engine::Ref<engine::SceneObject> bike) override;
  void FixedCalculate() override;

 private:
  engine::Ref<engine::RigidBody> _bike;
  float _aside = 0;  // of the bike
  bool _isNew = false;
};

}  // namespace game

// Looks whether a bridge or a tunnel comes between the chase camera and the bike, so that the
// camera can stoop in time: after a jump it flies as high as roofs hang.
#pragma once
#include "engine/physics/layers.h"
#include "engine/scene/scene.h"
#include "road/layers.h"

namespace engine {
class Physics;
}

namespace game {

class CameraIntersect : public engine::Component {
 public:
  // --- set by the template
  /// Only what hangs over the road. With road or traffic in it the camera would sink behind every
  /// truck; with nothing in it nobody looks.
  engine::LayerMask obstacleLayer = engine::LayerBit(Layer::Ceilings);
  float upOffset = 2;                       // m above the camera that have to be free
  float clearance = 0.6f;                   // m that stay free in any case
  float lookAhead = 45;                     // m; what hangs there as high as the camera
  float hitYPositionDeadZone = 1.5f;        // m above the bike: what is lower is no ceiling
  float isObstacleAboveCheckDistance = 10;  // m ahead

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// Something hides the bike from above.
  bool Check(engine::Vector3 bike) const;
  /// How high a camera may be there at most, m; infinite under the sky.
  float MostHeight(engine::Vector3 bike, engine::Vector3 camera) const;
  /// There is no room to rise.
  bool IsObstacleAbove(engine::Vector3 bike) const;

 private:
  engine::Physics* _physics = nullptr;
};

}  // namespace game

// Finds bridges and tunnels between the race camera and the bike, so that the camera can move lower
// in time. After a jump the camera can be as high as a bridge.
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
  /// Layers of the objects over the road. Don't add the road or the traffic, or the camera would
  /// sink behind every truck.
  engine::LayerMask obstacleLayer = engine::LayerBit(Layer::Ceilings);
  float upOffset = 2;                       // m above the camera that must be free
  float clearance = 0.6f;                   // m above and below the camera that are always free
  float lookAhead = 45;                     // m ahead of the camera
  float hitYPositionDeadZone = 1.5f;        // m above the bike; lower objects are ignored
  float isObstacleAboveCheckDistance = 10;  // m ahead that are searched for a ceiling

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// True if a ceiling hides the bike, or will hide it soon.
  bool Check(engine::Vector3 bike) const;
  /// Returns the greatest height of the camera at this place, m. Infinite if there is no ceiling.
  float MostHeight(engine::Vector3 bike, engine::Vector3 camera) const;
  /// True if a ceiling keeps the camera from rising.
  bool IsObstacleAbove(engine::Vector3 bike) const;

 private:
  engine::Physics* _physics = nullptr;
};

}  // namespace game

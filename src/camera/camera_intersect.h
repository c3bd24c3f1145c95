// Finds bridges and tunnels between the race camera and the bike, so that the camera can go lower
// in time. After a jump it is as high as they are.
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
  /// Things over the road. Don't add road or traffic, or the camera would sink behind every truck.
  engine::LayerMask obstacleLayer = engine::LayerBit(Layer::Ceilings);
  float upOffset = 2;                       // m above the camera that must be free
  float clearance = 0.6f;                   // m above and below the camera that are always free
  float lookAhead = 45;                     // m ahead of the camera
  float hitYPositionDeadZone = 1.5f;        // m above the bike; lower things are ignored
  float isObstacleAboveCheckDistance = 10;  // m ahead

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// True if a ceiling hides the bike or will soon.
  bool Check(engine::Vector3 bike) const;
  /// Greatest height of the camera at this place, m. Infinite without a ceiling.
  float MostHeight(engine::Vector3 bike, engine::Vector3 camera) const;
  /// True if a ceiling keeps the camera from rising.
  bool IsObstacleAbove(engine::Vector3 bike) const;

 private:
  engine::Physics* _physics = nullptr;
};

}  // namespace game

// Finds bridges and tunnels ahead that would hide the bike from the race camera. The camera then
// moves lower. This is needed after a jump, for example, when the camera is as high as a bridge.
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
  /// Layers of the things above the road. Don't add the road or the traffic, because the camera
  /// would then sink behind every truck.
  engine::LayerMask obstacleLayer = engine::LayerBit(Layer::Ceilings);
  float upOffset = 2;      // room that the camera needs above itself, m
  float clearance = 0.6f;  // distance that the camera always keeps from a ceiling, m
  float lookAhead = 45;    // the camera moves lower if a ceiling is less than this far ahead, m
  float hitYPositionDeadZone = 1.5f;  // ignores things less than this many metres above the bike
  // The camera rises again only if there is no ceiling within this many metres ahead.
  float isObstacleAboveCheckDistance = 10;

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// True if a bridge or tunnel hides the bike, or soon will.
  bool Check(engine::Vector3 bike) const;
  /// Returns how high the camera can be at this place, m. Infinite if there is no ceiling.
  float MostHeight(engine::Vector3 bike, engine::Vector3 camera) const;
  /// True if there is a ceiling above, so that the camera must not rise.
  bool IsObstacleAbove(engine::Vector3 bike) const;

 private:
  engine::Physics* _physics = nullptr;
};

}  // namespace game

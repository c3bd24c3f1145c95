// Keeps rivals from riding through each other. Rivals do not collide with each other, because at
// high speed a collision would throw both into the air. Instead, each rival moves aside by half of
// the missing distance.
#pragma once
#include <optional>

#include "bike/car_control.h"
#include "engine/scene/scene.h"
#include "rivals/rival_mind.h"

namespace game {

class Race;

class RivalSpacing : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarControl> control;
  engine::Ref<RivalMind> mind;
  // Distances in m.
  float room = 1.3f;  // m to the side of another rival
  // m to the side of the player, who does not make room; near enough for a push.
  float besidePlayer = 0.8f;
  // m to the side of the player while the rival is behind; keeps the player in view.
  float behindPlayer = 1.6f;
  float nearby = 9;        // m along the road at which the rival begins to make room
  float beside = 3;        // m along the road at which the rival has made room
  float lookAhead = 0.5f;  // s; fast rivals begin to make room earlier
  float mostAside = 1.5f;

  void Constructor(Race& race) { _race = &race; }

  /// Keeps the rival away from the winner after the race, so that the rival does not hide the
  /// winner from the camera.
  void PassAtADistance();
  /// Keeps the rival at this distance from the winner, m, so that the camera shows both. Can be
  /// called again with another distance. Does nothing if the winner is slow.
  void RideAlong(engine::Vector3 fromWinner);

 protected:
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  void KeepPlace(const engine::RigidBody& winner);
  /// Returns how far to move aside for the other bike, m. Also adds the other bike to the rival's
  /// neighbours.
  float WayFor(const CarControl& other, float room);

  Race* _race = nullptr;
  bool _isRaceOver = false;
  std::optional<engine::Vector3> _fromWinner;
  float _side = 0;  // side on which the rival passes the winner: -1 or 1
};

}  // namespace game

// Puts a bike back on the road after a crash: at a place on its recorded path where it was safely
// on the ground, some way before the crash.
#pragma once
#include <optional>

#include "bike/level_player_path_recorder.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {

class RespawnAfterFall;

class MotoRespawn : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  engine::Ref<LevelPlayerPathRecorder> recorder;
  engine::Ref<RespawnAfterFall> respawnAfterFall;

  void Constructor(engine::Physics& physics) { _physics = &physics; }

  /// Moves the bike back and returns its new position. If the path has no safe place, returns none
  /// and does not move the bike.
  std::optional<engine::Vector3> TrySpawn();

 private:
  size_t StartIndex() const;
  bool IsGroundedFrom(size_t index) const;
  engine::Vector3 PlatformStart(engine::Vector3 point) const;
  size_t NearestPoint(float z) const;

  engine::Physics* _physics = nullptr;
};

}  // namespace game

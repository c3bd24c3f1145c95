// Finds the place where a crashed bike goes on, and puts it there: on its own line, some way back,
// where the road carried it for a while.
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

  /// None: the line is too short, or nowhere solid. Then the bike stays where it is.
  std::optional<engine::Vector3> TrySpawn();

 private:
  size_t StartIndex() const;
  bool IsGroundedFrom(size_t index) const;
  engine::Vector3 PlatformStart(engine::Vector3 point) const;
  size_t NearestPoint(float z) const;

  engine::Physics* _physics = nullptr;
};

}  // namespace game

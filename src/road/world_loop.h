// A road that is a ring: nobody ever rides so far out that bikes tremble. When the player is well
// into the next round, the world moves back by one round. The road looks the same there and stays;
// whatever stands or rides on it moves, and in the picture nothing is seen of it.
//
// Whoever remembers a place along the road from frame to frame listens to Moved.
#pragma once
#include "engine/container/container.h"
#include "engine/scene/scene.h"
#include "road/road_layout.h"

namespace game {

class GameFactory;
class Race;

class WorldLoop final : public engine::IInitializable {
 public:
  WorldLoop(engine::World& world, Race& race) : _world(world), _race(race) {}

  /// m that the world has been moved back in this race: a z and this are the way along the road.
  float StartOffsetValue = 0;
  /// By so many metres, just now.
  engine::Event<float> Moved;

  void Loop(float currentOffset);
  void Initialize() override;

 private:
  /// What stands at z 0 is a folder, or part of the road; what hangs below it may lie on the road.
  void MoveBack(engine::SceneObject& object, engine::Vector3 way);

  engine::World& _world;
  Race& _race;
};

/// Watches the player on such a road.
class EndlessLoop : public engine::Component {
 public:
  // Set by the template.
  std::shared_ptr<const RoadLayout> road;

  void Constructor(WorldLoop& loop, Race& race);

 protected:
  void OnPhysicsStep() override;

 private:
  WorldLoop* _loop = nullptr;
  Race* _race = nullptr;
  bool _isPlayerDown = false;
};

}  // namespace game

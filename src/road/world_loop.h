// Moves the world back by one lap on a ring road. Far from the origin, numbers become inexact and
// bikes would tremble. The road looks the same one lap earlier, so the player sees no change.
//
// If your code keeps a position on the road from frame to frame, it must listen to Moved.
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

  /// Distance that the world has moved back in this race, m. Add this to z to get the distance
  /// along the road.
  float StartOffsetValue = 0;
  /// Reports by how many metres the world has just moved back.
  engine::Event<float> Moved;

  void Loop(float currentOffset);
  void Initialize() override;

 private:
  /// Moves an object and its children. An object at z = 0 stays there, and only its children move,
  /// because such an object only holds others together or is a part of the road.
  void MoveBack(engine::SceneObject& object, engine::Vector3 shift);

  engine::World& _world;
  Race& _race;
};

/// Moves the world back when the player has begun a new lap on a ring road.
class EndlessLoop : public engine::Component {
 public:
  // Set by the template that builds this object.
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

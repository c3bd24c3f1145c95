// Stones that fall from the rocks over a road and roll toward the player, all in one lane.
#pragma once
#include "engine/async/routine.h"
#include "engine/physics/physics.h"
#include "road/road_hazards.h"
#include "road/road_plan.h"

namespace game {

class GameFactory;
class Race;

class StoneObstacle : public RoadHazard {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  float radius = 1;    // m
  float maxSpeed = 9;  // m/s

  void Constructor(RoadHazards& hazards, Race& race);

  std::optional<RoadHazards::Blocked> WhereBlocked() const override;
  void MakeWay(float from, float to) override;

 protected:
  void OnPhysicsStep() override;

 private:
  Race* _race = nullptr;
  float _laneX = 0;  // x where the stone appeared; the stone keeps this x
};

/// Drops a stone every few seconds while the player comes near.
class StoneSpawner : public engine::Component {
 public:
  StonePlan plan;
  // Stones start to fall when the player is this close, m.
  float distanceToActivate = 650;

  void Constructor(GameFactory& factory, Race& race) {
    _factory = &factory;
    _race = &race;
  }

 protected:
  void OnStart() override;

 private:
  engine::Routine Spawn();

  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
};

}  // namespace game

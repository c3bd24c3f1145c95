// Some levels lead over a bridge. Whoever falls off it is put back on the road at once, without a
// crash.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "road/level_road_service.h"

namespace game {

class ILevelDescriptionService;
class MotoRevive;
class Race;

class RespawnAfterFall : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  engine::Ref<MotoRevive> revive;

  void Constructor(ILevelDescriptionService& levels, Race& race, ILevelRoadService& road);

 protected:
  /// Without a bridge in the level it switches itself off.
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsBelowRoad() const;

  ILevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  ILevelRoadService* _road = nullptr;
  engine::Vector2 _bridge{0, 0};  // z from and to
  float _timeBelow = 0;           // s
};

}  // namespace game

// Some levels lead over a bridge, or over broken planks. Whoever falls there is put back on the
// road at once, without a crash: where the stretch begins, so that he has a run-up.
#pragma once
#include <cmath>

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

  /// Nobody is put back beyond this place, z.
  float LastPlace() const { return _isFalling ? _bridge.x : INFINITY; }

 protected:
  /// Without a bridge in the level it switches itself off.
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsBelowRoad() const;
  void PutBack();

  ILevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  ILevelRoadService* _road = nullptr;
  engine::Vector2 _bridge{0, 0};  // z from and to
  float _timeBelow = 0;           // s
  bool _isFalling = false;
};

}  // namespace game

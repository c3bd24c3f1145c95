// Some levels lead over a bridge. Whoever falls off it is put back on the road at once, without a
// crash.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"
#include "road/level_road_service.h"

namespace core {
class ILevelDescriptionService;
class IPersistenceProgressService;
}  // namespace core

namespace bike {

class MotoRevive;

class RespawnAfterFall : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::RigidBody> body;
  engine::Ref<MotoRevive> revive;

  void Constructor(core::ILevelDescriptionService& levels,
                   core::IPersistenceProgressService& progress, world::ILevelRoadService& road);

 protected:
  /// Without a bridge in the level it switches itself off.
  void OnStart() override;
  void OnUpdate() override;

 private:
  bool IsBelowRoad() const;

  core::ILevelDescriptionService* _levels = nullptr;
  core::IPersistenceProgressService* _progress = nullptr;
  world::ILevelRoadService* _road = nullptr;
  engine::Vector2 _bridge{0, 0};  // z from and to
  float _timeBelow = 0;           // s
};

}  // namespace bike

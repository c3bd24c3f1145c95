// How a crash is seen: asked once a frame, it tells how near the camera is to the next thing, and
// what of rider and bike is in the picture. It needs nobody who draws.
#pragma once
#include <algorithm>

#include "bike/moto_death.h"
#include "engine/render/graphics.h"
#include "engine/render/near_surface.h"
#include "race/race.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/ragdoll.h"

namespace game {

/// Where a place is drawn, from -1 (left, bottom) to 1. None behind the eye.
inline std::optional<engine::Vector2> Seen(const engine::View& view, engine::Vector3 place,
                                           float widthToHeight = 9 / 16.f) {
  engine::Vector3 way = place - view.eye.position;
  const float bent = engine::Clamp(way.z - engine::BendFrom, 0, engine::BendLength);
  way.x -= view.roadBend * bent * bent;
  const engine::Vector4 at =
      view.Projection(widthToHeight) * engine::Vector4(glm::conjugate(view.eye.rotation) * way, 1);
  if (at.w <= 0) return {};
  return engine::Vector2(at) / at.w;
}

class CrashWatch {
 public:
  struct Look {
    float nearest = INFINITY;  // m to the next surface; 0 inside a thing
    bool isBikeSeen = false, isRiderSeen = false;
    float riderShare = 0;                           // of the picture's height
    bool hasRoadBehind = false;                     // and no empty sky
    engine::Vector3 rider{0, 0, 0}, bike{0, 0, 0};  // m from the eye
  };

  explicit CrashWatch(engine::World& world) : _world(world) {}

  Look Now(const Race& race) const {
    using namespace engine;
    Look look;
    const Ref<Camera> camera = _world.Services()->Get<Graphics>().MainCamera();
    const Ref<SceneObject> bike = race.player;
    if (!camera || !bike) return look;
    const View view = camera->GetView();
    constexpr float Reach = 1;  // m; farther things are of no interest
    look.nearest = FindNearSurface(_world, view.eye.position, Reach).distance;
    const auto isIn = [&](Vector3 place) {
      const auto at = Seen(view, place);
      return at && std::abs(at->x) < 1 && std::abs(at->y) < 1;
    };
    look.isBikeSeen = isIn(bike->transform.Position() + Up * 0.5f);
    const auto rider = bike->Get<PersonageOnGameMotoSpawner>()->Personage();
    if (!rider || !rider->Root()) return look;
    const Vector3 hip = rider->Root()->transform.Position();
    look.isRiderSeen = isIn(hip);
    look.rider = hip - view.eye.position;
    look.bike = bike->transform.Position() - view.eye.position;
    float low = INFINITY, high = -INFINITY;
    for (const RagdollBone& bone : rider->Ragdoll->ragDollBones) {
      const Bounds limb = bone.collider->WorldBounds();
      for (const float y : {limb.min.y, limb.max.y})
        for (const float z : {limb.min.z, limb.max.z})
          if (const auto at = Seen(view, {limb.Center().x, y, z})) {
            low = std::min(low, at->y);
            high = std::max(high, at->y);
          }
    }
    look.riderShare = std::max(0.f, (high - low) / 2);
    const Vector3 way = Normalized(hip - view.eye.position);
    constexpr float Flat = -0.03f;  // so flat the ground behind him is lost in the haze
    look.hasRoadBehind = way.y < Flat;
    return look;
  }

 private:
  engine::World& _world;
};

}  // namespace game

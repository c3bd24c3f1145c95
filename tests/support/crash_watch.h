// How a crash is seen: asked once a frame, it tells how near the camera is to the next thing, and
// what of rider and bike is in the picture. It needs nobody who draws.
#pragma once
#include <algorithm>

#include "bike/moto_death.h"
#include "content/game_factory.h"
#include "engine/render/graphics.h"
#include "engine/render/scene_renderer.h"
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

  Look Now(IGameFactory& factory) const {
    using namespace engine;
    Look look;
    const Ref<Camera> camera = _world.Services()->Get<Graphics>().MainCamera();
    const Ref<SceneObject> bike = factory.Player;
    if (!camera || !bike) return look;
    const View view = camera->GetView();
    look.nearest = Nearest(view);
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
  /// Of everything that would be drawn.
  float Nearest(const engine::View& view) const {
    using namespace engine;
    constexpr float Reach = 1;  // m; farther things are of no interest
    float nearest = INFINITY;
    const Vector3 eye = view.eye.position;
    for (const auto& thing : _world.FindAll<SceneRenderer>()) {
      Shot shot;
      shot.view = view;
      thing->Gather(shot);
      for (const DrawnMesh& mesh : shot.meshes) {
        if (!mesh.mesh || (mesh.material && mesh.material->kind == Material::Kind::Light)) continue;
        const Bounds bounds =
            mesh.reach.IsEmpty() ? mesh.mesh->GetBounds().Moved(mesh.pose) : mesh.reach;
        if (Distance(bounds.ClosestPoint(eye), eye) > Reach) continue;
        const bool isVehicle = mesh.shade == Shade::Cast && mesh.bones.empty();
        const Vector3 inside = Vector3(glm::inverse(mesh.pose) * Vector4(eye, 1));
        if (isVehicle && mesh.mesh->GetBounds().Contains(inside)) return 0;
        nearest = std::min(nearest, NearestFace(mesh, eye));
      }
    }
    return nearest;
  }

  static float NearestFace(const engine::DrawnMesh& thing, engine::Vector3 eye) {
    using namespace engine;
    std::vector<Vector3> places(thing.mesh->vertices.size());
    for (size_t i = 0; i < places.size(); ++i) {
      const Vector4 resting(thing.mesh->vertices[i].position, 1);
      if (thing.bones.empty() || thing.mesh->bones.empty()) {
        places[i] = Vector3(thing.pose * resting);
        continue;
      }
      const VertexBones& carried = thing.mesh->bones[i];
      places[i] = Zero;
      for (int bone = 0; bone < 4; ++bone)
        if (carried.shares[bone] > 0)
          places[i] += Vector3(thing.bones[carried.bones[bone]] * resting) *
                       (float(carried.shares[bone]) / 255);
    }
    float nearest = INFINITY;
    const auto& indices = thing.mesh->indices;
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
      nearest = std::min(nearest, ToTriangle(eye, places[indices[i]], places[indices[i + 1]],
                                             places[indices[i + 2]]));
    return nearest;
  }

  static float ToSegment(engine::Vector3 p, engine::Vector3 a, engine::Vector3 b) {
    const engine::Vector3 way = b - a;
    const float length2 = glm::dot(way, way);
    const float at = length2 > 0 ? engine::Clamp01(glm::dot(p - a, way) / length2) : 0;
    return engine::Distance(p, a + way * at);
  }
  static float ToTriangle(engine::Vector3 p, engine::Vector3 a, engine::Vector3 b,
                          engine::Vector3 c) {
    const engine::Vector3 normal = glm::cross(b - a, c - a);
    const auto isWithin = [&](engine::Vector3 from, engine::Vector3 to) {
      return glm::dot(glm::cross(to - from, p - from), normal) >= 0;
    };
    const float length = engine::Length(normal);
    if (length > 0 && isWithin(a, b) && isWithin(b, c) && isWithin(c, a))
      return std::abs(glm::dot(p - a, normal)) / length;
    return std::min({ToSegment(p, a, b), ToSegment(p, b, c), ToSegment(p, c, a)});
  }

  engine::World& _world;
};

}  // namespace game

// Checks what the player sees of a crash, frame by frame: how close the camera comes to things, and
// how much of rider and bike is on the screen. Works without drawing.
#pragma once
#include <algorithm>
#include <array>

#include "bike/moto_death.h"
#include "engine/render/graphics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/near_surface.h"
#include "race/race.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/ragdoll.h"

namespace game {

constexpr float UsualShape = 9 / 16.f;  // width of the usual screen, divided by its height

/// Returns where a place is on the screen, from -1 (left, bottom) to 1 (right, top). Returns none
/// if the place is behind the camera.
inline std::optional<engine::Vector2> Seen(const engine::View& view, engine::Vector3 place,
                                           float widthToHeight = UsualShape) {
  engine::Vector3 way = place - view.eye.position;
  const float bent = engine::Clamp(way.z - engine::BendFrom, 0, engine::BendLength);
  way.x -= view.roadBend * bent * bent;
  const engine::Vector4 at =
      view.Projection(widthToHeight) * engine::Vector4(glm::conjugate(view.eye.rotation) * way, 1);
  if (at.w <= 0) return {};
  return engine::Vector2(at) / at.w;
}

/// True if the line from one place to the other goes through the triangle.
inline bool IsCut(engine::Vector3 from, engine::Vector3 to,
                  const std::array<engine::Vector3, 3>& face) {
  const engine::Vector3 way = to - from, one = face[1] - face[0], other = face[2] - face[0];
  const float volume = glm::dot(glm::cross(one, other), -way);
  if (volume == 0) return false;
  const engine::Vector3 start = from - face[0], turn = glm::cross(start, way) / volume;
  const float u = glm::dot(other, turn), v = -glm::dot(one, turn);
  const float along = glm::dot(start, glm::cross(one, other)) / volume;
  return u >= 0 && v >= 0 && u + v <= 1 && along >= 0 && along <= 1;
}

/// True if the line from one place to the other goes through the object.
inline bool IsCut(engine::Vector3 from, engine::Vector3 to, const engine::MeshRenderer& part) {
  const auto& corners = part.mesh->vertices;
  const auto& indices = part.mesh->indices;
  const engine::Matrix4 toPart = glm::inverse(part.transform.WorldMatrix());
  from = engine::Vector3(toPart * engine::Vector4(from, 1));
  to = engine::Vector3(toPart * engine::Vector4(to, 1));
  for (size_t i = 0; i + 2 < indices.size(); i += 3)
    if (IsCut(from, to,
              {corners[indices[i]].position, corners[indices[i + 1]].position,
               corners[indices[i + 2]].position}))
      return true;
  return false;
}

class CrashWatch {
 public:
  struct Look {
    // Distance from the camera to the nearest car, and to the nearest surface of anything else, m.
    float nearestCar = INFINITY, nearest = INFINITY;
    bool isBikeSeen = false, isRiderSeen = false;
    bool isCutOff = false;  // an elbow, a knee or another joint of the rider is outside the picture
    float riderShare = 0;   // height of the rider, as a share of the height of a 9:16 screen
    bool hasRoadBehind = false;                     // false if there is only sky behind the rider
    bool isPierced = false;                         // a part of the bike is inside the rider
    engine::Vector3 rider{0, 0, 0}, bike{0, 0, 0};  // places of rider and bike, m from the camera
  };

  explicit CrashWatch(engine::World& world) : _world(world) {}

  Look Now(const Race& race) const {
    using namespace engine;
    Look look;
    const Ref<Camera> camera = _world.Services()->Get<Graphics>().MainCamera();
    const Ref<SceneObject> bike = race.player;
    if (!camera || !bike) return look;
    const View view = camera->GetView();
    const DrawTarget screen = _world.Services()->Get<Graphics>().Target();
    const float shape = float(screen.width) / float(screen.height);
    constexpr float SearchDistance = 1;  // looks for surfaces this near to the camera, m
    constexpr LayerMask Cars = LayerBit(Layer::Traffic) | LayerBit(Layer::KnockedOutCars);
    const auto nearest = [&](uint32_t layers) {
      return FindNearSurface(_world, view.eye.position, SearchDistance, layers).distance;
    };
    look.nearestCar = nearest(camera->layers & Cars);
    look.nearest = nearest(camera->layers & ~Cars);
    const auto isIn = [&](Vector3 place) {
      const auto at = Seen(view, place, shape);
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
      look.isCutOff |= !isIn(bone.joint->transform.Position());
      const Bounds limb = bone.collider->DrawnBounds();
      for (const float y : {limb.min.y, limb.max.y})
        for (const float z : {limb.min.z, limb.max.z})
          if (const auto at = Seen(view, {limb.Center().x, y, z}, shape)) {
            low = std::min(low, at->y);
            high = std::max(high, at->y);
          }
    }
    look.riderShare = std::max(0.f, (high - low) / 2 * UsualShape / shape);
    look.isPierced = IsPierced(*rider->Ragdoll, *bike);
    const Vector3 way = Normalized(hip - view.eye.position);
    // Up to this height, there is road behind the rider. Above it, there is only haze or sky.
    // Measured from the height of the camera, as a share of the distance.
    constexpr float HighestWithRoad = -0.03f;
    look.hasRoadBehind = way.y < HighestWithRoad;
    return look;
  }

 private:
  /// True if the bike goes through the rider's body. Only checks lines along the middle of limbs,
  /// chest and head.
  static bool IsPierced(const Ragdoll& rider, engine::SceneObject& bike) {
    using namespace engine;
    for (const auto& part : bike.GetAllInChildren<MeshRenderer>()) {
      if (!part->mesh || part->GetInParents<PersonageControl>()) continue;
      for (const RagdollBone& bone : rider.ragDollBones) {
        const Vector3 joint = bone.joint->transform.Position();
        if (IsCut(joint, bone.collider->transform.Position() * 2.f - joint, *part)) return true;
      }
    }
    return false;
  }

  engine::World& _world;
};

}  // namespace game

#include "garage/moto_close_up.h"

#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "garage/moto_preview_service.h"

namespace game {

using engine::Vector2, engine::Vector3;

namespace {

// Limits in the image, from -1 to 1. `Edge`: the bike's ends. `Lowest`: the nearest tyre. The last
// two: the top of the helmet, below or beside the bike's name.
constexpr float Edge = 0.9f, Lowest = -0.97f, BelowName = 0.7f, BesideName = 0.88f;
constexpr float Closest = 24.5f;  // degrees, the smallest vertical field of view
constexpr float Air = 0.06f;      // free space between the bike and a button
constexpr float Pace = 0.35f;     // how fast the view gets wider or narrower, 1/s

/// Projects points like a camera that looks horizontally at the stage.
struct Look {
  Vector3 place, ahead, aside;

  Look(const engine::Transform& eye, Vector3 stage, float hand) : place(eye.Position()) {
    ahead = engine::Normalized({stage.x - place.x, 0, stage.z - place.z});
    aside = glm::cross(engine::Up, ahead) * hand;
  }
  /// Returns the position of the point on a plane one metre in front of the camera.
  Vector2 At(Vector3 point) const {
    point -= place;
    return Vector2{glm::dot(point, aside), point.y} / glm::dot(point, ahead);
  }
};

}  // namespace

/// Stores the bike's outline. For each direction, seen from above, stores the farthest and the
/// highest point.
void MotoCloseUp::Begin(const engine::SceneObject& moto) {
  constexpr size_t Sides = 24;
  _outline.assign(2 * Sides, {0, 0, 0});
  _half = 0;
  const auto away = [](const Vector3& place) { return std::hypot(place.x, place.z); };
  for (const auto& part : moto.GetAllInChildren<engine::MeshRenderer>())
    for (const engine::Vertex& corner : part->mesh->vertices) {
      const Vector3 place =
          moto.transform.PointToLocal(part->transform.PointToWorld(corner.position));
      const float turn = std::atan2(place.x, place.z) / (2 * engine::Pi) + 0.5f;  // 0 to 1
      const size_t side = std::min(static_cast<size_t>(turn * Sides), Sides - 1);
      Vector3 &farthest = _outline[side], &highest = _outline[Sides + side];
      if (away(place) > away(farthest)) farthest = place;
      if (place.y > highest.y) highest = place;
    }
}

void MotoCloseUp::Move(MotoPreviewService& stage, const Picture& picture, float seconds) {
  constexpr float Tyres = 0.75f;  // share of the bike's length where the tyres touch the ground
  if (_outline.empty()) return;
  engine::Camera& eye = *stage.camera;
  const Look look(eye.transform, stage.object.transform.Position(), picture.hand);
  float widest = 0, highest = 0, ground = 0;
  const auto at = [&](Vector3 place) {
    return look.At(stage.motoPosition->transform.PointToWorld(place));
  };
  for (const Vector3& point : _outline) {
    widest = std::max(widest, std::abs(at(point).x));
    highest = std::max(highest, at(point).y);
    ground = std::min(ground, at({point.x * Tyres, 0, point.z * Tyres}).y);
  }
  float wanted = std::tan(Closest / 2 * engine::DegreesToRadians);
  // Widens the view until each point of the bike is left of the button or below it.
  const Vector2 free = picture.button - Vector2(Air / picture.shape, Air);
  for (const Vector3& point : _outline) {
    const Vector2 seen = at(point);
    wanted = std::max(
        wanted, std::min(seen.x / (picture.shape * free.x), (seen.y - ground) / (free.y - Lowest)));
  }
  if (const auto head = stage.RidersHead()) {
    // Metres: `Helmet` above the neck. `Half` is half the helmet's width.
    constexpr float Helmet = 0.25f, Half = 0.14f;
    const Vector2 top = look.At(head->transform.Position() + engine::Up * Helmet);
    const bool isBelowName = top.x / (picture.shape * wanted) - Half < picture.nameEnd;
    wanted = std::max(wanted, (top.y - ground) / ((isBelowName ? BelowName : BesideName) - Lowest));
    highest = std::max(highest, top.y);
  }
  _half = _half > 0 ? engine::MoveTowards(_half, wanted, Pace * seconds) : wanted;
  const float half =
      std::max({_half, widest / picture.shape / Edge, (highest - ground) / (Edge - Lowest)});
  eye.fieldOfView = 2 * engine::RadiansToDegrees * std::atan(half);
  eye.transform.SetRotation(
      engine::LookRotation(look.ahead + engine::Up * (ground - Lowest * half)));
}

}  // namespace game

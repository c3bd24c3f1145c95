#include "garage/moto_close_up.h"

#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "garage/moto_preview_service.h"

namespace game {

using engine::Vector2, engine::Vector3;

namespace {

// Limits that the bike must not cross in the image, from -1 (left or bottom) to 1 (right or top).
constexpr float EdgeLimit = 0.9f;    // how far out the bike may reach; 1 is the edge
constexpr float TyreLimit = -0.97f;  // how low a tyre may be; -1 is the lower edge
constexpr float HelmetLimitBelowName =
    0.7f;  // a helmet may reach this high if the bike's name is above it
constexpr float HelmetLimitBesideName =
    0.88f;  // a helmet may reach this high if the bike's name is beside it

constexpr float SmallestFieldOfView = 24.5f;  // vertical, degrees
// Gap between the bike and a button, as a share of half the image's height.
constexpr float ButtonGap = 0.06f;
constexpr float ZoomRate = 0.35f;  // how fast the view gets wider or narrower, 1/s

/// Projects points like a camera that looks horizontally at the stage.
struct Look {
  Vector3 place, ahead, aside;

  Look(const engine::Transform& eye, Vector3 stage, float hand) : place(eye.Position()) {
    ahead = engine::Normalized({stage.x - place.x, 0, stage.z - place.z});
    aside = glm::cross(engine::Up, ahead) * hand;
  }
  /// Returns where the camera sees the point: how far to the side and how far up, as shares of the
  /// point's distance.
  Vector2 At(Vector3 point) const {
    point -= place;
    return Vector2{glm::dot(point, aside), point.y} / glm::dot(point, ahead);
  }
};

}  // namespace

/// Finds the bike's outline. Divides the space around the bike into directions, like slices of a
/// cake, and stores the farthest and the highest point of each.
void MotoCloseUp::Begin(const engine::SceneObject& moto) {
  constexpr size_t Sides = 24;
  _outline.assign(2 * Sides, {0, 0, 0});
  _halfHeight = 0;
  const auto away = [](const Vector3& place) { return std::hypot(place.x, place.z); };
  for (const auto& part : moto.GetAllInChildren<engine::MeshRenderer>())
    for (const engine::Vertex& corner : part->mesh->vertices) {
      const Vector3 place =
          moto.transform.PointToLocal(part->transform.PointToWorld(corner.position));
      // The direction from the bike's middle to this point, as a share of a full circle.
      const float turn = std::atan2(place.x, place.z) / (2 * engine::Pi) + 0.5f;
      const size_t side = std::min(static_cast<size_t>(turn * Sides), Sides - 1);
      Vector3 &farthest = _outline[side], &highest = _outline[Sides + side];
      if (away(place) > away(farthest)) farthest = place;
      if (place.y > highest.y) highest = place;
    }
}

void MotoCloseUp::Move(MotoPreviewService& stage, const Picture& picture, float seconds) {
  // Where the tyres touch the ground, from 0 (middle of the bike) to 1 (its front or rear end).
  constexpr float TyreContact = 0.75f;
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
    ground = std::min(ground, at({point.x * TyreContact, 0, point.z * TyreContact}).y);
  }
  float wanted = std::tan(SmallestFieldOfView / 2 * engine::DegreesToRadians);
  // Widens the view until each point of the bike is left of the button or below it.
  const Vector2 free = picture.button - Vector2(ButtonGap / picture.shape, ButtonGap);
  for (const Vector3& point : _outline) {
    const Vector2 seen = at(point);
    wanted = std::max(wanted, std::min(seen.x / (picture.shape * free.x),
                                       (seen.y - ground) / (free.y - TyreLimit)));
  }
  if (const auto head = stage.RidersHead()) {
    constexpr float HelmetHeight = 0.25f;     // from the neck to the helmet's top, m
    constexpr float HalfHelmetWidth = 0.14f;  // as a share of half the image's width
    const Vector2 top = look.At(head->transform.Position() + engine::Up * HelmetHeight);
    const bool isBelowName = top.x / (picture.shape * wanted) - HalfHelmetWidth < picture.nameEnd;
    wanted = std::max(
        wanted, (top.y - ground) /
                    ((isBelowName ? HelmetLimitBelowName : HelmetLimitBesideName) - TyreLimit));
    highest = std::max(highest, top.y);
  }
  _halfHeight =
      _halfHeight > 0 ? engine::MoveTowards(_halfHeight, wanted, ZoomRate * seconds) : wanted;
  const float half = std::max({_halfHeight, widest / picture.shape / EdgeLimit,
                               (highest - ground) / (EdgeLimit - TyreLimit)});
  eye.fieldOfView = 2 * engine::RadiansToDegrees * std::atan(half);
  eye.transform.SetRotation(
      engine::LookRotation(look.ahead + engine::Up * (ground - TyreLimit * half)));
}

}  // namespace game

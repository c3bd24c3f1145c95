// Draws the icons of bikes from their models. Each type has an address, for example
// "Icon/Moto/Cross". See garage/moto_icon.h.
#include "templates/install.h"

#include <cstring>

#include "bike/rival_colors.h"
#include "data/static_data_service.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "garage/moto_icon.h"
#include "templates/bike.h"

namespace templates {

using namespace engine;

namespace {

constexpr const char* Address = "Icon/Moto/";
constexpr int IconLayer = 30;
constexpr int Width = 990, Height = 757;  // size of an icon, pixels

void MoveToLayer(SceneObject& object, int layer) {
  object.layer = layer;
  for (SceneObject* child : object.Children()) MoveToLayer(*child, layer);
}

/// Turns the camera to the middle of the model, and zooms until the model fills the picture.
void AimAt(const SceneObject& model, Camera& eye) {
  // Size of the picture compared with the model; leaves a small margin.
  constexpr float MarginFactor = 1.04f;
  constexpr float AspectRatio = static_cast<float>(Width) / Height;
  const Vector3 place = eye.transform.Position();
  std::vector<Vector3> ways;
  for (const auto& part : model.GetAllInChildren<MeshRenderer>())
    for (const Vertex& corner : part->mesh->vertices)
      ways.push_back(part->transform.PointToWorld(corner.position) - place);
  // Aims three times, because each time the camera points more exactly at the middle of the model.
  for (int aims = 0; aims < 3; ++aims) {
    const Quaternion toEye = glm::inverse(eye.transform.Rotation());
    Vector2 low{1e9f, 1e9f}, high = -low;
    for (const Vector3& way : ways) {
      const Vector3 seen = toEye * way;
      const Vector2 at = Vector2{seen.x, seen.y} / seen.z;
      low = glm::min(low, at);
      high = glm::max(high, at);
    }
    const Vector2 half = (high - low) / 2.f, middle = (high + low) / 2.f;
    eye.fieldOfView =
        2 * RadiansToDegrees * std::atan(MarginFactor * std::max(half.y, half.x / AspectRatio));
    eye.transform.SetRotation(
        LookRotation(eye.transform.Rotation() * Vector3{middle.x, middle.y, 1}));
  }
}

void DrawMotoIcon(SceneObject& icon) {
  const auto type =
      TableOf<game::MotoTypeId>().ValueOf(std::string_view(icon.name).substr(strlen(Address)));
  if (!type) throw ContentError("there is no bike for '" + icon.name + "'");
  // Distance between models, m. Several icons may be drawn at the same time.
  constexpr float DistanceBetweenModels = 20;
  constexpr float OutOfSight = -3000;  // height of the models, far away from all other cameras, m
  icon.transform.SetPosition({DistanceBetweenModels * static_cast<float>(*type), OutOfSight, 0});
  SceneObject& bike = icon.Child("Model");
  const auto material =
      DrawBikeModel(bike, LookOf(static_cast<game::MotoTypeId>(*type),
                                 icon.world.Services()->Get<game::StaticDataService>()));
  material->Set(PaintSlot::Rider, game::PlayerColor);
  MoveToLayer(bike, IconLayer);

  constexpr Vector3 Eye{2.6f, 1.05f, 2.9f}, Target{0, 0.52f, 0.07f};
  auto& eye = icon.Child("Eye").Add<Camera>();
  eye.transform.SetLocalPosition(Eye);
  eye.transform.SetLocalRotation(LookRotation(Target - Eye));
  AimAt(bike, eye);
  eye.layers = 1u << IconLayer;
  eye.air = Atmosphere::Showroom();
  eye.image = std::make_shared<DrawnImage>(Width, Height);
  icon.Add<game::MotoIcon>().camera = eye;
}

}  // namespace

void AddMotoIcons(ContentCatalogue& catalogue) {
  for (const auto& [value, name] : TableOf<game::MotoTypeId>().Entries())
    catalogue.Add(Address + std::string(name), DrawMotoIcon);
}

}  // namespace templates

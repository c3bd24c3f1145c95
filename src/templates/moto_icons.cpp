#include "templates/moto_icons.h"

#include "bike/rival_colors.h"
#include "data/static_data_service.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "garage/moto_icon.h"
#include "templates/bike.h"

namespace templates {

using namespace engine;

namespace {

constexpr const char* Address = "Icon/Moto/";
constexpr int IconLayer = 30;
constexpr float OutOfSight = -3000;       // m: no other camera comes near
constexpr int Width = 990, Height = 757;  // pixels

void MoveToLayer(SceneObject& object, int layer) {
  object.layer = layer;
  for (SceneObject* child : object.Children()) MoveToLayer(*child, layer);
}

void DrawMotoIcon(SceneObject& icon) {
  const auto type =
      TableOf<game::MotoTypeId>().ValueOf(std::string_view(icon.name).substr(strlen(Address)));
  if (!type) throw ContentError("there is no bike for '" + icon.name + "'");
  constexpr float Apart = 20;  // m: many may be taken at once
  icon.transform.SetPosition({Apart * static_cast<float>(*type), OutOfSight, 0});
  SceneObject& bike = icon.Child("Model");
  const auto material =
      DrawBikeModel(bike, LookOf(static_cast<game::MotoTypeId>(*type),
                                 icon.world.Services()->Get<game::StaticDataService>()));
  material->Set(PaintSlot::Rider, game::PlayerColor);
  MoveToLayer(bike, IconLayer);

  constexpr Vector3 Eye{2.6f, 1.05f, 2.9f}, Target{0, 0.52f, 0.07f};  // what is near looks longer
  auto& eye = icon.Child("Eye").Add<Camera>();
  eye.transform.SetLocalPosition(Eye);
  eye.transform.SetLocalRotation(LookRotation(Target - Eye));
  eye.fieldOfView = 21;
  eye.layers = 1u << IconLayer;
  eye.air = Atmosphere::Showroom();
  eye.image = std::make_shared<DrawnImage>(Width, Height);
  icon.Add<game::MotoIcon>().eye = eye;
}

}  // namespace

void AddMotoIcons(ContentCatalogue& catalogue) {
  for (const auto& [value, name] : TableOf<game::MotoTypeId>().Entries())
    catalogue.Add(Address + std::string(name), DrawMotoIcon);
}

}  // namespace templates

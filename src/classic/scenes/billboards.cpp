#include "classic/scenery/billboards.h"

#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"

namespace classic {

/// Draws a billboard. The last part of its name is the poster, as in "Classic/Poster/tea".
void DrawBillboard(engine::SceneObject& object) {
  const std::string model = "road/poster_" + object.name.substr(object.name.rfind('/') + 1);
  auto& checker = object.Add<FarSayolloBannerChecker>();
  auto& view = object.Add<SayolloBannerActivator>();
  view.checker = checker;
  auto& banner = object.Child("Banner");
  engine::AddModel(banner, model, {.shade = engine::Shade::Soft});
  view.banner = banner;
}

}  // namespace classic

// Tests the pictures of bikes on cards and in windows.
#include "engine/content/content_catalogue.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "support/new_game.h"

namespace game {
namespace {

struct Icons : test::NewGame {};

TEST_F(Icons, show_every_bike_whole_with_little_room_around_it) {
  for (const auto* moto : data.motos.All()) {
    const auto& icon =
        game.catalogue.Load(moto->IcoSprite).Result<engine::Template>()->Create(game.world);
    const auto eye = icon.GetInChildren<engine::Camera>();
    const float shape = static_cast<float>(eye->image->Width()) / eye->image->Height();
    const engine::View view = eye->GetView();
    // How far the bike reaches from the middle of the picture. At 1, it touches the edge.
    engine::Vector2 farthest{0, 0};
    for (const auto& part : icon.GetAllInChildren<engine::MeshRenderer>())
      for (const engine::Vertex& corner : part->mesh->vertices) {
        const auto way = glm::conjugate(view.eye.rotation) *
                         (part->transform.PointToWorld(corner.position) - view.eye.position);
        const engine::Vector4 seen = view.Projection(shape) * engine::Vector4(way, 1);
        farthest = glm::max(farthest, glm::abs(engine::Vector2{seen} / seen.w));
      }
    const float most = std::max(farthest.x, farthest.y);
    EXPECT_LT(most, 1) << moto->MotoName;
    EXPECT_GT(most, 0.9f) << moto->MotoName;
  }
}

}  // namespace
}  // namespace game

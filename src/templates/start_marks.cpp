// Builds the marks on the road after the start line. In a race with a duel, bikes must keep their
// lane up to the last mark.
#include "templates/install.h"

#include "engine/content/content_catalogue.h"
#include "engine/render/mesh_renderer.h"
#include "flow/run_level_service.h"
#include "road/level_road_service.h"

namespace templates {

using engine::SceneObject;

namespace {

/// Adds a mark on the road every 20 m. The last one shows where bikes may change lanes again.
void DrawStartMarks(SceneObject& object) {
  constexpr float MarkSpacing = 20;  // m
  auto& services = *object.world.Services();
  auto& road = services.Get<game::LevelRoadService>();
  const float start = object.transform.Position().z;
  for (float way = MarkSpacing; way <= game::KeepLineDistance; way += MarkSpacing) {
    const char* model = way < game::KeepLineDistance ? "road/lane_mark" : "road/lane_end";
    SceneObject& mark = object.Child("Mark");
    engine::AddModel(mark, model);
    road.Place(mark.transform, {0, 0, start + way});
  }
}

}  // namespace

void AddStartMarks(engine::ContentCatalogue& catalogue) {
  catalogue.Add(game::StartMarksAddress, DrawStartMarks);
}

}  // namespace templates

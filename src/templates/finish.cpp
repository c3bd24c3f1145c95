#include "templates/finish.h"

#include "engine/render/mesh_renderer.h"
#include "flow/finish.h"

namespace templates {

void DrawFinish(engine::SceneObject& gate) {
  auto& models = gate.world.Services()->Get<engine::ModelLibrary>();
  const char* model = "road/finish_gate";
  engine::AddModel(gate, *models.Get(model), {.simple = models.GetFar(model).get()});
  gate.Add<flow::Finish>();
}

}  // namespace templates

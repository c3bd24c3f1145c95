#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"
#include "engine/scene/scene.h"

namespace classic {

void DrawGate(engine::SceneObject& gate) {
  constexpr float MiddleOfRoad = -4;  // m, of all four lanes
  auto& models = gate.world.Services()->Get<engine::ModelLibrary>();
  auto& look = gate.Child("Look");
  look.transform.SetLocalPosition({MiddleOfRoad, 0, 0});
  engine::AddModel(look, *models.Get("road/finish_gate"),
                   {.simple = models.GetFar("road/finish_gate").get()});
}

}  // namespace classic

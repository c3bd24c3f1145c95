#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"
#include "engine/scene/scene.h"

namespace classic {

engine::SceneObject& AddRoadWide(engine::SceneObject& gate, const char* model) {
  constexpr float MiddleOfRoad = -4;  // m, of all four lanes
  auto& models = gate.world.Services()->Get<engine::ModelLibrary>();
  auto& look = gate.Child("Look");
  look.transform.SetLocalPosition({MiddleOfRoad, 0, 0});
  engine::AddModel(look, *models.Get(model), {.simple = models.GetFar(model).get()});
  return look;
}

void DrawGate(engine::SceneObject& gate) {
  AddRoadWide(gate, "road/finish_gate");
}
void DrawTimeGate(engine::SceneObject& gate) {
  AddRoadWide(gate, "road/light_gate_ice");
}
void DrawKnockoutGate(engine::SceneObject& gate) {
  AddRoadWide(gate, "road/light_gate_rose");
}

}  // namespace classic

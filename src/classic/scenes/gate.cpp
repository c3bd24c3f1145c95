#include "classic/scenes/scenes.h"
#include "engine/scene/scene.h"
#include "templates/finish.h"

namespace classic {

void DrawGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/finish_gate");
}
void DrawTimeGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/light_gate_ice");
}
void DrawKnockoutGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/light_gate_rose");
}

}  // namespace classic

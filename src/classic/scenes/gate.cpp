#include "classic/scenes/scenes.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"
#include "templates/finish.h"
#include "ui/kit/style.h"

namespace classic {

/// Who wins is celebrated behind it.
void DrawGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/finish_gate");
  templates::AddCelebration(gate);
}
void DrawTimeGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/light_gate_ice");
}
/// No road has lights of this colour.
void DrawKnockoutGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/light_gate_lime");
  auto& sign = gate.Child("Number");  // the Knockouter writes it
  sign.transform.SetLocalPosition({-4, 4.4f, 0});
  auto& text = sign.Add<engine::WorldText>();
  text.height = 2;
  text.letters = {.color = game::White, .outline = 8};
}

}  // namespace classic

#include "classic/scenes/scenes.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"
#include "templates/finish.h"
#include "ui/kit/style.h"

namespace classic {

namespace {
/// The model of a gate that the player must reach. Its colour occurs nowhere else on the road.
constexpr const char* GateOnTheWay = "road/light_gate_lime";
}  // namespace

/// Draws the finish, with fireworks behind it for the winner.
void DrawGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, "road/finish_gate");
  templates::AddCelebration(gate);
}
void DrawTimeGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, GateOnTheWay);
}
void DrawKnockoutGate(engine::SceneObject& gate) {
  templates::AddRoadWide(gate, GateOnTheWay);
  auto& sign = gate.Child("Number");  // shows which gate this is, such as "2 / 5"
  sign.transform.SetLocalPosition({-4, 4.4f, 0});
  auto& text = sign.Add<engine::WorldText>();
  text.height = 2;
  text.letters = {.color = game::White, .outline = 8};
}

}  // namespace classic

// Draws the patients who ride along: on a bench behind the rider, and their health on the screen,
// below the clock.
#include "classic/rescue/patients.h"
#include "classic/scenes/scenes.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/model.h"
#include "ui/kit/kit.h"

namespace classic {

namespace {

/// Draws the bench behind the rider.
void DrawBench(engine::SceneObject& bench) {
  constexpr const char* Model = "rescue/patients";
  bench.transform.SetLocalPosition({0, 0.93f, -0.74f});
  engine::AddModel(bench, Model, {.shade = engine::Shade::CastOnly, .isSharp = true});
}

}  // namespace

void DrawPatients(engine::SceneObject& run) {
  constexpr int Count = 2;
  auto& hud = engine::Screen(run.Child("Patients"));
  auto& list = hud.object.Add<InGamePatientListRenderer>();
  list.drawBench = DrawBench;
  for (int i = 0; i < Count; ++i) {
    constexpr float Y = 1930;
    const float x = 72 + 262 * static_cast<float>(i);
    auto& row = hud.Group("Patient", {x, Y, 250, 100}, game::Hold::Top);
    auto& ground = row.Put<engine::Slab>("Ground", {x, Y, 250, 100});
    ground.cut = 24;
    ground.color = game::Night.WithAlpha(0.5f);
    auto& view = row.object.Add<PatientRenderer>();
    view.icon = row.Draw(game::Icon::Patient, {x + 14, Y + 14, 72, 72});
    view.health = row.Write("", {x + 88, Y, 150, 100}, {.size = 76, .outline = 4});
    list.patientsRenderers.push_back(view);
  }
}

}  // namespace classic

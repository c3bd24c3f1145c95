// Who rides along against the clock, below it.
#include "classic/rescue/patients.h"
#include "classic/scenes/scenes.h"
#include "ui/kit/kit.h"

namespace classic {

void DrawPatients(engine::SceneObject& run) {
  constexpr int Count = 2;
  auto& hud = engine::Screen(run.Child("Patients"));
  auto& list = hud.object.Add<InGamePatientListRenderer>();
  for (int i = 0; i < Count; ++i) {
    const float y = 1930 - 116 * static_cast<float>(i);
    auto& row = hud.Group("Patient", {52, y, 290, 100}, game::Hold::Top);
    auto& ground = row.Put<engine::Slab>("Ground", {52, y, 290, 100});
    ground.cut = 24;
    ground.color = game::Night.WithAlpha(0.5f);
    auto& view = row.object.Add<PatientRenderer>();
    view.icon = row.Draw(game::Icon::Patient, {72, y + 12, 76, 76});
    view.health = row.Write("", {156, y, 170, 100}, {.size = 84, .outline = 4});
    list.patientsRenderers.push_back(view);
  }
}

}  // namespace classic

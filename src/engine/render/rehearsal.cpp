#include "engine/render/rehearsal.h"

#include <algorithm>

#include "engine/render/clear_view.h"

namespace engine {

namespace {

constexpr float Near = (ClearView::GoneFrom + ClearView::FadesFrom) / 2;  // m: there it fades
constexpr float Away = 6;                                                 // m: there it does not

}  // namespace

void Rehearsal::Add(Shot& shot, DrawnMesh thing, Material::Kind kind, float ahead) {
  const Pose& eye = shot.view.eye;
  if (kind != Material::Kind::Solid) {
    _materials.push_back(std::make_unique<Material>());
    _materials.back()->kind = kind;
    thing.material = _materials.back().get();
  }
  if (thing.bones.empty()) {
    const Bounds bounds = thing.mesh->GetBounds();
    const Vector3 nearest{bounds.Center().x, bounds.Center().y, bounds.min.z};
    thing.pose = glm::translate(Matrix4(1), eye.PointToWorld(Forward * ahead - nearest)) *
                 glm::mat4_cast(eye.rotation);
    thing.shade = Shade::Cast;
  } else {
    const Vector3 place = eye.PointToWorld(Forward * ahead);
    thing.reach = {place - 0.1f, place + 0.1f};
  }
  shot.meshes.push_back(thing);
}

void Rehearsal::AddAll(Shot& shot) {
  const auto add = [&](auto fits) {
    const auto found = std::ranges::find_if(shot.meshes, [&](const DrawnMesh& thing) {
      const bool isSolid = !thing.material || thing.material->kind == Material::Kind::Solid;
      return thing.mesh && isSolid && fits(thing);
    });
    if (found == shot.meshes.end()) return;
    const DrawnMesh thing = *found;
    for (const float ahead : {Near, Away}) Add(shot, thing, Material::Kind::Solid, ahead);
    if (!thing.bones.empty() || thing.mesh->HasWindows()) return;
    using Kind = Material::Kind;
    for (const Kind kind : {Kind::Water, Kind::SeeThrough, Kind::Light})
      Add(shot, thing, kind, Away);
  };
  add([](const DrawnMesh& thing) { return thing.bones.empty() && !thing.mesh->HasWindows(); });
  add([](const DrawnMesh& thing) { return thing.bones.empty() && thing.mesh->HasWindows(); });
  add([](const DrawnMesh& thing) { return !thing.bones.empty(); });

  const Vector3 place = shot.view.eye.position + shot.view.eye.rotation * Forward * Away;
  for (const float glow : {0.f, 1.f}) shot.specks.push_back({.place = place, .glow = glow});
  shot.texts.push_back({.place = place, .letters = {{.low = {0, 0}, .high = {0.01f, 0.01f}}}});
}

std::vector<View> Rehearsal::Views(const View& view) {
  std::vector<View> views;
  for (const bool hasFringe : {false, true})
    for (const bool hasCurves : {false, true}) {
      View& next = views.emplace_back(view);
      next.vignette.chromaticAberration = hasFringe ? 1 : 0;
      next.vignette.axialAberration = 0;
      next.curves = {};
      // The road looks different at speed.
      next.travel = hasCurves ? next.eye.rotation * Forward : Zero;
      if (hasCurves) next.curves.red.front() = 0.01f;
    }
  return views;
}

}  // namespace engine

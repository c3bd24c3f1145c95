#include "engine/render/rehearsal.h"

#include "engine/render/mesh_builder.h"

namespace engine {

namespace {

// Distances from the camera at which the objects are placed, in metres.
constexpr float ClearDistance = 6;        // m; near enough for sharp shadows
constexpr float ShadowlessDistance = 70;  // m; objects this far away have no shadows

constexpr float EyeHeight = 1;     // height of the camera above the road, m
constexpr int StandingSteps = 10;  // number of scenes with a standing camera: see ShowStanding
// Number of scenes with a moving camera. There is one for each combination: with or without colour
// shift, and with or without colour curves.
constexpr int RidingSteps = 4;

Mesh MakeBox(Surface surface) {
  MeshBuilder builder;
  builder.color = Color::Hex(0x808080);
  builder.surface = surface;
  builder.Box(Zero, Vector3(1));
  return *builder.Build();
}

Mesh MakeFigure() {
  Mesh box = MakeBox(Surface::Painted);
  std::vector<VertexBones> bones(box.vertices.size(), {{0, 0, 0, 0}, {255, 0, 0, 0}});
  return {std::move(box.vertices), std::move(box.indices), std::move(bones)};
}

}  // namespace

Rehearsal::Rehearsal()
    : _box(MakeBox(Surface::Painted)), _house(MakeBox(Surface::Windows)), _figure(MakeFigure()) {
  _paint.rim = 1;
}

int Rehearsal::StepsLeft() const {
  return StandingSteps + RidingSteps - _step;
}

void Rehearsal::Add(const Mesh& mesh, float ahead, Material::Kind kind) {
  Material& material = _materials.at(size_t(kind));
  material.kind = kind;
  const Vector3 middle{0, EyeHeight, ahead + 0.5f};
  for (const bool isSharp : {false, true})
    for (const Material* look : {&material, kind == Material::Kind::Solid ? &_paint : &material})
      _shot.meshes.push_back({.mesh = &mesh,
                              .material = look,
                              .pose = glm::translate(Matrix4(1), middle),
                              .shade = Shade::Cast,
                              .isSharp = isSharp});
}

void Rehearsal::AddFigure(float ahead) {
  const Vector3 middle{0, EyeHeight, ahead + 0.5f};
  _bones = {glm::translate(Matrix4(1), middle)};
  for (const bool isSharp : {false, true})
    _shot.meshes.push_back({.mesh = &_figure,
                            .pose = _bones.front(),
                            .bones = _bones,
                            .reach = {middle - 0.4f, middle + 0.4f},
                            .shade = Shade::CastOnly,
                            .isSharp = isSharp});
}

void Rehearsal::FadeAll() {
  for (DrawnMesh& thing : _shot.meshes) thing.share = 0.5f;
}

void Rehearsal::AddEffects() {
  const Vector3 place{0, EyeHeight, ClearDistance};
  for (const float glow : {0.f, 1.f}) _shot.specks.push_back({.place = place, .glow = glow});
  _shot.lights.push_back({.place = place, .color = Color::Hex(0xFFFFFF)});
  _shot.texts.push_back({.place = place, .letters = {{.low = {0, 0}, .high = {0.01f, 0.01f}}}});
}

void Rehearsal::ShowStanding(int step) {
  using Kind = Material::Kind;
  // Position of the player: among the objects at `ClearDistance`. This gives them sharp shadows,
  // because the shadow map is finest around a standing player.
  const Vector3 hero{0, 0, ClearDistance + 0.5f};
  switch (step) {
    case 0:  // sky, bloom and full-screen passes
      break;
    case 1:  // the moon, which has its own shader
      _shot.air.SunDisc = Vector3(1);
      break;
    case 2:
      _shot.hero = hero;
      Add(_box, ShadowlessDistance);
      return Add(_box, ClearDistance);
    case 3:
      _shot.hero = hero;
      Add(_house, ShadowlessDistance);
      return Add(_house, ClearDistance);
    case 4:
      _shot.hero = hero;
      return AddFigure(ClearDistance);
    case 5:
      Add(_box, ClearDistance);
      return FadeAll();
    case 6:  // a bike and its rider, both half faded
      Add(_box, ClearDistance);
      AddFigure(ClearDistance);
      return FadeAll();
    case 7:
      Add(_box, ClearDistance, Kind::Road);
      return Add(_box, ClearDistance, Kind::Water);
    case 8:
      Add(_box, ClearDistance, Kind::SeeThrough);
      Add(_box, ClearDistance, Kind::Light);
      return AddEffects();
    default:  // bikes and riders in windows of the user interface
      _shot.isCutOut = true;
      _shot.air = Atmosphere::Showroom();
      Add(_box, ClearDistance);
      return AddFigure(ClearDistance);
  }
}

void Rehearsal::ShowRiding(int look) {
  _shot.view.travel = Forward;  // at speed, the road has a shader of its own
  _shot.view.vignette.chromaticAberration = look & 1 ? 1 : 0;
  if (look & 2) _shot.view.curves.red.front() = 0.01f;
  Add(_box, ClearDistance, Material::Kind::Road);
}

const Shot& Rehearsal::Next() {
  _shot = {};
  _shot.view.eye.position = {0, EyeHeight, 0};
  const int step = _step++;
  if (step < StandingSteps)
    ShowStanding(step);
  else
    ShowRiding(step - StandingSteps);
  return _shot;
}

}  // namespace engine

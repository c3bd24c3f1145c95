/*
 * Groups the meshes chosen for a frame into instanced draw calls. Begin empties the data of the
 * last frame, gathering builds batches and appends one instance per object, Upload sends the paint
 * table, and Draw picks a shader variant and makes one call per batch. A batch is only a range in
 * the shared instance list plus a pointer to its first object. So batches become invalid at the
 * next Begin, and the objects must live until they are drawn.
 */
#include "engine/render/batches.h"

#include <algorithm>

namespace engine {
namespace {

constexpr int MostPaints = 512;

/// True for scenery. The shader variant Still leaves out light that only riders and vehicles show.
bool IsStill(const DrawnMesh& thing) {
  return KindOf(thing) == Material::Kind::Solid && thing.bones.empty() &&
         (!thing.material || thing.material->rim <= Material::StillRim);
}

bool IsInsideOut(const Matrix4& pose) {
  // A negative determinant means that the pose mirrors the mesh, as a scale of (-1, 1, 1) does.
  // This reverses the winding of its triangles, and Draw has to swap the front face.
  return glm::determinant(glm::mat3(pose)) < 0;
}

}  // namespace

// --- colours of materials

void PaintTable::Clear() {
  _rows.clear();
  // Creates row 0, filled with zeros. A fourth value of 0 marks a slot as not set.
  _pixels.assign(PaintSlots * 4, 0);
}

/// Returns the material's row in the table. Row 0 is for materials that set no colours.
int PaintTable::Row(const Material& material) {
  // Looks only at the last four entries, which keeps the search short. A material that was used
  // longer ago gets another row with the same colours, which costs space but looks the same.
  for (auto i = _rows.rbegin(); i != _rows.rend() && i < _rows.rbegin() + 4; ++i)
    if (i->first == &material) return i->second;
  const auto& paints = material.Paints();
  const bool isPlain = std::all_of(paints.begin(), paints.end(), [](auto& p) { return p[3] == 0; });
  const int row = isPlain ? 0 : int(_pixels.size() / (PaintSlots * 4));
  // When the table is full, further materials are drawn without their own colours, because the
  // texture has no row for them.
  if (row >= MostPaints) return 0;
  if (!isPlain)
    for (const Material::Paint& paint : paints)
      _pixels.insert(_pixels.end(), paint.begin(), paint.end());
  _rows.emplace_back(&material, row);
  return row;
}

void PaintTable::Upload() {
  if (_pixels == _uploaded) return;
  // Copied before the padding below, so that the unpadded rows of the next frame can be compared
  // with it.
  _uploaded = _pixels;
  // Gathering must be finished by now. After this resize, Row sees a full table and returns 0 for
  // each new material.
  _pixels.resize(size_t(MostPaints) * PaintSlots * 4);
  // Creates a new texture each time, because the GPU may still use the old texture for earlier
  // frames.
  _texture = gl::Texture(PaintSlots, MostPaints, {.isSmooth = false}, _pixels.data());
}

// --- collecting the objects of a frame

Batches::Batches(const Quality& quality, const Frame& frame, DrawStatistics& statistics)
    : _frame(frame), _statistics(statistics), _programs(quality) {}

void Batches::Begin() {
  _meshes.NextFrame();
  _instances.clear();
  _paints.Clear();
}

std::vector<Batch> Batches::Gather(std::vector<Chosen>& things) {
  // Objects with the same mesh and lighting become neighbours, so they can share a batch. Among
  // them the nearest comes first, and its distance becomes that of the batch.
  std::sort(things.begin(), things.end(), [](const Chosen& a, const Chosen& b) {
    if (a.mesh != b.mesh) return a.mesh->Version() < b.mesh->Version();
    return a.isSurelyLit != b.isSurelyLit ? b.isSurelyLit : a.distance < b.distance;
  });
  std::vector<Batch> batches = GatherInOrder(things);
  // Moving batches around is harmless, because each one stores where its instances start.
  std::sort(batches.begin(), batches.end(),
            [](const Batch& a, const Batch& b) { return a.distance < b.distance; });
  return batches;
}

// Keeps the given order and merges only neighbours. The meshes A, A, B, A give three batches.
std::vector<Batch> Batches::GatherInOrder(const std::vector<Chosen>& things) {
  std::vector<Batch> batches;
  const Mesh* last = nullptr;
  for (const Chosen& chosen : things) {
    const DrawnMesh& thing = *chosen.thing;
    const bool isInsideOut = IsInsideOut(thing.pose);
    // An object with bones starts a new batch, because Draw sets bones once per batch. On the
    // first pass last is null, so the comparison ends before back() is called on an empty list.
    const bool isSame = chosen.mesh == last && thing.bones.empty() &&
                        isInsideOut == batches.back().isInsideOut &&
                        chosen.isSurelyLit == batches.back().isSurelyLit &&
                        KindOf(thing) == KindOf(*batches.back().thing) &&
                        IsStill(thing) == IsStill(*batches.back().thing);
    if (isSame)
      ++batches.back().count;
    else
      batches.push_back({isInsideOut, chosen.mesh->HasWindows(), &_meshes.Get(*chosen.mesh),
                         int(_instances.size()), 1, &thing, chosen.distance, chosen.isSurelyLit});
    // Must come after the new batch is made, which uses the size of _instances as the index of
    // this object.
    AddInstance(thing, chosen.share);
    last = chosen.mesh;
  }
  return batches;
}

void Batches::AddInstance(const DrawnMesh& thing, float share) {
  static const Material plain;
  const Material& material = thing.material ? *thing.material : plain;
  Instance& instance = _instances.emplace_back();
  Matrix4 pose = thing.pose;
  // Positions are relative to the eye, so that floats stay precise far from the origin. An object
  // at 10000 seen from 9990 is stored as 10.
  pose[3] -= Vector4(_frame.Eye(), 0);
  // Matrix4 is indexed by column first, so this collects rows. The fourth row is left out, as it
  // is 0, 0, 0, 1 for such poses.
  for (int row = 0; row < 3; ++row)
    instance.rows[row] = {pose[0][row], pose[1][row], pose[2][row], pose[3][row]};
  instance.paintRow = float(_paints.Row(material));
  instance.rim = material.rim;
  instance.glow = material.glow;
  instance.haze = material.haze;
  const float tint[] = {material.tint.r, material.tint.g, material.tint.b, material.tint.a * share};
  // Parts above 1 are cut off. 0.5 becomes 127.5 and is rounded to 128.
  for (int i = 0; i < 4; ++i) instance.tint[i] = uint8_t(std::lround(Clamp01(tint[i]) * 255));
}

void Batches::Upload(const Textures& textures) {
  _textures = textures;
  _paints.Upload();
}

// --- drawing

/// Returns the shader variant for a batch. Reflections and shadows treat all objects as solid.
unsigned Batches::VariantFor(const Batch& batch, Pass pass) const {
  using Programs = MeshPrograms;
  using Kind = Material::Kind;
  constexpr float DrawnOutFrom = 0.4f;  // share of full speed from which the road is only streaks
  const Kind kind = KindOf(*batch.thing);
  unsigned variant = 0;
  const auto add = [&](bool holds, unsigned more) { variant |= holds ? more : 0; };
  add(pass == Pass::Fading, Programs::SeeThrough);
  add(pass == Pass::Mirror, Programs::Mirrored);
  add(pass == Pass::Shadow, Programs::DepthOnly);
  if (pass == Pass::Picture) {
    add(kind == Kind::Road, Programs::Road);
    add(kind == Kind::Road && _frame.Speed() >= DrawnOutFrom, Programs::AtSpeed);
    add(kind == Kind::Water, Programs::Water);
    add(kind == Kind::SeeThrough, Programs::SeeThrough);
    add(kind == Kind::Light, Programs::Added);
  }
  add(!batch.thing->bones.empty(), Programs::Bones);
  add(batch.hasWindows && pass != Pass::Shadow, Programs::Windows);
  add(batch.isSurelyLit, Programs::Unshaded);
  // In the picture, an object with windows gets Windows but not Still, even if it is scenery.
  add(pass == Pass::Picture && !batch.hasWindows && IsStill(*batch.thing), Programs::Still);
  return variant;
}

void Batches::Use(gl::Program& program) {
  program.Use();
  program.SetTexture("paints", 0, _paints.Id());
  program.SetTexture("skyRamp", 1, _textures.skyRamp);
  program.SetTexture("grain", 2, _textures.grain);
  if (_textures.shadows) {
    program.SetTexture("shadowMap", 3, _textures.shadows);
    program.SetTexture("casters", 5, _textures.nearestCasters);
  }
  if (_textures.mirror) program.SetTexture("mirror", 4, _textures.mirror);
}

void Batches::SetBones(gl::Program& program, std::span<const Matrix4> bones) {
  _boneRows.clear();
  // Bones beyond MostBones are dropped. Each matrix is a copy, so moving it to the eye leaves the
  // object's own bones unchanged.
  for (Matrix4 bone : bones.first(std::min<size_t>(bones.size(), MeshPrograms::MostBones))) {
    bone[3] -= Vector4(_frame.Eye(), 0);
    for (int row = 0; row < 3; ++row)
      _boneRows.push_back({bone[0][row], bone[1][row], bone[2][row], bone[3][row]});
  }
  program.Set("bones", _boneRows.data(), int(_boneRows.size()));
}

void Batches::Draw(std::span<const Batch> batches, Pass pass) {
  // Empty at first, so the first batch sets up its program even if its variant is 0. Later batches
  // do so only when the variant changes.
  std::optional<unsigned> used;
  for (const Batch& batch : batches) {
    const unsigned variant = VariantFor(batch, pass);
    gl::Program& program = _programs.Find(variant);
    if (used != variant) Use(program);
    used = variant;
    if (!batch.thing->bones.empty()) SetBones(program, batch.thing->bones);
    // Two reflections cancel out: the mirror pass of a mirrored frame has normal winding again. An
    // inside-out pose reverses it once more in the next line.
    const bool isMirrored = (pass == Pass::Mirror) != _frame.IsMirrored();
    glFrontFace(isMirrored != batch.isInsideOut ? GL_CCW : GL_CW);
    // Relies on the order of the values in Shade: Cast and all after it count as vehicles.
    const bool isVehicle = batch.thing->shade >= Shade::Cast;
    // The test itself passes everywhere. Only the reference value differs, and isSharp takes
    // precedence over the vehicle value.
    glStencilFunc(GL_ALWAYS, batch.thing->isSharp ? Sharp : isVehicle ? Riding : Standing, 0xFF);
    GpuMeshes::Draw(*batch.mesh, std::span(_instances).subspan(batch.first, batch.count));
    // A mesh with 300 indices and 5 instances counts as 500 triangles.
    const int triangles = batch.mesh->indexCount / 3 * batch.count;
    ++_statistics.calls;
    _statistics.allTriangles += triangles;
    if (pass == Pass::Picture || pass == Pass::Fading) _statistics.triangles += triangles;
  }
}

}  // namespace engine

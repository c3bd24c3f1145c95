/*
 * Turns .glb files into Models and keeps them in a library. The ModelReader's constructor splits
 * the file into its JSON description and its binary data; Read then builds the parts with their
 * meshes, then the skins, and finally checks the two against each other. All vertex data, indices
 * and bone matrices pass through Numbers, which checks the ranges before touching the bytes.
 * Whatever doesn't fit ends in a ContentError, so a caller never gets half a model.
 */
#include "engine/render/model.h"

#include <fmt/format.h>

#include <array>
#include <cstring>
#include <fstream>

#include "engine/content/json.h"
#include "engine/device/files.h"

namespace engine {

// If several parts share a name, the first one wins, which is the one nearest the front of the
// list.
const ModelPart* Model::Find(std::string_view partName) const {
  for (const ModelPart& part : parts)
    if (part.name == partName) return &part;
  return nullptr;
}

Matrix4 Model::Place(const ModelPart& part) const {
  Matrix4 place = ToMatrix(part.pose, part.scale);
  // Climbs to the root and puts each parent's matrix on the left, so the part's own pose acts
  // first. The loop ends because a parent's index is always smaller than its child's, and a root
  // has -1.
  for (int up = part.parent; up >= 0; up = parts[up].parent)
    place = ToMatrix(parts[up].pose, parts[up].scale) * place;
  return place;
}

Bounds Model::GetBounds() const {
  Bounds bounds = Bounds::Empty();
  for (const ModelPart& part : parts)
    if (part.mesh) bounds.Add(part.mesh->GetBounds().Moved(Place(part)));
  return bounds;
}

namespace {

/// Reads a model file. Checks everything before using it, because files come from outside.
class ModelReader {
 public:
  ModelReader(std::string_view bytes, const std::string& file) : _file(file) {
    constexpr uint32_t Magic = 0x46546C67, JsonChunk = 0x4E4F534A, BinaryChunk = 0x004E4942;
    // 20 bytes are the 12 of the file header and the 8 that start the first chunk. The size is
    // tested first, so that the calls of Number here and below stay within the bytes.
    if (bytes.size() < 20 || Number(bytes, 0) != Magic) Fail("is no .glb model");
    if (Number(bytes, 4) != 2) Fail("has version {} where 2 is expected", Number(bytes, 4));
    if (Number(bytes, 8) > bytes.size())
      Fail("ends after {} of {} bytes", bytes.size(), Number(bytes, 8));
    std::string_view text;
    for (size_t at = 12; at + 8 <= bytes.size();) {
      const size_t size = Number(bytes, at);
      // The loop condition guarantees at + 8 <= bytes.size(), so this subtraction can't wrap below
      // zero.
      if (size > bytes.size() - at - 8) Fail("has a chunk that runs past its end");
      const std::string_view chunk = bytes.substr(at + 8, size);
      // The first chunk with content counts for each of the two kinds. Chunks of other kinds are
      // passed over.
      if (Number(bytes, at + 4) == JsonChunk && text.empty()) text = chunk;
      if (Number(bytes, at + 4) == BinaryChunk && _binary.empty()) _binary = chunk;
      at += 8 + size;
    }
    auto [json, error] = ParseWhatFits(text);
    if (!error.empty() || !json.IsObject()) Fail("has a description that is no JSON");
    _json = std::move(json);
  }

  Model Read() {
    Model model;
    const size_t slash = _file.rfind('/');
    model.name = _file.substr(slash == std::string::npos ? 0 : slash + 1);
    // Cuts at the first dot, not the last: "traffic/lorry.mirrored.glb" gives "lorry", the same
    // name as the plain file.
    model.name = model.name.substr(0, model.name.find('.'));
    // The parts must come first, because ReadSkins translates node numbers with _partOf, which
    // ReadParts fills.
    ReadParts(model);
    ReadSkins(model);
    for (size_t i = 0; i < model.parts.size(); ++i) {
      const ModelPart& part = model.parts[i];
      // Can only be checked here, once the skins are read. A negative number means that the part
      // has no skin.
      if (part.skin >= int(model.skins.size())) Fail("nodes[{}].skin is {}", i, part.skin);
      if (part.skin < 0 || !part.mesh) continue;
      const size_t bones = model.skins[part.skin].bones.size();
      for (const VertexBones& vertex : part.mesh->bones)
        for (int k = 0; k < 4; ++k)
          if (vertex.bones[k] >= bones && vertex.shares[k] > 0)
            Fail("nodes[{}] has a vertex on bone {} of {}", i, vertex.bones[k], bones);
    }
    return model;
  }

 private:
  // Puts the file's name before the message. As it never returns, callers may use a value right
  // after the check that guards it.
  template <class... Values>
  [[noreturn]] void Fail(fmt::format_string<Values...> text, Values&&... values) const {
    throw ContentError(
        fmt::format("{}: {}", _file, fmt::format(text, std::forward<Values>(values)...)));
  }

  static uint32_t Number(std::string_view bytes, size_t at) {
    uint32_t number;
    // Copies the bytes because a chunk may start at an address that isn't aligned for a uint32_t.
    // The caller must make sure that four bytes are there.
    std::memcpy(&number, &bytes[at], 4);
    return number;
  }

  // --- JSON part of the file

  const Json::Array& List(const char* name) const {
    // The function returns a reference, so the empty list for a missing entry has to outlive the
    // call.
    static const Json::Array none;
    const Json* found = _json.Find(name);
    if (!found) return none;
    if (!found->IsArray()) Fail("{} should be a list", name);
    return found->AsArray();
  }

  const Json& Item(const char* list, int64_t index) const {
    const Json::Array& all = List(list);
    if (index < 0 || index >= int64_t(all.size()) || !all[index].IsObject())
      Fail("there is no {}[{}]", list, index);
    return all[index];
  }

  // The default stands in for a missing entry only; an entry of the wrong type fails. Callers pass
  // -1 for references, which Item and Numbers then reject.
  int64_t Whole(const Json& from, const char* name, int64_t otherwise) const {
    const Json* found = from.Find(name);
    if (!found) return otherwise;
    if (!found->IsWhole()) Fail("{} should be a whole number but is {}", name, found->ToText());
    return found->AsWhole();
  }

  template <int Count>
  std::array<float, Count> Floats(const Json& from, const char* name,
                                  std::array<float, Count> otherwise) const {
    const Json* found = from.Find(name);
    if (!found) return otherwise;
    if (!found->IsArray() || found->AsArray().size() != Count)
      Fail("{} should be {} numbers", name, Count);
    for (int i = 0; i < Count; ++i) {
      if (!found->At(i).IsNumber()) Fail("{} should be {} numbers", name, Count);
      // Overwrites the defaults in place. The list has exactly Count numbers by now, so no default
      // is left among them.
      otherwise[i] = found->At(i).AsFloat();
      if (!std::isfinite(otherwise[i])) Fail("{} holds no finite number", name);
    }
    return otherwise;
  }

  static bool IsIndex(const Json& value, size_t count) {
    return value.IsWhole() && value.AsWhole() >= 0 && value.AsWhole() < int64_t(count);
  }

  // --- parts and bones

  /// Reads the parts, parents first. In files, z points back, but in the game it points ahead. So z
  /// and the rotations about x and y change their sign.
  void ReadParts(Model& model) {
    const Json::Array& nodes = List("nodes");
    // The file lists the children of each node, but parts need their parent, so this turns the
    // relation round. -1 marks a root.
    std::vector<int> parents(nodes.size(), -1);
    for (size_t i = 0; i < nodes.size(); ++i) {
      const Json* children = Item("nodes", i).Find("children");
      if (!children) continue;
      if (!children->IsArray()) Fail("nodes[{}].children should be a list", i);
      for (const Json& child : children->AsArray()) {
        // IsIndex has to come first, as it guards the subscript. The second test refuses a node
        // that is named twice, so each node has at most one parent.
        if (!IsIndex(child, nodes.size()) || parents[child.AsWhole()] >= 0)
          Fail("nodes[{}].children names {}", i, child.ToText());
        parents[child.AsWhole()] = int(i);
      }
    }
    _partOf.assign(nodes.size(), -1);
    // Each pass adds the nodes whose parent has already become a part. If node 0 hangs on node 1
    // and node 1 on node 2, the first pass adds node 2 as part 0, the second node 1 as part 1 and
    // the third node 0 as part 2.
    while (model.parts.size() < nodes.size()) {
      const size_t before = model.parts.size();
      for (size_t i = 0; i < nodes.size(); ++i)
        if (_partOf[i] < 0 && (parents[i] < 0 || _partOf[parents[i]] >= 0)) {
          _partOf[i] = int(model.parts.size());
          model.parts.push_back(ReadPart(nodes[i], parents[i] < 0 ? -1 : _partOf[parents[i]]));
        }
      // Nodes in a circle all wait for each other, so a pass without progress would otherwise
      // repeat forever.
      if (model.parts.size() == before) Fail("has nodes that hang on each other in a circle");
    }
  }

  ModelPart ReadPart(const Json& node, int parent) {
    ModelPart part;
    if (const Json* name = node.Find("name"); name && name->IsText()) part.name = name->AsText();
    part.parent = parent;
    const auto place = Floats<3>(node, "translation", {0, 0, 0});
    const auto turn = Floats<4>(node, "rotation", {0, 0, 0, 1});
    const auto scale = Floats<3>(node, "scale", {1, 1, 1});
    part.pose.position = {place[0], place[1], -place[2]};
    // The Quaternion takes w first, while the file stores x, y, z, w.
    part.pose.rotation = glm::normalize(Quaternion{turn[3], -turn[0], -turn[1], turn[2]});
    if (!std::isfinite(part.pose.rotation.w)) Fail("'{}' has a rotation without length", part.name);
    // Mirroring z leaves a scale along the axes as it is, so no sign changes here.
    part.scale = {scale[0], scale[1], scale[2]};
    part.skin = int(Whole(node, "skin", -1));
    if (const int64_t mesh = Whole(node, "mesh", -1); mesh >= 0) part.mesh = ReadMesh(mesh);
    return part;
  }

  void ReadSkins(Model& model) {
    for (size_t i = 0; i < List("skins").size(); ++i) {
      const Json& from = Item("skins", i);
      Skin& skin = model.skins.emplace_back();
      const Json* joints = from.Find("joints");
      if (!joints || !joints->IsArray()) Fail("skins[{}].joints is missing", i);
      for (const Json& joint : joints->AsArray()) {
        if (!IsIndex(joint, _partOf.size())) Fail("skins[{}].joints names {}", i, joint.ToText());
        // Stores part numbers instead of the file's node numbers, because ReadParts may have
        // changed the order.
        skin.bones.push_back(_partOf[joint.AsWhole()]);
      }
      const auto matrices = Numbers(Whole(from, "inverseBindMatrices", -1), 16, "MAT4");
      if (matrices.size() != skin.bones.size() * 16)
        Fail("skins[{}] has {} bones and {} matrices", i, skin.bones.size(), matrices.size() / 16);
      for (size_t bone = 0; bone < skin.bones.size(); ++bone) {
        Matrix4 matrix;
        for (int k = 0; k < 16; ++k) {
          // In the file, the z axis points the other way than in the game. So a value changes its
          // sign if its row or its column is z, but not if both are.
          const bool changesSign = (k % 4 == 2) != (k / 4 == 2);
          // The values come column by column: k / 4 is the column and k % 4 the row. So k = 14,
          // the z of the shift, changes its sign, while k = 10, where z meets z, keeps it.
          matrix[k / 4][k % 4] = changesSign ? -matrices[bone * 16 + k] : matrices[bone * 16 + k];
        }
        skin.fromMesh.push_back(matrix);
      }
    }
  }

  // --- meshes

  std::shared_ptr<const Mesh> ReadMesh(int64_t index) {
    if (_meshes.size() < List("meshes").size()) _meshes.resize(List("meshes").size());
    // Item checks the index, so it must run before _meshes is accessed with it. Parts that name
    // the same mesh then share one copy.
    const Json& mesh = Item("meshes", index);
    if (_meshes[index]) return _meshes[index];
    const Json* primitives = mesh.Find("primitives");
    if (!primitives || !primitives->IsArray() || primitives->AsArray().size() != 1 ||
        !primitives->At(0).IsObject())
      Fail("meshes[{}] should have one primitive", index);
    const Json& primitive = primitives->At(0);
    // A missing mode counts as 4, which stands for triangles in glTF.
    if (Whole(primitive, "mode", 4) != 4) Fail("meshes[{}] should be triangles", index);
    const Json* attributes = primitive.Find("attributes");
    if (!attributes) Fail("meshes[{}].attributes is missing", index);

    const auto places = Numbers(Whole(*attributes, "POSITION", -1), 3, "POSITION");
    // The positions set the number of vertices, and `read` holds every other attribute to it. The
    // loop below relies on this when it indexes all lists with the same i.
    const size_t count = places.size() / 3;
    const auto read = [&](const char* name, int width, bool isNeeded = true) {
      const int64_t accessor = Whole(*attributes, name, -1);
      if (accessor < 0 && !isNeeded) return std::vector<float>();
      auto numbers = Numbers(accessor, width, name);
      if (numbers.size() != count * width)
        Fail("meshes[{}] has {} vertices but {} of {}", index, count, numbers.size() / width, name);
      return numbers;
    };
    const auto normals = read("NORMAL", 3);
    const auto colors = read("COLOR_0", 4);
    // These texture coordinates don't point into a picture: the first holds the paint slot and the
    // second the surface.
    const auto kinds = read("TEXCOORD_0", 2);
    const auto joints = read("JOINTS_0", 4, false), weights = read("WEIGHTS_0", 4, false);

    std::vector<Vertex> vertices;
    vertices.reserve(count);
    for (size_t i = 0; i < count; ++i) {
      const float *p = &places[i * 3], *n = &normals[i * 3], *c = &colors[i * 4],
                  *k = &kinds[i * 2];
      // Both limits are whole numbers, so the rounding below can't lead out of the range that is
      // checked here.
      if (!(k[0] >= 0 && k[0] <= PaintSlots - 1 && k[1] >= 0 && k[1] <= float(Surface::Windows)))
        Fail("meshes[{}] has a vertex with paint slot {} and surface {}", index, k[0], k[1]);
      vertices.push_back(Vertex::Make({p[0], p[1], -p[2]}, {n[0], n[1], -n[2]},
                                      {c[0], c[1], c[2], c[3]}, Surface(std::lround(k[1])),
                                      PaintSlot(std::lround(k[0]))));
    }
    std::vector<VertexBones> bones;
    // Without both lists, `bones` stays empty and the mesh moves as one rigid piece.
    if (!joints.empty() && !weights.empty())
      for (size_t i = 0; i < count; ++i) bones.push_back(Shares(&joints[i * 4], &weights[i * 4]));

    const auto numbers = Numbers(Whole(primitive, "indices", -1), 1, "indices");
    // Whole triangles also keep i + 1 and i - 1 in the swap below inside the list.
    if (numbers.size() % 3)
      Fail("meshes[{}] has {} indices, no whole triangles", index, numbers.size());
    std::vector<uint32_t> indices(numbers.size());
    for (size_t i = 0; i < numbers.size(); ++i) {
      // Swaps two corners of each triangle, because mirroring has turned the triangles inside out.
      const float number = numbers[i % 3 == 1 ? i + 1 : i % 3 == 2 ? i - 1 : i];
      if (!(number >= 0 && number < float(count)))
        Fail("meshes[{}] has an index {} but {} vertices", index, number, count);
      indices[i] = uint32_t(number);
    }
    _meshes[index] =
        std::make_shared<Mesh>(std::move(vertices), std::move(indices), std::move(bones));
    return _meshes[index];
  }

  /// Returns which bones move a vertex, and how strongly. The strengths add up to exactly 255.
  static VertexBones Shares(const float* joints, const float* weights) {
    VertexBones result{};
    int sum = 0, most = 0;
    for (int i = 0; i < 4; ++i) {
      result.bones[i] = uint8_t(Clamp(joints[i], 0, 255));
      result.shares[i] = uint8_t(std::lround(Clamp01(weights[i]) * 255));
      sum += result.shares[i];
      if (result.shares[i] > result.shares[most]) most = i;
    }
    // The strongest bone takes up the rounding error, where it shows least. Weights of 0.5 and 0.5
    // round to 128 each, 256 in all, so the first becomes 127. If all weights are 0, the first
    // bone gets the full 255.
    result.shares[most] = uint8_t(Clamp(result.shares[most] + 255 - sum, 0, 255));
    return result;
  }

  /// Reads all values of an accessor as floats. Integers up to 2^24 stay exact. That is enough,
  /// because no model has so many vertices.
  std::vector<float> Numbers(int64_t index, int width, const char* what) const {
    if (index < 0) Fail("{} is missing", what);
    const Json& accessor = Item("accessors", index);
    static constexpr std::pair<const char*, int> Widths[] = {
        {"SCALAR", 1}, {"VEC2", 2}, {"VEC3", 3}, {"VEC4", 4}, {"MAT4", 16}};
    const Json* type = accessor.Find("type");
    const bool isOfType = type && type->IsText();
    int found = 0;
    for (const auto& [name, number] : Widths)
      if (isOfType && type->AsText() == name) found = number;
    // A missing or unknown type leaves `found` at 0, which matches no width and so fails here too.
    if (found != width) Fail("{} has {} numbers each where {} are expected", what, found, width);

    const int64_t component = Whole(accessor, "componentType", 0);
    const int size = component == 5126 || component == 5125   ? 4
                     : component == 5123 || component == 5122 ? 2
                     : component == 5121 || component == 5120 ? 1
                                                              : 0;
    if (!size) Fail("{} has numbers of an unknown kind {}", what, component);
    const Json& view = Item("bufferViews", Whole(accessor, "bufferView", -1));
    const int64_t count = Whole(accessor, "count", 0), start = Whole(accessor, "byteOffset", 0);
    const int64_t viewStart = Whole(view, "byteOffset", 0), length = Whole(view, "byteLength", 0);
    // Without a stride, the values lie close together, as for three floats with 12 bytes per step.
    const int64_t step = Whole(view, "byteStride", int64_t(size) * width);
    const int64_t all = int64_t(_binary.size());
    // Bounds count, start and step before multiplying them, so that the last line can't overflow.
    // That line needs only the last value itself, not a full step: 10 values of 12 bytes at a step
    // of 16 need 9 * 16 + 12 = 156 bytes.
    const bool fits = count >= 0 && count <= all && start >= 0 && start <= all && viewStart >= 0 &&
                      length >= 0 && viewStart <= all && length <= all - viewStart &&
                      step >= size * width && step <= 252 &&
                      (count == 0 || start + (count - 1) * step + size * width <= length);
    if (!fits) Fail("{} runs past the end of the file's data", what);

    const Json* normalized = accessor.Find("normalized");
    const bool isShare = normalized && normalized->IsBool() && normalized->AsBool();
    std::vector<float> numbers;
    numbers.reserve(size_t(count) * width);
    for (int64_t i = 0; i < count; ++i)
      for (int k = 0; k < width; ++k) {
        const char* at = &_binary[size_t(viewStart + start + i * step + k * size)];
        numbers.push_back(ToFloat(at, component, isShare));
        if (!std::isfinite(numbers.back())) Fail("{} holds no finite number", what);
      }
    return numbers;
  }

  static float ToFloat(const char* at, int64_t component, bool isShare) {
    // The argument only tells the type T; its value is overwritten. Shares are divided by the
    // type's largest number, so a uint8_t of 51 becomes 0.2 and 255 becomes 1.
    const auto read = [&]<class T>(T number) {
      std::memcpy(&number, at, sizeof(T));
      return float(number) / (isShare ? float(std::numeric_limits<T>::max()) : 1.f);
    };
    switch (component) {
      case 5120:
        return read(int8_t());
      case 5121:
        return read(uint8_t());
      case 5122:
        return read(int16_t());
      case 5123:
        return read(uint16_t());
      case 5125:
        return read(uint32_t());
    }
    // Only floats arrive here, because Numbers has refused all unknown kinds.
    float number;
    std::memcpy(&number, at, 4);
    return number;
  }

  // This reference and the view below point to data of the caller, which must outlive the reader.
  const std::string& _file;
  std::string_view _binary;
  Json _json;
  std::vector<int> _partOf;  // the index of the part that each node belongs to
  // By the file's mesh number; null until a part first asks for the mesh.
  std::vector<std::shared_ptr<const Mesh>> _meshes;
};

}  // namespace

Model ReadModel(std::string_view bytes, const std::string& file) {
  return ModelReader(bytes, file).Read();
}

Model LoadModel(const std::string& file) {
  const auto bytes = ReadWholeFile(file);
  if (!bytes) throw ContentError(fmt::format("{}: there is no such model", file));
  // The bytes may go away after this, because the Model holds copies of all it needs.
  return ReadModel(*bytes, file);
}

std::shared_ptr<const Model> ModelLibrary::Get(const std::string& address) {
  // Uses Find, since a model without texts needs no mirrored file. It then falls back to the plain
  // one.
  if (isMirrored)
    if (auto readable = Find(address + ".mirrored")) return readable;
  return Load(address);
}

std::shared_ptr<const Model> ModelLibrary::GetFar(const std::string& address) {
  const std::string far = address + ".far";
  // The endings follow in this order: "lorry" leads to "lorry.far.mirrored" and then to
  // "lorry.far".
  if (isMirrored)
    if (auto readable = Find(far + ".mirrored")) return readable;
  return Find(far);
}

std::shared_ptr<const Model> ModelLibrary::Find(const std::string& address) {
  for (const auto& [known, model] : _models)
    if (known == address) return model;
  if (std::ifstream(_folder + "/" + address + ".glb")) return Load(address);
  // Remembers that the file is missing, so that later calls don't ask the disk again.
  _models.emplace_back(address, nullptr);
  return nullptr;
}

std::shared_ptr<const Model> ModelLibrary::Load(const std::string& address) {
  for (const auto& [known, model] : _models)
    if (known == address && model) return model;
  auto model = std::make_shared<const Model>(LoadModel(_folder + "/" + address + ".glb"));
  _models.emplace_back(address, model);
  return model;
}

}  // namespace engine

// A model file (.glb). It has named parts, which form a tree, and their meshes. Parts without a
// mesh mark positions, such as "Seat" or "Exhaust". x points right, y up, z ahead, in metres.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/content_error.h"
#include "engine/render/mesh.h"

namespace engine {

struct ModelPart {
  std::string name;
  int parent = -1;  // index; parents always come first
  Pose pose;        // relative to the parent
  Vector3 scale = One;
  std::shared_ptr<const Mesh> mesh;  // null if the part only marks a position
  int skin = -1;
};

/// The bones of a figure, in the order that its mesh uses.
struct Skin {
  std::vector<int> bones;         // indices of parts
  std::vector<Matrix4> fromMesh;  // from the mesh in its resting pose to each bone
};

class Model {
 public:
  std::string name;
  std::vector<ModelPart> parts;
  std::vector<Skin> skins;

  /// Returns null if there is no part of this name.
  const ModelPart* Find(std::string_view partName) const;
  /// Position of a part in the resting model.
  Matrix4 Place(const ModelPart& part) const;
  /// Size of the whole resting model.
  Bounds GetBounds() const;
  int TriangleCount() const;
};

/// Throws a ContentError that names the file and its fault.
Model ReadModel(std::string_view bytes, const std::string& file);
Model LoadModel(const std::string& file);

/// Loads each model once, by its address: "traffic/Peleus" is assets/models/traffic/Peleus.glb.
class ModelLibrary {
 public:
  explicit ModelLibrary(std::string folder = "assets/models") : _folder(std::move(folder)) {}

  /// For mirrored levels. Loads models with mirrored texts (such as lorry.mirrored.glb), so that
  /// they can be read.
  bool isMirrored = false;

  /// Throws a ContentError if the model is missing or damaged.
  std::shared_ptr<const Model> Get(const std::string& address);
  /// Returns the simpler model for distance, shadow and reflection, or null if there is none.
  std::shared_ptr<const Model> GetFar(const std::string& address);

 private:
  /// Returns null if there is no such file.
  std::shared_ptr<const Model> Find(const std::string& address);
  std::shared_ptr<const Model> Load(const std::string& address);

  std::string _folder;
  std::vector<std::pair<std::string, std::shared_ptr<const Model>>> _models;
};

}  // namespace engine

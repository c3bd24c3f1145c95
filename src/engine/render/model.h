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
  int parent = -1;  // index of the parent, which always comes before its children
  Pose pose;        // pose relative to the parent
  Vector3 scale = One;
  std::shared_ptr<const Mesh> mesh;  // null if the part only marks a position
  int skin = -1;
};

/// The bones of a figure, in the order that its mesh uses.
struct Skin {
  std::vector<int> bones;         // indices of the parts that are bones
  std::vector<Matrix4> fromMesh;  // matrices from the mesh in its resting pose to each bone
};

class Model {
 public:
  std::string name;
  std::vector<ModelPart> parts;
  std::vector<Skin> skins;

  /// Returns the part with this name, or null if there is none.
  const ModelPart* Find(std::string_view partName) const;
  /// Returns the position of a part in the resting model.
  Matrix4 Place(const ModelPart& part) const;
  /// Returns the size of the whole resting model.
  Bounds GetBounds() const;
};

/// Reads a model. Throws a ContentError that names the file and the problem.
Model ReadModel(std::string_view bytes, const std::string& file);
Model LoadModel(const std::string& file);

/// Loads each model once. The address "traffic/Peleus" stands for the file
/// assets/models/traffic/Peleus.glb.
class ModelLibrary {
 public:
  explicit ModelLibrary(std::string folder = "assets/models") : _folder(std::move(folder)) {}

  /// True for mirrored levels. Then models with mirrored texts are loaded (such as
  /// lorry.mirrored.glb), so that the texts can be read.
  bool isMirrored = false;

  /// Returns a model. Throws a ContentError if the file is missing or damaged.
  std::shared_ptr<const Model> Get(const std::string& address);
  /// Returns the simpler model for distant objects, shadows and reflections. Returns null if there
  /// is none.
  std::shared_ptr<const Model> GetFar(const std::string& address);

 private:
  /// Returns a model, or null if there is no such file.
  std::shared_ptr<const Model> Find(const std::string& address);
  std::shared_ptr<const Model> Load(const std::string& address);

  std::string _folder;
  std::vector<std::pair<std::string, std::shared_ptr<const Model>>> _models;
};

}  // namespace engine

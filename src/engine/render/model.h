// A model file (.glb): named parts that hang on each other, their meshes, and places such as "Seat"
// or "Exhaust" that the game asks for. x right, y up, z ahead, metres.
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
  int parent = -1;  // always an earlier part
  Pose pose;        // from the parent
  Vector3 scale = One;
  std::shared_ptr<const Mesh> mesh;  // none: only a place
  int skin = -1;
};

/// The bones of a figure, in the order in which the mesh names them.
struct Skin {
  std::vector<int> bones;         // parts
  std::vector<Matrix4> fromMesh;  // from the resting mesh to each bone
};

class Model {
 public:
  std::string name;
  std::vector<ModelPart> parts;
  std::vector<Skin> skins;

  /// Null if it has none of that name.
  const ModelPart* Find(std::string_view partName) const;
  /// Where a part stands in the resting model.
  Matrix4 Place(const ModelPart& part) const;
  /// Of the whole resting model.
  Bounds GetBounds() const;
  int TriangleCount() const;
};

/// Throws a ContentError that names the file and what is wrong with it.
Model ReadModel(std::string_view bytes, const std::string& file);
Model LoadModel(const std::string& file);

/// Every model once, by its address: "traffic/Peleus" is assets/models/traffic/Peleus.glb.
class ModelLibrary {
 public:
  explicit ModelLibrary(std::string folder = "assets/models") : _folder(std::move(folder)) {}

  /// For a mirrored picture: from now on whatever has words on it comes with these the other way
  /// round (lorry.mirrored.glb), so that they can be read.
  bool isMirrored = false;

  /// Throws a ContentError if it is missing or broken.
  std::shared_ptr<const Model> Get(const std::string& address);
  /// The simple one for distance, shadow and reflection; none if there is no such file.
  std::shared_ptr<const Model> GetFar(const std::string& address);

 private:
  /// None if there is no such file.
  std::shared_ptr<const Model> Find(const std::string& address);
  std::shared_ptr<const Model> Load(const std::string& address);

  std::string _folder;
  std::vector<std::pair<std::string, std::shared_ptr<const Model>>> _models;
};

}  // namespace engine

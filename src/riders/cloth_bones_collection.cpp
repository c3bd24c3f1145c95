/*
 * Walks the wearer's skeleton and puts each bone it finds into the mesh's list, at the index that
 * its name has in BonesNames.
 */
#include "riders/cloth_bones_collection.h"

namespace game {

using engine::SceneObject;

namespace {

void FindBones(SceneObject& object, const std::vector<std::string>& names,
               std::vector<engine::Ref<SceneObject>>& bones) {
  // An inactive object is skipped with everything below it, so those entries stay null.
  if (!object.IsActiveItself()) return;
  for (size_t i = 0; i < names.size(); ++i)
    if (names[i] == object.name) bones[i] = object;
  for (SceneObject* child : object.Children()) FindBones(*child, names, bones);
}

}  // namespace

void ClothBonesCollection::PutOn(SceneObject& skeleton) {
  mesh->bones.assign(BonesNames.size(), nullptr);
  FindBones(skeleton, BonesNames, mesh->bones);
}

}  // namespace game

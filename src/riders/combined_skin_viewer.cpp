#include "riders/combined_skin_viewer.h"

#include "content/game_factory.h"
#include "data/i_static_data_service.h"
#include "data/item_static_data.h"
#include "riders/cloth_bones_collection.h"

namespace game {

using namespace engine;

void CombinedSkinViewer::Constructor(IGameFactory& factory, IStaticDataService& staticData) {
  _factory = &factory;
  _staticData = &staticData;
}

void CombinedSkinViewer::SetLook(Color color) {
  _color = color;
  _hasLook = true;
  for (const Object& item : _clothes)
    if (item) Paint(*item);
  Paint(*bonesRoot);  // the helmet, and what always belongs to him
}

void CombinedSkinViewer::Paint(SceneObject& item) const {
  if (!_hasLook) return;
  const auto paint = [&](auto& renderer) {
    if (renderer.material) renderer.material->Set(PaintSlot::Rider, _color);
    renderer.isSharp = true;  // he rides with the camera, so speed does not blur him
  };
  for (const auto& mesh : item.GetAllInChildren<SkinnedRenderer>()) paint(*mesh);
  for (const auto& mesh : item.GetAllInChildren<MeshRenderer>()) paint(*mesh);
}

Task<> CombinedSkinViewer::ShowClothElement(const ClothStaticData& clothData) {
  Task<>& dressing = _dressing.at(static_cast<size_t>(clothData.ClothCategory));
  return dressing = PutOn(clothData.ClothTypeID, clothData.ClothCategory, dressing);
}

/// One after the other: what was asked for last is what he wears.
Task<> CombinedSkinViewer::PutOn(ClothTypeID type, ClothCategory category, Task<> previous) {
  if (previous.WasStarted() && !previous.IsDone())
    co_await Until([previous] { return previous.IsDone(); });
  const Object item = co_await _factory->CreateCloth(type, clothField);
  Object& worn = _clothes.at(static_cast<size_t>(category));
  if (worn) worn->Destroy();
  worn = item;
  for (const auto& garment : item->GetAllInChildren<ClothBonesCollection>())
    garment->PutOn(*bonesRoot);
  Paint(*item);
  if (category != ClothCategory::Top) co_return;
  SewOn(item, _number / 10 % 10, "Tens").Forget();
  SewOn(item, _number % 10, "Ones").Forget();
}

/// In the colour of the top's panels.
Task<> CombinedSkinViewer::SewOn(Object top, int digit, std::string place) {
  const auto material = top->GetInChildren<SkinnedRenderer>()->material;
  const Object patch = co_await _factory->Create("Number/" + std::to_string(digit), top);
  for (const auto& garment : patch->GetAllInChildren<ClothBonesCollection>()) {
    garment->PutOn(*bonesRoot);
    garment->mesh->material = material;
    garment->mesh->isSharp = true;
    if (garment->object.name != place) garment->object.SetActive(false);
  }
}

Task<> CombinedSkinViewer::ShowHelmet(const HelmetStaticData& helmetData) {
  return _createHelmetTask = PutOnHelmet(helmetData.HelmetTypeId, _createHelmetTask);
}

Task<> CombinedSkinViewer::PutOnHelmet(HelmetTypeId type, Task<> previous) {
  if (previous.WasStarted() && !previous.IsDone())
    co_await Until([previous] { return previous.IsDone(); });
  const Object helmet = co_await _factory->CreateHelmet(type, helmetField);
  helmet->transform.SetLocalPose({});
  if (_helmet) _helmet->Destroy();
  _helmet = helmet;
  Paint(*helmet);
  TryInitHairs();
}

void CombinedSkinViewer::TryInitHairs() {
  const auto item = _helmet->GetInChildren<HelmetItem>();
  hair->SetActive(item && item->HaveHairs && _hairActive && _staticData->Balance().Rider.Hair);
}

}  // namespace game

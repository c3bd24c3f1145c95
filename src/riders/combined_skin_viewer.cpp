/*
 * Loads clothes and helmets in coroutines and swaps each one into its slot once it is there. A
 * request takes a number from its slot before it waits, and PutOn compares that number after
 * loading. An accepted garment is then tied to the bones under bonesRoot and painted, a top also
 * gets two digits, and a helmet decides whether hair shows. Constructor has to run before the
 * first request, because the loading goes through _factory.
 */
#include "riders/combined_skin_viewer.h"

#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/content/content_error.h"
#include "engine/log.h"
#include "riders/cloth_bones_collection.h"

namespace game {

using namespace engine;

namespace {
constexpr PaintSlot Skin{7};  // colour of the skin; the same number as in art/kit/paint.py
}

void CombinedSkinViewer::Constructor(GameFactory& factory, StaticDataService& staticData) {
  _factory = &factory;
  _staticData = &staticData;
}

// --- looks

void CombinedSkinViewer::SetLook(const RiderLook& look) {
  _look = look;
  Paint(*bonesRoot);  // paints the parts that are the same in every outfit
  Paint(*hair, look.hair);
  Paint(*scarf);
  for (const Slot& slot : _clothes)
    if (slot.worn) Paint(*slot.worn);
  if (_helmet.worn) Paint(*_helmet.worn, look.crown);
}

/// Paints an item in the rider's colours. `panels` is a second colour for helmet and hair.
void CombinedSkinViewer::Paint(SceneObject& item, Color panels) const {
  const auto paint = [&](auto& renderer) {
    // The rider moves with the camera, so high speed must not blur the rider.
    renderer.isSharp = true;
    if (!renderer.material) return;
    renderer.material->Set(PaintSlot::Rider, _look.color);
    renderer.material->Set(Skin, _look.skin);
    // The default colour has alpha 0, which leaves the panels of the material as they are.
    if (panels.a > 0) renderer.material->Set(PaintSlot::Panels, panels);
  };
  for (const auto& mesh : item.GetAllInChildren<SkinnedRenderer>()) paint(*mesh);
  for (const auto& mesh : item.GetAllInChildren<MeshRenderer>()) paint(*mesh);
}

// --- clothes

Task<CombinedSkinViewer::Object> CombinedSkinViewer::Finished(Task<Object> item) {
  // Only a ContentError turns into an empty result; other exceptions pass on to the caller.
  try {
    co_return co_await item;
  } catch (const ContentError& error) {
    log::Warning("the rider keeps the old clothes: {}", error.what());
  }
  co_return nullptr;
}

bool CombinedSkinViewer::PutOn(Slot& slot, int wish, Object item) {
  if (!item) return false;
  // If requests 1 and 2 are both loading, wishes is 2, so item 1 is destroyed here even when it
  // arrives first.
  if (wish != slot.wishes) {
    item->Destroy();
    return false;
  }
  if (slot.worn) slot.worn->Destroy();
  slot.worn = item;
  return true;
}

Task<> CombinedSkinViewer::ShowClothElement(const ClothStaticData& clothData) {
  return WearCloth(clothData.ClothTypeID, clothData.ClothCategory);
}

Task<> CombinedSkinViewer::WearCloth(ClothTypeID type, ClothCategory category) {
  Slot& slot = _clothes.at(static_cast<size_t>(category));
  // Must be counted before the wait, or a later request could not outdate this one.
  const int wish = ++slot.wishes;
  const Object item = co_await Finished(_factory->CreateCloth(type, clothField));
  if (!PutOn(slot, wish, item)) co_return;
  for (const auto& garment : item->GetAllInChildren<ClothBonesCollection>())
    garment->PutOn(*bonesRoot);
  // Reads _look after loading, so a SetLook call made during the wait still counts.
  Paint(*item);
  if (category != ClothCategory::Top) co_return;
  scarf->SetActive(type == ClothTypeID::SpeedTopRedJacket && _look.color == PlayerLook.color);
  // Number 47 gives 4 and 7, and number 5 gives 0 and 5. Neither digit is awaited, so the task can
  // end before they appear.
  SewOn(item, _look.number / 10 % 10, "Tens").Forget();
  SewOn(item, _look.number % 10, "Ones").Forget();
}

Task<> CombinedSkinViewer::SewOn(Object top, int digit, std::string place) {
  const Object patch = co_await _factory->Create("Number/" + std::to_string(digit), top);
  Paint(*patch);
  for (const auto& garment : patch->GetAllInChildren<ClothBonesCollection>()) {
    garment->PutOn(*bonesRoot);
    // A digit's model can hold garments for several places; those with another name are hidden.
    if (garment->object.name != place) garment->object.SetActive(false);
  }
}

Task<> CombinedSkinViewer::ShowHelmet(const HelmetStaticData& helmetData) {
  return WearHelmet(helmetData.HelmetTypeId);
}

Task<> CombinedSkinViewer::WearHelmet(HelmetTypeId type) {
  const int wish = ++_helmet.wishes;
  const Object helmet = co_await Finished(_factory->CreateHelmet(type, helmetField));
  if (!PutOn(_helmet, wish, helmet)) co_return;
  helmet->transform.SetLocalPose({});
  Paint(*helmet, _look.crown);
  TryInitHairs();
}

void CombinedSkinViewer::TryInitHairs() {
  // Needs a worn helmet, so it is called only after PutOn has succeeded.
  const auto item = _helmet.worn->GetInChildren<HelmetItem>();
  hair->SetActive(item && item->HaveHairs && _hairActive && _staticData->Balance().Rider.Hair);
}

}  // namespace game

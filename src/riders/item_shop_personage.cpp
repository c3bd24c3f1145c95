/*
 * Dresses the figure through its skin viewer, with item data looked up by type, and sends pose
 * numbers to the animator.
 */
#include "riders/item_shop_personage.h"

#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "riders/combined_skin_viewer.h"

namespace game {

using engine::looks;
using engine::Task;

void ItemShopPersonage::Init() {
  skin->SetLook(PlayerLook);
  skin->EnableHair(true);
}

Task<> ItemShopPersonage::UpdateClothItem(ClothTypeID type) {
  return skin->ShowClothElement(_staticData->ForCloth(type));
}
Task<> ItemShopPersonage::UpdateHelmet(HelmetTypeId type) {
  return skin->ShowHelmet(_staticData->ForHelmet(type));
}

void ItemShopPersonage::ChangeAnimationID() {
  constexpr float RestProbability = 0.7f;
  // At rest, about 70% of calls end here. The others draw until the number differs from the last
  // pose.
  if (_pose == 0 && looks::Range(0.f, 1.f) < RestProbability) return;
  const int last = _pose;
  while (_pose == last) _pose = looks::Range(0, Poses);
  animator.SetInt("AnimID", _pose);
}

}  // namespace game

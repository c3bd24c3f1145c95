/*
 * Equip changes the player's data through PutOn, then raises SelectionChanged through Select, and
 * saves last, so listeners already find the item worn.
 */
#include "shop/item_service.h"

#include "data/static_data.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

// --- shared by helmets and clothes

template <class Item>
void ItemService<Item>::Select(Item item) {
  _selected = item;
  SelectionChanged();
}

template <class Item>
void ItemService<Item>::Equip(Item item) {
  PutOn(item);
  Select(item);
  _saving.SaveProgress();
}

// Select and Equip have their bodies in this file, so each type that other files use must be
// instantiated here.
template class ItemService<HelmetTypeId>;
template class ItemService<ClothTypeID>;

// --- helmets

void HelmetService::PutOn(HelmetTypeId helmet) {
  _progress.Player().Helmets.Selected = helmet;
}

// --- clothes

void ClothService::PutOn(ClothTypeID cloth) {
  _progress.Player().Cloth.SelectedClotheSet.Apply(GetCloth(cloth));
}
const ClothStaticData& ClothService::GetCloth(ClothTypeID cloth) const {
  return _staticData.ForCloth(cloth);
}

}  // namespace game

#include "shop/item_service.h"

#include <algorithm>

#include "ads_analytics/send_analytic_service.h"
#include "data/static_data.h"
#include "money/wallet_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/purchase_errors.h"

namespace game {

// --- what helmets and clothes have in common

template <class Item>
bool ItemService<Item>::IsBought(Item item) const {
  return std::ranges::count(Owned(), item) > 0;
}

template <class Item>
void ItemService<Item>::ThrowIfBought(Item item) const {
  if (IsBought(item)) throw AlreadyBought(item);
}

template <class Item>
void ItemService<Item>::Buy(Item item) {
  ThrowIfBought(item);
  const auto& prices = PricesOf(item);
  if (const auto currency = _wallet.LacksFor(prices)) throw CannotPay(*currency, item);
  _wallet.Pay(prices, PurchasePlace());
  Add(item);
  _analytics.ItemIncome(std::string(engine::NameOf(item)));
  ItemBought(item);
  SelectionChanged();
}

template <class Item>
void ItemService<Item>::Add(Item item) {
  Owned().push_back(item);
  PutOn(item);
  _saving.SaveProgress();
}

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

template class ItemService<HelmetTypeId>;
template class ItemService<ClothTypeID>;

// --- helmets

std::vector<HelmetTypeId>& HelmetService::Owned() const {
  return _progress.Player().Helmets.Bought;
}
const std::vector<Price>& HelmetService::PricesOf(HelmetTypeId helmet) const {
  return GetHelmet(helmet).Prices;
}
void HelmetService::PutOn(HelmetTypeId helmet) {
  _progress.Player().Helmets.Selected = helmet;
}
const HelmetStaticData& HelmetService::GetHelmet(HelmetTypeId helmet) const {
  return _staticData.ForHelmet(helmet);
}

// --- clothes

std::vector<ClothTypeID>& ClothService::Owned() const {
  return _progress.Player().Cloth.Bought;
}
const std::vector<Price>& ClothService::PricesOf(ClothTypeID cloth) const {
  return GetCloth(cloth).Prices;
}
void ClothService::PutOn(ClothTypeID cloth) {
  _progress.Player().Cloth.SelectedClotheSet.Apply(GetCloth(cloth));
}
const ClothStaticData& ClothService::GetCloth(ClothTypeID cloth) const {
  return _staticData.ForCloth(cloth);
}

}  // namespace game

/*
 * Works out from the pack table and the player's level what is unlocked, and sells the items.
 * Unlockings joins each preset's level with its pack's items, and GetUnlockLevel, AllItems and
 * UnlockItemsOf build on that list. BuyItem picks an overload by the item's type: helmets and
 * clothes go through Pay, then change the player's data, save and raise the selection event, while
 * bikes go to MotoSales. Badges are lists in the same player data; unlocking adds to them and
 * showing an item removes from them.
 */
#include "shop/item_progress_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "ads_analytics/send_analytic_service.h"
#include "data/static_data.h"
#include "engine/log.h"
#include "garage/garage_service.h"
#include "garage/moto_sales.h"
#include "money/wallet_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/purchase_errors.h"

namespace game {

namespace {

/// Returns the saved list of bikes with a "new" badge. There is such a function for each kind of
/// item.
std::vector<MotoTypeId>& Badges(PlayerItemProgress& progress, MotoTypeId) {
  return progress.NewMotoTypeIds;
}
// The second parameter only picks the overload; its value is not used. The result refers to the
// player's own list, so changes to it are part of the next save.
std::vector<HelmetTypeId>& Badges(PlayerItemProgress& progress, HelmetTypeId) {
  return progress.NewHelmetsTypeIds;
}
std::vector<ClothTypeID>& Badges(PlayerItemProgress& progress, ClothTypeID) {
  return progress.NewClothTypeIds;
}

}  // namespace

std::string_view NameOf(const Item& item) {
  return std::visit([](auto type) { return engine::NameOf(type); }, item);
}

void ItemProgressService::SelectItem(const Item& item) {
  // A bike matches neither type, so selecting one raises no event.
  if (const auto* helmet = std::get_if<HelmetTypeId>(&item)) SelectedHelmetChanged(*helmet);
  if (const auto* cloth = std::get_if<ClothTypeID>(&item)) SelectedClothChanged(*cloth);
}

ItemGoods ItemProgressService::GoodsOf(const Item& item) const {
  if (const auto* helmet = std::get_if<HelmetTypeId>(&item)) {
    const HelmetStaticData& data = _staticData.ForHelmet(*helmet);
    return {data.Prices, data.AssetReferenceSprite, data.Stars};
  }
  if (const auto* cloth = std::get_if<ClothTypeID>(&item)) {
    const ClothStaticData& data = _staticData.ForCloth(*cloth);
    return {data.Prices, data.ClothAssetReferenceSprite, data.Stars};
  }
  throw std::logic_error(fmt::format("{} is not sold in this shop", NameOf(item)));
}

// --- buying

void ItemProgressService::BuyItem(const Item& item) {
  std::visit([&](auto type) { Buy(type); }, item);
}

template <class Type>
void ItemProgressService::Pay(Type type, const std::vector<Price>& prices, const char* place) {
  // Both checks come before the payment, so a throw from them leaves the wallet as it was.
  if (IsBought(type)) throw AlreadyBought(type);
  if (const auto currency = _wallet.LacksFor(prices)) throw CannotPay(*currency, type);
  _wallet.Pay(prices, place);
}

void ItemProgressService::Buy(MotoTypeId moto) {
  if (!_sales.Buy(moto))
    throw std::logic_error(fmt::format("{} cannot be bought now", engine::NameOf(moto)));
}

void ItemProgressService::Buy(HelmetTypeId helmet) {
  Pay(helmet, _staticData.ForHelmet(helmet).Prices, "buy_helmet");
  auto& own = _progress.Player().Helmets;
  own.Bought.push_back(helmet);
  own.Selected = helmet;
  // The save comes after payment, ownership and selection, so that it holds all three.
  _saving.SaveProgress();
  _analytics.ItemIncome(std::string(engine::NameOf(helmet)));
  // Raised last, because GarageHud answers by asking IsBought and must find the helmet owned to
  // show START.
  SelectedHelmetChanged(helmet);
}

void ItemProgressService::Buy(ClothTypeID cloth) {
  const auto& data = _staticData.ForCloth(cloth);
  Pay(cloth, data.Prices, "buy_cloth");
  auto& own = _progress.Player().Cloth;
  own.Bought.push_back(cloth);
  own.SelectedClotheSet.Apply(data);
  _saving.SaveProgress();
  _analytics.ItemIncome(std::string(engine::NameOf(cloth)));
  SelectedClothChanged(cloth);
}

// Bikes are looked up in the garage, helmets and clothes in the player's Bought lists.
bool ItemProgressService::IsBought(const Item& item) const {
  struct Owned {
    const PlayerData& player;
    GarageService& garage;
    bool operator()(MotoTypeId moto) const { return garage.IsBought(moto); }
    bool operator()(HelmetTypeId helmet) const {
      return std::ranges::count(player.Helmets.Bought, helmet) > 0;
    }
    bool operator()(ClothTypeID cloth) const {
      return std::ranges::count(player.Cloth.Bought, cloth) > 0;
    }
  };
  return std::visit(Owned{_progress.Player(), _garage}, item);
}

// --- badges

void ItemProgressService::UnlockItem(const Item& item) {
  std::visit(
      [&](auto type) {
        auto& badges = Badges(_progress.Player().ItemProgress, type);
        // Adds no second entry if the item already has its badge.
        if (std::ranges::count(badges, type) == 0) badges.push_back(type);
      },
      item);
  engine::log::Info("{} ADDED", NameOf(item));
}

void ItemProgressService::UnlockItemsOf(int level) {
  for (const Unlocking& unlocking : Unlockings())
    if (unlocking.level == level)
      for (const Item& item : unlocking.items) UnlockItem(item);
}

bool ItemProgressService::IsItemNeedsToLook(const Item& item) const {
  return std::visit(
      [&](auto type) {
        return std::ranges::count(Badges(_progress.Player().ItemProgress, type), type) > 0;
      },
      item);
}

bool ItemProgressService::CanBuyNewItem() const {
  const auto& news = _progress.Player().ItemProgress;
  // GoodsOf throws for bikes, so only the helmet and garment lists are asked.
  const auto canPay = [this](const Item& item) { return !_wallet.LacksFor(GoodsOf(item).prices); };
  return std::ranges::any_of(news.NewHelmetsTypeIds, canPay) ||
         std::ranges::any_of(news.NewClothTypeIds, canPay);
}

void ItemProgressService::ItemShowedToUser(const Item& item) {
  std::visit(
      [&](auto type) {
        auto& badges = Badges(_progress.Player().ItemProgress, type);
        // std::erase returns how many entries it removed, so showing an item without a badge
        // writes nothing.
        if (std::erase(badges, type) > 0) _saving.SaveProgress();
      },
      item);
}

// --- levels

std::vector<ItemProgressService::Unlocking> ItemProgressService::Unlockings() const {
  // The order is that of the presets in the data. Nothing is sorted here, and AllItems passes the
  // same order on.
  std::vector<Unlocking> unlockings;
  for (const auto& preset : _staticData.GetItemPackProgressStaticData().ItemPackProgressPresets) {
    const auto& pack = _staticData.ForPackId(preset.PackTypeId);
    Unlocking unlocking{preset.Level, {}};
    for (const Item moto : pack.Motos) unlocking.items.push_back(moto);
    for (const Item helmet : pack.Helmets) unlocking.items.push_back(helmet);
    for (const Item cloth : pack.Clothes) unlocking.items.push_back(cloth);
    if (!unlocking.items.empty()) unlockings.push_back(std::move(unlocking));
  }
  return unlockings;
}

int ItemProgressService::GetUnlockLevel(const Item& item) const {
  std::optional<int> level;
  for (const auto& unlocking : Unlockings()) {
    // Variants are equal only if both type and value match, so a helmet never matches a bike with
    // the same number. An item listed twice in one pack counts once.
    if (std::ranges::count(unlocking.items, item) == 0) continue;
    // The search goes on after the first match to find a second one: an item in the packs of
    // levels 3 and 7 throws.
    if (level)
      throw std::logic_error(
          fmt::format("ItemPackProgression: {} is unlocked by level {} and by {}", NameOf(item),
                      *level, unlocking.level));
    level = unlocking.level;
  }
  if (!level)
    throw std::logic_error(fmt::format("ItemPackProgression: no level unlocks {}", NameOf(item)));
  return *level;
}

bool ItemProgressService::IsUnlocked(const Item& item) const {
  // An item of level 3 is locked at level 2 and unlocked from 3 on. Throws if GetUnlockLevel does.
  return _progress.Player().Progress.Level >= GetUnlockLevel(item);
}

std::vector<Item> ItemProgressService::AllItems() const {
  std::vector<Item> all;
  for (const auto& unlocking : Unlockings())
    for (const Item& item : unlocking.items) all.push_back(item);
  return all;
}

}  // namespace game

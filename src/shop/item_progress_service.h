// Unlocks packs of bikes, helmets and clothes when the player reaches certain levels. The player
// can buy unlocked items in the shop. A new item has a "new" badge until the player has looked at
// it.
#pragma once
#include <string>
#include <variant>
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"

namespace game {

class GarageService;
class ISaveLoadService;
class MotoSales;
class PersistenceProgressService;
class SendAnalyticService;
class StaticDataService;
class WalletService;

/// Any item that a pack can contain.
using Item = std::variant<MotoTypeId, HelmetTypeId, ClothTypeID>;

/// Returns the item's name as in its enum, for example "Cross".
std::string_view NameOf(const Item& item);

/// How the shop shows an item.
struct ItemGoods {
  std::vector<Price> prices;
  std::string picture;  // a sprite's name
  int stars;            // 1 to 3
};

class ItemProgressService {
 public:
  ItemProgressService(StaticDataService& staticData, PersistenceProgressService& progress,
                      WalletService& wallet, GarageService& garage, MotoSales& sales,
                      ISaveLoadService& saving, SendAnalyticService& analytics)
      : _staticData(staticData),
        _progress(progress),
        _wallet(wallet),
        _garage(garage),
        _sales(sales),
        _saving(saving),
        _analytics(analytics) {}

  engine::Event<HelmetTypeId> SelectedHelmetChanged;
  engine::Event<ClothTypeID> SelectedClothChanged;

  /// Sells an item: the player pays for it, gets it and wears it. Saves once at the end. If the
  /// player already owns the item or cannot pay, throws and changes nothing. Bikes are sold by
  /// MotoSales.
  void BuyItem(const Item& item);
  /// Gives an item its "new" badge. The player's level alone decides whether the item is unlocked.
  /// Does not save.
  void UnlockItem(const Item& item);
  /// Gives a "new" badge to each item that this level unlocks. Does not save.
  void UnlockItemsOf(int level);
  /// Selects an item in the shop and shows it on the figure. Bikes are shown in the garage instead.
  void SelectItem(const Item& item);

  ItemGoods GoodsOf(const Item& item) const;
  bool IsUnlocked(const Item& item) const;
  bool IsBought(const Item& item) const;
  /// True while the item has its "new" badge.
  bool IsItemNeedsToLook(const Item& item) const;
  /// True if the player can pay for a helmet or garment that still has its "new" badge.
  bool CanBuyNewItem() const;
  void ItemShowedToUser(const Item& item);

  /// Returns the level that unlocks the item. Throws if no level or more than one level does.
  int GetUnlockLevel(const Item& item) const;

  /// Returns all items in the order in which levels unlock them.
  std::vector<Item> AllItems() const;

 private:
  struct Unlocking {
    int level;
    std::vector<Item> items;
  };
  /// Returns each level that unlocks something, with its items.
  std::vector<Unlocking> Unlockings() const;
  void Buy(MotoTypeId moto);
  void Buy(HelmetTypeId helmet);
  void Buy(ClothTypeID cloth);
  template <class Type>
  void Pay(Type type, const std::vector<Price>& prices, const char* place);

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  WalletService& _wallet;
  GarageService& _garage;
  MotoSales& _sales;
  ISaveLoadService& _saving;
  SendAnalyticService& _analytics;
};

}  // namespace game

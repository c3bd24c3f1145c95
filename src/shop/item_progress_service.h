// Levels unlock packs of bikes, helmets and clothes. An unlocked item can be bought in the item
// shop. It has a "new" badge there until the player looks at it.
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

/// Anything that a pack can hold.
using Item = std::variant<MotoTypeId, HelmetTypeId, ClothTypeID>;

/// Returns the item's name as in its enum, for example "Cross".
std::string_view NameOf(const Item& item);

/// How the shop presents an item.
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

  /// Pays for an item, adds it to the player's own and puts it on, then saves once. Throws if the
  /// player already owns it or cannot pay; then nothing changes. Bikes are sold by MotoSales.
  void BuyItem(const Item& item);
  /// Gives an item its "new" badge. The caller must save.
  void UnlockItem(const Item& item);
  /// Unlocks all items that belong to this level.
  void UnlockItemsOf(int level);
  /// Marks the item that the player looks at, and the shop's figure tries it on. Bikes are shown in
  /// the garage instead.
  void SelectItem(const Item& item);

  ItemGoods GoodsOf(const Item& item) const;
  bool IsUnlocked(const Item& item) const;
  bool IsBought(const Item& item) const;
  /// True while the item has its "new" badge.
  bool IsItemNeedsToLook(const Item& item) const;
  void ItemShowedToUser(const Item& item);

  /// Returns the level that unlocks the item. Throws unless there is exactly one.
  int GetUnlockLevel(const Item& item) const;

  // Both lists are in the order in which levels unlock the items.
  std::vector<HelmetTypeId> AllHelmetsFromProgress() const;
  std::vector<ClothTypeID> AllClothFromProgress() const;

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
  template <class Type>
  std::vector<Type> AllFromProgress() const;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  WalletService& _wallet;
  GarageService& _garage;
  MotoSales& _sales;
  ISaveLoadService& _saving;
  SendAnalyticService& _analytics;
};

}  // namespace game

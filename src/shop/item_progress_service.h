// Levels unlock things in packs: bikes, helmets, clothes. What is unlocked can be bought in the
// item shop, and wears a "new" badge there until the player has looked at it.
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

/// "Cross"
std::string_view NameOf(const Item& item);

/// What the shop says of an item.
struct ItemGoods {
  std::vector<Price> prices;
  std::string picture;  // a sprite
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

  /// Pays for it, owns it and puts it on, in one save. An error if the money does not reach, or if
  /// it is owned; nothing changes then. Bikes go through MotoSales.
  void BuyItem(const Item& item);
  /// Gives it its badge. Whoever unlocks it saves.
  void UnlockItem(const Item& item);
  /// All that comes with this level.
  void UnlockItemsOf(int level);
  /// The player looks at it, and his figure tries it on. Bikes are looked at in the garage.
  void SelectItem(const Item& item);

  ItemGoods GoodsOf(const Item& item) const;
  bool IsUnlocked(const Item& item) const;
  bool IsBought(const Item& item) const;
  /// It still has its badge.
  bool IsItemNeedsToLook(const Item& item) const;
  void ItemShowedToUser(const Item& item);

  /// An error unless exactly one level unlocks it.
  int GetUnlockLevel(const Item& item) const;

  // In the order in which levels unlock them.
  std::vector<HelmetTypeId> AllHelmetsFromProgress() const;
  std::vector<ClothTypeID> AllClothFromProgress() const;

 private:
  struct Unlocking {
    int level;
    std::vector<Item> items;
  };
  /// Levels whose pack holds something.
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

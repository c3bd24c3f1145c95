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

class IGarageService;
class IPersistenceProgressService;
class ISaveLoadService;
class ISendAnalyticService;
class IStaticDataService;
class IWalletService;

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

class IItemProgressService {
 public:
  virtual ~IItemProgressService() = default;

  engine::Event<HelmetTypeId> SelectedHelmetChanged;
  engine::Event<ClothTypeID> SelectedClothChanged;

  /// Pays for it, owns it and puts it on, in one save. An error if the money does not reach, or if
  /// it is owned; nothing changes then.
  virtual void BuyItem(const Item& item) = 0;
  /// Gives it its badge. Whoever unlocks it saves.
  virtual void UnlockItem(const Item& item) = 0;
  /// All that comes with this level.
  virtual void UnlockItemsOf(int level) = 0;
  /// The player looks at it, and his figure tries it on. Bikes are looked at in the garage.
  void SelectItem(const Item& item);

  virtual ItemGoods GoodsOf(const Item& item) const = 0;
  virtual bool IsUnlocked(const Item& item) const = 0;
  virtual bool IsBought(const Item& item) const = 0;
  /// It still has its badge.
  virtual bool IsItemNeedsToLook(const Item& item) const = 0;
  virtual void ItemShowedToUser(const Item& item) = 0;

  /// An error unless exactly one level unlocks it.
  virtual int GetUnlockLevel(const Item& item) const = 0;
  // By the player's level. An error if there is none, or if its pack holds several.
  virtual Item LastUnlockedItem() const = 0;
  virtual Item NextUnlockedItem() const = 0;

  // In the order in which levels unlock them.
  virtual std::vector<MotoTypeId> AllMotoFromProgress() const = 0;
  virtual std::vector<HelmetTypeId> AllHelmetsFromProgress() const = 0;
  virtual std::vector<ClothTypeID> AllClothFromProgress() const = 0;
};

class ItemProgressService final : public IItemProgressService {
 public:
  ItemProgressService(IStaticDataService& staticData, IPersistenceProgressService& progress,
                      IWalletService& wallet, IGarageService& garage, ISaveLoadService& saving,
                      ISendAnalyticService& analytics)
      : _staticData(staticData),
        _progress(progress),
        _wallet(wallet),
        _garage(garage),
        _saving(saving),
        _analytics(analytics) {}

  void BuyItem(const Item& item) override;
  void UnlockItem(const Item& item) override;
  void UnlockItemsOf(int level) override;
  ItemGoods GoodsOf(const Item& item) const override;
  bool IsUnlocked(const Item& item) const override;
  bool IsBought(const Item& item) const override;
  bool IsItemNeedsToLook(const Item& item) const override;
  void ItemShowedToUser(const Item& item) override;
  int GetUnlockLevel(const Item& item) const override;
  Item LastUnlockedItem() const override;
  Item NextUnlockedItem() const override;
  std::vector<MotoTypeId> AllMotoFromProgress() const override;
  std::vector<HelmetTypeId> AllHelmetsFromProgress() const override;
  std::vector<ClothTypeID> AllClothFromProgress() const override;

 private:
  struct Unlocking {
    int level;
    std::vector<Item> items;
  };
  /// Levels whose pack holds something.
  std::vector<Unlocking> Unlockings() const;
  void Buy(HelmetTypeId helmet);
  void Buy(ClothTypeID cloth);
  template <class Type>
  void Pay(Type type, const std::vector<Price>& prices, const char* place);
  template <class Type>
  std::vector<Type> AllFromProgress() const;

  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;
  IWalletService& _wallet;
  IGarageService& _garage;
  ISaveLoadService& _saving;
  ISendAnalyticService& _analytics;
};

}  // namespace game

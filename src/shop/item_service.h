// What the rider wears. Helmets and clothes are bought, given and put on in the same way; every
// change is saved at once.
//
//   if (_helmets.CanBuy(type)) _helmets.Buy(type);      // an error if the money does not reach
#pragma once
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"

namespace game {

class ISaveLoadService;
class PersistenceProgressService;
class SendAnalyticService;
class StaticDataService;
class WalletService;

/// What both have in common.
template <class Item>
class ItemService {
 public:
  ItemService(StaticDataService& staticData, PersistenceProgressService& progress,
              WalletService& wallet, ISaveLoadService& saving, SendAnalyticService& analytics)
      : _staticData(staticData),
        _progress(progress),
        _wallet(wallet),
        _saving(saving),
        _analytics(analytics) {}
  virtual ~ItemService() = default;

  engine::Event<> SelectionChanged;
  engine::Event<Item> ItemBought;

  /// The one that the shop shows.
  Item Selected() const { return _selected; }
  /// It is not owned yet. Money is not asked.
  bool CanBuy(Item item) const { return !IsBought(item); }
  bool IsBought(Item item) const;
  // Both put it on. An error if it is owned; nothing changes then.
  void Buy(Item item);
  void Select(Item item);

 protected:
  void Equip(Item item);

  virtual std::vector<Item>& Owned() const = 0;
  virtual const std::vector<Price>& PricesOf(Item item) const = 0;
  virtual void PutOn(Item item) = 0;
  /// For the wallet's reports.
  virtual const char* PurchasePlace() const = 0;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;

 private:
  void ThrowIfBought(Item item) const;
  void Add(Item item);

  WalletService& _wallet;
  ISaveLoadService& _saving;
  SendAnalyticService& _analytics;
  Item _selected = Item::Nothing;
};

class HelmetService final : public ItemService<HelmetTypeId> {
 public:
  using ItemService::ItemService;
  /// Puts it on, owned or not.
  void EquipHelmet(HelmetTypeId helmet) { Equip(helmet); }
  const HelmetStaticData& GetHelmet(HelmetTypeId helmet) const;

 protected:
  std::vector<HelmetTypeId>& Owned() const override;
  const std::vector<Price>& PricesOf(HelmetTypeId helmet) const override;
  void PutOn(HelmetTypeId helmet) override;
  const char* PurchasePlace() const override { return "buy_helmet"; }
};

class ClothService final : public ItemService<ClothTypeID> {
 public:
  using ItemService::ItemService;
  /// Puts it on in the place of what was there, owned or not.
  void EquipCloth(ClothTypeID cloth) { Equip(cloth); }
  const ClothStaticData& GetCloth(ClothTypeID cloth) const;

 protected:
  std::vector<ClothTypeID>& Owned() const override;
  const std::vector<Price>& PricesOf(ClothTypeID cloth) const override;
  void PutOn(ClothTypeID cloth) override;
  const char* PurchasePlace() const override { return "buy_cloth"; }

 private:
};

}  // namespace game

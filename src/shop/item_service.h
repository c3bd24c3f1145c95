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

class IPersistenceProgressService;
class ISaveLoadService;
class ISendAnalyticService;
class IStaticDataService;
class IWalletService;

template <class Item>
class IItemService {
 public:
  virtual ~IItemService() = default;

  engine::Event<> SelectionChanged;
  engine::Event<Item> ItemBought;

  /// The one that the shop shows.
  virtual Item Selected() const = 0;
  /// It is not owned yet. Money is not asked.
  virtual bool CanBuy(Item item) const = 0;
  virtual bool IsBought(Item item) const = 0;
  // Both put it on. An error if it is owned; nothing changes then.
  virtual void Buy(Item item) = 0;
  virtual void UnlockForFree(Item item) = 0;
  virtual void Select(Item item) = 0;
};

class IHelmetService : public IItemService<HelmetTypeId> {
 public:
  /// Puts it on, owned or not.
  virtual void EquipHelmet(HelmetTypeId helmet) = 0;
  virtual const HelmetStaticData& GetHelmet(HelmetTypeId helmet) const = 0;
  virtual std::vector<const HelmetStaticData*> AllHelmets() const = 0;
};

class IClothService : public IItemService<ClothTypeID> {
 public:
  /// Puts it on in the place of what was there, owned or not.
  virtual void EquipCloth(ClothTypeID cloth) = 0;
  virtual const ClothStaticData& GetCloth(ClothTypeID cloth) const = 0;
  virtual std::vector<const ClothStaticData*> AllTops() const = 0;
  virtual std::vector<const ClothStaticData*> AllLegs() const = 0;
  virtual std::vector<const ClothStaticData*> AllBots() const = 0;
  virtual std::vector<ClothTypeID> AllIds() const = 0;
};

/// What both are made of. `Service` is the interface, which knows the kind of item.
template <class Service, class Item>
class ItemService : public Service {
 public:
  ItemService(IStaticDataService& staticData, IPersistenceProgressService& progress,
              IWalletService& wallet, ISaveLoadService& saving, ISendAnalyticService& analytics)
      : _staticData(staticData),
        _progress(progress),
        _wallet(wallet),
        _saving(saving),
        _analytics(analytics) {}

  Item Selected() const override { return _selected; }
  bool CanBuy(Item item) const override { return !IsBought(item); }
  bool IsBought(Item item) const override;
  void Buy(Item item) override;
  void UnlockForFree(Item item) override;
  void Select(Item item) override;

 protected:
  void Equip(Item item);

  virtual std::vector<Item>& Owned() const = 0;
  virtual const std::vector<Price>& PricesOf(Item item) const = 0;
  virtual void PutOn(Item item) = 0;
  /// For the wallet's reports.
  virtual const char* PurchasePlace() const = 0;

  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;

 private:
  void ThrowIfBought(Item item) const;
  void Add(Item item);

  IWalletService& _wallet;
  ISaveLoadService& _saving;
  ISendAnalyticService& _analytics;
  Item _selected = Item::Nothing;
};

class HelmetService final : public ItemService<IHelmetService, HelmetTypeId> {
 public:
  using ItemService::ItemService;
  void EquipHelmet(HelmetTypeId helmet) override { Equip(helmet); }
  const HelmetStaticData& GetHelmet(HelmetTypeId helmet) const override;
  std::vector<const HelmetStaticData*> AllHelmets() const override;

 protected:
  std::vector<HelmetTypeId>& Owned() const override;
  const std::vector<Price>& PricesOf(HelmetTypeId helmet) const override;
  void PutOn(HelmetTypeId helmet) override;
  const char* PurchasePlace() const override { return "buy_helmet"; }
};

class ClothService final : public ItemService<IClothService, ClothTypeID> {
 public:
  using ItemService::ItemService;
  void EquipCloth(ClothTypeID cloth) override { Equip(cloth); }
  const ClothStaticData& GetCloth(ClothTypeID cloth) const override;
  std::vector<const ClothStaticData*> AllTops() const override;
  std::vector<const ClothStaticData*> AllLegs() const override;
  std::vector<const ClothStaticData*> AllBots() const override;
  std::vector<ClothTypeID> AllIds() const override;

 protected:
  std::vector<ClothTypeID>& Owned() const override;
  const std::vector<Price>& PricesOf(ClothTypeID cloth) const override;
  void PutOn(ClothTypeID cloth) override;
  const char* PurchasePlace() const override { return "buy_cloth"; }

 private:
  std::vector<const ClothStaticData*> AllOf(ClothCategory category) const;
};

}  // namespace game

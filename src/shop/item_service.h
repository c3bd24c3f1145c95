// Puts helmets and clothes on the rider, and saves at once. ItemProgressService sells them.
//
//   _helmets.EquipHelmet(HelmetTypeId::VIP_Crown);
#pragma once
#include "data/item_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"

namespace game {

class ISaveLoadService;
class PersistenceProgressService;
class StaticDataService;

/// The base class of HelmetService and ClothService.
template <class Item>
class ItemService {
 public:
  ItemService(StaticDataService& staticData, PersistenceProgressService& progress,
              ISaveLoadService& saving)
      : _staticData(staticData), _progress(progress), _saving(saving) {}
  virtual ~ItemService() = default;

  engine::Event<> SelectionChanged;

  /// Returns the item that the shop shows.
  Item Selected() const { return _selected; }
  void Select(Item item);

 protected:
  void Equip(Item item);
  virtual void PutOn(Item item) = 0;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;

 private:
  ISaveLoadService& _saving;
  Item _selected = Item::Nothing;
};

class HelmetService final : public ItemService<HelmetTypeId> {
 public:
  using ItemService::ItemService;
  /// Puts a helmet on the rider. Does not check whether the player owns it.
  void EquipHelmet(HelmetTypeId helmet) { Equip(helmet); }

 protected:
  void PutOn(HelmetTypeId helmet) override;
};

class ClothService final : public ItemService<ClothTypeID> {
 public:
  using ItemService::ItemService;
  /// Puts a garment on the rider in place of the old one. Does not check whether the player owns
  /// it.
  void EquipCloth(ClothTypeID cloth) { Equip(cloth); }
  const ClothStaticData& GetCloth(ClothTypeID cloth) const;

 protected:
  void PutOn(ClothTypeID cloth) override;
};

}  // namespace game

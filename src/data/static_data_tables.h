// The tables behind StaticDataService. Remote values are written into them when the game starts.
#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "data/static_data.h"
#include "data/traffic_settings.h"
#include "engine/content/resources.h"

namespace game {

/// A table of records. Finds a record by id, and lists all records in the order in which they were
/// loaded.
template <class Key, class Record>
class Table {
 public:
  void Add(Key key, Record& record, std::string_view file);
  Record* Find(Key key) const {
    const auto found = _byKey.find(key);
    return found == _byKey.end() ? nullptr : found->second;
  }
  /// Returns the record with this id. Throws MissingStaticData if there is none.
  Record& Get(Key key) const;
  const std::vector<Record*>& All() const { return _all; }
  const std::map<Key, Record*>& ByKey() const { return _byKey; }
  /// Returns the name of the record's file, for example "Level07".
  std::string_view FileOf(Key key) const {
    const auto found = std::ranges::find(_all, Find(key));
    return found == _all.end() ? std::string_view() : _files[size_t(found - _all.begin())];
  }

 private:
  std::vector<Record*> _all;
  std::vector<std::string> _files;  // the file of each record in _all, in the same order
  std::map<Key, Record*> _byKey;
};

/// All tables of StaticDataService.
struct StaticDataTables {
  BalanceStaticData* balance;
  GameStaticData* gameConfig;
  RidingStaticData* riding;
  DrivingStaticData* driving;
  MotoProgressStaticData* motoProgress;
  ItemPackProgressStaticData* itemPackProgress;
  ClubsStaticData* clubs;
  ClubMotoPricesStaticData* clubMotoPrices;
  RivalMotoPack* rivalMotoPack;
  WallStaticData* wall;
  LevelPlayerPathStaticData* levelPlayerPath;
  LevelPreloaderStaticData* levelPreloading;
  AssetPreloaderStaticData* assetPreloading;

  Table<int, ScriptableAccident> levels;
  Table<MotoTypeId, MotoStaticData> motos;
  Table<HelmetTypeId, HelmetStaticData> helmets;
  Table<ClothTypeID, ClothStaticData> clothes;
  Table<PersonageID, PersonageStaticData> personages;
  Table<PackTypeId, ItemsPack> packs;
  Table<TrafficTypeId, TrafficStaticData> traffic;
  Table<std::string, TrafficAsset> trafficAssets;
  Table<PickableTypeId, PickableItemConfig> pickableItems;
  Table<LevelActivityTypeId, ActivityConfig> activities;
  Table<WindowTypeId, WindowConfig> windows;
  Table<OnceShowedWindowTypeId, OnceShowedWindowConfig> onceShowedWindows;
  Table<CurrencyTypeId, CurrencySpriteConfig> currencySprites;
  Table<Country, FlagsProp> flags;

  std::vector<const MissionStaticData*> missions;
  std::vector<const MissionCollectionRewardPack*> missionPacks;
  std::vector<std::string> names;
};

}  // namespace game

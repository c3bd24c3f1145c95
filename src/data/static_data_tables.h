// The tables behind StaticDataService. Remote values are written into them when the game starts.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "data/static_data.h"
#include "data/traffic_settings.h"
#include "engine/enum_names.h"
#include "engine/type_name.h"

namespace game {

/// Finds records by id. This is the part of a table that is the same for all kinds of records.
class RecordIndex {
 public:
  /// Creates an empty index. `kind` and `names` are only used in error messages. `names` is null if
  /// the ids are plain numbers.
  RecordIndex(std::string_view kind, const engine::EnumTable* names) : _kind(kind), _names(names) {}

  /// Throws a ContentError if there is already a record with this id.
  void Add(int id, void* record, std::string_view file);
  void* Find(int id) const;
  void* Get(int id) const;
  std::string_view FileOf(int id) const;
  /// Returns all ids in ascending order.
  std::vector<int> Ids() const;

 private:
  struct Row {
    void* record;
    std::string file;
  };

  std::string TextOf(int id) const;

  std::string_view _kind;
  const engine::EnumTable* _names;
  std::map<int, Row> _rows;
};

/// A table of records. Finds a record by id, and lists all records in the order in which they were
/// loaded.
template <class Key, class Record>
class Table {
 public:
  void Add(Key key, Record* record, std::string_view file) {
    _index.Add(static_cast<int>(key), record, file);
    _all.push_back(record);
  }
  Record* Find(Key key) const { return static_cast<Record*>(_index.Find(static_cast<int>(key))); }
  /// Returns the record with this id. Throws MissingStaticData if there is none.
  Record& Get(Key key) const { return *static_cast<Record*>(_index.Get(static_cast<int>(key))); }
  const std::vector<Record*>& All() const { return _all; }
  /// Returns the name of the record's file, for example "Level07".
  std::string_view FileOf(Key key) const { return _index.FileOf(static_cast<int>(key)); }
  const RecordIndex& Index() const { return _index; }

 private:
  static const engine::EnumTable* NamesOfKeys() {
    if constexpr (engine::IsNamedEnum<Key>) return &engine::TableOf<Key>();
    return nullptr;
  }

  std::vector<Record*> _all;
  RecordIndex _index{engine::ShortTypeName<Record>(), NamesOfKeys()};
};

/// Checks that a record's file contains all fields. Otherwise throws an error that names the first
/// field that is missing.
void NeedWhole(engine::Resources& resources, std::string_view path, const engine::RecordType& type,
               void* record);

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
  Table<PickableTypeId, PickableItemConfig> pickableItems;
  Table<LevelActivityTypeId, ActivityConfig> activities;
  Table<WindowTypeId, WindowConfig> windows;
  Table<OnceShowedWindowTypeId, OnceShowedWindowConfig> onceShowedWindows;
  Table<CurrencyTypeId, CurrencySpriteConfig> currencySprites;
  Table<Country, FlagsProp> flags;

  std::map<std::string, TrafficAsset*> trafficAssets;  // by file
  std::vector<const MissionStaticData*> missions;
  std::vector<const MissionCollectionRewardPack*> missionPacks;
  std::vector<std::string> names;
};

}  // namespace game

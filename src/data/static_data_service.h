// Reads all static data when it is made; see IStaticDataService. A file that is missing, damaged or
// doubled is an error that stops the start and names the file.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "data/static_data.h"
#include "data/traffic_settings.h"
#include "engine/content/resources.h"

namespace game {

/// Records by their id, in the order in which they were loaded.
template <class Key, class Record>
class Table {
 public:
  void Add(Key key, Record& record, std::string_view file);
  Record* Find(Key key) const {
    const auto found = _byKey.find(key);
    return found == _byKey.end() ? nullptr : found->second;
  }
  /// Throws MissingStaticData.
  Record& Get(Key key) const;
  const std::vector<Record*>& All() const { return _all; }
  const std::map<Key, Record*>& ByKey() const { return _byKey; }

 private:
  std::vector<Record*> _all;
  std::vector<std::string> _files;  // where each came from
  std::map<Key, Record*> _byKey;
};

/// What the service looks things up in. The start writes remote values into the records.
struct StaticDataTables {
  BalanceStaticData* balance;
  GameStaticData* gameConfig;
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

class StaticDataService final : public IStaticDataService {
 public:
  explicit StaticDataService(engine::Resources& resources);

  StaticDataTables& Tables() { return _tables; }

  const BalanceStaticData& Balance() const override { return *_tables.balance; }
  const GameStaticData& GameConfig() const override { return *_tables.gameConfig; }

  const ScriptableAccident& ForLevel(int level) const override;
  int LevelDescriptorsCount() const override;
  const LevelPlayerPathStaticData& GetLevelPlayerPathStaticData() const override;

  const MotoStaticData& ForCar(MotoTypeId type) const override;
  bool HaveStaticDataForMoto(MotoTypeId type) const override;
  std::vector<MotoTypeId> AllMotoTypes() const override;
  std::vector<const MotoStaticData*> AllMotoStaticData() const override;
  const RivalMotoPack& GetRivalMotoPack() const override { return *_tables.rivalMotoPack; }
  const MotoProgressStaticData& GetMotoProgressStaticData() const override;

  const std::vector<ClubConfig>& AllClubs() const override { return _tables.clubs->Configs; }
  const ClubPrices& PriceForClub(int clubOrder) const override;
  const ClubMotoPricesStaticData& GetClubMotoPrices() const override;

  const HelmetStaticData& ForHelmet(HelmetTypeId type) const override;
  const ClothStaticData& ForCloth(ClothTypeID type) const override;
  const PersonageStaticData& ForPersonage(PersonageID id) const override;
  std::vector<const HelmetStaticData*> AllHelmsStaticData() const override;
  std::vector<const ClothStaticData*> AllClothStaticData() const override;
  const ItemsPack& ForPackId(PackTypeId type) const override;
  std::vector<PackTypeId> AllPackTypes() const override;
  std::vector<const ItemsPack*> AllPacks() const override;
  const ItemPackProgressStaticData& GetItemPackProgressStaticData() const override;

  const TrafficStaticData& ForTraffic(TrafficTypeId type) const override;
  const TrafficAsset& ForTrafficAsset(const std::string& name) const override;
  const PickableItemConfig& ForPickableItem(PickableTypeId type) const override;
  const ActivityConfig& ForActivity(LevelActivityTypeId type) const override;
  const WallStaticData& Wall() const override { return *_tables.wall; }

  const std::vector<const MissionStaticData*>& Missions() const override;
  const std::vector<const MissionCollectionRewardPack*>& MissionPacks() const override;

  const WindowConfig& ForWindow(WindowTypeId type) const override;
  const OnceShowedWindowConfig& ForWindow(OnceShowedWindowTypeId type) const override;
  const CurrencySpriteConfig& ForCurrencySprite(CurrencyTypeId type) const override;
  const FlagsProp& ForCountry(Country country) const override;

  const std::vector<LevelPreloaderConfig>& GetLevelPreloadingConfig() const override;
  const std::vector<AssetPreloaderConfig>& GetAssetPreloadingConfig() const override;
  const std::vector<std::string>& RawNames() const override { return _tables.names; }

 private:
  StaticDataTables _tables;
};

}  // namespace game

// Gives access to all data files of the game. Look values up when you need them, and keep no
// copies. Remote values can change the data while the game starts. Afterwards the data never
// changes.
//
// A missing, damaged or duplicate file stops the game's start with an error that names the file.
// Asking for an entry that does not exist throws MissingStaticData.
#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "data/type_ids.h"

namespace engine {
class Resources;
}

namespace game {

enum class TrafficTypeId : int;
enum class WindowTypeId : int;
struct ActivityConfig;
struct AssetPreloaderConfig;
struct BalanceStaticData;
struct ClothStaticData;
struct ClubConfig;
struct ClubMotoPricesStaticData;
struct ClubPrices;
struct CurrencySpriteConfig;
struct DrivingStaticData;
struct FlagsProp;
struct GameStaticData;
struct HelmetStaticData;
struct ItemPackProgressStaticData;
struct ItemsPack;
struct LevelPlayerPathStaticData;
struct LevelPreloaderConfig;
struct MissionCollectionRewardPack;
struct MissionStaticData;
struct MotoProgressStaticData;
struct MotoStaticData;
struct OnceShowedWindowConfig;
struct PersonageStaticData;
struct PickableItemConfig;
struct RidingStaticData;
struct RivalMotoPack;
struct ScriptableAccident;
struct TrafficAsset;
struct TrafficStaticData;
struct WallStaticData;
struct WindowConfig;

class MissingStaticData : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

struct StaticDataTables;

class StaticDataService {
 public:
  explicit StaticDataService(engine::Resources& resources);
  ~StaticDataService();

  /// Returns the tables behind this service. Include static_data_tables.h to use them.
  StaticDataTables& Tables() { return *_tables; }

  const BalanceStaticData& Balance() const;  // all tuning values
  const GameStaticData& GameConfig() const;  // options for testers, and the first scene
  const RidingStaticData& Riding() const;    // values for how bikes ride
  const DrivingStaticData& Driving() const;  // values for how the cars of the traffic drive

  // --- levels, from 0 to LevelDescriptorsCount() - 1; LevelDescriptionService handles higher ones
  const ScriptableAccident& ForLevel(int level) const;
  int LevelDescriptorsCount() const;
  const LevelPlayerPathStaticData& GetLevelPlayerPathStaticData() const;

  // --- bikes, the cheapest first
  const MotoStaticData& ForCar(MotoTypeId type) const;
  bool HaveStaticDataForMoto(MotoTypeId type) const;
  std::vector<MotoTypeId> AllMotoTypes() const;
  std::vector<const MotoStaticData*> AllMotoStaticData() const;
  const RivalMotoPack& GetRivalMotoPack() const;
  const MotoProgressStaticData& GetMotoProgressStaticData() const;

  // --- clubs, in the order in which they open
  const std::vector<ClubConfig>& AllClubs() const;
  const ClubPrices& PriceForClub(int clubOrder) const;

  // --- helmets, clothes and packs
  const HelmetStaticData& ForHelmet(HelmetTypeId type) const;
  const ClothStaticData& ForCloth(ClothTypeID type) const;
  const PersonageStaticData& ForPersonage(PersonageID id) const;
  std::vector<const HelmetStaticData*> AllHelmsStaticData() const;
  std::vector<const ClothStaticData*> AllClothStaticData() const;
  const ItemsPack& ForPackId(PackTypeId type) const;
  const ItemPackProgressStaticData& GetItemPackProgressStaticData() const;

  // --- the road
  const TrafficStaticData& ForTraffic(TrafficTypeId type) const;
  const TrafficAsset& ForTrafficAsset(const std::string& name) const;
  const PickableItemConfig& ForPickableItem(PickableTypeId type) const;
  const ActivityConfig& ForActivity(LevelActivityTypeId type) const;
  const WallStaticData& Wall() const;

  // --- missions, sorted by id
  const std::vector<const MissionStaticData*>& Missions() const;
  const std::vector<const MissionCollectionRewardPack*>& MissionPacks() const;

  // --- windows and images
  const WindowConfig& ForWindow(WindowTypeId type) const;
  const OnceShowedWindowConfig& ForWindow(OnceShowedWindowTypeId type) const;
  const CurrencySpriteConfig& ForCurrencySprite(CurrencyTypeId type) const;
  /// Returns the flag of a country. If the country has no flag, returns the first flag of the list.
  const FlagsProp& ForCountry(Country country) const;

  // --- other data
  const std::vector<LevelPreloaderConfig>& GetLevelPreloadingConfig() const;
  const std::vector<AssetPreloaderConfig>& GetAssetPreloadingConfig() const;
  /// Returns the names from which rivals get theirs (see NameGenerator).
  const std::vector<std::string>& RawNames() const;

 private:
  std::unique_ptr<StaticDataTables> _tables;
};

}  // namespace game

// All data that ships with the game, read once at the start. Look things up when you need them and
// keep no copies: remote values may change them while the game starts, nothing does afterwards.
//
// A file that is missing, damaged or doubled stops the start with an error that names it. Asking
// for something that has no data throws a MissingStaticData that names it.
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

  /// static_data_tables.h has them.
  StaticDataTables& Tables() { return *_tables; }

  const BalanceStaticData& Balance() const;  // all tuning values
  const GameStaticData& GameConfig() const;  // build options
  const RidingStaticData& Riding() const;    // how bikes ride
  const DrivingStaticData& Driving() const;  // how the cars of the traffic drive

  // --- levels: their ids are 0 to LevelDescriptorsCount - 1. LevelDescriptionService goes beyond.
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

  // --- what the rider wears, and packs of it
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

  // --- missions, by rising id
  const std::vector<const MissionStaticData*>& Missions() const;
  const std::vector<const MissionCollectionRewardPack*>& MissionPacks() const;

  // --- windows and pictures
  const WindowConfig& ForWindow(WindowTypeId type) const;
  const OnceShowedWindowConfig& ForWindow(OnceShowedWindowTypeId type) const;
  const CurrencySpriteConfig& ForCurrencySprite(CurrencyTypeId type) const;
  /// A country without a flag gets the first one.
  const FlagsProp& ForCountry(Country country) const;

  // --- the rest
  const std::vector<LevelPreloaderConfig>& GetLevelPreloadingConfig() const;
  const std::vector<AssetPreloaderConfig>& GetAssetPreloadingConfig() const;
  /// Names for racers nobody knows, one a line of the file.
  const std::vector<std::string>& RawNames() const;

 private:
  std::unique_ptr<StaticDataTables> _tables;
};

}  // namespace game

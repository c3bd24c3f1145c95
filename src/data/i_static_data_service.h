// All data that ships with the game, read once at the start. Look things up when you need them and
// keep no copies: remote values may change them while the game starts, nothing does afterwards.
//
// Asking for something that has no data throws a MissingStaticData that names it.
#pragma once
#include <stdexcept>
#include <string>
#include <vector>

#include "data/type_ids.h"

namespace game {

enum class TrafficTypeId : int;
struct ActivityConfig;
struct AssetPreloaderConfig;
struct BalanceStaticData;
struct ClothStaticData;
struct ClubConfig;
struct ClubMotoPricesStaticData;
struct ClubPrices;
struct CurrencySpriteConfig;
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

class IStaticDataService {
 public:
  virtual ~IStaticDataService() = default;

  virtual const BalanceStaticData& Balance() const = 0;  // all tuning values
  virtual const GameStaticData& GameConfig() const = 0;  // build options

  // --- levels: their ids are 0 to LevelDescriptorsCount - 1. ILevelDescriptionService goes beyond.
  virtual const ScriptableAccident& ForLevel(int level) const = 0;
  virtual int LevelDescriptorsCount() const = 0;
  virtual const LevelPlayerPathStaticData& GetLevelPlayerPathStaticData() const = 0;

  // --- bikes, the cheapest first
  virtual const MotoStaticData& ForCar(MotoTypeId type) const = 0;
  virtual bool HaveStaticDataForMoto(MotoTypeId type) const = 0;
  virtual std::vector<MotoTypeId> AllMotoTypes() const = 0;
  virtual std::vector<const MotoStaticData*> AllMotoStaticData() const = 0;
  virtual const RivalMotoPack& GetRivalMotoPack() const = 0;
  virtual const MotoProgressStaticData& GetMotoProgressStaticData() const = 0;

  // --- clubs, in the order in which they open
  virtual const std::vector<ClubConfig>& AllClubs() const = 0;
  virtual const ClubPrices& PriceForClub(int clubOrder) const = 0;
  virtual const ClubMotoPricesStaticData& GetClubMotoPrices() const = 0;

  // --- what the rider wears, and packs of it
  virtual const HelmetStaticData& ForHelmet(HelmetTypeId type) const = 0;
  virtual const ClothStaticData& ForCloth(ClothTypeID type) const = 0;
  virtual const PersonageStaticData& ForPersonage(PersonageID id) const = 0;
  virtual std::vector<const HelmetStaticData*> AllHelmsStaticData() const = 0;
  virtual std::vector<const ClothStaticData*> AllClothStaticData() const = 0;
  virtual const ItemsPack& ForPackId(PackTypeId type) const = 0;
  virtual std::vector<PackTypeId> AllPackTypes() const = 0;
  virtual std::vector<const ItemsPack*> AllPacks() const = 0;
  virtual const ItemPackProgressStaticData& GetItemPackProgressStaticData() const = 0;

  // --- the road
  virtual const TrafficStaticData& ForTraffic(TrafficTypeId type) const = 0;
  virtual const TrafficAsset& ForTrafficAsset(const std::string& name) const = 0;
  virtual const PickableItemConfig& ForPickableItem(PickableTypeId type) const = 0;
  virtual const ActivityConfig& ForActivity(LevelActivityTypeId type) const = 0;
  virtual const WallStaticData& Wall() const = 0;

  // --- missions, by rising id
  virtual const std::vector<const MissionStaticData*>& Missions() const = 0;
  virtual const std::vector<const MissionCollectionRewardPack*>& MissionPacks() const = 0;

  // --- windows and pictures
  virtual const WindowConfig& ForWindow(WindowTypeId type) const = 0;
  virtual const OnceShowedWindowConfig& ForWindow(OnceShowedWindowTypeId type) const = 0;
  virtual const CurrencySpriteConfig& ForCurrencySprite(CurrencyTypeId type) const = 0;
  /// A country without a flag gets the first one.
  virtual const FlagsProp& ForCountry(Country country) const = 0;

  // --- the rest
  virtual const std::vector<LevelPreloaderConfig>& GetLevelPreloadingConfig() const = 0;
  virtual const std::vector<AssetPreloaderConfig>& GetAssetPreloadingConfig() const = 0;
  /// Names for racers nobody knows, one a line of the file.
  virtual const std::vector<std::string>& RawNames() const = 0;
};

}  // namespace game

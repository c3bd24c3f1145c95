// Clubs sell bikes. They open one after the other as the player earns club points. Of a club's
// three bikes two are sold for money; the third is won by watching ads. Bikes that levels give
// belong to no club, but have their place beside one: it decides what their upgrades cost.
//
// Asking for a price or a limit of a bike that has none is an error.
#pragma once
#include <string>
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"

namespace game {

class PersistenceProgressService;
class PriceService;
class StaticDataService;

struct ClubProgression {
  int CurrentPoints = 0;
  int PointsToUnlock = 0;

  bool IsComplete() const { return CurrentPoints >= PointsToUnlock; }
  std::string ToString() const;
};

class ClubService {
 public:
  static constexpr int AdsForMoto = 3;
  static constexpr int AdsOnlyIndex = 2;  // the bike of a club that is won by watching ads

  ClubService(StaticDataService& staticData, PersistenceProgressService& progress,
              PriceService& prices)
      : _staticData(staticData), _progress(progress), _prices(prices) {}

  /// Its place among all, from 0; -1 for one that the data do not have.
  int GetClubSerial(ClubTypeId club) const;
  bool IsClubUnlocked(ClubTypeId club) const;
  const ClubConfig& GetClub(int serial) const;
  const ClubConfig& GetClub(ClubTypeId club) const;
  /// The club that sells this bike.
  ClubTypeId GetClub(MotoTypeId moto) const;
  bool HasClubFor(MotoTypeId moto) const;

  ClubProgression GetClubProgression(ClubTypeId club) const;
  /// Not saved here.
  void AddClubPoints(int amount);
  /// Some club is still locked.
  bool HasNextClub() const;
  /// The first locked one; an error if there is none.
  ClubTypeId GetNextClub() const;

  // --- the bikes of clubs
  bool IsAdsOnlyMoto(MotoTypeId moto) const;
  int GetAdsCountForAdsOnlyMoto(MotoTypeId moto) const;
  Price GetPriceFor(MotoTypeId moto) const;
  /// Club by club.
  std::vector<MotoTypeId> GetAllMotos() const;

  // --- all bikes that can be owned: the highest values that upgrades reach
  int GetSpeedUpgradeCount(MotoTypeId moto) const;
  int GetPowerUpgradeCount(MotoTypeId moto) const;
  int GetNitroUpgradeCount(MotoTypeId moto) const;
  /// Its place among all bikes, from 0: the later, the dearer its upgrades. -1 for others.
  int GetGlobalSerial(MotoTypeId moto) const;

 private:
  /// Where a bike stands: its club's serial, and its place beside that club's bikes.
  struct Place {
    int club = 0;
    int index = 0;
  };
  Place PlaceInClub(MotoTypeId moto) const;
  Place PlaceOf(MotoTypeId moto) const;
  static Place PlaceOfProgression(int serial);
  const MotoFakeValues& LimitsOf(MotoTypeId moto) const;
  int SumOfPoints(int clubsBefore) const;
  const ClubConfig* FirstLocked() const;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  PriceService& _prices;
};

}  // namespace game

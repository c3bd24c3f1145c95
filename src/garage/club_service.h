// Manages the clubs, which sell bikes. Clubs open one after another as the player earns club
// points. Each club has three bikes: two for coins, the third for watching ads. Bikes that levels
// give belong to no club, but their upgrades are priced as if they did.
//
// Functions that return a price or a limit throw if the bike has none.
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
  static constexpr int AdsOnlyIndex = 2;  // the last of a club's three bikes is won by watching ads

  ClubService(StaticDataService& staticData, PersistenceProgressService& progress,
              PriceService& prices)
      : _staticData(staticData), _progress(progress), _prices(prices) {}

  /// Returns the club's position in the list, from 0. Returns -1 if the list does not contain the
  /// club.
  int GetClubSerial(ClubTypeId club) const;
  bool IsClubUnlocked(ClubTypeId club) const;
  const ClubConfig& GetClub(int serial) const;
  const ClubConfig& GetClub(ClubTypeId club) const;
  /// Returns the club that sells this bike.
  ClubTypeId GetClub(MotoTypeId moto) const;
  bool HasClubFor(MotoTypeId moto) const;

  ClubProgression GetClubProgression(ClubTypeId club) const;
  /// Adds points toward the next club. Does not save.
  void AddClubPoints(int amount);
  /// True if at least one club is still locked.
  bool HasNextClub() const;
  /// Returns the first locked club. Throws if all clubs are open.
  ClubTypeId GetNextClub() const;

  // --- the bikes of clubs
  bool IsAdsOnlyMoto(MotoTypeId moto) const;
  int GetAdsCountForAdsOnlyMoto(MotoTypeId moto) const;
  Price GetPriceFor(MotoTypeId moto) const;
  /// Returns all club bikes in the order of the clubs.
  std::vector<MotoTypeId> GetAllMotos() const;

  // --- the highest values that upgrades can reach, for every bike that players can own
  int GetSpeedUpgradeCount(MotoTypeId moto) const;
  int GetPowerUpgradeCount(MotoTypeId moto) const;
  int GetNitroUpgradeCount(MotoTypeId moto) const;
  /// Returns the bike's position among all bikes, from 0, or -1 if it has none. Bikes with a higher
  /// position have more expensive upgrades.
  int GetGlobalSerial(MotoTypeId moto) const;

 private:
  /// The position of a bike in the order of upgrade prices: first the index of its club, then its
  /// index among the bikes of this club.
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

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

class IPersistenceProgressService;
class IPriceService;
class IStaticDataService;

struct ClubProgression {
  int CurrentPoints = 0;
  int PointsToUnlock = 0;

  bool IsComplete() const { return CurrentPoints >= PointsToUnlock; }
  std::string ToString() const;
};

class IClubService {
 public:
  virtual ~IClubService() = default;

  /// Its place among all, from 0; -1 for one that the data do not have.
  virtual int GetClubSerial(ClubTypeId club) const = 0;
  virtual bool IsClubUnlocked(ClubTypeId club) const = 0;
  virtual const ClubConfig& GetClub(int serial) const = 0;
  virtual const ClubConfig& GetClub(ClubTypeId club) const = 0;
  /// The club that sells this bike.
  virtual ClubTypeId GetClub(MotoTypeId moto) const = 0;
  virtual bool HasClubFor(MotoTypeId moto) const = 0;

  virtual ClubProgression GetClubProgression(ClubTypeId club) const = 0;
  /// Not saved here.
  virtual void AddClubPoints(int amount) = 0;
  /// Some club is still locked.
  virtual bool HasNextClub() const = 0;
  /// The first locked one; an error if there is none.
  virtual ClubTypeId GetNextClub() const = 0;

  // --- the bikes of clubs
  virtual bool IsAdsOnlyMoto(MotoTypeId moto) const = 0;
  virtual int GetAdsCountForAdsOnlyMoto(MotoTypeId moto) const = 0;
  virtual Price GetPriceFor(MotoTypeId moto) const = 0;
  /// Club by club.
  virtual std::vector<MotoTypeId> GetAllMotos() const = 0;

  // --- all bikes that can be owned: the highest values that upgrades reach
  virtual int GetSpeedUpgradeCount(MotoTypeId moto) const = 0;
  virtual int GetPowerUpgradeCount(MotoTypeId moto) const = 0;
  virtual int GetNitroUpgradeCount(MotoTypeId moto) const = 0;
  /// Its place among all bikes, from 0: the later, the dearer its upgrades. -1 for others.
  virtual int GetGlobalSerial(MotoTypeId moto) const = 0;
};

class ClubService final : public IClubService {
 public:
  static constexpr int AdsForMoto = 3;

  ClubService(IStaticDataService& staticData, IPersistenceProgressService& progress,
              IPriceService& prices)
      : _staticData(staticData), _progress(progress), _prices(prices) {}

  int GetClubSerial(ClubTypeId club) const override;
  bool IsClubUnlocked(ClubTypeId club) const override;
  const ClubConfig& GetClub(int serial) const override;
  const ClubConfig& GetClub(ClubTypeId club) const override;
  ClubTypeId GetClub(MotoTypeId moto) const override;
  bool HasClubFor(MotoTypeId moto) const override;
  ClubProgression GetClubProgression(ClubTypeId club) const override;
  void AddClubPoints(int amount) override;
  bool HasNextClub() const override;
  ClubTypeId GetNextClub() const override;
  bool IsAdsOnlyMoto(MotoTypeId moto) const override;
  int GetAdsCountForAdsOnlyMoto(MotoTypeId moto) const override;
  Price GetPriceFor(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotos() const override;
  int GetSpeedUpgradeCount(MotoTypeId moto) const override;
  int GetPowerUpgradeCount(MotoTypeId moto) const override;
  int GetNitroUpgradeCount(MotoTypeId moto) const override;
  int GetGlobalSerial(MotoTypeId moto) const override;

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

  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;
  IPriceService& _prices;
};

}  // namespace game

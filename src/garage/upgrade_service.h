// Upgrades Speed, Power and Nitro of the player's bikes, up to the limit of each bike. Each upgrade
// costs more coins than the last, or the player watches an ad for it. Upgrades are saved at once.
//
//   auto& speed = _upgrades.Speed();
//   if (speed.CanUpgrade(moto)) speed.Upgrade(moto);
//   bar.Display(speed.Progress(moto));
#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/async/event.h"

namespace game {

class ClubService;
class GarageService;
class ISaveLoadService;
class PersistenceProgressService;
class PriceService;
class StaticDataService;
class UpgradeService;
class WalletService;
struct MotoFakeValues;

namespace items {
struct Upgrades;
}

NAMED_ENUM(Characteristic, Speed, Power, Nitro);

/// Remembers which upgrades were paid with a video. Each bike can get one upgrade of Speed, Power
/// and Nitro this way.
class MotoUpgradeForAdsInfo {
 public:
  explicit MotoUpgradeForAdsInfo(const std::vector<MotoTypeId>& motos);

  /// True if a video can still pay for this upgrade. Throws for a bike that was not passed to the
  /// constructor.
  bool CanUpgradeForAd(MotoTypeId moto, Characteristic characteristic) const;
  void WatchAdForUpgrade(MotoTypeId moto, Characteristic characteristic);

 private:
  struct Watched {
    MotoTypeId moto;
    std::array<bool, 3> characteristics = {};
  };
  size_t PlaceOf(MotoTypeId moto) const;

  std::vector<Watched> _watched;
};

/// The services that upgrades use.
struct UpgradeCollaborators {
  StaticDataService& staticData;
  PersistenceProgressService& progress;
  ISaveLoadService& saving;
  WalletService& wallet;
  GarageService& garage;
  ClubService& clubs;
  PriceService& prices;
};

/// The number of dashes in each bar of the garage. The best bike can fill all of them.
constexpr int DashesOfBar = 11;
constexpr float ShareOfBar(int steps) {
  return static_cast<float>(steps) / DashesOfBar;
}

/// Upgrades one characteristic of the bikes: Speed, Power or Nitro. A bike's value is the number of
/// filled dashes in its bar in the garage.
class CharacteristicUpgrade {
 public:
  static constexpr int UpgradePointsPerStep = 1;

  /// Describes Speed, Power or Nitro: its name, and where its values are stored.
  struct Kind {
    Characteristic characteristic;
    const char* name;
    int items::Upgrades::*points;
    int MotoFakeValues::*base;
    int (ClubService::*limit)(MotoTypeId) const;
  };

  CharacteristicUpgrade(const Kind& kind, const UpgradeCollaborators& with, UpgradeService& service)
      : _kind(kind), _with(with), _service(service) {}

  /// Reported after each upgrade of this characteristic.
  engine::Event<> CharacteristicUpgraded;

  std::string Name() const { return _kind.name; }
  /// True if an upgrade is left and the player can pay for it.
  bool CanUpgrade(MotoTypeId moto) const { return IsUpgradable(moto) && CanBuy(moto); }
  bool CanBuy(MotoTypeId moto) const;
  /// Buys an upgrade. If that is not possible, throws and changes nothing.
  void Upgrade(MotoTypeId moto);
  /// True if the player owns the bike and an upgrade is left.
  bool IsUpgradable(MotoTypeId moto) const;
  void FreeUpgrade(MotoTypeId moto);
  /// Returns the price of the next upgrade. Throws if the player does not own the bike.
  int GetUpgradePrice(MotoTypeId moto) const;
  /// True if no upgrade is left. Also works for bikes that the player does not own.
  bool IsUpgradeLimitReached(MotoTypeId moto) const { return Current(moto) >= Limit(moto); }

  /// Returns how much of its possible Speed, Power or Nitro the bike has. With all upgrades, this
  /// is 1.
  float Progress(MotoTypeId moto) const;

  /// Returns the bike's Speed, Power or Nitro with its upgrades. Ignores upgrades beyond the limit,
  /// which older saved games may contain.
  int Current(MotoTypeId moto) const;
  /// Returns the Speed, Power or Nitro of the bike that the player rides.
  int Current() const;
  int Limit(MotoTypeId moto) const { return (_with.clubs.*_kind.limit)(moto); }
  /// Returns the bike's Speed, Power or Nitro without upgrades.
  int Base(MotoTypeId moto) const;
  /// Returns the Speed, Power or Nitro that the bike has when the player gets it. This includes its
  /// free upgrades.
  int InitialValue(MotoTypeId moto) const;
  /// Returns Current for a bike that the player owns, and InitialValue for any other bike.
  int ValueWhenOwned(MotoTypeId moto) const;

 private:
  void AddStep(MotoTypeId moto);

  const Kind& _kind;
  UpgradeCollaborators _with;
  UpgradeService& _service;
};

class UpgradeService {
 public:
  UpgradeService(StaticDataService& staticData, PersistenceProgressService& progress,
                 ISaveLoadService& saving, WalletService& wallet, GarageService& garage,
                 ClubService& clubs, PriceService& prices);

  engine::Event<Characteristic> CharacteristicUpgraded;
  /// Upgrades that were paid with a video since the game started. This list is not saved.
  MotoUpgradeForAdsInfo ForVideos;

  CharacteristicUpgrade& Speed() { return _speed; }
  CharacteristicUpgrade& Power() { return _power; }
  CharacteristicUpgrade& Nitro() { return _nitro; }
  CharacteristicUpgrade& Of(Characteristic characteristic) {
    return characteristic == Characteristic::Speed   ? Speed()
           : characteristic == Characteristic::Power ? Power()
                                                     : Nitro();
  }
  void SenUpgradeSignal(Characteristic characteristic) { CharacteristicUpgraded(characteristic); }
  /// True if Speed, Power or Nitro of `moto` is lower than that of the player's bike. The garage
  /// shows lower values in red.
  bool IsWorse(MotoTypeId moto);

 private:
  explicit UpgradeService(const UpgradeCollaborators& with);

  CharacteristicUpgrade _speed;
  CharacteristicUpgrade _power;
  CharacteristicUpgrade _nitro;
};

}  // namespace game

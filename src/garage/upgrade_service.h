// Every owned bike can be upgraded in Speed, Power and Nitro, step by step up to the limit of its
// club. Steps cost money, more with each, or an ad. What is bought is saved at once.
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

/// One video for each characteristic of each bike, whichever menu offers it.
class MotoUpgradeForAdsInfo {
 public:
  explicit MotoUpgradeForAdsInfo(const std::vector<MotoTypeId>& motos);

  /// An error for a bike that was not named.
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

/// What an upgrade needs of others.
struct UpgradeCollaborators {
  StaticDataService& staticData;
  PersistenceProgressService& progress;
  ISaveLoadService& saving;
  WalletService& wallet;
  GarageService& garage;
  ClubService& clubs;
  PriceService& prices;
};

/// How many dashes a bar has, everywhere in the garage: as many as the best bike can reach.
constexpr int DashesOfBar = 11;
constexpr float ShareOfBar(int steps) {
  return static_cast<float>(steps) / DashesOfBar;
}

class CharacteristicUpgrade {
 public:
  static constexpr int UpgradePointsPerStep = 1;

  /// How one characteristic differs from the others.
  struct Kind {
    Characteristic characteristic;
    const char* name;
    int items::Upgrades::*points;
    int MotoFakeValues::*base;
    int (ClubService::*limit)(MotoTypeId) const;
  };

  CharacteristicUpgrade(const Kind& kind, const UpgradeCollaborators& with, UpgradeService& service)
      : _kind(kind), _with(with), _service(service) {}

  /// After each step of this characteristic.
  engine::Event<> CharacteristicUpgraded;

  std::string Name() const { return _kind.name; }
  /// Has steps left and is affordable.
  bool CanUpgrade(MotoTypeId moto) const { return IsUpgradable(moto) && CanBuy(moto); }
  bool CanBuy(MotoTypeId moto) const;
  /// Pays, too. An error if it cannot be done; nothing changes then.
  void Upgrade(MotoTypeId moto);
  /// Is owned and has steps left.
  bool IsUpgradable(MotoTypeId moto) const;
  void FreeUpgrade(MotoTypeId moto);
  /// Of the next step; only for an owned bike.
  int GetUpgradePrice(MotoTypeId moto) const;
  /// Whether it is owned or not.
  bool IsUpgradeLimitReached(MotoTypeId moto) const { return Current(moto) >= Limit(moto); }

  /// What it has of its limit, 0 to 1.
  float Progress(MotoTypeId moto) const;

  /// Steps above the limit, which older saves may hold, are worth nothing.
  int Current(MotoTypeId moto) const;
  /// Of the bike that the player rides.
  int Current() const;
  int Limit(MotoTypeId moto) const { return (_with.clubs.*_kind.limit)(moto); }
  /// Without any steps.
  int Base(MotoTypeId moto) const;
  /// With the steps that come with it.
  int AsItComes(MotoTypeId moto) const;
  /// What he would ride, whether it is his or not.
  int Brings(MotoTypeId moto) const;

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
  /// Until the game is closed.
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
  /// Tells whether `moto` brings less of something than the bike that the player rides: the garage
  /// shows that in red.
  bool IsWorse(MotoTypeId moto);

 private:
  explicit UpgradeService(const UpgradeCollaborators& with);

  CharacteristicUpgrade _speed;
  CharacteristicUpgrade _power;
  CharacteristicUpgrade _nitro;
};

}  // namespace game

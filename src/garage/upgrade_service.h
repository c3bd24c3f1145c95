// Every owned bike can be upgraded in Speed, Power and Nitro, step by step up to the limit of its
// club. Steps cost money, more with each, or an ad. What is bought is saved at once.
//
//   auto& speed = _upgrades.Speed();
//   if (speed.CanUpgrade(moto)) speed.Upgrade(moto);
//   bar.Show(speed.Progress(moto), speed.NextProgress(moto));
#pragma once
#include <array>
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/async/event.h"

namespace game {

class IClubService;
class IGarageService;
class IPersistenceProgressService;
class IPriceService;
class ISaveLoadService;
class IStaticDataService;
class IWalletService;
struct MotoFakeValues;

namespace items {
struct Upgrades;
}

NAMED_ENUM(Characteristic, Speed, Power, Nitro);

class ICharacteristicUpgrade {
 public:
  virtual ~ICharacteristicUpgrade() = default;

  /// After each step of this characteristic.
  engine::Event<> CharacteristicUpgraded;

  virtual std::string Name() const = 0;
  /// Has steps left and is affordable.
  virtual bool CanUpgrade(MotoTypeId moto) const = 0;
  virtual bool CanBuy(MotoTypeId moto) const = 0;
  /// Pays, too. An error if it cannot be done; nothing changes then.
  virtual void Upgrade(MotoTypeId moto) = 0;
  /// Is owned and has steps left.
  virtual bool IsUpgradable(MotoTypeId moto) const = 0;
  virtual void FreeUpgrade(MotoTypeId moto) = 0;
  /// Of the next step; only for an owned bike.
  virtual int GetUpgradePrice(MotoTypeId moto) const = 0;
  /// Whether it is owned or not.
  virtual bool IsUpgradeLimitReached(MotoTypeId moto) const = 0;

  // For bars, 0 to 1: now, after the next step, and how far the limit reaches among all bikes.
  virtual float Progress(MotoTypeId moto) const = 0;
  virtual float NextProgress(MotoTypeId moto) const = 0;
  virtual float MaxProgress(MotoTypeId moto) const = 0;

  virtual int Current(MotoTypeId moto) const = 0;
  /// Of the bike that the player rides.
  virtual int Current() const = 0;
  virtual int Limit(MotoTypeId moto) const = 0;
  /// Without any steps.
  virtual int Base(MotoTypeId moto) const = 0;
  /// What he would ride: of a bike that is not his with the steps that come with it.
  virtual int Brings(MotoTypeId moto) const = 0;
};

/// One video for each characteristic of each bike, whichever menu offers it.
class MotoUpgradeForAdsInfo {
 public:
  explicit MotoUpgradeForAdsInfo(const std::vector<MotoTypeId>& motos);

  /// An error for a bike that was not named.
  bool CanUpgradeForAd(MotoTypeId moto, Characteristic characteristic) const;
  void WatchAdForUpgrade(MotoTypeId moto, Characteristic characteristic);
  void Clean();

 private:
  struct Watched {
    MotoTypeId moto;
    std::array<bool, 3> characteristics = {};
  };
  size_t PlaceOf(MotoTypeId moto) const;

  std::vector<Watched> _watched;
};

class IUpgradeService {
 public:
  explicit IUpgradeService(const std::vector<MotoTypeId>& motos) : ForVideos(motos) {}
  virtual ~IUpgradeService() = default;

  engine::Event<Characteristic> CharacteristicUpgraded;
  /// Until the game is closed.
  MotoUpgradeForAdsInfo ForVideos;

  virtual ICharacteristicUpgrade& Speed() = 0;
  virtual ICharacteristicUpgrade& Power() = 0;
  virtual ICharacteristicUpgrade& Nitro() = 0;
  ICharacteristicUpgrade& Of(Characteristic characteristic) {
    return characteristic == Characteristic::Speed   ? Speed()
           : characteristic == Characteristic::Power ? Power()
                                                     : Nitro();
  }
  void SenUpgradeSignal(Characteristic characteristic) { CharacteristicUpgraded(characteristic); }
};

/// What an upgrade needs of others.
struct UpgradeCollaborators {
  IStaticDataService& staticData;
  IPersistenceProgressService& progress;
  ISaveLoadService& saving;
  IWalletService& wallet;
  IGarageService& garage;
  IClubService& clubs;
  IPriceService& prices;
};

class CharacteristicUpgrade final : public ICharacteristicUpgrade {
 public:
  static constexpr int UpgradePointsPerStep = 1;
  static constexpr float HighestLimit = 30;  // the full length of a bar

  /// How one characteristic differs from the others.
  struct Kind {
    Characteristic characteristic;
    const char* name;
    int items::Upgrades::*points;
    int MotoFakeValues::*base;
    int (IClubService::*limit)(MotoTypeId) const;
  };

  CharacteristicUpgrade(const Kind& kind, const UpgradeCollaborators& with,
                        IUpgradeService& service)
      : _kind(kind), _with(with), _service(service) {}

  std::string Name() const override { return _kind.name; }
  bool CanUpgrade(MotoTypeId moto) const override { return IsUpgradable(moto) && CanBuy(moto); }
  bool CanBuy(MotoTypeId moto) const override;
  void Upgrade(MotoTypeId moto) override;
  bool IsUpgradable(MotoTypeId moto) const override;
  void FreeUpgrade(MotoTypeId moto) override;
  int GetUpgradePrice(MotoTypeId moto) const override;
  bool IsUpgradeLimitReached(MotoTypeId moto) const override {
    return Current(moto) >= Limit(moto);
  }
  float Progress(MotoTypeId moto) const override;
  float NextProgress(MotoTypeId moto) const override;
  float MaxProgress(MotoTypeId moto) const override;
  int Current(MotoTypeId moto) const override;
  int Current() const override;
  int Limit(MotoTypeId moto) const override { return (_with.clubs.*_kind.limit)(moto); }
  int Base(MotoTypeId moto) const override;
  int Brings(MotoTypeId moto) const override;

 private:
  void AddStep(MotoTypeId moto);

  const Kind& _kind;
  UpgradeCollaborators _with;
  IUpgradeService& _service;
};

class UpgradeService final : public IUpgradeService {
 public:
  UpgradeService(IStaticDataService& staticData, IPersistenceProgressService& progress,
                 ISaveLoadService& saving, IWalletService& wallet, IGarageService& garage,
                 IClubService& clubs, IPriceService& prices);

  ICharacteristicUpgrade& Speed() override { return _speed; }
  ICharacteristicUpgrade& Power() override { return _power; }
  ICharacteristicUpgrade& Nitro() override { return _nitro; }

 private:
  explicit UpgradeService(const UpgradeCollaborators& with);

  CharacteristicUpgrade _speed;
  CharacteristicUpgrade _power;
  CharacteristicUpgrade _nitro;
};

}  // namespace game

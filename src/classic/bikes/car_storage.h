// The garage of the classic game: which bikes there are, which the player has, what he has made of
// them. Whatever he buys is paid and saved in one.
//
//   if (storage.CanBuy(car)) storage.Buy(car);
//   storage.Select(car);                        // the next run is ridden on it
#pragma once

#include "classic/bikes/car_props.h"
#include "engine/async/event.h"

namespace engine {
class Resources;
}
namespace game {
class PersistenceProgressService;
}

namespace classic {

class Archive;
class ConditionsProgress;
class PlayerStats;
class UnlockedPatterns;

/// What is saved of a bike.
struct CarsData {
  RECORD(CarsData);
  FIELD(int, carID) = 0;
  FIELD(CarLevels, Steps);  // bought, on top of its base
  FIELD(int, SkinPattern) = 0;
};
struct CarsData_List {
  static constexpr auto SavedAs = "CarsData_List";
  RECORD(CarsData_List);
  FIELD(int, SelectedCar) = 0;
  FIELD(std::vector<CarsData>, carsDATA);  // those that he owns
};

class CarStorage {
 public:
  CarStorage(engine::Resources& resources, Archive& archive, PlayerStats& stats,
             UnlockedPatterns& patterns, ConditionsProgress& missions,
             game::PersistenceProgressService& progress);

  /// Those that the garage shows.
  const std::vector<const CarProps*>& InGarage() const { return _inGarage; }
  const CarProps& ForId(int id) const;
  const CarProps& Selected() const { return ForId(_owned.SelectedCar); }
  /// The one of the run that goes on: his own, or one that the level gives him.
  const CarProps& Ridden() const;

  // --- owning

  bool Has(const CarProps& car) const { return Find(car) != nullptr; }
  bool HasSeveral() const { return _owned.carsDATA.size() > 1; }
  bool CanBuy(const CarProps& car) const;
  /// Also selects it. Does nothing where CanBuy says no.
  void Buy(const CarProps& car);
  /// One of his own.
  void Select(const CarProps& car);

  // --- improving

  int Level(const CarProps& car, CarParametr what) const;
  int UpgradeCost(const CarProps& car, CarParametr what) const;
  bool IsAtTop(const CarProps& car, CarParametr what) const;
  bool CanUpgrade(const CarProps& car, CarParametr what) const;
  void Upgrade(const CarProps& car, CarParametr what);
  /// A step that nobody pays for.
  void UpgradeForFree(const CarProps& car, CarParametr what);

  // --- painting

  bool HasPattern(const CarProps& car, int pattern) const;
  int PatternOf(const CarProps& car) const;
  engine::Color ColorOf(const CarProps& car) const;
  /// Whoever takes a colour away may forget who gives it.
  bool IsThere(int carID, int pattern) const;
  /// As a reward names it. White if there is none such.
  engine::Color ColorOf(int carID, int pattern) const;
  void Paint(const CarProps& car, int pattern);

  // --- what he has not looked at yet

  /// Since he last saw this bike he can pay it, or one more of its steps.
  bool HasNews(const CarProps& car);
  void See(const CarProps& car);

  /// He has another bike, or can pay one.
  bool HasChoice() const;

  engine::Event<> Changed;

 private:
  /// How much of it he can pay.
  int Offers(const CarProps& car) const;
  const CarsData* Find(const CarProps& car) const;
  CarsData& Own(const CarProps& car);
  void Save();
  /// The live game builds and shows the bike that its progress names. Nothing of that is kept.
  void TellLiveGame();

  Archive& _archive;
  PlayerStats& _stats;
  UnlockedPatterns& _patterns;
  ConditionsProgress& _missions;
  game::PersistenceProgressService& _progress;
  const CarStorageData* _all;
  std::vector<const CarProps*> _inGarage;
  CarsData_List _owned;
};

}  // namespace classic

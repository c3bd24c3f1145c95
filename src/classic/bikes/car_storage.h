// The garage of the classic game: all bikes, which of them the player owns, and their upgrades and
// colours. Each payment is saved together with the item that it buys.
//
//   if (storage.CanBuy(car)) storage.Buy(car);
//   storage.Select(car);                        // the bike for the next run
#pragma once

#include <vector>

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

/// The saved data of a bike.
struct CarsData {
  RECORD(CarsData);
  FIELD(int, carID) = 0;
  FIELD(CarLevels, Steps);  // bought upgrades, added to the bike's base level
  FIELD(int, SkinPattern) = 0;
};
struct CarsData_List {
  static constexpr auto SavedAs = "CarsData_List";
  RECORD(CarsData_List);
  FIELD(int, SelectedCar) = 0;
  FIELD(std::vector<CarsData>, carsDATA);  // the bikes that the player owns
};

/// Loads the list of all bikes.
const CarStorageData& LoadCars(engine::Resources& resources);
/// Throws an error if the list of bikes has mistakes.
void CheckCars(const CarStorageData& cars, engine::Resources& resources);

class CarStorage {
 public:
  CarStorage(engine::Resources& resources, Archive& archive, PlayerStats& stats,
             UnlockedPatterns& patterns, ConditionsProgress& missions,
             game::PersistenceProgressService& progress);

  /// Returns the bikes that the garage shows.
  const std::vector<const CarProps*>& InGarage() const { return _inGarage; }
  const CarProps& ForId(int id) const;
  const CarProps& Selected() const { return ForId(_owned.SelectedCar); }
  /// Returns the bike of the current run: the player's own, or one lent by the level.
  const CarProps& Ridden() const;

  // --- bikes

  bool Has(const CarProps& car) const { return Find(car) != nullptr; }
  bool HasSeveral() const { return _owned.carsDATA.size() > 1; }
  bool CanBuy(const CarProps& car) const;
  /// Buys the bike and selects it. Does nothing if CanBuy is false.
  void Buy(const CarProps& car);
  /// Selects a bike that the player owns.
  void Select(const CarProps& car);

  // --- upgrades

  int Level(const CarProps& car, CarParametr what) const;
  int UpgradeCost(const CarProps& car, CarParametr what) const;
  bool IsAtTop(const CarProps& car, CarParametr what) const;
  bool CanUpgrade(const CarProps& car, CarParametr what) const;
  void Upgrade(const CarProps& car, CarParametr what);
  /// Adds a free upgrade.
  void UpgradeForFree(const CarProps& car, CarParametr what);

  // --- colours

  bool HasPattern(const CarProps& car, int pattern) const;
  int PatternOf(const CarProps& car) const;
  engine::Color ColorOf(const CarProps& car) const;
  /// True if the bike has this colour. Some rewards name colours that no longer exist.
  bool IsThere(int carID, int pattern) const;
  /// Returns the colour that a reward names, or white if it does not exist.
  engine::Color ColorOf(int carID, int pattern) const;
  void Paint(const CarProps& car, int pattern);

  // --- new offers

  /// True if the player can afford this bike or an upgrade for it, and has not seen this offer in
  /// the garage yet.
  bool HasNews(const CarProps& car);
  void MarkOffersSeen(const CarProps& car);

  /// True if the player owns another bike or can afford one.
  bool HasChoice() const;

  engine::Event<> Changed;

 private:
  /// Returns how many offers for this bike the player can afford. An offer is the bike itself or an
  /// upgrade.
  int Offers(const CarProps& car) const;
  const CarsData* Find(const CarProps& car) const;
  CarsData& GetOrAdd(const CarProps& car);
  void Save();
  /// Passes the selected bike to the main game, which creates it for the run. This change is not
  /// saved.
  void TellLiveGame();

  Archive& _archive;
  PlayerStats& _stats;
  UnlockedPatterns& _patterns;
  ConditionsProgress& _missions;
  game::PersistenceProgressService& _progress;
  const CarStorageData& _all;
  std::vector<const CarProps*> _inGarage;
  CarsData_List _owned;
};

}  // namespace classic

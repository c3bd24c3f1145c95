/*
 * Keeps track of which bikes the player owns, rides, upgrades and paints, and what each step
 * costs. The constructor checks the bike list, loads the saved state and hands out the free bikes,
 * so the other methods can count on at least one owned bike. Paid actions test whether they are
 * allowed, take the money, then change `_owned` and call `Save`, which also announces the change.
 * Selecting a bike also passes its type on to the progress of the main game. The numbers of seen
 * offers go straight into the archive, apart from `_owned`.
 */
#include "classic/bikes/car_storage.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/bikes/part_upgrades.h"
#include "classic/journal/analytics_events.h"
#include "classic/missions/conditions_progress.h"
#include "classic/purse/archive.h"
#include "classic/purse/gifts.h"
#include "classic/purse/player_stats.h"
#include "engine/content/resources.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace classic {

namespace {

/// Returns the key under which the game saves how many offers for this bike the player has seen. An
/// offer is something that the player can afford: the bike itself or an upgrade.
std::string SeenKey(const CarProps& car) {
  // Depends on the bike's id and not on its place in the list, so bikes can be reordered without
  // mixing up their counts. With another text here, counts saved earlier would no longer be found.
  return fmt::format("SeenOffers {}", car.carID);
}

}  // namespace

const CarStorageData& LoadCars(engine::Resources& resources) {
  return resources.Get<CarStorageData>("Car Storage");
}

// Throws at the first bad bike. `PatternOf` falls back to colour 0, so each bike needs at least
// one colour.
void CheckCars(const CarStorageData& cars, engine::Resources& resources) {
  for (const CarProps& car : cars._carProps) {
    if (car.Patterns.empty() || car.CanUp < 1)
      throw engine::ContentError(fmt::format("Car Storage.json: {} of bike {} must have one",
                                             car.Patterns.empty() ? "Patterns" : "CanUp",
                                             car.carID));
    if (car.Patterns.size() > CarProps::MostPatterns)
      throw engine::ContentError(
          fmt::format("Car Storage.json: Patterns of bike {}: the garage shows {}, not {}",
                      car.carID, CarProps::MostPatterns, car.Patterns.size()));
    LaddersOf(car, resources);
  }
}

CarStorage::CarStorage(engine::Resources& resources, Archive& archive, PlayerStats& stats,
                       UnlockedPatterns& patterns, ConditionsProgress& missions,
                       game::PersistenceProgressService& progress)
    : _archive(archive),
      _stats(stats),
      _patterns(patterns),
      _missions(missions),
      _progress(progress),
      _all(LoadCars(resources)) {
  CheckCars(_all, resources);
  for (const CarProps& car : _all._carProps)
    if (!car.HideInGame && !car.isBonus) _inGarage.push_back(&car);
  if (std::ranges::none_of(_inGarage, [](auto* car) { return car->carCost == 0; }))
    throw engine::ContentError("Car Storage.json: no bike has the carCost 0, to begin with");
  _archive.TryLoad(_owned);
  // Bounds the saved steps at both ends: a negative step would give wrong levels and prices, and a
  // huge one could overflow the sum in `Level`.
  for (CarsData& car : _owned.carsDATA)
    for (const auto what : {CarParametr::Speed, CarParametr::Handling, CarParametr::Armor})
      car.Steps.Of(what) = std::clamp(car.Steps.Of(what), 0, 1000);
  // Gives the player all free bikes.
  for (const CarProps* car : _inGarage)
    if (car->carCost == 0) GetOrAdd(*car);
  // `at(0)` finds a bike even for a new player, because the check above ensures a free bike and
  // the loop has just added it.
  if (!Has(Selected())) _owned.SelectedCar = _owned.carsDATA.at(0).carID;
  if (_progress.IsLoaded())
    TellLiveGame();
  else
    _progress.Loaded.Add(this, &CarStorage::TellLiveGame);
}

// An unknown id gives the first bike of the garage instead of an error. Callers that must tell the
// difference compare the `carID`, as `IsThere` does.
const CarProps& CarStorage::ForId(int id) const {
  const auto found = std::ranges::find(_all._carProps, id, &CarProps::carID);
  return found != _all._carProps.end() ? *found : *_inGarage.at(0);
}

// Several bikes may share a type, so the selected bike wins if its type fits. Otherwise the first
// bike of that type is taken, and the selected one if there is none.
const CarProps& CarStorage::Ridden() const {
  const game::MotoTypeId type = _progress.Player().Moto.Selected;
  const auto found = std::ranges::find(_all._carProps, type, &CarProps::Type);
  return Selected().Type == type || found == _all._carProps.end() ? Selected() : *found;
}

const CarsData* CarStorage::Find(const CarProps& car) const {
  const auto found = std::ranges::find(_owned.carsDATA, car.carID, &CarsData::carID);
  return found != _owned.carsDATA.end() ? &*found : nullptr;
}

// Adding a bike can move the others in memory, so pointers from an earlier `Find` must not be used
// after this call.
CarsData& CarStorage::GetOrAdd(const CarProps& car) {
  if (!Has(car)) _owned.carsDATA.push_back({.carID = car.carID});
  return const_cast<CarsData&>(*Find(car));
}

void CarStorage::Save() {
  _archive.Save(_owned);
  Changed();
}

// Replaces the whole `Moto` record, not just the selected type. The progress must be loaded before
// this is called.
void CarStorage::TellLiveGame() {
  auto& motos = _progress.Player().Moto;
  motos = game::CarsProgressData::StartingWith(Selected().Type);
}

// --- owning

bool CarStorage::CanBuy(const CarProps& car) const {
  return !Has(car) && !car.isBonus && _stats.IsEnough(car.carCost, Currency::Regular);
}

void CarStorage::Buy(const CarProps& car) {
  if (!CanBuy(car)) return;
  // Has a name so that it lives until the end of the method and spans both the payment and the
  // save in `Select`.
  const auto together = _archive.SaveTogether();
  _stats.RemoveCurrency(car.carCost, Currency::Regular);
  // Must come before `Select`, which ignores bikes that the player does not own.
  GetOrAdd(car);
  Select(car);
  journal::Send(journal::BuyCarEvent(car.carID));
}

void CarStorage::Select(const CarProps& car) {
  if (!Has(car)) return;
  _owned.SelectedCar = car.carID;
  if (_progress.IsLoaded()) TellLiveGame();
  Save();
}

// --- upgrades

/// Returns the level of an upgrade, at most `CanUp`. Saves of older versions can have a higher one.
int CarStorage::Level(const CarProps& car, CarParametr what) const {
  const CarsData* own = Find(car);
  return std::min(car.CanUp, car.Base.Of(what) + (own ? own->Steps.Of(what) : 0));
}

/// Returns the price of the next upgrade. Prices rise quickly for the first eleven upgrades, then
/// slowly.
int CarStorage::UpgradeCost(const CarProps& car, CarParametr what) const {
  const CarsData* own = Find(car);
  // Counts only the upgrades made to this bike. Levels from `Base` do not raise the price.
  const int step = own ? own->Steps.Of(what) : 0;
  const bool isEarly = step <= 4, isLate = step >= 11;
  // The whole-number division comes first, so the price rises by 50 every three steps: steps 11
  // and 12 add 0, steps 13 to 15 add 50.
  const int late = (step - 10) / 3 * 50;
  int cost = 0;
  switch (what) {
    case CarParametr::Speed:
      cost = isLate ? 2000 + late : 415 + 15 * step * step;
      break;
    case CarParametr::Handling:
      cost = isLate ? 2150 + late : isEarly ? 525 + 75 * step : 600 + 150 * step;
      break;
    case CarParametr::Armor:
      cost = isLate ? 2400 + late : isEarly ? 650 + 100 * step : 725 + 175 * step;
      break;
  }
  constexpr int PriceStep = 50;
  // Rounds down to a multiple of 50. The second speed upgrade has step 1: 415 + 15 = 430, so it
  // costs 400.
  return cost / PriceStep * PriceStep;
}

bool CarStorage::IsAtTop(const CarProps& car, CarParametr what) const {
  return Level(car, what) >= car.CanUp;
}

bool CarStorage::CanUpgrade(const CarProps& car, CarParametr what) const {
  return Has(car) && !IsAtTop(car, what) &&
         _stats.IsEnough(UpgradeCost(car, what), Currency::Regular);
}

void CarStorage::Upgrade(const CarProps& car, CarParametr what) {
  if (!CanUpgrade(car, what)) return;
  const auto together = _archive.SaveTogether();
  // The price must be taken before the upgrade, because the higher step changes what `UpgradeCost`
  // returns.
  _stats.RemoveCurrency(UpgradeCost(car, what), Currency::Regular);
  UpgradeForFree(car, what);
}

void CarStorage::UpgradeForFree(const CarProps& car, CarParametr what) {
  if (!Has(car) || IsAtTop(car, what)) return;
  ++GetOrAdd(car).Steps.Of(what);
  Save();
  journal::Send(journal::UpgradeEvent(engine::NameOf(car.Type)));
  // Reached only by the upgrade that completes the set, since the method returns early for an
  // upgrade already at its top.
  if (IsAtTop(car, CarParametr::Speed) && IsAtTop(car, CarParametr::Handling) &&
      IsAtTop(car, CarParametr::Armor))
    _missions.HappenedInMenu({MissionEventKind::AllUpgradeAnyCarOnMax});
}

// --- colours

bool CarStorage::HasPattern(const CarProps& car, int pattern) const {
  // `at` throws if there is no such colour, also for a negative number, which turns into a huge
  // index.
  return !car.Patterns.at(static_cast<size_t>(pattern)).isBonus ||
         _patterns.IsUnlocked(car.carID, pattern);
}

/// Returns the bike's current colour. Returns the first colour if the saved one no longer exists.
int CarStorage::PatternOf(const CarProps& car) const {
  const CarsData* own = Find(car);
  const bool isThere =
      own && own->SkinPattern >= 0 && own->SkinPattern < static_cast<int>(car.Patterns.size());
  return isThere ? own->SkinPattern : 0;
}

engine::Color CarStorage::ColorOf(int carID, int pattern) const {
  const auto& patterns = ForId(carID).Patterns;
  return pattern >= 0 && pattern < std::ssize(patterns)
             ? patterns[static_cast<size_t>(pattern)].Color
             : engine::Color{1, 1, 1, 1};
}

engine::Color CarStorage::ColorOf(const CarProps& car) const {
  return car.Patterns.at(static_cast<size_t>(PatternOf(car))).Color;
}

bool CarStorage::IsThere(int carID, int pattern) const {
  const CarProps& car = ForId(carID);
  return car.carID == carID && pattern >= 0 && pattern < std::ssize(car.Patterns);
}

void CarStorage::Paint(const CarProps& car, int pattern) {
  if (!Has(car) || !HasPattern(car, pattern)) return;
  GetOrAdd(car).SkinPattern = pattern;
  Save();
  journal::Send(journal::SelectSkinEvent(engine::NameOf(car.Type), journal::SkinProp::Pattern,
                                         std::to_string(pattern)));
}

int CarStorage::Offers(const CarProps& car) const {
  using enum CarParametr;
  // At most 3, not 4: buying needs a bike that is not owned, and upgrading needs one that is.
  return CanBuy(car) + CanUpgrade(car, Speed) + CanUpgrade(car, Handling) + CanUpgrade(car, Armor);
}

/// True if the player can afford something new for this bike: the bike itself or an upgrade. Also
/// lowers the saved number of seen offers if there are fewer now, so that the next offer counts as
/// new.
bool CarStorage::HasNews(const CarProps& car) {
  const int offers = Offers(car), seen = _archive.GetInt(SeenKey(car));
  // For example, 2 offers were seen and 1 is left after spending: 1 is saved, and a second offer
  // later counts as news again.
  if (seen > offers) MarkOffersSeen(car);
  return offers > seen;
}

void CarStorage::MarkOffersSeen(const CarProps& car) {
  const int offers = Offers(car);
  if (_archive.GetInt(SeenKey(car)) != offers) _archive.SetInt(SeenKey(car), offers);
}

bool CarStorage::HasChoice() const {
  const CarProps& own = Selected();
  // Compares addresses, not ids, so both sides must refer to the bikes in `_all` and not to
  // copies.
  return std::ranges::any_of(
      _inGarage, [&](const CarProps* car) { return car != &own && (Has(*car) || CanBuy(*car)); });
}

}  // namespace classic

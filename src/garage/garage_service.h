// Manages the player's bikes: which ones the player owns, which one the player rides, and which one
// is shown. The player may not own the shown bike yet. Changes to owned or ridden bikes are saved
// at once.
#pragma once
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/math.h"

namespace game {

class AssetPreloaderService;
class ISaveLoadService;
class PersistenceProgressService;
class SendAnalyticService;
class StaticDataService;
struct CarData;
struct ScriptableAccident;

class GarageService {
 public:
  // A bike that players can get early for videos starts with this many upgrades of Speed, Power and
  // Nitro.
  static constexpr int PointsOfPromoMoto = 3;
  // On the start line, the player's bike stands this far to the right of the road's middle, m.
  static constexpr float StandX = 1.5f;

  GarageService(StaticDataService& staticData, PersistenceProgressService& progress,
                ISaveLoadService& saving, SendAnalyticService& analytics,
                AssetPreloaderService& preloader)
      : _staticData(staticData),
        _progress(progress),
        _saving(saving),
        _analytics(analytics),
        _preloader(preloader) {}

  /// Reported when the lobby shows another bike.
  engine::Event<> SelectedChanged;
  engine::Event<MotoTypeId> MotoBought;

  /// Returns the bike that the lobby shows. The player may not own this bike yet.
  MotoTypeId SelectedMoto() const { return _selected; }
  /// Gives the player a bike without taking money. MotoSales handles the payment. With
  /// `forceSelect`, the player uses this bike from now on.
  void TakeMotoForFree(MotoTypeId moto, bool forceSelect);
  bool IsBought(MotoTypeId moto) const;
  /// Returns the number of free upgrades of Speed, Power and Nitro that come with the bike.
  int FreeUpgradesOf(MotoTypeId moto) const;
  /// Shows a bike in the lobby. If the player owns this bike, it is also used in the next race.
  void ChooseMoto(MotoTypeId moto);
  /// Shows the bike that the player uses in races. Called when the lobby opens.
  void Initialize();

  const MotoStaticData& GetCarConfig(MotoTypeId moto) const;
  std::vector<MotoTypeId> AllMotoIds() const;
  /// Returns an owned bike. Throws if the player does not own it.
  CarData& GetBoughtCar(MotoTypeId moto);
  const std::vector<CarData>& GetBoughtCars() const;

  /// True if the player has reached the level that opens the garage and the lobby. Before that
  /// level, the next race starts right after the last one.
  bool IsGarageKnown() const;
  /// Returns where the player's bike starts on this level, without the height of the road.
  engine::Vector3 GetGaragePosition(const ScriptableAccident& level) const;
  /// True if the bike's files are on the device.
  bool IsLoaded(MotoTypeId moto) const;

 private:
  bool IsPromoMoto(MotoTypeId moto) const;
  void Ride(MotoTypeId moto);

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  SendAnalyticService& _analytics;
  AssetPreloaderService& _preloader;
  MotoTypeId _selected = MotoTypeId::SportMoto;
};

}  // namespace game

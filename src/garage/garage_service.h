// Which bikes the player owns, and which one he rides. The bike that the garage shows is kept apart
// from the one he rides: it may not be his yet. Every change of what he owns or rides is saved at
// once.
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
  static constexpr int PointsOfPromoMoto = 3;  // of each characteristic, from the start
  static constexpr float StandX = 1.5f;        // m from the middle of the road

  GarageService(StaticDataService& staticData, PersistenceProgressService& progress,
                ISaveLoadService& saving, SendAnalyticService& analytics,
                AssetPreloaderService& preloader)
      : _staticData(staticData),
        _progress(progress),
        _saving(saving),
        _analytics(analytics),
        _preloader(preloader) {}

  /// The bike that is shown or ridden has changed.
  engine::Event<> SelectedChanged;
  engine::Event<MotoTypeId> MotoBought;

  /// The one that is shown.
  MotoTypeId SelectedMoto() const { return _selected; }
  /// Gives the player a bike; MotoSales takes the money for those that are sold. `forceSelect`:
  /// rides it and shows it, too. One that is owned already is not handed out again.
  void TakeMotoForFree(MotoTypeId moto, bool forceSelect);
  bool IsBought(MotoTypeId moto) const;
  /// Of Speed, Power and Nitro each, for nothing, when the player gets it.
  int StepsThatCome(MotoTypeId moto) const;
  /// Shows it, and rides it if it is owned.
  void ChooseMoto(MotoTypeId moto);
  /// Shows the one that is ridden; when the lobby opens.
  void Initialize();

  const MotoStaticData& GetCarConfig(MotoTypeId moto) const;
  std::vector<MotoTypeId> AllMotoIds() const;
  /// In the order in which they came. An error for one that is not owned.
  CarData& GetBoughtCar(MotoTypeId moto);
  const std::vector<CarData>& GetBoughtCars() const;

  /// The player has come so far that there is a garage for him, and a lobby. Before that, race
  /// follows race.
  bool IsGarageKnown() const;
  /// Where it stands in the lobby of that level.
  engine::Vector3 GetGaragePosition(const ScriptableAccident& level) const;
  /// Its content is on the device.
  bool IsLoaded(MotoTypeId moto) const;

 private:
  bool IsPromoMoto(MotoTypeId moto) const;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  SendAnalyticService& _analytics;
  AssetPreloaderService& _preloader;
  MotoTypeId _selected = MotoTypeId::SportMoto;
};

}  // namespace game

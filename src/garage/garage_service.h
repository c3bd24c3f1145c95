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

class IAssetPreloader;
class IPersistenceProgressService;
class ISaveLoadService;
class ISendAnalyticService;
class IStaticDataService;
class IWalletService;
struct CarData;
struct ScriptableAccident;

class IGarageService {
 public:
  virtual ~IGarageService() = default;

  /// The bike that is shown or ridden has changed.
  engine::Event<> SelectedChanged;
  engine::Event<MotoTypeId> MotoBought;

  /// The one that is shown.
  virtual MotoTypeId SelectedMoto() const = 0;
  /// Pays its own prices, owns it, rides it. An error if it is owned or too dear; nothing changes
  /// then. Bikes of clubs have the prices of IClubService: pay those, then take it for free.
  virtual void BuyMoto(MotoTypeId moto) = 0;
  /// `forceSelect`: rides it and shows it, too. One that is owned already is not handed out again.
  virtual void TakeMotoForFree(MotoTypeId moto, bool forceSelect) = 0;
  virtual bool CanBuy(MotoTypeId moto) const = 0;
  virtual bool IsBought(MotoTypeId moto) const = 0;
  /// Of Speed, Power and Nitro each, for nothing, when the player gets it.
  virtual int StepsThatCome(MotoTypeId moto) const = 0;
  /// Shows it.
  virtual void SelectMoto(MotoTypeId moto) = 0;
  /// Shows it, and rides it if it is owned.
  virtual void ChooseMoto(MotoTypeId moto) = 0;
  /// Shows the one that is ridden; when the lobby opens.
  virtual void Initialize() = 0;

  virtual const MotoStaticData& GetCarConfig(MotoTypeId moto) const = 0;
  virtual std::vector<MotoTypeId> AllMotoIds() const = 0;
  /// In the order in which they came. An error for one that is not owned.
  virtual CarData& GetBoughtCar(MotoTypeId moto) = 0;
  virtual const std::vector<CarData>& GetBoughtCars() const = 0;

  /// The player has come so far that there is a garage for him, and a lobby. Before that, race
  /// follows race.
  virtual bool IsGarageKnown() const = 0;
  /// Where it stands in the lobby of that level.
  virtual engine::Vector3 GetGaragePosition(const ScriptableAccident& level) const = 0;
  /// Its content is on the device.
  virtual bool IsLoaded(MotoTypeId moto) const = 0;
};

class GarageService final : public IGarageService {
 public:
  static constexpr int PointsOfPromoMoto = 3;  // of each characteristic, from the start
  static constexpr float StandX = 1.5f;        // m from the middle of the road

  GarageService(IStaticDataService& staticData, IPersistenceProgressService& progress,
                IWalletService& wallet, ISaveLoadService& saving, ISendAnalyticService& analytics,
                IAssetPreloader& preloader)
      : _staticData(staticData),
        _progress(progress),
        _wallet(wallet),
        _saving(saving),
        _analytics(analytics),
        _preloader(preloader) {}

  MotoTypeId SelectedMoto() const override { return _selected; }
  void BuyMoto(MotoTypeId moto) override;
  void TakeMotoForFree(MotoTypeId moto, bool forceSelect) override;
  bool CanBuy(MotoTypeId moto) const override;
  bool IsBought(MotoTypeId moto) const override;
  int StepsThatCome(MotoTypeId moto) const override;
  void SelectMoto(MotoTypeId moto) override;
  void ChooseMoto(MotoTypeId moto) override;
  void Initialize() override;
  const MotoStaticData& GetCarConfig(MotoTypeId moto) const override;
  std::vector<MotoTypeId> AllMotoIds() const override;
  CarData& GetBoughtCar(MotoTypeId moto) override;
  const std::vector<CarData>& GetBoughtCars() const override;
  bool IsGarageKnown() const override;
  engine::Vector3 GetGaragePosition(const ScriptableAccident& level) const override;
  bool IsLoaded(MotoTypeId moto) const override;

 private:
  bool IsPromoMoto(MotoTypeId moto) const;
  void SaveIncome(MotoTypeId moto);

  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;
  IWalletService& _wallet;
  ISaveLoadService& _saving;
  ISendAnalyticService& _analytics;
  IAssetPreloader& _preloader;
  MotoTypeId _selected = MotoTypeId::SportMoto;
};

}  // namespace game

// Which bikes the player owns, and which one he rides. The bike that the garage shows is kept apart
// from the one he rides: it may not be his yet. Every change of what he owns or rides is saved at
// once.
#pragma once
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/math.h"

namespace ads_analytics {
class ISendAnalyticService;
}
namespace core {
class IAssetPreloader;
class IPersistenceProgressService;
class ISaveLoadService;
class IStaticDataService;
struct CarData;
struct ScriptableAccident;
}  // namespace core

namespace economy {

class IWalletService;

class IGarageService {
 public:
  virtual ~IGarageService() = default;

  /// The bike that is shown or ridden has changed.
  engine::Event<> SelectedChanged;
  engine::Event<core::MotoTypeId> MotoBought;

  /// The one that is shown.
  virtual core::MotoTypeId SelectedMoto() const = 0;
  /// Pays its own prices, owns it, rides it. An error if it is owned or too dear; nothing changes
  /// then. Bikes of clubs have the prices of IClubService: pay those, then take it for free.
  virtual void BuyMoto(core::MotoTypeId moto) = 0;
  /// `forceSelect`: rides it and shows it, too. One that is owned already is not handed out again.
  virtual void TakeMotoForFree(core::MotoTypeId moto, bool forceSelect) = 0;
  virtual bool CanBuy(core::MotoTypeId moto) const = 0;
  virtual bool IsBought(core::MotoTypeId moto) const = 0;
  /// Shows it.
  virtual void SelectMoto(core::MotoTypeId moto) = 0;
  /// Shows it, and rides it if it is owned.
  virtual void ChooseMoto(core::MotoTypeId moto) = 0;
  /// Shows the one that is ridden; when the lobby opens.
  virtual void ShowRiddenMoto() = 0;

  virtual const core::MotoStaticData& GetCarConfig(core::MotoTypeId moto) const = 0;
  virtual std::vector<core::MotoTypeId> AllMotoIds() const = 0;
  /// In the order in which they came. An error for one that is not owned.
  virtual core::CarData& GetBoughtCar(core::MotoTypeId moto) = 0;
  virtual const std::vector<core::CarData>& GetBoughtCars() const = 0;

  /// Where it stands in the lobby of that level.
  virtual engine::Vector3 GetGaragePosition(const core::ScriptableAccident& level) const = 0;
  /// Its content is on the device.
  virtual bool IsLoaded(core::MotoTypeId moto) const = 0;
};

class GarageService final : public IGarageService {
 public:
  static constexpr int PointsOfPromoMoto = 3;  // of each characteristic, from the start
  static constexpr float StandX = 1.5f;        // m from the middle of the road

  GarageService(core::IStaticDataService& staticData, core::IPersistenceProgressService& progress,
                IWalletService& wallet, core::ISaveLoadService& saving,
                ads_analytics::ISendAnalyticService& analytics, core::IAssetPreloader& preloader)
      : _staticData(staticData),
        _progress(progress),
        _wallet(wallet),
        _saving(saving),
        _analytics(analytics),
        _preloader(preloader) {}

  core::MotoTypeId SelectedMoto() const override { return _selected; }
  void BuyMoto(core::MotoTypeId moto) override;
  void TakeMotoForFree(core::MotoTypeId moto, bool forceSelect) override;
  bool CanBuy(core::MotoTypeId moto) const override;
  bool IsBought(core::MotoTypeId moto) const override;
  void SelectMoto(core::MotoTypeId moto) override;
  void ChooseMoto(core::MotoTypeId moto) override;
  void ShowRiddenMoto() override;
  const core::MotoStaticData& GetCarConfig(core::MotoTypeId moto) const override;
  std::vector<core::MotoTypeId> AllMotoIds() const override;
  core::CarData& GetBoughtCar(core::MotoTypeId moto) override;
  const std::vector<core::CarData>& GetBoughtCars() const override;
  engine::Vector3 GetGaragePosition(const core::ScriptableAccident& level) const override;
  bool IsLoaded(core::MotoTypeId moto) const override;

 private:
  bool IsPromoMoto(core::MotoTypeId moto) const;
  void SaveIncome(core::MotoTypeId moto);

  core::IStaticDataService& _staticData;
  core::IPersistenceProgressService& _progress;
  IWalletService& _wallet;
  core::ISaveLoadService& _saving;
  ads_analytics::ISendAnalyticService& _analytics;
  core::IAssetPreloader& _preloader;
  core::MotoTypeId _selected = core::MotoTypeId::SportMoto;
};

}  // namespace economy

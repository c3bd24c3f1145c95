// Bikes that are earned. By riding: a point for each race, and the next one of the list is the
// player's when the way to its level is complete, or at once for an ad. And by watching ads: each
// promo bike counts its own. Points are not saved here; a bike that is handed out is.
//
//   if (auto next = _progression.NextMoto()) {
//     _progression.AddPoint(*next);
//     if (_progression.CanOpen(*next)) _progression.Open(*next);
//   }
#pragma once
#include <optional>
#include <vector>

#include "data/item_static_data.h"
#include "data/type_ids.h"

namespace game {

class IGarageService;
class IPersistenceProgressService;
class IStaticDataService;

class IMotoProgressionService {
 public:
  virtual ~IMotoProgressionService() = default;

  /// Whole percent; 100 where there is no way to go.
  int ProgressPercent(MotoTypeId moto) const;
  virtual int ProgressPoints(MotoTypeId moto) const = 0;
  virtual int TargetPoints(MotoTypeId moto) const = 0;
  virtual std::vector<MotoTypeId> GetAllMotoIds() const = 0;
  bool HasNextMoto() const { return NextMoto().has_value(); }
  /// The first that is not owned; none: all are.
  std::optional<MotoTypeId> NextMoto() const;
  virtual bool IsOpened(MotoTypeId moto) const = 0;
  virtual void AddPoint(MotoTypeId moto) = 0;
  bool CanOpen(MotoTypeId moto) const { return ProgressPercent(moto) > 99; }
  /// Hands it out; the points begin anew. An error if its way is not complete.
  virtual void Open(MotoTypeId moto) = 0;
  virtual void ResetPoints(MotoTypeId moto) = 0;
};

/// By riding. There is one counter, for the next bike; only that one can be opened.
class IMotoProgressionLevelService : public IMotoProgressionService {
 public:
  /// In the order in which they come.
  virtual const std::vector<MotoProgressLevelPreset>& GetAllMotos() const = 0;
  virtual int GetUnlockLevel(MotoTypeId moto) const = 0;
  /// However far the way is.
  virtual void OpenForAd(MotoTypeId moto) = 0;
};

/// By watching ads.
class IMotoProgressionPromoService : public IMotoProgressionService {
 public:
  virtual const std::vector<MotoProgressPromoPreset>& GetAllMotos() const = 0;
  /// What is offered beside a bike; none: the player has them all.
  virtual std::optional<MotoProgressPromoPreset> GetPromoMotoForCurrentMoto(
      MotoTypeId current) const = 0;
};

class MotoProgressionLevelService final : public IMotoProgressionLevelService {
 public:
  MotoProgressionLevelService(IStaticDataService& staticData, IPersistenceProgressService& progress,
                              IGarageService& garage)
      : _staticData(staticData), _progress(progress), _garage(garage) {}

  int ProgressPoints(MotoTypeId moto) const override;
  int TargetPoints(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotoIds() const override;
  bool IsOpened(MotoTypeId moto) const override;
  void AddPoint(MotoTypeId moto) override;
  void Open(MotoTypeId moto) override;
  void ResetPoints(MotoTypeId moto) override;
  const std::vector<MotoProgressLevelPreset>& GetAllMotos() const override;
  int GetUnlockLevel(MotoTypeId moto) const override;
  void OpenForAd(MotoTypeId moto) override;

 private:
  void ThrowUnlessNext(MotoTypeId moto) const;
  void HandOut(MotoTypeId moto);

  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;
  IGarageService& _garage;
};

class MotoProgressionPromoService final : public IMotoProgressionPromoService {
 public:
  MotoProgressionPromoService(IStaticDataService& staticData, IPersistenceProgressService& progress,
                              IGarageService& garage)
      : _staticData(staticData), _progress(progress), _garage(garage) {}

  int ProgressPoints(MotoTypeId moto) const override;
  int TargetPoints(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotoIds() const override;
  bool IsOpened(MotoTypeId moto) const override;
  void AddPoint(MotoTypeId moto) override;
  void Open(MotoTypeId moto) override;
  void ResetPoints(MotoTypeId moto) override;
  const std::vector<MotoProgressPromoPreset>& GetAllMotos() const override;
  std::optional<MotoProgressPromoPreset> GetPromoMotoForCurrentMoto(
      MotoTypeId current) const override;

 private:
  IStaticDataService& _staticData;
  IPersistenceProgressService& _progress;
  IGarageService& _garage;
};

}  // namespace game

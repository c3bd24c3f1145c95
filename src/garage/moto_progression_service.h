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

class GarageService;
class PersistenceProgressService;
class StaticDataService;

/// What both ways have in common.
class MotoProgressionService {
 public:
  MotoProgressionService(StaticDataService& staticData, PersistenceProgressService& progress,
                         GarageService& garage)
      : _staticData(staticData), _progress(progress), _garage(garage) {}
  virtual ~MotoProgressionService() = default;

  /// Whole percent; 100 where there is no way to go.
  int ProgressPercent(MotoTypeId moto) const;
  int ProgressPoints(MotoTypeId moto) const { return Points(moto); }
  virtual int TargetPoints(MotoTypeId moto) const = 0;
  virtual std::vector<MotoTypeId> GetAllMotoIds() const = 0;
  /// The first that is not owned; none: all are.
  std::optional<MotoTypeId> NextMoto() const;
  bool IsOpened(MotoTypeId moto) const;
  void AddPoint(MotoTypeId moto) { ++Points(moto); }
  bool CanOpen(MotoTypeId moto) const { return ProgressPercent(moto) > 99; }
  /// Hands it out; the points begin anew. An error if its way is not complete.
  virtual void Open(MotoTypeId moto) = 0;
  void ResetPoints(MotoTypeId moto) { Points(moto) = 0; }

 protected:
  /// The player's counter for this bike.
  virtual int& Points(MotoTypeId moto) const = 0;
  void ThrowUnlessComplete(MotoTypeId moto) const;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  GarageService& _garage;
};

/// By riding. There is one counter, for the next bike; only that one can be opened.
class MotoProgressionLevelService final : public MotoProgressionService {
 public:
  using MotoProgressionService::MotoProgressionService;

  int TargetPoints(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotoIds() const override;
  void Open(MotoTypeId moto) override;

  /// In the order in which they come.
  const std::vector<MotoProgressLevelPreset>& GetAllMotos() const;
  /// However far the way is.
  void OpenForAd(MotoTypeId moto);

 private:
  int& Points(MotoTypeId moto) const override;
  void ThrowUnlessNext(MotoTypeId moto) const;
  void HandOut(MotoTypeId moto);
};

/// By watching ads.
class MotoProgressionPromoService final : public MotoProgressionService {
 public:
  using MotoProgressionService::MotoProgressionService;

  int TargetPoints(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotoIds() const override;
  void Open(MotoTypeId moto) override;

  const std::vector<MotoProgressPromoPreset>& GetAllMotos() const;
  /// What is offered beside a bike; none: the player has them all.
  std::optional<MotoProgressPromoPreset> GetPromoMotoForCurrentMoto(MotoTypeId current) const;

 private:
  int& Points(MotoTypeId moto) const override;
};

}  // namespace game

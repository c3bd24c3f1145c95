// Counts the player's points toward new bikes. Most bikes are earned by riding: each finished race
// gives a point toward the next bike. The player can also watch an ad to get the next bike at once.
// Promo bikes are earned only by watching ads, and each of them has its own points. New bikes are
// saved at once, but the caller must save the points.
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

/// The base class for both ways to earn a bike: by riding, and by watching ads.
class MotoProgressionService {
 public:
  MotoProgressionService(StaticDataService& staticData, PersistenceProgressService& progress,
                         GarageService& garage)
      : _staticData(staticData), _progress(progress), _garage(garage) {}
  virtual ~MotoProgressionService() = default;

  /// Returns the player's progress toward this bike, in percent. Returns 100 if no points are
  /// needed.
  int ProgressPercent(MotoTypeId moto) const;
  int ProgressPoints(MotoTypeId moto) const { return Points(moto); }
  virtual int TargetPoints(MotoTypeId moto) const = 0;
  virtual std::vector<MotoTypeId> GetAllMotoIds() const = 0;
  /// Returns the next bike that the player can earn, or none if the player owns them all.
  std::optional<MotoTypeId> NextMoto() const;
  bool IsOpened(MotoTypeId moto) const;
  void AddPoint(MotoTypeId moto) { ++Points(moto); }
  bool CanOpen(MotoTypeId moto) const { return ProgressPercent(moto) > 99; }
  /// Gives the bike to the player and resets its points. Throws if points are missing.
  virtual void Open(MotoTypeId moto) = 0;
  void ResetPoints(MotoTypeId moto) { Points(moto) = 0; }

 protected:
  /// Returns the player's points for this bike.
  virtual int& Points(MotoTypeId moto) const = 0;
  void ThrowUnlessComplete(MotoTypeId moto) const;

  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  GarageService& _garage;
};

/// Bikes that are earned by riding. They share one counter, and the player gets them in a fixed
/// order.
class MotoProgressionLevelService final : public MotoProgressionService {
 public:
  using MotoProgressionService::MotoProgressionService;

  int TargetPoints(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotoIds() const override;
  void Open(MotoTypeId moto) override;

  /// Returns the bikes in the order in which the player earns them.
  const std::vector<MotoProgressLevelPreset>& GetAllMotos() const;
  /// Gives the next bike to the player after an ad, even if points are missing.
  void OpenForAd(MotoTypeId moto);

 private:
  int& Points(MotoTypeId moto) const override;
  void ThrowUnlessNext(MotoTypeId moto) const;
  void HandOut(MotoTypeId moto);
};

/// Bikes earned by watching ads.
class MotoProgressionPromoService final : public MotoProgressionService {
 public:
  MotoProgressionPromoService(StaticDataService& staticData, PersistenceProgressService& progress,
                              GarageService& garage, const MotoProgressionLevelService& byRiding)
      : MotoProgressionService(staticData, progress, garage), _byRiding(byRiding) {}

  int TargetPoints(MotoTypeId moto) const override;
  std::vector<MotoTypeId> GetAllMotoIds() const override;
  void Open(MotoTypeId moto) override;

  const std::vector<MotoProgressPromoPreset>& GetAllMotos() const;
  /// True if the player does not own the bike and does not earn it next by riding. The next bike
  /// soon comes for a single video.
  bool IsEarly(MotoTypeId moto) const { return !IsOpened(moto) && _byRiding.NextMoto() != moto; }
  /// Returns the promo bike to offer while the player rides `current`. Returns none if there is no
  /// early bike left.
  std::optional<MotoProgressPromoPreset> GetPromoMotoForCurrentMoto(MotoTypeId current) const;

 private:
  int& Points(MotoTypeId moto) const override;

  const MotoProgressionLevelService& _byRiding;
};

}  // namespace game

/*
 * Adds bikes to the player's saved data, selects them and looks them up. `_selected` is the bike
 * being looked at and may be one the player does not own, while the saved `Selected` is the ridden
 * one and changes here just in Ride. Changes are made and saved first and reported afterwards, so
 * listeners see the finished state.
 */
#include "garage/garage_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "ads_analytics/send_analytic_service.h"
#include "content/asset_preloader.h"
#include "data/static_data.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void GarageService::TakeMotoForFree(MotoTypeId moto, bool forceSelect) {
  auto& own = _progress.Player().Moto;
  // Must be read before the bike is added, since it also decides about the reports below. A bike
  // already owned is not added twice.
  const bool isNew = !IsBought(moto);
  if (isNew) {
    CarData car{.TypeId = moto};
    car.Upgrades = car.Upgrades.ChangePoint(FreeUpgradesOf(moto));
    own.Bought.push_back(car);
  }
  if (forceSelect) Ride(moto);
  _saving.SaveProgress();
  if (isNew) {
    _analytics.ItemIncome(std::string(engine::NameOf(moto)));
    MotoBought(moto);
  }
  if (forceSelect) SelectedChanged();
}

bool GarageService::IsBought(MotoTypeId moto) const {
  return std::ranges::count(GetBoughtCars(), moto, &CarData::TypeId) > 0;
}

int GarageService::FreeUpgradesOf(MotoTypeId moto) const {
  return IsPromoMoto(moto) ? PointsOfPromoMoto : 0;
}
bool GarageService::IsPromoMoto(MotoTypeId moto) const {
  return std::ranges::count(_staticData.GetMotoProgressStaticData().PromoMotos, moto,
                            &MotoProgressPromoPreset::MotoTypeId) > 0;
}

void GarageService::ChooseMoto(MotoTypeId moto) {
  _selected = moto;
  if (IsBought(moto)) Ride(moto);
  _saving.SaveProgress();
  SelectedChanged();
}

/// The lobby has already chosen bikes for the rivals. If one of them has this bike, takes the
/// player's old one instead.
void GarageService::Ride(MotoTypeId moto) {
  // Needs the old `Selected`, so the replacement comes before the assignment. If the rivals have A
  // and B and the player changes from C to B, the rivals end up with A and C.
  auto& own = _progress.Player().Moto;
  std::ranges::replace(own.Rivals, moto, own.Selected);
  own.Selected = _selected = moto;
}

void GarageService::Initialize() {
  _selected = _progress.Player().Moto.Selected;
}

const MotoStaticData& GarageService::GetCarConfig(MotoTypeId moto) const {
  return _staticData.ForCar(moto);
}
std::vector<MotoTypeId> GarageService::AllMotoIds() const {
  return _staticData.AllMotoTypes();
}

// The reference points into the `Bought` vector, so do not keep it across TakeMotoForFree, which
// can add a bike and move the elements.
CarData& GarageService::GetBoughtCar(MotoTypeId moto) {
  for (auto& car : _progress.Player().Moto.Bought)
    if (car.TypeId == moto) return car;
  throw std::logic_error(fmt::format("{} is not bought!", engine::NameOf(moto)));
}
const std::vector<CarData>& GarageService::GetBoughtCars() const {
  return _progress.Player().Moto.Bought;
}

bool GarageService::IsGarageKnown() const {
  return _progress.Player().Progress.Level >= _staticData.Balance().Gameplay.FirstGarageAppearance;
}

engine::Vector3 GarageService::GetGaragePosition(const ScriptableAccident& level) const {
  return {StandX, 0, static_cast<float>(level.StartDistance)};
}

bool GarageService::IsLoaded(MotoTypeId moto) const {
  return !_preloader.NeedLoadAssetsFor(GetCarConfig(moto).Prefab);
}

}  // namespace game

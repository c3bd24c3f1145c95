#include "garage/moto_progression_service.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "data/static_data.h"
#include "garage/garage_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

namespace {

template <class Preset>
std::vector<MotoTypeId> MotosOf(const std::vector<Preset>& presets) {
  std::vector<MotoTypeId> motos;
  for (const auto& preset : presets) motos.push_back(preset.MotoTypeId);
  return motos;
}

template <class Preset>
size_t PlaceOf(MotoTypeId moto, const std::vector<Preset>& presets, const char* list) {
  const auto found = std::ranges::find(presets, moto, &Preset::MotoTypeId);
  if (found == presets.end())
    throw std::logic_error(fmt::format("{}: {} is not there", list, engine::NameOf(moto)));
  return static_cast<size_t>(found - presets.begin());
}

}  // namespace

int MotoProgressionService::ProgressPercent(MotoTypeId moto) const {
  const int target = TargetPoints(moto);
  if (target <= 0) return 100;
  // Limited to 100, because the player may have points left over from the last bike.
  return std::min(100, static_cast<int>(static_cast<float>(ProgressPoints(moto)) /
                                        static_cast<float>(target) * 100));
}

std::optional<MotoTypeId> MotoProgressionService::NextMoto() const {
  for (const MotoTypeId moto : GetAllMotoIds())
    if (!IsOpened(moto)) return moto;
  return {};
}

bool MotoProgressionService::IsOpened(MotoTypeId moto) const {
  return _garage.IsBought(moto);
}

void MotoProgressionService::ThrowUnlessComplete(MotoTypeId moto) const {
  if (!CanOpen(moto))
    throw std::logic_error(fmt::format("You try open {0}, but progress is {1}",
                                       engine::NameOf(moto), ProgressPercent(moto)));
}

// --- bikes won by riding

const std::vector<MotoProgressLevelPreset>& MotoProgressionLevelService::GetAllMotos() const {
  return _staticData.GetMotoProgressStaticData().MotoProgressPresets;
}
std::vector<MotoTypeId> MotoProgressionLevelService::GetAllMotoIds() const {
  return MotosOf(GetAllMotos());
}

int& MotoProgressionLevelService::Points(MotoTypeId) const {
  return _progress.Player().Moto.Progression.Points;
}

/// Returns how many points the next bike needs: the number of levels between the last bike and the
/// next one. Ignores its parameter, because all bikes share one counter.
int MotoProgressionLevelService::TargetPoints(MotoTypeId) const {
  const auto next = NextMoto();
  if (!next) return 0;
  const auto& presets = GetAllMotos();
  const size_t place = PlaceOf(*next, presets, "MotoProgressPresets");
  return presets[place].Level - (place > 0 ? presets[place - 1].Level : 0);
}

void MotoProgressionLevelService::ThrowUnlessNext(MotoTypeId moto) const {
  const auto next = NextMoto();
  if (next != moto)
    throw std::logic_error(fmt::format("Next moto is {0}, but you try open: {1}",
                                       next ? engine::NameOf(*next) : "none",
                                       engine::NameOf(moto)));
}
/// Gives the bike to the player and marks it as new, so that the garage shows it on the next visit.
void MotoProgressionLevelService::HandOut(MotoTypeId moto) {
  ResetPoints(moto);
  _progress.Player().TutorialsProgress.NotShowedMotoInGarage.push_back(moto);
  // Comes last, because it saves the player's progress.
  _garage.TakeMotoForFree(moto, false);
}

void MotoProgressionLevelService::Open(MotoTypeId moto) {
  ThrowUnlessNext(moto);
  ThrowUnlessComplete(moto);
  HandOut(moto);
}
void MotoProgressionLevelService::OpenForAd(MotoTypeId moto) {
  ThrowUnlessNext(moto);
  HandOut(moto);
}

// --- bikes won by watching ads

const std::vector<MotoProgressPromoPreset>& MotoProgressionPromoService::GetAllMotos() const {
  return _staticData.GetMotoProgressStaticData().PromoMotos;
}
std::vector<MotoTypeId> MotoProgressionPromoService::GetAllMotoIds() const {
  return MotosOf(GetAllMotos());
}

int& MotoProgressionPromoService::Points(MotoTypeId moto) const {
  return _progress.Player().Moto.Progression.GetMotoProgression(moto).Points;
}

int MotoProgressionPromoService::TargetPoints(MotoTypeId moto) const {
  const auto& presets = GetAllMotos();
  return presets[PlaceOf(moto, presets, "PromoMotos")].NeedWatchAds;
}

void MotoProgressionPromoService::Open(MotoTypeId moto) {
  ThrowUnlessComplete(moto);
  ResetPoints(moto);
  _garage.TakeMotoForFree(moto, true);
}

/// Picks the bike that players can get by watching videos. It comes from a fixed list, which looks
/// random but is the same for all players.
std::optional<MotoProgressPromoPreset> MotoProgressionPromoService::GetPromoMotoForCurrentMoto(
    MotoTypeId current) const {
  constexpr size_t offerOrder[] = {0, 1, 2, 1, 0, 2, 0, 2, 1, 0, 1, 2, 1, 2, 0, 1, 2, 0, 1, 2, 1};
  constexpr size_t roundLength = std::size(offerOrder);
  const auto& data = _staticData.GetMotoProgressStaticData();
  const auto found =
      std::ranges::find(data.MotoProgressPresets, current, &MotoProgressLevelPreset::MotoTypeId);
  const size_t first = found == data.MotoProgressPresets.end()
                           ? 1
                           : static_cast<size_t>(found - data.MotoProgressPresets.begin());
  for (size_t place = first; place < first + roundLength; ++place) {
    const size_t candidate = offerOrder[place % roundLength];
    if (candidate < data.PromoMotos.size() && IsEarly(data.PromoMotos[candidate].MotoTypeId))
      return data.PromoMotos[candidate];
  }
  return {};
}

}  // namespace game

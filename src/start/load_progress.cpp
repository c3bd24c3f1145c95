#include "start/load_progress.h"

#include <algorithm>
#include <charconv>
#include <random>

#include "ads_analytics/analytic_service.h"
#include "core/app_info_service.h"
#include "core/game_state_machine.h"
#include "core/i_load_conductor_service.h"
#include "core/random_service.h"
#include "core/states.h"
#include "data/static_data.h"
#include "engine/device/clock.h"
#include "engine/log.h"
#include "engine/sdk/ads.h"
#include "engine/sdk/publisher_sdk.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "save/analytics_data.h"
#include "save/i_save_load_service.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "start/fps_meter.h"

namespace game::GameStates {

namespace {

constexpr std::string_view VersionWithDearBikes = "1.10.0";

/// Splits "1.0.21" into 1, 0 and 21. Returns an empty list if the text is not a version.
std::vector<unsigned> PartsOf(std::string_view version) {
  std::vector<unsigned> parts;
  const char *at = version.data(), *const end = at + version.size();
  while (true) {
    const auto [behind, error] = std::from_chars(at, end, parts.emplace_back());
    if (error != std::errc() || (behind != end && *behind != '.')) return {};
    if (behind == end) return parts;
    at = behind + 1;
  }
}

/// True for versions before 1.0.22. False if the text is not a version.
bool HasFormerBikes(std::string_view version) {
  const std::vector<unsigned> parts = PartsOf(version), first{1, 0, 22};
  return !parts.empty() && parts < first;
}

/// Returns a random id of 32 hexadecimal digits in five groups.
std::string NewGuid() {
  std::random_device chance;
  std::string guid = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
  for (char& letter : guid)
    if (letter == 'x') letter = "0123456789abcdef"[chance() % 16];
  return guid;
}

}  // namespace

void LoadProgress::Enter() {
  auto player = _saving.LoadProgress();
  const bool isFirstOpen = !player;
  if (!player) player = std::make_unique<PlayerData>(_newPlayer.Create());
  const bool isUpdated = player->Loading.Version != _appInfo.AppVersion();
  _progress.SetPlayer(std::move(player));
  BringUpToDate(_progress.Player());
  CreateAnalyticsData();
  _progress.Analytics().IsFirstOpen = isFirstOpen;
  _progress.Analytics().IsUpdated = isUpdated;
  _progress.Loaded();
  _machine.Enter<BootstrapAnalytic>();
}

void LoadProgress::CreateAnalyticsData() {
  auto analytics = std::make_unique<AnalyticsData>(NewGuid());
  analytics->FirstLoadTimestamp = engine::Date::UtcNow().ToUnix();
  analytics->Application = {_appInfo.AppVersion(), _appInfo.EngineVersion(), _appInfo.BundleId()};
  _progress.SetAnalytics(std::move(analytics));
}

void LoadProgress::BringUpToDate(PlayerData& player) {
  const std::string version = player.Loading.Version;
  const bool isChanged = version != _appInfo.AppVersion();
  if (isChanged) player.Loading.Reset(_appInfo.AppVersion());
  if (player.Cloth.Bought.empty()) Repair(player);
  if (HasFormerBikes(version)) Migrate(player);
  if (version == VersionWithDearBikes) PayBack(player);
  BringIntoRange(player);
  LeaveOutTheUnknown(player);
  player.Profile.Country = _newPlayer.Home();
}

/// Repairs saved progress without clothes, which must be damaged. Adds the first clothes, and the
/// first helmet if the player has none. Does not change anything else.
void LoadProgress::Repair(PlayerData& player) {
  engine::log::Info("---!!!---");
  engine::log::Info("Game was broken. Repairing..");
  engine::log::Info("---!!!---");
  player.Cloth = _newPlayer.Clothes();
  if (player.Helmets.Bought.empty()) player.Helmets = _newPlayer.Helmets();
}

/// Limits numbers that are too high to be real. They could crash the game later.
void LoadProgress::BringIntoRange(PlayerData& player) {
  constexpr int HighestLevel = 100'000, MostCups = 1'000'000'000;
  const auto keepWithin = [](int& value, int most) { value = std::clamp(value, 0, most); };
  auto& progress = player.Progress;
  keepWithin(progress.Level, HighestLevel);
  keepWithin(progress.CurrentLevelId, HighestLevel);
  keepWithin(progress.Cup, MostCups);
  keepWithin(player.Profile.Cup, MostCups);
  for (int* count : {&progress.Money, &progress.Prestige, &progress.ClubPoints,
                     &progress.RaceAmount, &progress.Skill.Win, &progress.Skill.Lose})
    keepWithin(*count, INT_MAX - 1);
  for (CarData& moto : player.Moto.Bought)
    for (int* steps : {&moto.Upgrades.Speed, &moto.Upgrades.Handle, &moto.Upgrades.Nitro})
      keepWithin(*steps, 1000);
}

/// Converts progress that was saved before version 1.0.22, which had different bikes and clothes.
/// The player gets the same number of new bikes.
void LoadProgress::Migrate(PlayerData& player) {
  engine::log::Info("VERSION MIGRATE");
  player.Cloth = _newPlayer.Clothes();
  std::ranges::reverse(player.Cloth.Bought);  // new order: boots, trousers, top
  player.Helmets = _newPlayer.Helmets();

  const auto& presets = _staticData.GetMotoProgressStaticData().MotoProgressPresets;
  const size_t owned = std::min(player.Moto.Bought.size(), presets.size());
  auto startup = _newPlayer.Motos();
  player.Moto.Selected = startup.Selected;
  player.Moto.Bought = std::move(startup.Bought);
  for (size_t i = 0; i + 1 < owned; ++i)
    player.Moto.Bought.push_back({.TypeId = presets[i].MotoTypeId});

  auto& progress = player.Progress;
  if (progress.ClubPoints == 0) progress.ClubPoints = _staticData.AllClubs().at(1).PointsToUnlock;
  progress.Money =
      std::max(progress.Money, _upgrades.Speed().GetUpgradePrice(player.Moto.Selected));
}

/// Gives players back the difference in price for bikes that were more expensive in version 1.10.0.
/// Without this money they would have less than new players on the same level.
void LoadProgress::PayBack(PlayerData& player) {
  using enum MotoTypeId;
  constexpr std::pair<MotoTypeId, int> OldPrices[] = {
      {PoliceChoper, 3800},     {CafeTuning2, 5000},          {SiFiMoto, 5500},
      {SportMotoTuning2, 7500}, {CrossTuning3, 8500},         {PoliceChoperTuning1, 11000},
      {CafeTuning3, 6500},      {CustomChoperTuning2, 15000}, {SiFiMotoTuning2, 17000},
      {SportMotoTuning4, 21000}};
  for (const auto& [moto, paid] : OldPrices) {
    if (!std::ranges::count(player.Moto.Bought, moto, &CarData::TypeId)) continue;
    const int price = _staticData.ForCar(moto).Prices.at(0).Amount;
    player.Progress.Money += std::max(0, paid - price);
  }
}

/// Deselects items that this version does not know, for example because a newer version saved them,
/// and forgets that they are new. The player still owns these items.
void LoadProgress::LeaveOutTheUnknown(PlayerData& player) {
  auto& motos = player.Moto;
  const auto isUnknown = [&](MotoTypeId type) { return !_staticData.HaveStaticDataForMoto(type); };
  std::erase_if(motos.Rivals, isUnknown);
  if (std::ranges::all_of(motos.Bought, isUnknown, &CarData::TypeId))
    motos.Bought.push_back({.TypeId = _newPlayer.Motos().Selected});
  MotoTypeId newest{};
  bool isSelectedOwned = false;
  for (const CarData& moto : motos.Bought) {
    if (isUnknown(moto.TypeId)) continue;
    newest = moto.TypeId;
    isSelectedOwned |= newest == motos.Selected;
  }
  if (!isSelectedOwned) motos.Selected = newest;

  const auto helmets = _staticData.AllHelmsStaticData();
  const auto isUnknownHelmet = [&](HelmetTypeId type) {
    return !std::ranges::count(helmets, type, &HelmetStaticData::HelmetTypeId);
  };
  std::erase_if(player.ItemProgress.NewHelmetsTypeIds, isUnknownHelmet);
  if (isUnknownHelmet(player.Helmets.Selected))
    player.Helmets.Selected = _newPlayer.Helmets().Selected;

  const ClotheSet startup = _newPlayer.Clothes().SelectedClotheSet;
  const auto clothes = _staticData.AllClothStaticData();
  std::erase_if(player.ItemProgress.NewClothTypeIds, [&](ClothTypeID type) {
    return !std::ranges::count(clothes, type, &ClothStaticData::ClothTypeID);
  });
  const auto wear = [&](ClothTypeID ClotheSet::*part, ClothCategory category) {
    ClothTypeID& worn = player.Cloth.SelectedClotheSet.*part;
    const auto fits = [&](const ClothStaticData* cloth) {
      return cloth->ClothTypeID == worn && cloth->ClothCategory == category;
    };
    if (std::ranges::none_of(clothes, fits)) worn = startup.*part;
  };
  wear(&ClotheSet::Top, ClothCategory::Top);
  wear(&ClotheSet::Legs, ClothCategory::Legs);
  wear(&ClotheSet::Boots, ClothCategory::Bots);
}

void BootstrapAnalytic::Enter() {
  _fpsMeter.Begin();
  _analytics.Bootstrap();
  auto& analytics = _progress.Analytics();
  ++analytics.SessionAmount;
  analytics.CurrentSession.Id = _random.GenerateId();
  if (analytics.IsFirstOpen) _analytics.Send(FirstOpen(analytics.FirstLoadTimestamp));
  if (analytics.IsUpdated) _analytics.Send(AppUpdate(analytics.Application.Version));
  _analytics.Send(StartSession(analytics.SessionAmount, analytics.CurrentSession.Id));
  if (_staticData.Balance().Ads.UseBanners)
    _ads.ShowBanner();
  else
    _ads.HideBanner();
  engine::log::Info("SDK version {}, app version {}", engine::PublisherSdk::Version,
                    _appInfo.AppVersion());

  const int level = _progress.Player().Progress.Level;
  if (_asked.level || !_garage.IsGarageKnown())
    _conductor.Load(_asked.level.value_or(level));
  else
    _machine.Enter<GameStates::LoadGarage>(level);
}

}  // namespace game::GameStates

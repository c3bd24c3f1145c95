/*
 * Builds the progress of a player who starts from nothing. Create takes the bike, helmet, clothes
 * and country from the functions above it, then fills in name, money, skill, missions, lessons and
 * version. Items and amounts come from the balance data, the country from the device. Fields that
 * are not set here keep the defaults of their records.
 */
#include "save/new_player.h"

#include <algorithm>
#include <string_view>
#include <utility>

#include "core/app_info_service.h"
#include "core/localization_service.h"
#include "data/static_data.h"
#include "engine/device/facts.h"
#include "engine/log.h"
#include "save/player_data.h"

namespace game {

CarsProgressData NewPlayer::Motos() const {
  MotoTypeId type = _staticData.Balance().Defaults.StartupMoto;
  if (!_staticData.HaveStaticDataForMoto(type)) {
    // The name of the first bike can come from the publisher. If this version has no such bike, the
    // player gets the cheapest one.
    const MotoTypeId cheapest = _staticData.AllMotoTypes().at(0);
    engine::log::Error("Defaults.StartupMoto: there is no bike {}; the player gets {}",
                       static_cast<int>(type), engine::NameOf(cheapest));
    type = cheapest;
  }
  return CarsProgressData::StartingWith(type);
}

HelmetProgressData NewPlayer::Helmets() const {
  return HelmetProgressData::StartingWith(_staticData.Balance().Defaults.StartupHelmet);
}

ClothProgressData NewPlayer::Clothes() const {
  const auto& defaults = _staticData.Balance().Defaults;
  // The same three garments become both the worn set and the list of bought clothes.
  return ClothProgressData::StartingWith(
      {defaults.StartupTop, defaults.StartupLegs, defaults.StartupBoots});
}

Country NewPlayer::Home() const {
  using enum Country;
  static constexpr std::pair<std::string_view, Country> Regions[]{
      {"RU", Russia},      {"US", USA},     {"BR", Brasil},    {"UA", Ukraine},
      {"MX", Mexico},      {"IN", India},   {"FR", France},    {"GB", UnitedKingdom},
      {"SA", SaudiArabia}, {"DE", Germany}, {"IT", Italy},     {"CA", Canada},
      {"PL", Poland},      {"ES", Spain},   {"TR", Turkey},    {"EG", Egypt},
      {"DZ", Algeria},     {"MA", Morocoo}, {"AU", Australia}, {"MY", Malaysia},
      {"TH", Thailand},    {"CN", China},   {"JP", Japan},     {"MN", Mongolia},
      {"AR", Argentina},   {"GR", Greece}};
  const std::string_view culture = _device.culture;  // language and region, such as "de-DE"
  // In "de-DE" the dash is at index 2, which leaves "DE" and gives Germany. A bare "de" names no
  // region and gives NoCountry.
  const size_t dash = culture.find('-');
  if (dash == std::string_view::npos) return NoCountry;
  // The text after the first dash must equal a key exactly, capitals included. "en-us" finds
  // nothing, and neither does "sr-RS", because RS is not in the table.
  const auto region = std::ranges::find(Regions, culture.substr(dash + 1),
                                        &std::pair<std::string_view, Country>::first);
  return region == std::end(Regions) ? NoCountry : region->second;
}

PlayerData NewPlayer::Create() const {
  const auto& balance = _staticData.Balance();
  PlayerData player;
  player.Moto = Motos();
  player.Helmets = Helmets();
  player.Cloth = Clothes();
  player.Profile = {.Name = _localization.Has("player") ? _localization.For("player") : "Player",
                    .Country = Home()};
  // Set directly instead of with AddMoney, so the starting balance reports no MoneyChanged.
  player.Progress.Money = balance.Defaults.StartupMoney;
  player.Progress.Skill.Value = balance.Gameplay.Skill.DefaultSkill;
  player.Mission.Slots = {1, 2, 3, 4, 5};
  auto& lessons = player.TutorialsProgress;
  // These fields are true by default for the sake of older saved games. Without this line, a new
  // player would count as someone who already knows cups, stars and club points.
  lessons.KnowsCups = lessons.KnowsStars = lessons.KnowsClubPoints = false;
  player.Loading.Version = _appInfo.AppVersion();
  return player;
}

}  // namespace game

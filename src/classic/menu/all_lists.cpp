#include "classic/menu/all_lists.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/bikes/car_storage.h"
#include "classic/bikes/upgrades_list.h"
#include "classic/boards/simulated_users.h"
#include "classic/boosters/booster_manager.h"
#include "classic/endless/endless_manager.h"
#include "classic/endless/endless_objects.h"
#include "classic/heist/heist_manager.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/list_check.h"
#include "classic/levels/race_manager.h"
#include "classic/missions/mission_filter.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/star_track.h"
#include "classic/police/police_factory.h"
#include "classic/purse/daily_gifts.h"
#include "classic/rivals/rivals.h"
#include "classic/tourney/leagues.h"
#include "data/odd_values.h"
#include "data/static_data_service.h"
#include "engine/container/container.h"
#include "engine/content/resources.h"

namespace classic {

std::vector<std::string> FindLostPrizes(const CarStorage& storage, const CyberManager& cyber,
                                        const DailyGifts& gifts, const Leagues& leagues) {
  std::vector<std::string> problems;
  const auto check = [&](int car, int pattern, const std::string& place) {
    if (!storage.IsThere(car, pattern))
      problems.push_back(
          fmt::format("StaticData/Classic/{}: Car Storage.json has no bike {} with Patterns[{}]",
                      place, car, pattern));
  };
  const auto checkGift = [&](const Gift& gift, const std::string& place) {
    if (gift.Type == BonusType::Skin) check(gift.CarID, gift.SkinID, place);
  };
  for (const CyberManager::Map& map : cyber.Maps())
    checkGift(map.winBonus, fmt::format("Cyber.json: WinBonus of {}", map.name));
  for (int day = 1; day <= DailyGifts::Week; ++day)
    for (const Gift& gift : gifts.GiftsOn(day))
      checkGift(gift, fmt::format("DailyBonus.json: Days[{}]", day - 1));
  for (const LeagueType type : {LeagueType::Bronze, LeagueType::Silver, LeagueType::Gold})
    for (const RewardList& list : leagues.Of(type).Rewards)
      for (const LeagueReward& reward : list.Places)
        if (reward.Colour.IsSet())
          check(reward.Colour.CarID, reward.Colour.SkinID,
                fmt::format("Leagues.json: Colour in the league {}", engine::NameOf(type)));
  return problems;
}

namespace {

/// Checks all lists. An error in one of them does not stop the others.
class AllLists {
 public:
  explicit AllLists(engine::Container& services)
      : _services(services), _resources(services.Get<engine::Resources>()) {
    Check([&] { return FindListProblems(_resources, services.Get<game::StaticDataService>()); });
  }

  std::vector<std::string> problems;

  /// Creates the service `Reader`. Its constructor throws if the list has errors.
  template <class Reader>
  Reader* Read() {
    Reader* reader = nullptr;
    Check([&] {
      reader = &_services.Get<Reader>();
      return std::vector<std::string>();
    });
    return reader;
  }
  template <class Record>
  void Values(const std::string& file) {
    Check([&] {
      const auto* record = _resources.Load<Record>(file);
      if (!record) throw engine::ContentError(file + ".json is missing");
      return game::FindOddValues(*record, file + ": ");
    });
  }
  /// Checks that the main game has all bikes that the lists name.
  void Bikes() {
    const auto& staticData = _services.Get<game::StaticDataService>();
    const auto need = [&](game::MotoTypeId type, const std::string& place) {
      if (!staticData.HaveStaticDataForMoto(type))
        problems.push_back(fmt::format("{}: Items/Car has no {}", place, engine::NameOf(type)));
    };
    Check([&] {
      if (const auto* cars = _resources.Load<CarStorageData>("Car Storage"))
        for (const CarProps& car : cars->_carProps)
          need(car.Type, fmt::format("Car Storage: Type of bike {}", car.carID));
      if (const auto* police = _resources.Load<PoliceSettingsList>("StaticData/Classic/Police"))
        for (const PoliceSettings& row : police->Levels)
          need(row.Bike, fmt::format("Police: Bike from StartLevel {} on", row.StartLevel));
      return std::vector<std::string>();
    });
  }
  template <class Find>
  void Check(Find find) {
    try {
      for (auto& problem : find())
        if (!std::ranges::count(problems, problem)) problems.push_back(std::move(problem));
    } catch (const std::exception& error) {
      if (!std::ranges::count(problems, error.what())) problems.emplace_back(error.what());
    }
  }

 private:
  engine::Container& _services;
  engine::Resources& _resources;
};

}  // namespace

std::vector<std::string> FindProblems(engine::Container& services) {
  AllLists all(services);
  all.Bikes();
  all.Values<CarStorageData>("Car Storage");
  all.Values<GameBoosters>("GameBoosters");
  all.Values<MissionSettingsList>("MissionSettings");
  all.Values<MissionIgnore>("Missions Ignore");
  all.Values<RaceMode_EnemyList>("New Race Mode_Enemy List");
  const std::string folder = "StaticData/Classic/";
  all.Values<DailyRewardLists>(folder + "DailyBonus");
  all.Values<EndlessObjectCollection>(folder + "EndlessObjects");
  all.Values<LeagueTable>(folder + "Leagues");
  all.Values<MissionBook>(folder + "Missions");
  all.Values<PoliceSettingsList>(folder + "Police");
  all.Values<SimulatedRiders>(folder + "SimulatedRiders");
  all.Values<MissionBigRewardsList>(folder + "StarRewards");
  all.Values<UpgradesList>(folder + "Upgrades");

  all.Read<JobManager>();
  all.Read<RaceManager>();
  all.Read<HeistManager>();
  all.Read<EndlessManager>();
  all.Read<BoosterManager>();
  all.Read<MissionManager>();
  all.Read<MissionBigReward>();
  all.Read<PoliceFactory>();
  all.Read<AndroidUserList>();
  const auto* storage = all.Read<CarStorage>();
  const auto* cyber = all.Read<CyberManager>();
  const auto* gifts = all.Read<DailyGifts>();
  const auto* leagues = all.Read<Leagues>();
  if (storage && cyber && gifts && leagues)
    all.Check([&] { return FindLostPrizes(*storage, *cyber, *gifts, *leagues); });
  return std::move(all.problems);
}

}  // namespace classic

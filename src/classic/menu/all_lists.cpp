/*
 * Loads the data files of the classic game through the services and resource types that read them,
 * and turns what goes wrong into a list of texts. A loader that throws adds the text of its
 * exception, and comparisons between files add texts of their own, so one call can report mistakes
 * in several files. Services are created first, because the search for lost prizes needs four of
 * them and runs only if all four exist. That search also works alone, on services that the caller
 * already has.
 */
#include "classic/menu/all_lists.h"

#include <fmt/format.h>

#include <algorithm>

#include "classic/bikes/car_storage.h"
#include "classic/bikes/upgrades_list.h"
#include "classic/boards/simulated_users.h"
#include "classic/boosters/booster_manager.h"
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
#include "data/static_data_service.h"
#include "engine/container/container.h"
#include "engine/content/resources.h"

namespace classic {

// Looks up prizes from three sources in the storage: the cyber maps, the gifts of the week and the
// league tables. Equal texts may occur more than once in the result, because the text for a league
// does not tell which place it is about.
std::vector<std::string> FindLostPrizes(const CarStorage& storage, const CyberManager& cyber,
                                        const DailyGifts& gifts, const Leagues& leagues) {
  std::vector<std::string> problems;
  const auto check = [&](int car, int pattern, const std::string& place) {
    if (!storage.IsThere(car, pattern))
      problems.push_back(
          fmt::format("StaticData/Classic/{}: Car Storage.json has no bike {} with Patterns[{}]",
                      place, car, pattern));
  };
  // Gifts of other types pass unchecked, whatever their CarID and SkinID hold.
  const auto checkGift = [&](const Gift& gift, const std::string& place) {
    if (gift.Type == BonusType::Skin) check(gift.CarID, gift.SkinID, place);
  };
  for (const CyberManager::Map& map : cyber.Maps())
    checkGift(map.winBonus, fmt::format("Cyber.json: WinBonus of {}", map.name));
  // Days count from 1 but the entries in the file from 0, so a bad gift on day 1 is reported as
  // Days[0].
  for (int day = 1; day <= DailyGifts::Week; ++day)
    for (const Gift& gift : gifts.GiftsOn(day))
      checkGift(gift, fmt::format("DailyBonus.json: Days[{}]", day - 1));
  // The leagues are listed by hand here and in GaragePage::ExplainColour. A new league has to be
  // added in both places.
  for (const LeagueType type : {LeagueType::Bronze, LeagueType::Silver, LeagueType::Gold})
    for (const RewardList& list : leagues.Of(type).Rewards)
      for (const LeagueReward& reward : list.Places)
        if (reward.Colour.IsSet())
          check(reward.Colour.CarID, reward.Colour.SkinID,
                fmt::format("Leagues.json: Colour in the league {}", engine::NameOf(type)));
  return problems;
}

namespace {

/// Checks all data files of the classic game. After an error in one file, goes on with the next.
class AllLists {
 public:
  // Starts with the general check of the lists, so its problems come before those of the single
  // services. StaticDataService is requested inside the check, so its failure becomes a problem
  // too.
  explicit AllLists(engine::Container& services)
      : _services(services), _resources(services.Get<engine::Resources>()) {
    Check([&] { return FindListProblems(_resources, services.Get<game::StaticDataService>()); });
  }

  std::vector<std::string> problems;

  /// Checks a data file by creating the service that reads it. The service throws if the file has
  /// errors.
  template <class Reader>
  Reader* Read() {
    // Stays null if the service throws, so callers must test the result. The container keeps the
    // service; the pointer only refers to it.
    Reader* reader = nullptr;
    Try([&] { reader = &_services.Get<Reader>(); });
    return reader;
  }
  /// Checks the data files that are not read by a service of their own.
  void OtherLists() {
    // Each list has a Try of its own, so a broken one does not keep the next from being read. The
    // loaded values are dropped, as only the exceptions matter here.
    Try([&] { CheckCars(LoadCars(_resources), _resources); });
    Try([&] { RulesOfEndlessRoad(_resources); });
    Try([&] { _resources.Get<GameBoosters>("GameBoosters"); });
    Try([&] { _resources.Get<LeagueTable>("StaticData/Classic/Leagues"); });
    Try([&] { _resources.Get<MissionIgnore>("Missions Ignore"); });
    Try([&] { _resources.Get<SimulatedRiders>("StaticData/Classic/SimulatedRiders"); });
  }
  /// Checks that the order of the missions names only missions that exist.
  void Missions() {
    const auto& book = _resources.Get<MissionBook>("StaticData/Classic/Missions");
    // Compares in one direction only: a mission in the book that the settings leave out is not a
    // problem.
    for (const auto& settings :
         _resources.Get<MissionSettingsList>("MissionSettings")._missionSettings)
      if (!std::ranges::count(book.Missions, settings.Name, &Mission::Name))
        Add(fmt::format("MissionSettings: StaticData/Classic/Missions has no '{}'", settings.Name));
  }
  /// Checks that the main game has all bikes that the lists name.
  void Bikes() {
    const auto& staticData = _services.Get<game::StaticDataService>();
    const auto need = [&](game::MotoTypeId type, const std::string& place) {
      if (!staticData.HaveStaticDataForMoto(type))
        Add(fmt::format("{}: Items/Car has no {}", place, engine::NameOf(type)));
    };
    // Bikes and police are tried separately, so the police rows are still checked if the list of
    // bikes cannot be loaded.
    Try([&] {
      for (const CarProps& car : LoadCars(_resources)._carProps)
        need(car.Type, fmt::format("Car Storage: Type of bike {}", car.carID));
    });
    Try([&] {
      for (const PoliceSettings& row : LoadPoliceSettings(_resources).Levels)
        need(row.Bike, fmt::format("Police: Bike from StartLevel {} on", row.StartLevel));
    });
  }
  // If `find` throws, the list it was building is lost, and only the text of the exception is
  // added.
  void Check(engine::FunctionRef<std::vector<std::string>()> find) {
    Try([&] {
      for (auto& problem : find()) Add(std::move(problem));
    });
  }

 private:
  void Try(engine::FunctionRef<void()> load) {
    try {
      load();
    } catch (const std::exception& error) {
      Add(error.what());
    }
  }
  // Keeps the first of equal texts, for example when two readers fail with the same message.
  void Add(std::string problem) {
    if (!std::ranges::count(problems, problem)) problems.push_back(std::move(problem));
  }

  engine::Container& _services;
  engine::Resources& _resources;
};

}  // namespace

std::vector<std::string> FindProblems(engine::Container& services) {
  AllLists all(services);
  all.Read<JobManager>();
  all.Read<RaceManager>();
  all.Read<HeistManager>();
  all.Read<BoosterManager>();
  all.Read<MissionManager>();
  all.Read<MissionBigReward>();
  all.Read<PoliceFactory>();
  all.Read<AndroidUserList>();
  const auto* storage = all.Read<CarStorage>();
  const auto* cyber = all.Read<CyberManager>();
  const auto* gifts = all.Read<DailyGifts>();
  const auto* leagues = all.Read<Leagues>();
  all.OtherLists();
  all.Missions();
  all.Bikes();
  // FindLostPrizes takes references, so all four pointers must be set. If one is null, Read has
  // already added the reason.
  if (storage && cyber && gifts && leagues)
    all.Check([&] { return FindLostPrizes(*storage, *cyber, *gifts, *leagues); });
  // Without the move the whole list would be copied, because `problems` is a member and not a
  // local variable.
  return std::move(all.problems);
}

}  // namespace classic

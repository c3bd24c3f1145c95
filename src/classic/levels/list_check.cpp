/*
 * Collects mistakes in the level lists as sentences instead of stopping at the first one.
 * FindListProblems runs one check per list on a single Checker, and each check adds to the shared
 * `problems`. A check loads its list, looks at what is special to it, then hands its levels to
 * Rows. Rows compares every field with its range and lets Road search the built level only if the
 * fields were fine. A missing list is reported and ends its own check, while the others still run.
 */
#include "classic/levels/list_check.h"

#include <fmt/format.h>

#include <algorithm>
#include <type_traits>

#include "classic/levels/cyber_manager.h"
#include "classic/levels/gem_rows.h"
#include "classic/levels/level_book.h"
#include "classic/levels/level_progression.h"
#include "data/campaign_lists.h"
#include "data/firebase_parameters.h"
#include "data/static_data_service.h"
#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "road/level_check.h"

namespace classic {

namespace {

class Checker {
 public:
  Checker(engine::Resources& resources, game::StaticDataService& staticData)
      : _resources(resources), _staticData(staticData) {}

  std::vector<std::string> problems;

  // Works on a copy of the levels, because FillIn changes them and the loaded list is const. Zones
  // and rewards are read from the list itself.
  void Campaign() {
    const auto* list = Load<LevelRows>("Campaign");
    const auto* lengths = _resources.Load<game::legacy::LevelLengths>("LevelLengths");
    const auto* rewards = _resources.Load<game::legacy::BonusRewards>("BonusRewards");
    Need(lengths && rewards, "LevelLengths.json or BonusRewards.json is missing");
    if (!list || !lengths || !rewards) return;
    std::vector<LevelRow> rows = list->Levels;
    // A ContentError thrown by FillIn or Police becomes one more problem. The checks of rows,
    // zones and rewards below still run after it.
    try {
      FillIn(rows, lengths->Lenghts, rewards->Rewards);
      Police(rows, game::legacy::FirebaseParameters({lengths->Lenghts, rewards->Rewards}));
    } catch (const engine::ContentError& error) {
      problems.emplace_back(error.what());
    }
    Rows(rows, "Campaign: Levels");
    // Zones only state how many levels they have, so their sum must match the list. Three zones of
    // 10 levels with 31 levels in the list are reported as 30 against 31.
    int inZones = 0;
    for (const ZoneRow& zone : list->Zones) {
      Need(zone.Levels >= 1, "Campaign: Zones: {} has no level", zone.Name);
      // Progress is saved under the zone's name, so it must be unique.
      Need(std::ranges::count(list->Zones, zone.Name, &ZoneRow::Name) == 1,
           "Campaign: Zones: {} is there a second time", zone.Name);
      inZones += zone.Levels;
    }
    Need(list->Zones.size() <= LevelRows::MostZones,
         "Campaign: Zones: the map has room for {}, and there are {}", LevelRows::MostZones,
         list->Zones.size());
    const int levels = static_cast<int>(list->Levels.size());
    Need(inZones == levels, "Campaign: Zones: they hold {} levels, and there are {}", inZones,
         levels);
    for (int i = 0; i < levels; ++i) {
      // Winning level i must open level i + 1, or the campaign would stop there. The last level
      // has no successor, so it starts as true. With 40 levels, Levels[0] needs a NewJob 1, and
      // Levels[39] needs none.
      bool leadsOn = i + 1 == levels;
      for (const WinReward& reward : list->Levels[static_cast<size_t>(i)].WinRewards) {
        const bool isLevel = reward.Kind == WinRewardKind::NewJob;
        // The value of a NewJob is an index into the levels, so with 40 levels it may be 0 to 39.
        // Other rewards only must not be negative.
        Need(reward.Value >= 0 && (!isLevel || reward.Value < levels),
             "Campaign: Levels[{}].WinRewards: {} {} is nothing to win", i,
             engine::NameOf(reward.Kind), reward.Value);
        leadsOn |= isLevel && reward.Value == i + 1;
      }
      Need(leadsOn, "Campaign: Levels[{}].WinRewards: no NewJob {} opens the next level", i, i + 1);
    }
  }
  void Plain(const char* name) {
    if (const auto* list = Load<LevelRows>(name))
      Rows(list->Levels, fmt::format("{}: Levels", name));
  }
  void FirstRide() {
    const auto* list = Load<LevelRows>("FirstRide");
    if (!list) return;
    std::vector<LevelRow> rows = list->Levels;
    // A length of 0 means the default length here, and LevelSettingsLoader::Publish also replaces
    // it. Without this step, Rows would report 0 as shorter than the shortest level.
    for (LevelRow& row : rows)
      if (row.LevelLength == 0) row.LevelLength = game::legacy::ZeroLevelParameters().Length();
    Rows(rows, "FirstRide: Levels");
  }
  void Cyber() {
    const auto* list = Load<CyberMaps>("Cyber");
    if (!list) return;
    Need(!list->Maps.empty(), "Cyber: Maps is empty");
    // Each map has its own list of levels, so its name is part of the place that a problem
    // mentions.
    for (const CyberMapRow& map : list->Maps) {
      Rows(map.Levels, fmt::format("Cyber: {}: Levels", map.Name));
      Need(map.WinBonus.Count >= 0, "Cyber: {}: WinBonus: {} is no Count", map.Name,
           map.WinBonus.Count);
    }
  }
  void Heists() {
    const auto* list = Load<HeistLevelChain>("Heists");
    if (!list) return;
    Need(!list->Heists.empty(), "Heists: Heists is empty");
    Need(_staticData.HaveStaticDataForMoto(list->Bike), "Heists: Bike: there is no {}",
         engine::NameOf(list->Bike));
    for (size_t i = 0; i < list->Heists.size(); ++i)
      Rows(list->Heists[i].Stages, fmt::format("Heists: Heists[{}].Stages", i));
  }

 private:
  // Adds a problem if the condition is false. The values are evaluated before the call even if all
  // is well, so they must be valid in both cases.
  template <class... Values>
  void Need(bool isWell, fmt::format_string<const Values&...> text, const Values&... values) {
    if (!isWell) problems.push_back(fmt::format(text, values...));
  }
  // Returns null for a missing list, after reporting it. Callers only need to return.
  template <class Record>
  const Record* Load(const char* name) {
    const auto* list = _resources.Load<Record>(fmt::format("StaticData/Classic/{}", name));
    Need(list, "StaticData/Classic/{}.json is missing", name);
    return list;
  }

  void Rows(const std::vector<LevelRow>& rows, const std::string& list) {
    constexpr float Shortest = 500, Longest = 100'000;  // shortest and longest level, m
    constexpr int MostPolice = 10, MostGates = 100, LongestClock = 3600;
    Need(!rows.empty(), "{} is empty", list);
    for (size_t i = 0; i < rows.size(); ++i) {
      const LevelRow& row = rows[i];
      const auto place = fmt::format("{}[{}]", list, i);
      // The number of problems before this row. If it has not grown after the field checks, the
      // row is fine and Road may build a level from it. A row with a wrong field gets no road
      // check, so its mistake does not cause further messages.
      const size_t before = problems.size();
      // Like is an index, so it must be less than the number of level descriptors.
      Need(row.Like >= 0 && row.Like < _staticData.LevelDescriptorsCount(),
           "{}.Like: there is no level {}", place, row.Like);
      Within(row.Density, 0.1f, 10, place, "Density");
      Within(row.LevelLength, Shortest, Longest, place, "LevelLength");
      Within(row.TimeOnStart, 0, LongestClock, place, "TimeOnStart");
      Within(row.GateTimeBonus, 0, LongestClock, place, "GateTimeBonus");
      Within(row.GatesCount, 0, MostGates, place, "GatesCount");
      Within(row.PoliceCount, 0, MostPolice, place, "PoliceCount");
      Within(row.Gems, 0, 1000, place, "Gems");
      Within(row.Reward, 0, 1'000'000, place, "Reward");
      if (problems.size() == before) Road(row, place);
    }
  }
  /// Checks that the levels with the densest traffic have police, and that all others have none.
  void Police(const std::vector<LevelRow>& rows,
              const game::legacy::FirebaseParameters& parameters) {
    // Expects rows after FillIn. The count must divide evenly by the frequency: with a frequency
    // of 5, 40 levels pass and 42 are reported.
    const int levels = static_cast<int>(rows.size()), frequency = parameters.PoliceLevelFrequency;
    Need(levels % frequency == 0, "Campaign: Levels: there should be a multiple of {}, not {}",
         frequency, levels);
    for (size_t i = 0; i < rows.size(); ++i) {
      // Only the type and ID are set for this question. IDs count from 0 within each type, so the
      // types Bonus, Time, Bonus get the IDs 0, 0, 1.
      Accident level;
      level.Type = rows[i].Type;
      // The level's number among levels of the same type.
      level.ID = static_cast<int>(std::ranges::count(
          rows.begin(), rows.begin() + static_cast<int>(i), level.Type, &LevelRow::Type));
      // Works in both directions: dense traffic without police is a problem, and so is police
      // without dense traffic.
      const bool isDense = LevelProgression(level, {0, levels}, parameters).IsBossLevel;
      Need(isDense == (rows[i].PoliceCount > 0),
           "Campaign: Levels[{}].PoliceCount should be {}, as its traffic is {}", i,
           isDense ? "1 or more" : "0", isDense ? "the densest" : "not the densest");
    }
  }
  /// Checks that gems and other pickups never lead the player into a wall, and that no gate stands
  /// in a tunnel.
  void Road(const LevelRow& row, const std::string& place) {
    // Builds the level from the row through the level book, so that the searches run on a whole
    // level and not on the bare fields.
    const Accident level = _levels.Make(row);
    for (const auto& found : {game::FindLures(level, _resources, GemRows(level)),
                              game::FindHiddenGates(level, _resources)})
      for (const auto& problem : found) problems.push_back(fmt::format("{}: {}", place, problem));
  }
  // Both limits are allowed values. The number type comes from `value` alone. Otherwise a call
  // with 0.1f and 10 would not compile, because the limits have different types. NaN fails both
  // comparisons and is reported.
  template <class Number>
  void Within(Number value, std::type_identity_t<Number> least, std::type_identity_t<Number> most,
              const std::string& place, const char* field) {
    Need(value >= least && value <= most, "{}.{} should be between {} and {} but is {}", place,
         field, least, most, value);
  }

  engine::Resources& _resources;
  game::StaticDataService& _staticData;
  // Must stay below the two references, because members are initialized in the order of their
  // declaration and this one uses both.
  LevelBook _levels{_resources, _staticData};
};

}  // namespace

std::vector<std::string> FindListProblems(engine::Resources& resources,
                                          game::StaticDataService& staticData) {
  Checker checker(resources, staticData);
  checker.Campaign();
  checker.Cyber();
  checker.Heists();
  for (const char* name : {"Races", "Knockouts", "Endless"}) checker.Plain(name);
  checker.FirstRide();
  // A member of a local object is not moved automatically on return, so without std::move the
  // whole vector would be copied.
  return std::move(checker.problems);
}

}  // namespace classic

/*
 * Catches up on the games of invented riders whenever a board is passed to Play, from the time
 * since each rider's last date. The constructor first turns the shipped settings into a fixed list
 * of riders and a table of activity by hour. Play adds the riders of the board's league that are
 * still missing, then moves scores and dates forward together, so the same time is not counted
 * twice. NameOf uses the same rider numbers to pick names.
 */
#include "classic/boards/simulated_users.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>
#include <ranges>

#include "classic/rivals/rivals.h"
#include "engine/content/resources.h"
#include "engine/log.h"
#include "engine/math.h"

namespace classic {

namespace {

using engine::random;

constexpr const char* RidersPath = "StaticData/Classic/SimulatedRiders";
constexpr double Hour = 3600;         // one hour in s
constexpr float WinsOfSkill1 = 0.5f;  // share of races that a rider with skill 1 wins

int64_t PointsOfRace() {
  return random::Range(49, 110);
}

/// Returns a random length of an endless ride, in metres. Most rides are short.
int64_t EndlessRide(float skill) {
  const float spread = random::Range(1000.f, skill * 30000);
  // The lower limit keeps the logarithm finite. It also caps the normal value at about 5.26, so
  // with skill 1 a ride stays below roughly 158 km.
  const float first = std::max(random::Value(), 1e-6f), second = engine::random::Value();
  const float normal = std::sqrt(-2 * std::log(first)) * std::cos(2 * engine::Pi * second);
  return static_cast<int64_t>(std::abs(normal * spread)) + 100;
}
int64_t FirstEndlessRide(float skill) {
  // A first score is usually a fifth of a ride and rarely half of one: 10000 m gives 2000 m, plus
  // a little over 100.
  return EndlessRide(skill) / (random::Range(0, 60) == 1 ? 2 : 5) + random::Range(100, 105);
}

std::optional<Mode> ModeOf(const std::string& board) {
  if (board == "Endless") return Mode::Endless;
  for (const auto& [league, mode] : {std::pair{"Gold", Mode::TourneyGold},
                                     {"Silver", Mode::TourneySilver},
                                     {"Bronze", Mode::TourneyBronze}})
    if (board.find(league) != std::string::npos) return mode;
  return {};
}

}  // namespace

AndroidUserList::AndroidUserList(engine::Resources& resources, Rivals& rivals) : _rivals(rivals) {
  const auto& riders = resources.Get<SimulatedRiders>(RidersPath);
  const auto add = [&](const AndroidUserGropSettings& group, Mode mode, float pace) {
    const float games = group.RacePerHour * pace * riders.RacePerHourMultiplayer;
    const float skill = group.Skill * riders.SkillMultiplayer;
    // Play divides an hour by this rate. A negative rate would give a negative pause, and its loop
    // would never end.
    if (games <= 0 || skill <= 0)
      throw engine::ContentError(
          fmt::format("{}: whoever rides {} races an hour with a skill of {} never comes up",
                      RidersPath, games, skill));
    // The rider with ID n sits at index n - 1, and "0" stays free for the player. Scores are found
    // by ID, so reordering the settings hands existing scores to other riders.
    for (int i = 0; i < group.GroupSize; ++i)
      _users.push_back({std::to_string(_users.size() + 1), games, skill, mode});
  };
  for (const UserBlock& block : riders.Blocks)
    for (const auto& group : riders.Pattern) add(group, block.Mode, block.Pace);
  for (const auto& leaders : riders.Leaders) add(leaders, leaders.Mode, 1);

  _activity.fill(1);
  // Goes through the list backwards. If several zones contain the same hour, the first one counts.
  for (const ActivityZone& zone : riders.ActivityZones | std::views::reverse) {
    // A zone cannot run past midnight: 22 to 6 has to be written as 22 to 24 and 0 to 6. The end
    // hour itself belongs to the zone.
    if (zone.StartHour >= zone.EndHour || zone.StartHour < 0)
      throw engine::ContentError(
          fmt::format("{}: EndHour must be gather then StartHour. StartHour:{} EndHour:{}",
                      RidersPath, zone.StartHour, zone.EndHour));
    // The list can write midnight as 24. The last hour is 23.
    for (int hour = zone.StartHour; hour <= std::min(zone.EndHour, 23); ++hour)
      _activity[static_cast<size_t>(hour)] = zone.Activity;
  }
}

std::string AndroidUserList::NameOf(const std::string& id, int day) const {
  size_t number = 0;
  std::from_chars(id.data(), id.data() + id.size(), number);
  // The number also stays 0 if the ID does not start with digits.
  if (number == 0 || number > _users.size()) return {};
  // Each day, a rider gets the name that is this many places further on in the list.
  constexpr size_t DailyNameStep = 211;
  const auto& names = _rivals.All();
  // On day 2, rider 5 gets the name at place 5 + 2 * 211 = 427, wrapped around the end of the
  // list. The list must not be empty.
  return names[(number + static_cast<size_t>(day) * DailyNameStep) % names.size()].Name;
}

void AndroidUserList::Play(ServerLeaderboard& board, engine::Date now) const {
  const auto mode = ModeOf(board.Name);
  if (!mode) {
    engine::log::Warning("the board {} has no players, because it belongs to no league",
                         board.Name);
    return;
  }
  const bool isEndless = board.Day == 0;
  const engine::Date begin = isEndless ? now : BeginOf(board.Day);
  const engine::Date end = isEndless ? now : std::min(now, BeginOf(board.Day + 1));
  const double toHere = now.ToLocal().SecondsSince(now);
  const auto isAwake = [&](engine::Date when) {
    const auto hour = static_cast<size_t>(when.PlusSeconds(toHere).Hour());
    return _activity[hour] > random::Value();
  };

  for (const User& user : _users) {
    if (user.Mode != *mode) continue;
    ServerScore* score = board.Find(user.ID);
    if (!score) {
      board.ReportScore(user.ID, isEndless ? FirstEndlessRide(user.Skill) : PointsOfRace(), begin);
      score = board.Find(user.ID);
    }
    const double pause = Hour / user.GamesPerHour;
    engine::Date last = std::max(score->Date(), isEndless ? engine::Date() : begin);
    if (last > end) {  // the device's clock was ahead for a while, so correct the date
      score->SetDate(end);
      continue;
    }
    // The date stays as it is here, so short waits add up over several calls.
    if (end.SecondsSince(last) < pause) continue;
    if (isEndless) {  // adds only one ride, however much time has passed
      score->Value = std::max(score->Value, EndlessRide(user.Skill));
      last = end;
    } else {
      while (end.SecondsSince(last) >= pause) {
        // Moves on by whole pauses and keeps the rest for the next call. With 4 games an hour, 40
        // minutes hold two games of 900 s, and 600 s remain. Races lost or slept through use up
        // their time too.
        last = last.PlusSeconds(pause);
        if (random::Value() < user.Skill * WinsOfSkill1 && isAwake(last))
          score->Value += PointsOfRace();
      }
    }
    score->SetDate(last);
  }
}

}  // namespace classic

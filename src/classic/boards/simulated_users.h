// Simulated riders for the leaderboards. They differ in how often they race and win, and sleep at
// some hours. Their new points are only computed when a board is loaded.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "classic/boards/leaderboard.h"
#include "engine/enum_names.h"

namespace engine {
class Resources;
}

namespace classic {

class Rivals;

/// The leaderboard on which a simulated rider appears. `TourneyAll` and `Both` are not used.
NAMED_ENUM(Mode, Endless, TourneyAll, Both, TourneyBronze, TourneySilver, TourneyGold);

struct AndroidUserGropSettings {
  RECORD(AndroidUserGropSettings);
  FIELD(int, GroupSize) = 10;
  FIELD(float, RacePerHour) = 1;
  FIELD(float, Skill) = 1;  // a rider with skill 1 wins half of the races
  FIELD(classic::Mode, Mode) = Mode::Endless;
};
/// A leaderboard with simulated riders of its own. `SimulatedRiders::Pattern` lists how many riders
/// of each kind it gets.
struct UserBlock {
  RECORD(UserBlock);
  FIELD(classic::Mode, Mode) = Mode::Endless;
  FIELD(float, Pace) = 1;  // these riders race this many times as often as usual
};
/// The share of riders who are awake at certain hours.
struct ActivityZone {
  RECORD(ActivityZone);
  FIELD(int, StartHour) = 0;
  FIELD(int, EndHour) = 0;
  FIELD(float, Activity) = 1;
};
struct SimulatedRiders {
  RECORD(SimulatedRiders);
  FIELD(float, RacePerHourMultiplayer) = 1;
  FIELD(float, SkillMultiplayer) = 1;
  FIELD(std::vector<AndroidUserGropSettings>, Pattern);
  FIELD(std::vector<UserBlock>, Blocks);
  FIELD(std::vector<AndroidUserGropSettings>, Leaders);
  FIELD(std::vector<ActivityZone>, ActivityZones);
};

struct User {
  std::string ID;
  float GamesPerHour = 0;
  float Skill = 0;
  classic::Mode Mode = Mode::Endless;
};

class AndroidUserList {
 public:
  AndroidUserList(engine::Resources& resources, Rivals& rivals);

  const std::vector<User>& All() const { return _users; }
  /// Returns a rider's name, or an empty text for an unknown rider. In the tourney, names change
  /// every day.
  std::string NameOf(const std::string& id, int day) const;
  /// Adds the games that simulated riders have played since the last call, up to the end of the
  /// board's day.
  void Play(ServerLeaderboard& board, engine::Date now) const;

 private:
  const Rivals& _rivals;
  std::vector<User> _users;           // riders by ID; IDs count from 1
  std::array<float, 24> _activity{};  // share of active riders by local hour
};

}  // namespace classic

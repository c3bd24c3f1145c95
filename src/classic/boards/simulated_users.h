// The other riders on the boards. There is nobody behind them: each has a pace, a skill and hours
// at which he sleeps, and his games are counted when somebody looks at his board.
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

/// The board he plays on.
NAMED_ENUM(Mode, Endless, TourneyAll, Both, TourneyBronze, TourneySilver, TourneyGold);

struct AndroidUserGropSettings {
  RECORD(AndroidUserGropSettings);
  FIELD(int, GroupSize) = 10;
  FIELD(float, RacePerHour) = 1;
  FIELD(float, Skill) = 1;  // every second race is won by a skill of 1
  FIELD(Mode, Mode) = Mode::Endless;
};
/// The pattern's groups once more, for one board.
struct UserBlock {
  RECORD(UserBlock);
  FIELD(Mode, Mode) = Mode::Endless;
  FIELD(float, Pace) = 1;  // times the pattern's races an hour
};
/// How many are awake, from one hour of the day to the other.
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
  Mode Mode = Mode::Endless;
};

class AndroidUserList {
 public:
  AndroidUserList(engine::Resources& resources, Rivals& rivals);

  const std::vector<User>& All() const { return _users; }
  /// In the tourney everybody has another name each day. Empty for an unknown rider.
  std::string NameOf(const std::string& id, int day) const;
  /// The games since his score last changed, at most to the end of the board's day.
  void Play(ServerLeaderboard& board, engine::Date now) const;

 private:
  const Rivals& _rivals;
  std::vector<User> _users;           // numbered from 1
  std::array<float, 24> _activity{};  // by the hour here
};

}  // namespace classic

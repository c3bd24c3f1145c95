// Keeps the leaderboards on this device. All riders but the player are simulated. Their new
// points are only computed when a board is loaded, so they cost no time during a race.
#pragma once
#include "classic/boards/social_platform.h"

namespace engine {
class SettingsStore;
}
namespace classic {

class AndroidUserList;
class PlayerStats;
class TourneyClock;

class AndroidLocalSocialPlatform final : public ISocialPlatform {
 public:
  static constexpr const char* StorageKey = "LStorageData";

  AndroidLocalSocialPlatform(engine::SettingsStore& settings, const AndroidUserList& users,
                             const PlayerStats& stats, TourneyClock& clock);

  engine::Task<Scores> LoadScores(BoardId board) override;
  engine::Task<Names> LoadNames(std::vector<std::string> ids, int day) override;
  void ReportScore(const BoardId& board, int64_t score) override;
  void BeginTourney(const BoardId& board) override;

 private:
  void Save();

  engine::SettingsStore& _settings;
  const AndroidUserList& _users;
  const PlayerStats& _stats;
  TourneyClock& _clock;
  LeaderboardStorage _storage;
};

}  // namespace classic

// The boards on this device. Besides the player there are simulated riders on them, whose games are
// counted when a board is read: on the road nothing of it costs any time.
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

  engine::Task<Scores> LoadScores(BoardRequest request) override;
  engine::Task<Profiles> LoadUsers(std::vector<std::string> ids, int day) override;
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

// Sends analytics at the start and end of runs. After a lost run, they also contain what was around
// the player.
#pragma once
#include <string>

#include "classic/journal/analytics_events.h"
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace engine {
struct Collision;
}
namespace game {
class Race;
class SendAnalyticService;
}  // namespace game

namespace classic {

class Archive;
class CarStorage;
class HeistManager;
class PlayedLevel;
class PlayerStats;
class Run;
class RunClock;
class RunReward;

class RunJournal final : public engine::Component, public IRunPart {
 public:
  void Constructor(Run& run, PlayedLevel& played, RunReward& reward, CarStorage& cars,
                   HeistManager& heist, game::Race& race, Archive& archive, const RunClock& clock,
                   PlayerStats& stats, game::SendAnalyticService& publisher);

  void Begin() override;
  void End(GameResult result) override;

  /// Returns the level's number for the log. Races count from 1001, Cyber levels from 2001, and all
  /// other levels from 1.
  static int GelLevelUniqleID(const PlayedLevel& played);

 private:
  using Object = engine::Ref<engine::SceneObject>;
  std::string BikeName() const;
  void UpdatePlayCount();
  int Metres() const;
  float TimeLeft() const;
  void Fell(Object bike);
  void Revived(Object bike);
  void Touched(const engine::Collision& collision);
  void Ended(GameResult result);
  void TellPublisher(GameResult result) const;
  void ReportFailure() const;
  void ReportCarsAround(engine::Vector3 place) const;

  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  RunReward* _reward = nullptr;
  CarStorage* _cars = nullptr;
  HeistManager* _heist = nullptr;
  game::Race* _race = nullptr;
  Archive* _archive = nullptr;
  const RunClock* _clock = nullptr;
  PlayerStats* _stats = nullptr;
  game::SendAnalyticService* _publisher = nullptr;
  int _tries = 0;  // tries at this level, including this one
  int _revives = 0;
  int _tickets = 0;          // tickets spent since the run began
  int _stage = 0;            // stage of a heist at the start of the run
  std::string _lastTouched;  // name of the last thing that the player hit
};

}  // namespace classic

// Places gates along the road and runs the clock. Each gate adds time. When the time is up, the
// bike loses its power and rolls on. If it reaches another gate, the player can ride on. If not,
// the run ends when the bike stands still. The finish is a class of its own, `Gate`.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class GameFactory;
class GameService;
class LevelRoadService;
class Race;
class TrafficFactory;
namespace legacy {
class UISound;
struct FirebaseParameters;
}  // namespace legacy
}  // namespace game

namespace classic {

class PlayedLevel;
class Run;
class RunClock;

class GameModeRallyGate final : public engine::Component, public IRunPart {
 public:
  void Constructor(RunClock& clock, Run& run, game::Race& race, PlayedLevel& played,
                   game::GameFactory& factory, game::GameService& game,
                   game::LevelRoadService& road, game::TrafficFactory& traffic,
                   game::legacy::UISound& sound, game::legacy::FirebaseParameters& parameters);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> PutUp(float at);
  void PassGate();
  /// Changes the traffic after each gate. The left side of the road stays empty for a while.
  void GameModeTrafficControl();

  RunClock* _clock = nullptr;
  Run* _run = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  game::GameFactory* _factory = nullptr;
  game::GameService* _game = nullptr;
  game::LevelRoadService* _road = nullptr;
  game::TrafficFactory* _traffic = nullptr;
  game::legacy::UISound* _sound = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;

  int _gates = 0;  // number of gates, without the finish
};

}  // namespace classic

// Gates on the way, and the clock. Each gate gives time; when there is none left, the bike rolls
// out, and the run is over as soon as it stands. Who gets more time meanwhile rides on. The last
// gate is not its business: that is the Gate's.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class IGameFactory;
class IGameService;
class ILevelRoadService;
class ITrafficFactory;
class Race;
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
                   game::IGameFactory& factory, game::IGameService& game,
                   game::ILevelRoadService& road, game::ITrafficFactory& traffic,
                   game::legacy::UISound& sound, game::legacy::FirebaseParameters& parameters);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  engine::Task<> PutUp(float at);
  void PassGate();
  /// A breath after each gate: the left side stays free for a while.
  void GameModeTrafficControl();

  RunClock* _clock = nullptr;
  Run* _run = nullptr;
  game::Race* _race = nullptr;
  PlayedLevel* _played = nullptr;
  game::IGameFactory* _factory = nullptr;
  game::IGameService* _game = nullptr;
  game::ILevelRoadService* _road = nullptr;
  game::ITrafficFactory* _traffic = nullptr;
  game::legacy::UISound* _sound = nullptr;
  const game::legacy::FirebaseParameters* _parameters = nullptr;

  int _gates = 0;  // before the last one
};

}  // namespace classic

// Opens the windows after a run, one by one, when the bike has rolled on for a while. After the
// last window, the next level or the menu follows. After a defeat, the first window already offers
// a restart. Everything is paid before the windows open.
#pragma once
#include "classic/results/run_report.h"
#include "classic/rules/game_type.h"
#include "engine/animation/animation.h"
#include "engine/async/routine.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {
class GameFactory;
class GameStateMachine;
class ILoadConductorService;
class IWindowService;
class Race;
class TimerService;
}  // namespace game

namespace classic {

struct Accident;
class CarStorage;
class PlayedLevel;
class Run;
class RunClock;
class RunReward;

class RunResults final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> shade;  // darkens the road behind the windows; hidden at first
  engine::Animation<"Dark"> shadeMotion;
  // Tells a player who is out of a knockout why the bike no longer accelerates.
  engine::Animation<"Shown"> knockedOut;
  float wait = 2.2f;  // the first window opens this long after the end of the run, s

  void Constructor(Run& run, PlayedLevel& played, RunReward& reward, game::Race& race,
                   game::TimerService& timer, game::GameFactory& factory,
                   game::IWindowService& windows, game::GameStateMachine& machine,
                   game::ILoadConductorService& conductor, CarStorage& cars, RunClock& clock);

  /// Sent when the player wants another race against other rivals.
  engine::Event<> Rematch;
  /// Sent when the next stage of a heist starts at once, without a visit to the menu.
  engine::Event<const Accident&> LeadOn;

 private:
  RunReport MakeReport(GameResult result) const;
  std::string_view OtherRivals() const;
  void Ended(GameResult result);
  engine::Routine Show(GameResult result);
  /// The player's choice in a window: continue, restart, or race other rivals.
  enum class Way { On, Again, Others };
  engine::Task<Way> ShowRun(GameResult result);
  engine::Task<Way> ShowWinner();
  engine::Task<Way> ShowReward();
  engine::Task<> ShowFirstWin();
  engine::Task<engine::Ref<engine::SceneObject>> Open(const char* address);

  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  RunReward* _reward = nullptr;
  game::Race* _race = nullptr;
  game::TimerService* _timer = nullptr;
  game::GameFactory* _factory = nullptr;
  game::IWindowService* _windows = nullptr;
  game::GameStateMachine* _machine = nullptr;
  game::ILoadConductorService* _conductor = nullptr;
  CarStorage* _cars = nullptr;
  RunClock* _clock = nullptr;

  engine::Routine _showing;
  RunReport _report;
};

}  // namespace classic

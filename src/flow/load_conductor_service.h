// Leads the player from the button to the running race. One round of the game:
//
//   lobby    Its START button calls LoadStateAfterGarage.
//   duel     The bikes wait on the start line. Some kinds of levels have none.
//   race     The bikes ride, cars come, and RaceLoop runs until the player crashes or arrives.
//   finish   finish/finish.h ends the race, finish/end_game_window.h shows what it paid.
//   lobby    That window opens the lobby of the next level, with LevelLoader.
//
// Until the player knows the lobby, the window calls Load instead. RESTART calls Reload.
#pragma once
#include "core/i_load_conductor_service.h"
#include "engine/async/task.h"

namespace engine {
class Container;
}

namespace game {

class GameFactory;
class GameService;
class GameStateMachine;
class ILoadingCurtain;
class IMatchMakingService;
class InternetAccessCheckService;
class LevelDescriptionService;
class LevelLoader;
class LevelStateMachine;
class Race;
class RaceBeginning;
class RunLevelService;
class StaticDataService;
class TrafficFactory;

class LoadConductorService final : public ILoadConductorService {
 public:
  LoadConductorService(GameStateMachine& gameMachine, LevelStateMachine& levelMachine,
                       LevelDescriptionService& levels, LevelLoader& loader, Race& race,
                       RaceBeginning& beginning, RunLevelService& runs, GameFactory& factory,
                       GameService& game, TrafficFactory& traffic, StaticDataService& staticData,
                       IMatchMakingService& matchMaking, InternetAccessCheckService& internet,
                       ILoadingCurtain& curtain)
      : _gameMachine(gameMachine),
        _levelMachine(levelMachine),
        _levels(levels),
        _loader(loader),
        _race(race),
        _beginning(beginning),
        _runs(runs),
        _factory(factory),
        _game(game),
        _traffic(traffic),
        _staticData(staticData),
        _matchMaking(matchMaking),
        _internet(internet),
        _curtain(curtain) {}

  /// Adds the states of all kinds of levels to the two state machines.
  static void AddStates(engine::Container& services);

  void Load(int level) override;
  /// If the race began with a search for opponents, they stay the same.
  void Reload(int level) override;
  void LoadStateAfterGarage(int level) override;

 private:
  struct Kind;
  static const Kind Kinds[];
  const Kind& KindOf(int level) const;

  void LoadScene(int level, const Kind& kind);
  void ClearScene(int level, const Kind& kind);
  void BeginDuel(int level, const Kind& kind);
  engine::Task<> SetUpDuel(int level, Kind kind);
  void BeginRace(int level, const Kind& kind);
  engine::Task<> SetUpRace(int level);
  void HoldBikes();
  engine::Task<> SayGo();
  engine::Task<> CheckInternetAccess();

  GameStateMachine& _gameMachine;
  LevelStateMachine& _levelMachine;
  LevelDescriptionService& _levels;
  LevelLoader& _loader;
  Race& _race;
  RaceBeginning& _beginning;
  RunLevelService& _runs;
  GameFactory& _factory;
  GameService& _game;
  TrafficFactory& _traffic;
  StaticDataService& _staticData;
  IMatchMakingService& _matchMaking;
  InternetAccessCheckService& _internet;
  ILoadingCurtain& _curtain;
};

}  // namespace game

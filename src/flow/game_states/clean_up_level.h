// Two states that reuse the loaded scene. RestartInto<Race> starts the race again, with `Race` as
// its first level state. OpenLobbyHere opens the lobby.
#pragma once
#include "core/game_state_machine.h"
#include "core/load_conductor_service.h"
#include "flow/level_loader.h"
#include "flow/level_restarter.h"

namespace game {
class SendAnalyticService;
}

namespace game::GameStates {

// The first level state is fixed at compile time. Enter only hands its key and the level number to
// the restarter.
template <class Race>
class RestartInto final : public IPayloadedState<int> {
 public:
  explicit RestartInto(LevelRestarter& restarter) : _restarter(restarter) {}
  void Enter(int level) override { _restarter.RestartInto(engine::KeyOf<Race>(), level); }

 private:
  LevelRestarter& _restarter;
};

// Reuses the scene only if the wanted level is the current one. Otherwise it enters LoadGarage,
// which is also the retry if opening the lobby fails.
class OpenLobbyHere final : public IPayloadedState<int> {
 public:
  OpenLobbyHere(LevelRestarter& restarter, GameStateMachine& gameMachine,
                LevelStateMachine& levelMachine, ILoadingCurtain& curtain,
                PersistenceProgressService& progress, SendAnalyticService& analytics)
      : _restarter(restarter),
        _gameMachine(gameMachine),
        _levelMachine(levelMachine),
        _curtain(curtain),
        _progress(progress),
        _analytics(analytics) {}

  void Enter(int level) override;

 private:
  // Restarts the level first, then counts the loading and the lobby, and enters the garage with
  // its shop last.
  engine::Task<> Open(int level);

  // All of these are borrowed, so they must outlive the state.
  LevelRestarter& _restarter;
  GameStateMachine& _gameMachine;
  LevelStateMachine& _levelMachine;
  ILoadingCurtain& _curtain;
  PersistenceProgressService& _progress;
  SendAnalyticService& _analytics;
};

}  // namespace game::GameStates

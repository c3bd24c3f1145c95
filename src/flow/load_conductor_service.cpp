#include "flow/load_conductor_service.h"

#include <fmt/format.h>

#include "bike/double_tap.h"
#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "core/game_state_machine.h"
#include "core/internet_access_check_service.h"
#include "core/states.h"
#include "data/balance_static_data.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "duel/drag_race.h"
#include "duel/drag_race_hint.h"
#include "engine/async/wait.h"
#include "engine/scene/scene.h"
#include "flow/level_loader.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"
#include "race/game_service.h"
#include "race/race.h"
#include "social/match_making_service.h"
#include "traffic/traffic_streams.h"

namespace game {

// --- all kinds of levels

namespace {

template <class State>
constexpr StateName Name = engine::KeyOf<State>();

constexpr RaceKind Alone{.hasDuel = false, .hasOpponents = false, .isRecorded = false};
constexpr RaceKind FirstRide{.hasDuel = false,
                             .hasOpponents = false,
                             .hasNitro = false,
                             .isRecorded = false,
                             .lesson = RaceLesson::Swipe};

}  // namespace

/// The rules of a kind of level, and the names of its states, in the order in which they come.
struct LoadConductorService::Kind {
  std::optional<LevelTypeId> type;  // not set if only a button leads to this kind of race
  RaceKind race;
  // `load` loads the scene of the level, and `restart` clears the loaded one. Both then enter the
  // duel, or the race if there is no duel.
  StateName load = nullptr, restart = nullptr;
  StateName duel = nullptr;
  StateName start = nullptr;       // starts the race
  StateName afterLobby = nullptr;  // replaces `start` when the player comes from the lobby

  StateName First() const { return duel ? duel : start; }
};

const LoadConductorService::Kind LoadConductorService::Kinds[] = {
    {.type = LevelTypeId::TapTutorial,
     .race = FirstRide,
     .load = Name<GameStates::LoadTapTutorial>,
     .restart = Name<GameStates::CleanUpLevelWithTapTutorial>,
     .start = Name<LevelStates::LoadRaceTapTutorial>,
     .afterLobby = Name<LevelStates::LoadRaceTapTutorialWithCameraTransition>},
    {.type = LevelTypeId::DragTutorial,
     .race = {.hasNitro = false, .lesson = RaceLesson::Overtake},
     .load = Name<GameStates::LoadDragTutorial>,
     .restart = Name<GameStates::CleanUpLevelWithDragTutorial>,
     .duel = Name<LevelStates::DragRaceTutorial>,
     .start = Name<LevelStates::LoadRaceDragTutorial>},
    {.type = LevelTypeId::NitroTutorial,
     .race = {.isRecorded = false, .lesson = RaceLesson::Nitro},
     .load = Name<GameStates::LoadNitroTutorial>,
     .restart = Name<GameStates::CleanUpLevelWithNitroTutorial>,
     .duel = Name<LevelStates::DragRaceWithNitroTutorAfter>,
     .start = Name<LevelStates::LoadRaceNitroTutorial>},
    {.type = LevelTypeId::Standard,
     .load = Name<GameStates::LoadDrag>,
     .restart = Name<GameStates::CleanUpLevelWithDrag>,
     .duel = Name<LevelStates::DragRace>,
     .start = Name<LevelStates::LoadRace>},
    {.type = LevelTypeId::Bonus,
     .race = Alone,
     .load = Name<GameStates::LoadRaceBonus>,
     .restart = Name<GameStates::CleanUpLevelWithRaceBonus>,
     .start = Name<LevelStates::LoadRaceBonus>},
    {.type = LevelTypeId::MetaSpace,
     .race = Alone,
     .load = Name<GameStates::LoadMetaSpace>,
     .restart = Name<GameStates::CleanUpLevelWithMetaSpace>,
     .start = Name<LevelStates::LoadMetaSpace>},
    {.type = LevelTypeId::MetaPortal,
     .race = Alone,
     .load = Name<GameStates::LoadMetaPortal>,
     .restart = Name<GameStates::CleanUpLevelWithMetaPortal>,
     .start = Name<LevelStates::LoadMetaPortal>},
    // A race against searched opponents, in the loaded scene.
    {.race = {.hasDuel = false},
     .restart = Name<GameStates::CleanUpLevelWithRace>,
     .start = Name<LevelStates::LoadRaceSkipDrag>},
    // A race without opponents, for testers.
    {.race = {.hasOpponents = false, .isRecorded = false},
     .load = Name<GameStates::LoadDragDebug>,
     .duel = Name<LevelStates::DragRaceDebug>,
     .start = Name<LevelStates::LoadRaceDebug>},
};

const LoadConductorService::Kind& LoadConductorService::KindOf(int level) const {
  const auto type = _levels.ForLevel(level).LevelTypeId;
  for (const Kind& kind : Kinds)
    if (kind.type == type) return kind;
  throw std::out_of_range(fmt::format("level {} is of no kind that can be ridden", level));
}

void LoadConductorService::AddStates(engine::Container& services) {
  const auto add = [&](StateFactory& states, StateName name, const Kind& kind,
                       void (LoadConductorService::*lead)(int level, const Kind&)) {
    if (name)
      states.Add(name, [&services, &kind, lead](int level) {
        (services.Get<LoadConductorService>().*lead)(level, kind);
      });
  };
  auto& gameStates = services.Get<GameStateFactory>();
  auto& levelStates = services.Get<LevelStateFactory>();
  for (const Kind& kind : Kinds) {
    add(gameStates, kind.load, kind, &LoadConductorService::LoadScene);
    add(gameStates, kind.restart, kind, &LoadConductorService::ClearScene);
    add(levelStates, kind.duel, kind, &LoadConductorService::BeginDuel);
    for (const StateName start : {kind.start, kind.afterLobby})
      add(levelStates, start, kind, &LoadConductorService::BeginRace);
  }
}

// --- the buttons

void LoadConductorService::LoadStateAfterGarage(int level) {
  const Kind& kind = KindOf(level);
  _levelMachine.EnterByName(kind.afterLobby ? kind.afterLobby : kind.First(), level);
}

void LoadConductorService::Load(int level) {
  _gameMachine.EnterByName(KindOf(level).load, level);
}

void LoadConductorService::Reload(int level) {
  const bool wasSearched = _race.kind.hasOpponents && !_race.kind.hasDuel && level == _race.level;
  if (!wasSearched) return void(_gameMachine.EnterByName(KindOf(level).restart, level));
  _matchMaking.ChallengeAgain();
  _gameMachine.Enter<GameStates::CleanUpLevelWithRace>(level);
}

// --- preparing the level

void LoadConductorService::LoadScene(int level, const Kind& kind) {
  _loader.LoadRace(level, kind.First(), kind.load);
}

void LoadConductorService::ClearScene(int level, const Kind& kind) {
  _loader.RestartRace(level, kind.First(), KindOf(level).load);
}

// --- the duel

void LoadConductorService::BeginDuel(int level, const Kind& kind) {
  // Starts the internet check early, because it takes time. The race needs its result.
  if (_staticData.Balance().Gameplay.BlockGameWithoutInternet) _internet.HasInternet().Forget();
  _beginning.Begin(level);
  HoldBikes();
  _loader.Try(level, SetUpDuel(level, kind), KindOf(level).load);
}

engine::Task<> LoadConductorService::SetUpDuel(int level, Kind kind) {
  const auto player = co_await _runs.Run(level, kind.race.hasOpponents);
  player->Get<DoubleTap>()->Disable();

  const auto hud = _factory.CreateDragRaceHud();
  const auto duel = hud->Get<DragRace>();
  duel->DragRaceStopped.Add(
      this, [this, level, race = kind.start](ZoneType) { _levelMachine.EnterByName(race, level); });
  if (kind.type == LevelTypeId::DragTutorial) {
    duel->InitializeTutor();
    hud->GetInChildren<DragRaceHint>()->Show();
  } else {
    duel->Initialize();
  }
  _curtain.Hide();
}

/// Lets no bike move from the start line until the race begins.
void LoadConductorService::HoldBikes() {
  _game.ControllAllowed = false;
  _game.StabilizationAllowed = false;
}

// --- the race

void LoadConductorService::BeginRace(int level, const Kind& kind) {
  _race.kind = kind.race;
  _loader.Try(level, SetUpRace(level), KindOf(level).load);
}

engine::Task<> LoadConductorService::SetUpRace(int level) {
  if (!_race.kind.hasDuel) {  // otherwise, the duel has done this
    _beginning.Begin(level);
    if (_race.kind.hasOpponents) HoldBikes();
    co_await _runs.Run(level, _race.kind.hasOpponents);
    if (_race.kind.hasOpponents) co_await SayGo();
  }
  _game.StabilizationAllowed = true;
  _game.StartGame();
  _beginning.LetBikesRide();

  const TrafficStreams streams = _traffic.Create(_levels.ForLevel(level));
  for (const auto& stream : streams) co_await stream->Initialize();
  _levelMachine.Enter<LevelStates::RaceLoop>();
  _race.Started(_race.start == ZoneType::ExcellentZone);
  CheckInternetAccess().Forget();
  _curtain.Hide();
}

/// Shows the riders on the start line, and says GO when the loading screen has gone.
engine::Task<> LoadConductorService::SayGo() {
  _race.player->Get<DoubleTap>()->Disable();
  _curtain.Hide();
  co_await engine::Until([this] { return !_curtain.IsSeen(); });
  co_await _factory.CreateStartSignal();
}

/// Pauses the race if the game needs the internet and there is no connection. Ignores the result if
/// the race is over or the player has crashed.
engine::Task<> LoadConductorService::CheckInternetAccess() {
  if (!_internet.IsActiveChecking() && !_staticData.Balance().Gameplay.BlockGameWithoutInternet)
    co_return;
  if (co_await _internet.HasInternet() || !_levelMachine.IsIn<LevelStates::RaceLoop>()) co_return;
  _levelMachine.Enter<LevelStates::PauseNoInternet>();
}

}  // namespace game

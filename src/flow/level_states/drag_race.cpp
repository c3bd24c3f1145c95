/*
 * Builds the duel behind the curtain: first the riders, then the duel's display, and only then
 * does the curtain go. Begin takes away control and stabilization before the build starts, and End
 * gives back only stabilization. The duel itself leads on, because its stop event enters the race
 * state by name.
 */
#include "flow/level_states/drag_race.h"

#include "bike/double_tap.h"
#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "core/internet_access_check_service.h"
#include "core/load_conductor_service.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "duel/drag_race.h"
#include "duel/drag_race_hint.h"
#include "engine/scene/scene.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"

namespace game::LevelStates {

void DuelSetUp::Begin(int level, DuelKind kind, StateName race) {
  // Starts the internet check early, because it takes time. RaceSetUp needs its result.
  if (_staticData.Balance().Gameplay.BlockGameWithoutInternet) _internet.HasInternet().Forget();
  _beginning.Begin(level);
  _game.ControllAllowed = false;
  _game.StabilizationAllowed = false;
  LoadOrOfferRetry(_curtain, Build(level, kind, race), [this, level] {
    _conductor.Load(level);
  }).Forget();
}

engine::Task<> DuelSetUp::Build(int level, DuelKind kind, StateName race) {
  const auto player = co_await _runs.Run(level, kind.hasOpponents);
  player->Get<DoubleTap>()->Disable();

  const auto hud = _factory.CreateDragRaceHud();
  const auto duel = hud->Get<game::DragRace>();
  // Subscribes before the duel is initialized, so that no stop is missed. The lambda copies race
  // and level, because this coroutine's parameters are gone when the duel stops.
  duel->DragRaceStopped.Add(this,
                            [this, race, level](ZoneType) { _machine.EnterByName(race, level); });
  if (kind.isTutorial) {
    duel->InitializeTutor();
    hud->GetInChildren<DragRaceHint>()->Show();
  } else {
    duel->Initialize();
  }
  _curtain.Hide();
}

}  // namespace game::LevelStates

#include "flow/level_states/load_race.h"

#include "ads_analytics/switchable_ads.h"
#include "bike/double_tap.h"
#include "bike/level_player_path_recorder.h"
#include "bike/line_keeper.h"
#include "bike/nitro.h"
#include "bike/shield.h"
#include "content/game_factory.h"
#include "content/i_loading_curtain.h"
#include "core/i_internet_access_check_service.h"
#include "core/load_conductor_service.h"
#include "core/states.h"
#include "data/game_static_data.h"
#include "data/i_static_data_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/device/facts.h"
#include "finish/finish.h"
#include "flow/level_states/race_loop.h"
#include "flow/race_beginning.h"
#include "flow/run_level_service.h"
#include "hud/game_hud.h"
#include "money/race_reward_service.h"
#include "race/game_service.h"
#include "riders/player_fighting_behaviour.h"
#include "road/level_road_service.h"
#include "road/pickable_item_spawners.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "traffic/car_enemy_triggers.h"

namespace game::LevelStates {

namespace {

bool IsOn(OptionActivityStatus option) {
  using enum OptionActivityStatus;
  constexpr bool IsEditor = engine::ThisPlatform == engine::Platform::Editor;
  return option == Both || option == (IsEditor ? Editor : Build);
}

template <class Action>
void ForEachBike(IGameFactory& factory, Action action) {
  action(*factory.Player);
  for (const auto& rival : factory.Rivals)
    if (rival) action(*rival);
}

}  // namespace

void RaceSetUp::Begin(int level, RaceKind kind) {
  _reward.CleanUp();
  _reward.StartRace();
  OrTryAgain(_curtain, Build(level, kind), [this, level] { _conductor.Load(level); }).Forget();
}

engine::Task<> RaceSetUp::Build(int level, RaceKind kind) {
  const auto& description = _levels.ForLevel(level);
  if (!kind.hasDuel) {
    _beginning.Begin(level);
    co_await _runs.Run(level, false);
  }
  _game.StartGame();
  const auto player = _factory.Player;
  if (!kind.hasNitro) player->Get<Nitro>()->Disable();
  if (const auto fighter = player->Get<PlayerFightingBehaviour>()) fighter->Enable();
  CreateFinish(description, kind.isRecorded);
  co_await CreateHud(level, kind.hint);
  player->Get<DoubleTap>()->Activate();
  if (kind.hasDuel)
    ForEachBike(_factory,
                [](auto& bike) { bike.template Get<LineKeeper>()->Keep(KeepLineDistance); });

  if (const auto layBys = _world.Find<CarEnemyTriggers>()) layBys->Revert();
  const TrafficStreams streams = _traffic.Create(description);
  for (const auto& stream : streams) co_await stream->Initialize();
  _machine.Enter<RaceLoop>(streams);

  const float start = _factory.Player->transform.Position().z;
  if (const auto items = _world.Find<PickableItemSpawners>())
    items
        ->Spawn(start, start + description.LevelLength, _factory.Player->Get<Nitro>()->CanUseNitro)
        .Forget();
  if (_progress.Player().Settings.EnableAds)
    _ads.BecomeMain();
  else
    _ads.BecomeAlternative();
  ForEachBike(_factory, [](auto& bike) { bike.template Get<LevelPlayerPathRecorder>()->Enable(); });
  CheckInternetAccess().Forget();
  _curtain.Hide();
}

bool RaceSetUp::HasGarage() const {
  return _progress.Player().Progress.Level >=
         _staticData.Balance().Gameplay.FirstGarageAppearance - 1;
}

void RaceSetUp::CreateFinish(const ScriptableAccident& level, bool isRecorded) {
  const auto& gameplay = _staticData.Balance().Gameplay;
  const int reached = _progress.Player().Progress.Level;
  const float distance = _factory.Player->transform.Position().z + level.LevelLength;
  const auto gate = _factory.CreateFinish(distance, _world.FindByName("Level"));
  _road.Place(gate->transform, {0, level.FinishLift, distance});

  const auto finish = gate->Get<Finish>();
  const bool isFirstWithGarage = reached == gameplay.FirstGarageAppearance - 1;
  if (!HasGarage())
    finish->WithoutGarage();
  else if (gameplay.ShowNextButtonMode == balance::ShowNextButtonMode::OnlyFirstLevel ||
           (gameplay.HideNextRaceInFirstGrgShow && isFirstWithGarage))
    finish->WithoutNextRace();
  if (reached >= gameplay.LevelWithoutLose) finish->AllowLose();
  if (reached + 1 == gameplay.RequestRateAppLevel) finish->BecomeRateAppRequester();
  if (isRecorded) finish->AllowRecordRaceResult();
}

engine::Task<> RaceSetUp::CreateHud(int level, RaceHint hint) {
  const auto& description = _levels.ForLevel(level);
  const auto player = _factory.Player;
  const auto hud = (co_await _factory.CreateGameHud())->Get<GameHUD>();
  if (const auto shield = player->Get<Shield>()) hud->shieldViewer->Init(shield);

  const bool isBonus = description.LevelTypeId == LevelTypeId::Bonus;
  if (isBonus)
    hud->ShowGameCoinsBonusViewer();
  else
    hud->ShowGameCoinsViewer();
  if (isBonus || _factory.Rivals.empty() || !_staticData.Balance().Gameplay.Fighting.IsEnabled)
    hud->HideSkullViewer();
  else
    hud->ShowSkullViewer();
  const auto skulls = hud->skullCounterViewer;
  for (const auto& rival : _factory.Rivals)
    if (const auto target = rival ? rival->Get<FightingTarget>() : nullptr)
      target->KnockedOut.Add(skulls.Get(), [skulls, rival] { skulls->AddSkull(rival); });
  hud->watermark->SetShown(IsOn(_staticData.GameConfig().WatermarkStatus));

  const auto nitro = player->Get<Nitro>();
  if (nitro->CanUseNitro) hud->nitroView->Initialize(nitro);
  hud->progress->Init(player, player->transform.Position().z, description.LevelLength,
                      _factory.Rivals);
  if (hint == RaceHint::Swipe) hud->swipeHint->Show();
  if (hint == RaceHint::Nitro) hud->nitroHint->Show();
  // The race that leads to the garage for the first time does not know it yet.
  if (_game.IsDebug)
    hud->pauseButton->BecomeDebugButton();
  else if (_progress.Player().Progress.Level < _staticData.Balance().Gameplay.FirstGarageAppearance)
    hud->pauseButton->BecomeNoGarageButton();
  else
    hud->pauseButton->BecomeRegular();
}

/// An answer that comes after the race, or while the player lies on the road, stops nothing.
engine::Task<> RaceSetUp::CheckInternetAccess() {
  if (!_internet.IsActiveChecking() && !_staticData.Balance().Gameplay.BlockGameWithoutInternet)
    co_return;
  if (co_await _internet.HasInternet() || !_machine.IsIn<RaceLoop>()) co_return;
  if (HasGarage())
    _machine.Enter<PauseNoInternet>();
  else
    _machine.Enter<PauseNoInternetWithoutGarage>();
}

}  // namespace game::LevelStates

#include "classic/install.h"

#include <fmt/format.h>

#include "classic/bikes/car_storage.h"
#include "classic/boards/internet_imitation.h"
#include "classic/boards/kept_record.h"
#include "classic/boards/local_platform.h"
#include "classic/boards/record_service.h"
#include "classic/boards/simulated_users.h"
#include "classic/boards/tourney_clock.h"
#include "classic/boosters/booster_manager.h"
#include "classic/endless/endless.h"
#include "classic/endless/endless_manager.h"
#include "classic/gates/run_clock.h"
#include "classic/heist/heist_manager.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/found_rivals.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/level_book.h"
#include "classic/levels/race_manager.h"
#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/star_track.h"
#include "classic/missions/win_conditions.h"
#include "classic/pickups/coin_counter.h"
#include "classic/pickups/overtake_counter.h"
#include "classic/pickups/road_gems.h"
#include "classic/police/police_factory.h"
#include "classic/purse/archive.h"
#include "classic/purse/daily_gifts.h"
#include "classic/purse/device_date.h"
#include "classic/purse/game_money.h"
#include "classic/purse/gifts.h"
#include "classic/purse/player_stats.h"
#include "classic/purse/run_reward.h"
#include "classic/results/run_facts.h"
#include "classic/rivals/flags.h"
#include "classic/rivals/rival_difficult.h"
#include "classic/rivals/rivals.h"
#include "classic/rivals/tournament_rivals.h"
#include "classic/rules/game_type.h"
#include "classic/rules/near_miss.h"
#include "classic/rules/tickets.h"
#include "classic/run/borrowed_progress.h"
#include "classic/run/fall.h"
#include "classic/run/guest.h"
#include "classic/run/load_run.h"
#include "classic/run/open_menu.h"
#include "classic/run/run.h"
#include "classic/run/run_conductor.h"
#include "classic/run/run_pause.h"
#include "classic/run/set_up_run.h"
#include "classic/run/start_is_done.h"
#include "classic/scenery/billboards.h"
#include "classic/scenes/menu.h"
#include "classic/scenes/scenes.h"
#include "classic/tourney/tourney.h"
#include "classic/video/ad_serving.h"
#include "classic/widgets/night_windows.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "data/template_static_data.h"
#include "data/window_static_data.h"
#include "engine/container/container.h"
#include "engine/sdk/texts.h"
#include "finish/race_gate.h"
#include "hud/race_hud.h"
#include "road/race_pickables.h"
#include "save/player_data.h"
#include "start/load_progress.h"

namespace classic {

namespace {

AskedMode Find(std::string_view name) {
  if (name.empty()) return {};
  std::string all;
  for (const GameType mode : Modes) {
    if (engine::NameOf(mode) == name) return {mode};
    all += fmt::format("{}{}", all.empty() ? "" : ", ", engine::NameOf(mode));
  }
  throw std::invalid_argument(
      fmt::format("the classic game has no mode '{}'; it has {}", name, all));
}

void AddServices(engine::Container& services) {
  services.Add<Tickets_FB>();
  services.Add<DeviceDate>().As<game::IDateProvider>();
  // Finishes a half-written save before any other service reads it.
  services.Add<Archive>().Eager();
  services.Add<PlayerStats>();
  services.Add<UnlockedPatterns>();
  services.Add<GiftGiver>();
  services.Add<DailyGifts>();
  services.Add<RunReward>();
  services.Add<GameMoney>();

  services.Add<Rivals>();
  services.Add<Flags>();
  services.Add<RivalDifficult>();
  services.Add<TournamentRivalsCollector>();
  services.Add<UtcTourneyClock>().As<TourneyClock>();
  services.Add<AndroidUserList>();
  services.Add<AndroidSocialSettings>(+[](engine::Container& services) {
    return std::make_unique<AndroidSocialSettings>(ReadKept<AndroidSocialSettings>(
        services.Get<engine::SettingsStore>(), AndroidSocialSettings::Key));
  });
  services.Add<AndroidLocalSocialPlatform>();
  services.Add<InternetImitationSocialPlatform>().As<ISocialPlatform>();
  services.Add<TourneyRecordService>();
  services.Add<EndlessRecordService>();
  services.Add<Endless>();
  services.Add<Leagues>();
  services.Add<Tourney>();

  services.Add<MissionManager>();
  services.Add<WinConditions>();
  services.Add<ConditionsProgress>().Eager();  // created at once, to notice purchases in the menu
  services.Add<MissionBigReward>();

  services.Add<SayolloListener>();
  services.Add<PlayedLevel>();
  services.Add<LevelBook>();
  services.Add<JobManager>();
  services.Add<RaceManager>();
  services.Add<CyberManager>();
  services.Add<HeistManager>();
  services.Add<EndlessManager>();
  services.Add<RunClock>();
  services.Add<Run>();
  services.Add<PoliceFactory>();
  services.Add<Guest>();
  services.Add<MenuOpener>();

  services.Add<CarStorage>().Eager();  // tells the main game which bike is selected
  services.Add<BoosterManager>();
  services.Add<CoinCounter>();
  services.Add<OvertakeCounter>();
  services.Add<FB_NearMissRewar>();
}

void ChangeStaticData(game::StaticDataTables& tables) {
  // Puts gems on the road in place of the main game's coins, and tickets in place of its stars.
  auto& items = tables.pickableItems;
  using enum game::PickableTypeId;
  items.Get(Coins).Prefab = RoadGems::GemAddress;
  items.Get(CoinsGroup).Prefab = RoadGems::HeapAddress;
  items.Get(Prestige).Prefab = RoadGems::TicketAddress;
  // Sets the base values of all bikes to 1, so that only the classic game's upgrades (PartUpgrades)
  // make bikes better.
  for (game::MotoStaticData* bike : tables.motos.All())
    bike->FakeValuesBase = {.Speed = 1, .Power = 1, .Nitro = 1};
}

/// Puts a service of the classic game in place of one of the main game.
template <class Live, class Own>
void Replace(engine::Container& services) {
  services.Remove<Live>();
  services.Add<Own>().template As<Live>();
}

void ReplaceServices(engine::Container& services) {
  Replace<game::ISaveLoadService, BorrowedProgress>(services);
  Replace<game::ILoadConductorService, RunConductor>(services);
  Replace<game::IAdsService, AdServingZelq>(services);
  Replace<game::IWindowService, NightWindows>(services);
  Replace<game::SendCustomAnalyticService, RunFacts>(services);
  services.Remove<game::PublisherWindows>();
  services.Add<NightPublisherWindows>();
  services.Remove<game::IMatchMakingService>();
  services.Add<FoundRivals>().As<game::IMatchMakingService>();
  // Removes parts of the main game's race that the classic game replaces.
  services.Remove<game::RaceHud>();
  services.Remove<game::RaceGate>();
  services.Remove<game::RacePickables>();
}

/// Opens the normal pause window for testers, too. The main game's pause window for testers has a
/// button that does not work in the classic game.
struct PauseOfTesters final : RunPause<game::WindowTypeId::Pause> {
  using RunPause::RunPause;
};

void ReplaceStates(engine::Container& services) {
  using namespace game::GameStates;
  auto& states = services.Get<game::GameStateFactory>();
  states.Substitute<BootstrapAnalytic, StartIsDone>();
  states.Substitute<LoadGarage, OpenMenu<LoadGarage>>();
  states.Substitute<CleanUpLevelWithGarage, OpenMenu<CleanUpLevelWithGarage>>();
  states.Add<LoadRun>();
  states.Substitute<CleanUpLevelWithRace, RestartRun>();
  auto& levelStates = services.Get<game::LevelStateFactory>();
  levelStates.Substitute<game::LevelStates::Death, Fall>();
  levelStates.Add<SetUpRun>();
  // Makes the pause window always offer the way back to the menu. The main game only offers it once
  // the garage is open.
  using game::WindowTypeId;
  levelStates.Substitute<game::LevelStates::Pause, RunPause<WindowTypeId::Pause>>();
  levelStates
      .Substitute<game::LevelStates::PauseNoInternet, RunPause<WindowTypeId::PauseNoInternet>>();
  levelStates.Substitute<game::LevelStates::PauseDebug, PauseOfTesters>();
}

}  // namespace

void Install(engine::Container& services, std::string_view mode) {
  services.Add<AskedMode>(+[](engine::Container&) { return std::make_unique<AskedMode>(); });
  services.Get<AskedMode>() = Find(mode);
  auto& texts = services.Get<engine::Texts>();
  texts.Rename("LOBBY", "MENU");  // the main game's LOBBY buttons lead to the menu here
  texts.Rename("HOLD TO RIDE", "HOLD TO ACCELERATE");  // here the bike also rides without a touch
  AddServices(services);
  ChangeStaticData(services.Get<game::StaticDataService>().Tables());
  ReplaceServices(services);
  ReplaceStates(services);
  AddScenes(services.Get<engine::ContentCatalogue>());
  InstallMenu(services);
}

}  // namespace classic

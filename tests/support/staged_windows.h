// Opens windows that normally appear only after a race or a run, and gives them the data to show.
// Each has a name, such as "WonRace". The list at the end of this file has all names.
#pragma once
#include <map>
#include <string>

#include "classic/endless/endless.h"
#include "classic/menu/menu_pages.h"
#include "classic/purse/daily_gifts.h"
#include "classic/results/result_window.h"
#include "classic/results/reward_window.h"
#include "classic/results/short_runs_win_window.h"
#include "classic/scenes/menu.h"
#include "classic/scenes/results.h"
#include "classic/tourney/tourney.h"
#include "core/date_providers.h"
#include "engine/content/content_catalogue.h"
#include "finish/end_game_window.h"
#include "money/race_reward_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "templates/end_game_window.h"
#include "ui/info_popup_window.h"

namespace staged {

using classic::Patient;
using engine::Component, engine::ContentCatalogue, engine::SceneObject;

/// Fills the window that appears after a race. `Place` is the player's place: 1 for "WonRace", 2
/// for "LostByANose".
template <int Place>
struct Racer : Component {
  void Constructor(game::IRaceRewardService& reward, game::PersistenceProgressService& progress) {
    reward.AddMoney(1240);
    reward.AddCups(Place == 1);
    reward.AddPrestige(3);
    // Gives the player what the reward shows, as a real race does.
    auto& owned = progress.Player().Progress;
    owned.Cup = reward.Cups();
    owned.Prestige = reward.Prestige();
    owned.ClubPoints = 3;
  }
  void OnCreated() override {
    Get<game::EndGameWindow>()->Display(Place,
                                        {{.NextClub = game::ClubTypeId::Amateur,
                                          .PointsBeforeAdd = 11,
                                          .PointsAfterAdd = Place == 1 ? 14 : 16,
                                          .PointsToUnlock = 16}},
                                        {{.NextMoto = game::MotoTypeId::CafeTuning4,
                                          .ProgressBeforeAdd = 33,
                                          .ProgressAfterAdd = Place == 1 ? 46 : 100}});
  }
};
template <int Place>
void Raced(SceneObject& object) {
  templates::EndGameWindow(object);
  object.Add<Racer<Place>>();
}

/// The windows after a run of the classic game: "ClassicResult", "ClassicDefeat", "ClassicReward"
/// and "ClassicWin".
template <bool IsWon>
void Ridden(SceneObject& object) {
  classic::DrawResultWindow(object);
  object.Get<classic::ResultWindow>()->Initialize(
      {.status = IsWon ? "LEVEL {0} CLEARED" : "WRECKED",
       .number = 8,
       .isFinish = IsWon,
       .hint = IsWon ? "" : "Another bike may suit this road better",
       .seconds = 65,
       .allSeconds = 90,
       .metres = 3120,
       .allMetres = 5200,
       .wreckedCars = 3,
       .damage = 1240,
       .patients = {Patient(86), Patient(41)}});
}
inline void Rewarded(SceneObject& object) {
  classic::DrawRewardWindow(object);
  object.Get<classic::RewardWindow>()->Initialize({.rescued = 2,
                                                   .earned = {.distance = 500,
                                                              .rescue = 200,
                                                              .gems = 120,
                                                              .overtakes = 85,
                                                              .level = 460,
                                                              .tickets = 2},
                                                   .tourneyPoints = 57});
}
inline void WonFirst(SceneObject& object) {
  classic::DrawWinWindow(object);
  object.Get<classic::UIShortRunsWinWindow>()->Initialize(
      {.status = "LEVEL {0} CLEARED",
       .number = 5,
       .earned = {.level = 365, .perfect = 1000, .firstWin = 750, .tickets = 2},
       .opensLevel = true});
}

/// A page of the classic game's menu. Takes today's gift first, because its window would cover the
/// page.
template <classic::MenuPage Page>
void Paged(SceneObject& object) {
  object.world.Services()->Get<classic::DailyGifts>().ChargeDailyReward();
  object.world.Services()->Get<classic::MenuReturn>().page = Page;
  classic::DrawMenu(object);
}

/// The page of the daily tourney for a player with `Points` points, `Days` days after the player
/// won them.
template <int Points, int Days>
void Tourneyed(SceneObject& object) {
  auto& tourney = object.world.Services()->Get<classic::Tourney>();
  tourney.MoveTo(classic::LeagueType::Silver);
  tourney.AddScore(Points);
  game::FakeDateProvider(object.world.Services()->Get<game::UtcDateProvider>()).AddHours(24 * Days);
  Paged<classic::MenuPage::Tourney>(object);
}

/// The classic game's menu for a player who has ridden 6400 m in the endless mode.
inline void Endlessed(SceneObject& object) {
  object.world.Services()->Get<classic::Endless>().AddScore(6400, 0);
  Paged<classic::MenuPage::Main>(object);
}

/// Opens the message that no video can be shown.
inline void NoVideo(SceneObject& object) {
  object.world.Services()
      ->Get<ContentCatalogue>()
      .Load("Window/PopupInfo")
      .Result<engine::Template>()
      ->build(object);
  object.Get<game::InfoPopupWindow>()->infoType = game::InfoType::RewardedVideoNotLoaded;
}

using Template = void (*)(SceneObject&);
inline const std::map<std::string, Template> Templates{
    {"ClassicResult", &Ridden<true>},
    {"ClassicDefeat", &Ridden<false>},
    {"ClassicReward", &Rewarded},
    {"ClassicWin", &WonFirst},
    {"ClassicEndless", &Endlessed},
    {"ClassicMain", &Paged<classic::MenuPage::Main>},
    {"ClassicMap", &Paged<classic::MenuPage::Map>},
    {"ClassicGarage", &Paged<classic::MenuPage::Garage>},
    {"ClassicShop", &Paged<classic::MenuPage::Shop>},
    {"ClassicMissions", &Paged<classic::MenuPage::Missions>},
    {"ClassicCyber", &Paged<classic::MenuPage::Cyber>},
    {"ClassicEndlessBoard", &Paged<classic::MenuPage::EndlessBoard>},
    {"ClassicTourney", &Tourneyed<0, 0>},
    {"ClassicTourneyBoard", &Tourneyed<120, 0>},
    {"ClassicTourneyResult", &Tourneyed<900, 1>},
    {"NoVideo", &NoVideo},
    {"WonRace", &Raced<1>},
    {"LostByANose", &Raced<2>}};

}  // namespace staged

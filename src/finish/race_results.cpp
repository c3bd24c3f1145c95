#include "finish/race_results.h"

#include "ads_analytics/send_analytic_service.h"
#include "bike/odometer.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/log.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "money/price_service.h"
#include "money/race_reward_service.h"
#include "race/race.h"
#include "rivals/player_skill_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/item_progress_service.h"

namespace game {

/// Pays the player and saves everything. Gives a new bike last, because that saves the game at
/// once, and this save must already contain everything else.
RaceResults::Reports RaceResults::ApplyFinish() {
  constexpr int CupsForWin = 1;
  const bool isWon = _race.result == RaceResult::Won;
  Report(isWon ? GameResult::Win : GameResult::SoftLose);
  const bool hasCup = _levels.ForLevel(_race.level).LevelTypeId != LevelTypeId::Bonus;
  _reward.AddMoney(MoneyForPlace());
  if (isWon && _race.place == 1 && hasCup) _reward.AddCups(CupsForWin);
  _reward.Pay();
  CountForRivals(isWon);
  const Reports reports = AddProgress();
  _saving.SaveProgress();
  return reports;
}

void RaceResults::ApplyLoss() {
  Report(GameResult::Lose);
  CountForRivals(false);
  _reward.CleanUp();
  _saving.SaveProgress();
}

void RaceResults::Report(GameResult result) const {
  _analytics.FinishLevel(result, _race.player->Get<Odometr>()->Distance, _race.place);
}

int RaceResults::MoneyForPlace() const {
  const int level = CountsAs(_race.level, _progress.Player().Progress.Level) + 1;
  return _race.place == 1 ? _prices.WinRewardFor(level) : _prices.LoseRewardFor(level);
}

void RaceResults::CountForRivals(bool isWon) {
  if (!_race.kind.isRecorded) return;
  isWon ? _skill.RegisterWin() : _skill.RegisterLose();
}

/// Opens the next level if the player has finished this one for the first time. Also adds points
/// toward the next club and the next bike, even for older levels.
RaceResults::Reports RaceResults::AddProgress() {
  const bool knewGarage = _garage.IsGarageKnown();
  auto& player = _progress.Player();
  if (_race.level == player.Progress.Level) {
    _items.UnlockItemsOf(++player.Progress.Level);
    player.Progress.HaveLevelIntroduseToShow = true;
  }
  player.Moto.Rivals.clear();  // the next level has other rivals
  const ClubReport club = AddClubPoints();
  return {club, knewGarage ? AddMotoPoint(club) : MotoReport()};
}

RaceResults::ClubReport RaceResults::AddClubPoints() {
  const int level = CountsAs(_race.level, _progress.Player().Progress.Level);
  const int points =
      _race.place == 1 ? _prices.ClubPointsForWin(level) : _prices.ClubPointsForLose(level);
  const ClubReport report = ClubProgressProcessor(_clubs).Process(points);
  if (report) engine::log::Info("{}", report->ToString());
  if (report && report->IsUnlocked())
    _progress.Player().TutorialsProgress.NotShowedClub = report->NextClub;
  return report;
}

/// Adds a point toward the next bike. If a club opens, adds none: one new thing at a time is
/// enough.
RaceResults::MotoReport RaceResults::AddMotoPoint(const ClubReport& club) {
  if (club && club->IsUnlocked()) return {};
  return MotoProgressProcessor(_motos).Process();
}

}  // namespace game

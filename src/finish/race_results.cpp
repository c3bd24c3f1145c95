#include "finish/race_results.h"

#include "ads_analytics/send_analytic_service.h"
#include "bike/skier.h"
#include "content/game_factory.h"
#include "data/balance_static_data.h"
#include "data/i_static_data_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "engine/log.h"
#include "garage/club_service.h"
#include "garage/moto_progression_service.h"
#include "garage/player_skill_service.h"
#include "money/price_service.h"
#include "save/i_persistence_progress_service.h"
#include "save/i_save_load_service.h"
#include "save/player_data.h"

namespace game {

bool RaceResults::GivesCups() const {
  const int level = _progress.Player().Progress.CurrentLevelId;
  return _levels.ForLevel(level).LevelTypeId != LevelTypeId::Bonus;
}

RaceResults::Reports RaceResults::Won(int place, bool isRecorded) {
  Report(GameResult::Win, place);
  const Reports reports = MoveOn(place, _progress.Player().Progress.CurrentLevelId + 1);
  if (isRecorded) _skill.RegisterWin();
  _saving.SaveProgress();
  return reports;
}

RaceResults::Reports RaceResults::LostByANose(int place, bool isRecorded) {
  Report(GameResult::SoftLose, place);
  const Reports reports = MoveOn(place, _progress.Player().Progress.Level + 1);
  if (isRecorded) _skill.RegisterLose();
  _saving.SaveProgress();
  return reports;
}

void RaceResults::Lost(bool isRecorded) {
  Report(GameResult::Lose, 1);
  if (isRecorded) _skill.RegisterLose();
}

void RaceResults::Report(GameResult result, int place) const {
  _analytics.FinishLevel(result, _factory.Player->Get<Odometr>()->Distance, place);
}

/// The points are those of the level that was ridden, so they come before the step forward.
RaceResults::Reports RaceResults::MoveOn(int place, int nextLevel) {
  int& level = _progress.Player().Progress.Level;
  const int points =
      place == 1 ? _prices.ClubPointsForWin(level) : _prices.ClubPointsForLose(level);
  level = nextLevel;
  _progress.Player().Moto.Rivals.clear();  // others ride there
  const ClubReport club = AddClubPoints(points);
  return {club, AddMotoPoint(club)};
}

RaceResults::ClubReport RaceResults::AddClubPoints(int points) {
  const ClubReport report = ClubProgressProcessor(_clubs).Process(points);
  if (report) engine::log::Info("{}", report->ToString());
  if (report && report->IsUnlocked())
    _progress.Player().TutorialsProgress.NotShowedClub = report->NextClub;
  return report;
}

/// One thing at a time: a new club is news enough.
RaceResults::MotoReport RaceResults::AddMotoPoint(const ClubReport& club) {
  const bool hasGarage =
      _progress.Player().Progress.Level > _staticData.Balance().Gameplay.FirstGarageAppearance;
  if (!hasGarage || (club && club->IsUnlocked())) return {};
  return MotoProgressProcessor(_motos).Process();
}

}  // namespace game

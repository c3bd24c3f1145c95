/*
 * Adds a finished race to the player's progress and reports the values before and after. Both
 * Process methods pick the next club or bike once and keep using it, because the added points can
 * make another one next.
 */
#include "garage/progress_processors.h"

#include <fmt/format.h>

#include "garage/club_service.h"
#include "garage/moto_progression_service.h"

namespace game {

std::string ClubProgressProcessor::Report::ToString() const {
  return fmt::format("NextClub: {}, PointsBeforeAdd: {}, PointsAfterAdd: {}, PointsToUnlock: {}",
                     engine::NameOf(NextClub), PointsBeforeAdd, PointsAfterAdd, PointsToUnlock);
}

std::optional<ClubProgressProcessor::Report> ClubProgressProcessor::Process(int pointReceived) {
  if (!_clubs.HasNextClub()) return {};
  const auto club = _clubs.GetNextClub();
  const int before = _clubs.GetClubProgression(club).CurrentPoints;
  _clubs.AddClubPoints(pointReceived);
  return Report{club, before, _clubs.GetClubProgression(club).CurrentPoints,
                _clubs.GetClub(club).PointsToUnlock};
}

std::string MotoProgressProcessor::Report::ToString() const {
  return fmt::format("NextMoto: {}, ProgressBeforeAdd: {}, ProgressAfterAdd: {}",
                     engine::NameOf(NextMoto), ProgressBeforeAdd, ProgressAfterAdd);
}

std::optional<MotoProgressProcessor::Report> MotoProgressProcessor::Process() {
  const auto moto = _motos.NextMoto();
  if (!moto) return {};
  const int before = _motos.ProgressPercent(*moto);
  _motos.AddPoint(*moto);
  // Must be built before Open, which resets the points: built later, the report would show the
  // progress after the reset.
  const Report report{*moto, before, _motos.ProgressPercent(*moto)};
  if (_motos.CanOpen(*moto)) _motos.Open(*moto);
  return report;
}

}  // namespace game

/*
 * Counts overtakes during a run and turns them into points for the tourney at its end. Begin must
 * reset both numbers before each run, because the Overtaken handler stays registered and keeps
 * adding.
 */
#include "classic/tourney/tourney_points.h"

#include "classic/levels/played_level.h"
#include "classic/tourney/tourney.h"
#include "data/firebase_parameters.h"
#include "race/race.h"

namespace classic {

void TourneyPoints::Constructor(game::Race& race, PlayedLevel& played, Tourney& tourney,
                                game::legacy::FirebaseParameters& parameters) {
  _race = &race;
  _played = &played;
  _tourney = &tourney;
  _parameters = &parameters;
  race.Overtaken.Add(this, &TourneyPoints::Overtaken);
}

void TourneyPoints::Overtaken(engine::Ref<engine::SceneObject> bike,
                              engine::Ref<engine::SceneObject>) {
  if (bike == _race->player) ++_overtakes;
}

void TourneyPoints::End(GameResult result) {
  // After a loss _earned keeps the 0 from Begin, so Earned reports no points.
  if (!_played->IsRace() || result != GameResult::Win) return;
  _earned = _parameters->TourneyRaceScore + _overtakes * _parameters->TourneyOvertakeScore;
  _tourney->AddScore(_earned);
}

}  // namespace classic

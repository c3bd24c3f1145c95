#include "finish/race_gate.h"

#include "content/game_factory.h"
#include "data/i_static_data_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "finish/finish.h"
#include "road/level_road_service.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void RaceGate::Initialize() {
  _race.Started.Add(this, &RaceGate::PutUp);
}

void RaceGate::PutUp(bool) {
  const auto& level = _levels.ForLevel(_race.level);
  const float distance = _race.player->transform.Position().z + level.LevelLength;
  const auto gate = _factory.CreateFinish(distance, _world.FindByName("Level"));
  _road.Place(gate->transform, {0, level.FinishLift, distance});
  ChooseRules(*gate->Get<Finish>());
}

void RaceGate::ChooseRules(Finish& gate) const {
  const auto& gameplay = _staticData.Balance().Gameplay;
  const int reached = _progress.Player().Progress.Level;
  const bool isFirstWithGarage = reached == gameplay.FirstGarageAppearance - 1;
  if (reached < gameplay.FirstGarageAppearance - 1)
    gate.WithoutGarage();
  else if (gameplay.ShowNextButtonMode == balance::ShowNextButtonMode::OnlyFirstLevel ||
           (gameplay.HideNextRaceInFirstGrgShow && isFirstWithGarage))
    gate.WithoutNextRace();
  if (reached >= gameplay.LevelWithoutLose) gate.AllowLose();
  if (reached + 1 == gameplay.RequestRateAppLevel) gate.BecomeRateAppRequester();
}

}  // namespace game

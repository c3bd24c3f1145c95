#include "classic/pickups/earnings.h"

#include "classic/boosters/booster_manager.h"
#include "classic/levels/played_level.h"
#include "classic/pickups/coin_counter.h"
#include "classic/pickups/overtake_counter.h"
#include "classic/purse/run_reward.h"
#include "data/firebase_parameters.h"
#include "race/race.h"

namespace classic {

void Earnings::Constructor(RunReward& reward, CoinCounter& gems, OvertakeCounter& overtakes,
                           BoosterManager& boosters, game::Race& race, PlayedLevel& played,
                           const game::legacy::FirebaseParameters& parameters) {
  _reward = &reward;
  _gems = &gems;
  _overtakes = &overtakes;
  _boosters = &boosters;
  _race = &race;
  _played = &played;
  _parameters = &parameters;
}

void Earnings::Begin() {
  _gems->Begin(_parameters->DiamondPrice);
  _overtakes->Begin(_played->CurrentJob.OvertakeReward);
  _gems->CountChanged.Add(this, [this](int all) { _reward->earned.gems = all; });
  _overtakes->CountChanged.Add(
      this, [this](int) { _reward->earned.overtakes = _overtakes->TotalReward; });
  _race->Overtaken.Add(this, &Earnings::Overtaken);
  _race->Crashed.Add(this, &Earnings::Crashed);
}

void Earnings::Overtaken(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player) _overtakes->Add(_boosters->OvertakeBonus());
}
void Earnings::Crashed(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player) _overtakes->EndRow();
}

}  // namespace classic

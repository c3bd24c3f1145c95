/*
 * Connects the events of the race to the gem and overtake counters and writes the results into the
 * reward of the run. An overtake by the player goes through the overtake counter, whose event
 * copies the new total into the reward, while a near miss is added to the reward directly. A crash
 * of the player pays nothing but ends the row, so the next overtake earns the single reward again.
 */
#include "classic/pickups/earnings.h"

#include "bike/car_control.h"
#include "classic/boosters/booster_manager.h"
#include "classic/levels/played_level.h"
#include "classic/pickups/coin_counter.h"
#include "classic/pickups/overtake_counter.h"
#include "classic/purse/run_reward.h"
#include "classic/rules/near_miss.h"
#include "data/firebase_parameters.h"
#include "money/game_reward_counter.h"
#include "race/race.h"
#include "sound/ui_sound.h"

namespace classic {

void Earnings::Constructor(RunReward& reward, CoinCounter& gems, OvertakeCounter& overtakes,
                           BoosterManager& boosters, game::Race& race, PlayedLevel& played,
                           const game::legacy::FirebaseParameters& parameters,
                           const FB_NearMissRewar& nearMiss, game::legacy::UISound& sound) {
  _reward = &reward;
  _gems = &gems;
  _overtakes = &overtakes;
  _boosters = &boosters;
  _race = &race;
  _played = &played;
  _parameters = &parameters;
  _nearMiss = &nearMiss;
  _sound = &sound;
}

void Earnings::Begin() {
  // A price above 0 in the job replaces the general diamond price.
  const int own = _played->CurrentJob.gemPrice;
  _gems->Begin(own > 0 ? own : _parameters->DiamondPrice);
  _overtakes->Begin(_played->CurrentJob.OvertakeReward);
  _gems->CountChanged.Add(this, [this](int all) { _reward->earned.gems = all; });
  _gems->TicketTaken.Add(this, [this](int) { ++_reward->earned.tickets; });
  // The event carries the pay of one overtake, so the total is read from the counter, which raises
  // it before sending the event.
  _overtakes->CountChanged.Add(
      this, [this](int) { _reward->earned.overtakes = _overtakes->TotalReward; });
  _race->player->Get<game::GameRewardCounter>()->paysNitroAtOnce = true;
  _race->Overtaken.Add(this, &Earnings::Overtaken);
  _race->NearMissed.Add(this, &Earnings::NearMissed);
  _race->Crashed.Add(this, &Earnings::Crashed);
}

/// Stops counting. The bike rolls on behind the windows after the run, and gems that it touches
/// there are not paid.
void Earnings::End(GameResult) {
  _gems->CountChanged.RemoveAll(this);
  _gems->TicketTaken.RemoveAll(this);
  _overtakes->CountChanged.RemoveAll(this);
  _race->Overtaken.RemoveAll(this);
  _race->NearMissed.RemoveAll(this);
}

/// Pays for an overtake. In a row of overtakes, each sound is higher than the last.
void Earnings::Overtaken(engine::Ref<engine::SceneObject> bike, engine::Ref<engine::SceneObject>) {
  if (bike != _race->player) return;
  const float bonus = _boosters->OvertakeBonus();
  _overtakes->Add(bonus);
  if (bonus > 1) _boosters->UseBooster();
  // Must follow Add, which works out the multiplier that Times returns.
  _sound->GetCoin(static_cast<float>(_overtakes->Times()));
}
void Earnings::NearMissed(engine::Ref<engine::SceneObject> bike) {
  constexpr float KmhPerMs = 3.6f;
  if (bike != _race->player || !_nearMiss->Enable_NearMissReward) return;
  // The speed is in m/s but the limit is in km/h: 30 m/s is compared as 108.
  if (bike->Get<game::CarControl>()->speed * KmhPerMs < _nearMiss->MinimumSpeedToReward) return;
  _reward->earned.nearMisses += _nearMiss->Reward;
  NearMissPaid(_nearMiss->Reward);
}
void Earnings::Crashed(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player) _overtakes->EndRow();
}

}  // namespace classic

#include "classic/police/police_chase.h"

#include <algorithm>

#include "bike/mind.h"
#include "bike/moto_death.h"
#include "bike/upgrades.h"
#include "classic/levels/played_level.h"
#include "classic/police/police_factory.h"
#include "classic/police/police_mind.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "race/race.h"

namespace classic {

void PoliceChase::Constructor(PoliceFactory& police, game::GameFactory& factory, game::Race& race,
                              Run& run, PlayedLevel& played,
                              game::legacy::FirebaseParameters& parameters) {
  _police = &police;
  _factory = &factory;
  _race = &race;
  _run = &run;
  _played = &played;
  _parameters = &parameters;
}

void PoliceChase::Begin() {
  WatchPlayer();
  _creation = Create();
}

/// Returns the number of police bikes on this level. Does not apply to the waves on the endless
/// road.
int PoliceChase::Amount() const {
  const int all = _played->CurrentJob.PoliceCount;
  return _played->IsHeist() || _parameters->PoliceMultiEnabled ? all : std::min(all, 1);
}

engine::Task<> PoliceChase::Create() {
  co_await _police->CreatePoliceCars(Amount());
  if (_played->CurrentJob.hasBoss)
    _run->police.push_back(co_await _factory->Create("Classic/Boss"));
}

void PoliceChase::WatchPlayer() {
  _arrest = _race->player->Add<Arrest>();
  _arrest->body = _race->player->Get<engine::RigidBody>();
  arrestView->Begin(_arrest);
  _arrest->Happened.Add(this, [this] { _run->End(GameResult::Arrested); });
}

/// Limits the damage of each crash during a chase, because the police cause many crashes.
void PoliceChase::OnUpdate() {
  if (!_race->player) return;
  if (_run->result == GameResult::Arrested) return StopAll();
  const bool isChased = std::ranges::any_of(_run->police, [](const auto& bike) {
    const auto mind = bike ? bike->template Get<PoliceMind>() : nullptr;
    return mind && mind->Chases();
  });
  _race->player->Get<game::Upgrades>()->boosts.mostDamage =
      isChased ? _police->Settings().DamageMax : game::Boosts().mostDamage;
}

void PoliceChase::End(GameResult result) {
  if (_arrest) _arrest->SetEnabled(false);
  arrestView->Hide();
  ClearWrecks();
  if (result != GameResult::Arrested) _police->ReleasePlayer();
}

/// Removes police bikes without a rider, so that none tumbles past the camera after the run.
void PoliceChase::ClearWrecks() {
  for (const auto& bike : _run->police) {
    const auto death = bike ? bike->Get<game::MotoDeath>() : nullptr;
    if (!death) continue;
    if (death->IsDied())
      bike->Destroy();
    else
      death->SetEnabled(false);
  }
}

/// Stops the player's bike. Police bikes stop as soon as they are ahead of it, where the player
/// sees them.
void PoliceChase::StopAll() {
  const engine::SceneObject& player = *_race->player;
  player.Get<game::Mind>()->SetBrakes(true);
  for (const auto& bike : _run->police)
    if (const auto mind = bike ? bike->Get<game::Mind>() : nullptr)
      mind->SetBrakes(bike->transform.Position().z > player.transform.Position().z);
}

}  // namespace classic

/*
 * Creates the rider on a bike, seats and dresses it, and replaces the rider that was there before.
 * Requests run one after another through `_creation`, which also lets other code wait for the
 * newest rider. Outfit, seed and `IsPlayer` are read only once the new rider exists, so changes
 * made while it loads still count.
 */
#include "riders/personage_on_game_moto_spawner.h"

#include "bike/car_control.h"
#include "bike/rival_colors.h"
#include "content/game_factory.h"
#include "data/static_data_service.h"
#include "riders/combined_skin_viewer.h"
#include "riders/ik_state_optimizer.h"
#include "riders/personage_control.h"

namespace game {

using engine::Ref;
using engine::Task;

void PersonageOnGameMotoSpawner::Constructor(GameFactory& factory, StaticDataService& staticData) {
  _factory = &factory;
  _staticData = &staticData;
}

Task<PersonageOnGameMotoSpawner::Object> PersonageOnGameMotoSpawner::CreatePersonage(
    ClotheSet clotheSet, HelmetTypeId helmetTypeId, bool isPlayer) {
  // An outfit that is already set wins: the arguments are then ignored, and only `IsPlayer`
  // changes.
  if (!_hasOutfit) {
    _clotheSet = clotheSet;
    _helmetTypeId = helmetTypeId;
    _hasOutfit = true;
  }
  IsPlayer = isPlayer;
  return CreatePersonage();
}

Task<PersonageOnGameMotoSpawner::Object> PersonageOnGameMotoSpawner::CreatePersonage() {
  return _creation = CreateRider(_creation);
}

Task<PersonageOnGameMotoSpawner::Object> PersonageOnGameMotoSpawner::CreateRider(
    Task<Object> previous) {
  // Two overlapping runs would both take the same rider for the old one, and one of the new riders
  // would stay on the bike. The first call has no started task and goes straight on.
  if (previous.WasStarted() && !previous.IsDone())
    co_await engine::Until([previous] { return previous.IsDone(); });
  const Object old = _personage ? Object(_personage->object) : nullptr;
  const Object rider = co_await _factory->CreatePersonage(spawnTransform);
  _personage = rider->Get<PersonageControl>();
  _personage->PutBikerToMoto(motoBikerSitPosition, carControl);
  _personage->IKStateOptimizer->Initialize(!IsPlayer);
  Dress(*rider);
  if (old) old->Destroy();  // in the same frame, so that players never see two riders or none
  co_return rider;
}

/// Starts to load the rider's clothes without waiting for them. Each item appears as soon as it has
/// loaded.
void PersonageOnGameMotoSpawner::Dress(engine::SceneObject& rider) {
  const Ref<CombinedSkinViewer> skin = rider.GetInChildren<CombinedSkinViewer>();
  skin->SetLook(IsPlayer ? PlayerLook : RivalLook(PersonageSeed));
  skin->EnableHair(_hairActive);
  for (const ClothTypeID cloth : {_clotheSet.Top, _clotheSet.Legs, _clotheSet.Boots})
    skin->ShowClothElement(_staticData->ForCloth(cloth)).Forget();
  skin->ShowHelmet(_staticData->ForHelmet(_helmetTypeId)).Forget();
}

Task<Ref<PersonageControl>> PersonageOnGameMotoSpawner::GetPersonageSafety() {
  // Before any creation has started, this returns the current `_personage` at once.
  if (_creation.WasStarted()) co_await _creation;
  co_return _personage;
}

void PersonageOnGameMotoSpawner::SetSeed() {
  // -1 stands for no seed yet; a seed chosen earlier stays, so a rival keeps its look when created
  // again.
  if (PersonageSeed == -1) PersonageSeed = engine::looks::Range(0, 1000);
}

}  // namespace game

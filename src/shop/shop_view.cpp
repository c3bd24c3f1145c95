/*
 * Keeps the bike on the stand and the rider's outfit in step with the garage, helmet and clothes
 * services. Init subscribes to their events and creates the spawner. From then on
 * SelectedMotoChanged starts ShowMoto, which creates the bike, then the rider if the bike is
 * owned, and ends with Dress. That chain is kept in _showing, which Ready waits for, while outfit
 * changes run Dress on its own.
 */
#include "shop/shop_view.h"

#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/particle_system.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "riders/combined_skin_viewer.h"
#include "riders/personage_control.h"
#include "save/persistence_progress_service.h"
#include "shop/item_service.h"

namespace game {

using engine::Task;

void ShopView::Constructor(GarageService& garage, GameFactory& factory,
                           PersistenceProgressService& progress, StaticDataService& staticData,
                           UpgradeService& upgrades, HelmetService& helmets,
                           ClothService& clothes) {
  _garageService = &garage;
  _gameFactory = &factory;
  _progressService = &progress;
  _staticDataService = &staticData;
  _upgradeService = &upgrades;
  _helmetService = &helmets;
  _clothService = &clothes;
}

Task<> ShopView::Init() {
  _garageService->SelectedChanged.Add(this, &ShopView::SelectedMotoChanged);
  _garageService->MotoBought.Add(this, &ShopView::MotoBought);
  _upgradeService->CharacteristicUpgraded.Add(this, &ShopView::MotoCharacteristicUpgraded);
  _helmetService->SelectionChanged.Add(this, &ShopView::OutfitChanged);
  _clothService->SelectionChanged.Add(this, &ShopView::OutfitChanged);

  const Object spawner = co_await _gameFactory->CreateGarageMotoSpawner();
  spawner->SetParent(&object);
  spawner->transform.SetLocalPose({});
  MotoSpawner = spawner->Get<GarageMotoSpawner>();
  // Shows the first bike without waiting for an event. This comes last because ShowMoto needs
  // MotoSpawner.
  SelectedMotoChanged();
}

// Loops because a new selection during the wait puts another task into _showing, which then has to
// be awaited as well. If no task was started, returns at once.
Task<> ShopView::Ready() {
  while (_showing.WasStarted() && !_showing.IsDone()) co_await _showing;
}

// --- bike and rider

void ShopView::SelectedMotoChanged() {
  const MotoTypeId type = _garageService->SelectedMoto();
  const bool hasRider = _garageService->IsBought(type);
  // Ownership counts as well as the type: buying the shown bike turns hasRider from false to true,
  // so the bike is shown again, now with a rider. _isShown lets the first call through even if the
  // selected type equals the initial value of _shown.
  if (_isShown && type == _shown && hasRider == _isShownWithRider) return;
  _isShown = true;
  _shown = type;
  _isShownWithRider = hasRider;
  _showing = ShowMoto(type);
}

Task<> ShopView::ShowMoto(MotoTypeId type) {
  const auto moto = co_await MotoSpawner->CreateMoto(type, motoPosition);
  // Ownership is read after the wait, so a purchase made while the bike was being created already
  // counts.
  if (moto && _garageService->IsBought(type)) co_await SpawnPersonageOnMoto(moto);
}

/// Puts the rider on the bike. The rider is a child of the bike, so both are removed together.
Task<> ShopView::SpawnPersonageOnMoto(GarageMotoSpawner::Moto moto) {
  const Object rider = co_await _gameFactory->CreatePersonage(moto->object);
  if (moto->object.IsDying()) co_return;  // the player has chosen another bike in the meantime
  _personageOnMoto = rider->Get<PersonageControl>();
  _personageOnMoto->PutBikerToMoto(moto->sitPosition, nullptr);
  const auto skin = rider->GetInChildren<CombinedSkinViewer>();
  skin->SetLook(PlayerLook);
  skin->EnableHair(_staticDataService->Balance().Rider.Hair);
  // The record belongs to the previous rider. Without this reset Dress would find no difference
  // and leave the new rider without those parts.
  _worn = {};
  _wornHelmet = {};
  co_await Dress();
}

Task<> ShopView::Dress() {
  if (!_personageOnMoto) co_return;
  const auto skin = _personageOnMoto->GetInChildren<CombinedSkinViewer>();
  const auto& player = _progressService->Player();
  const ClotheSet wanted = player.Cloth.SelectedClotheSet;
  const HelmetTypeId helmet = player.Helmets.Selected;
  // Stores the new set before the first wait, so another Dress that starts meanwhile compares with
  // this set and does not ask for the same parts again.
  const ClotheSet worn = std::exchange(_worn, wanted);
  const bool isNew = worn.Top == ClothTypeID::Nothing;
  std::vector<Task<>> changes;
  for (const auto part : {&ClotheSet::Top, &ClotheSet::Legs, &ClotheSet::Boots})
    if (worn.*part != wanted.*part)
      changes.push_back(skin->ShowClothElement(_staticDataService->ForCloth(wanted.*part)));
  // A new rider needs the helmet call even if the selected helmet equals the value that
  // _wornHelmet was reset to.
  if (isNew || helmet != _wornHelmet)
    changes.push_back(skin->ShowHelmet(_staticDataService->ForHelmet(helmet)));
  _wornHelmet = helmet;
  for (const Task<>& change : changes) co_await change;
  // The rider may have been removed together with the bike during the waits above.
  if (!_personageOnMoto) co_return;
  // Draws the rider in full detail, because the camera is close to the rider in the lobby.
  const auto& rider = _personageOnMoto->object;
  for (const auto& part : rider.GetAllInChildren<engine::SkinnedRenderer>()) part->simple = nullptr;
  for (const auto& part : rider.GetAllInChildren<engine::MeshRenderer>()) part->simple = nullptr;
}

// --- purchases and upgrades

void ShopView::MotoBought(MotoTypeId) {
  boughtEffect->Play();
  SelectedMotoChanged();  // if the bought bike is on the stand, puts the rider on it
}

void ShopView::MotoCharacteristicUpgraded(Characteristic characteristic) {
  stand.Play("Upgrade");
  using enum Characteristic;
  // Anything other than Speed and Power gets the nitro effect.
  const Effect& effect = characteristic == Speed   ? upSpeedEffect
                         : characteristic == Power ? upPowerEffect
                                                   : upNitroEffect;
  // Rewinds first, so a second upgrade shortly after the first plays the effect from its
  // beginning.
  effect->Rewind();
  effect->Play();
}

}  // namespace game

/*
 * Turns the stand, moves the camera back, and then puts a rival's bike with a dressed rider beside
 * it. Show changes the layout before its first wait, then waits for the bike; PutRiderOn needs
 * that bike as the seat of the rider. Clothes and helmet load without being awaited, so the rider
 * may appear before them.
 */
#include "lobby/rival_stand.h"

#include "camera/camera_orbit.h"
#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "garage/garage_moto_spawner.h"
#include "riders/combined_skin_viewer.h"
#include "riders/personage_control.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/shop_view.h"

namespace game {

void RivalStand::Constructor(GameFactory& factory, PersistenceProgressService& progress,
                             StaticDataService& staticData) {
  _factory = &factory;
  _progress = &progress;
  _staticData = &staticData;
}

engine::Task<> RivalStand::Show() {
  const auto& rivals = _progress->Player().Moto.Rivals;
  if (!_factory->ShopView || rivals.empty()) co_return;
  const auto stand = _factory->ShopView->Get<ShopView>()->motoPosition;
  // The turn is added to the rotation that the stand already has, so a second run with 25 degrees
  // would turn it by 50.
  stand->transform.SetLocalRotation(engine::FromEuler(0, turned, 0) *
                                    stand->transform.LocalRotation());
  if (_factory->CameraOrbit) {
    auto& view = _factory->CameraOrbit->Get<CameraOrbit>()->preset;
    view.SputnikOffset = -distance;
    // Half of the offset centres the view between the bikes: the default 1.75 and 0.5 move it by
    // 0.875 and 0.25.
    view.PositionOffset += away / 2.f;
  }
  const auto moto = co_await _factory->CreateGarageMoto(rivals.front(), stand);
  moto->transform.SetPosition(stand->transform.Position() + away);
  co_await PutRiderOn(moto);
}

engine::Task<> RivalStand::PutRiderOn(engine::Ref<engine::SceneObject> moto) {
  const auto rider = co_await _factory->CreatePersonage(moto);
  rider->Get<PersonageControl>()->PutBikerToMoto(moto->Get<GarageMotoVisual>()->sitPosition,
                                                 nullptr);
  const auto skin = rider->GetInChildren<CombinedSkinViewer>();
  skin->SetLook(RivalLook(0));
  const auto& pack = _staticData->ForPackId(PackTypeId::RivalClothPack);
  for (const ClothTypeID cloth : pack.Clothes)
    skin->ShowClothElement(_staticData->ForCloth(cloth)).Forget();
  if (!pack.Helmets.empty())
    skin->ShowHelmet(_staticData->ForHelmet(pack.Helmets.front())).Forget();
}

}  // namespace game

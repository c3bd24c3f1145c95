/*
 * Stages a bike on a turntable and keeps the size of its image in step with the render target.
 * Show puts the bike there, then SeatRider asks the spawner for it and dresses a rider on it. Both
 * are coroutines, so the bike can change while they wait.
 */
#include "garage/moto_preview_service.h"

#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/device/input.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/particle_system.h"
#include "engine/render/renderer.h"
#include "garage/garage_moto_spawner.h"
#include "riders/combined_skin_viewer.h"
#include "riders/personage_control.h"
#include "road/rhd_flipper.h"

namespace game {

using engine::Task;

engine::Photo MotoPreviewService::CreateRenderTexture(engine::Vector2 size) {
  _pictureSize = size;
  // The size is only a start. FitPicture resizes this same object, so the returned Photo stays
  // valid.
  camera->image = std::make_shared<engine::DrawnImage>(1, 1);
  FitPicture();
  return {.image = camera->image};
}

void MotoPreviewService::FitPicture() {
  if (!camera->image) return;
  // If the target has two pixels per interface unit, a picture 300 units wide gets 600 pixels.
  const engine::Vector2 pixels =
      _pictureSize * (static_cast<float>(_graphics->Target().width) / engine::Input::ScreenWidth);
  camera->image->Resize(std::max(engine::RoundToInt(pixels.x), 1),
                        std::max(engine::RoundToInt(pixels.y), 1));
}

Task<bool> MotoPreviewService::Show(MotoTypeId moto) {
  if (!co_await motoSpawner->CreateMoto(moto, motoPosition)) co_return false;
  _turned = 0;
  motoPosition->transform.SetLocalRotation(engine::NoRotation);
  co_return true;
}

void MotoPreviewService::BoughtAnimation() {
  turntable.Play("Buy");
  boughtEffect->Rewind();
  boughtEffect->Play();
}

void MotoPreviewService::RotateMoto(float power) {
  // At power 0.5 and 720 degrees/s, a frame of 1/60 s adds 6 degrees, before the factor from
  // Hand().
  _turned += power * rotatePower * _mirror->Hand() * engine::Time::Delta();
  motoPosition->transform.SetLocalRotation(engine::FromEuler(0, _turned, 0));
}

Task<> MotoPreviewService::SeatRider(ClotheSet clothes, HelmetTypeId helmet) {
  const auto moto = co_await motoSpawner->GetMotoSafety();
  if (!moto || moto == _ridden) co_return;
  // Set before the next wait, so that an overlapping call for the same bike returns above and adds
  // no second rider.
  _ridden = moto;
  const auto rider = co_await _factory->CreatePersonage(moto->object);
  // The bike may have been removed while the rider was being created.
  if (!moto || moto->object.IsDying()) co_return;
  rider->Get<PersonageControl>()->PutBikerToMoto(moto->sitPosition, nullptr);
  const auto skin = rider->GetInChildren<CombinedSkinViewer>();
  _head = skin->helmetField;
  skin->SetLook(PlayerLook);
  skin->EnableHair(_staticData->Balance().Rider.Hair);
  for (const auto part : {&ClotheSet::Top, &ClotheSet::Legs, &ClotheSet::Boots})
    co_await skin->ShowClothElement(_staticData->ForCloth(clothes.*part));
  co_await skin->ShowHelmet(_staticData->ForHelmet(helmet));
}

}  // namespace game

#include "garage/moto_preview_service.h"

#include "content/game_factory.h"
#include "engine/render/camera.h"
#include "engine/render/particle_system.h"
#include "engine/render/renderer.h"
#include "garage/garage_moto_spawner.h"
#include "riders/item_shop_personage.h"

namespace game {

using engine::Task;

engine::Photo MotoPreviewService::CreateRenderTexture(int width, int height) {
  camera->image = std::make_shared<engine::DrawnImage>(width, height);
  return {.image = camera->image};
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
  _turned += power * rotatePower * engine::Time::Delta();
  motoPosition->transform.SetLocalRotation(engine::FromEuler(0, _turned, 0));
}

/// He is made when the first bike of his own is looked at. Whatever is asked for meanwhile counts.
Task<> MotoPreviewService::ShowPersonage(ClotheSet clothes, HelmetTypeId helmet) {
  _hasPersonage = true;
  if (_isCreating) co_return;
  if (!_itemShopPersonage) {
    _isCreating = true;
    const auto figure = co_await _factory->CreateItemShopPersonage();
    figure->SetParent(&*riderPosition);
    figure->transform.SetLocalPose({});
    _itemShopPersonage = figure->Get<ItemShopPersonage>();
    _itemShopPersonage->Init();
    co_await _itemShopPersonage->UpdateCloth(clothes);
    co_await _itemShopPersonage->UpdateHelmet(helmet);
    _isCreating = false;
  }
  _itemShopPersonage->object.SetActive(_hasPersonage);
}

void MotoPreviewService::HidePersonage() {
  _hasPersonage = false;
  if (_itemShopPersonage) _itemShopPersonage->object.SetActive(false);
}

}  // namespace game

#include "garage/garage_moto_viewer.h"

#include "content/asset_preloader.h"
#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "engine/render/camera.h"
#include "engine/render/mesh_renderer.h"
#include "garage/garage_service.h"
#include "garage/moto_fake_values_viewer.h"
#include "garage/moto_preview_service.h"
#include "garage/upgrade_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

using engine::Time, engine::Vector3;

// --- turning

void MotoViewRotator::OnPress(const engine::Touch& touch) {
  _isTouched = true;
  _start = _current = touch.position.x;
}

void MotoViewRotator::OnUpdate() {
  const float power = engine::Clamp((_start - _current) / offsetX, -1, 1);
  if (power == 0) return;
  Turned(power);
  _start = engine::MoveTowards(
      _start, _current,
      (_isTouched ? 1 : afterStopSlowDownPower) * autoSlowDownPower * Time::Delta());
}

// --- the bike

void GarageMotoViewer::Constructor(GameFactory& factory, StaticDataService& staticData,
                                   GarageService& garage, UpgradeService& upgrades,
                                   AssetPreloaderService& preloader,
                                   PersistenceProgressService& progress) {
  _factory = &factory;
  _staticData = &staticData;
  _garage = &garage;
  _upgrades = &upgrades;
  _preloader = &preloader;
  _progress = &progress;
}

void GarageMotoViewer::Init(MotoTypeId moto) {
  rotator->Turned.Add(this, &GarageMotoViewer::RotateMoto);
  _upgrades->CharacteristicUpgraded.Add(this, [this](Characteristic) { ShowLevels(); });
  loading->Above()->object.SetActive(false);
  ShowMoto(moto);
  CreateStage().Forget();
}

void GarageMotoViewer::OnDestroyed() {
  if (_stage) _stage->object.Destroy();
}

engine::Task<> GarageMotoViewer::CreateStage() {
  const auto stage = co_await _factory->Create("MotoPreview");
  _stage = stage->Get<MotoPreviewService>();
  motoViewImage->photo = _stage->CreateRenderTexture(motoViewImage->Size());
  ShowMoto(_moto);
}

void GarageMotoViewer::ShowMoto(MotoTypeId moto) {
  _moto = moto;
  motoName->text = _staticData->ForCar(moto).MotoName;
  std::ranges::transform(motoName->text, motoName->text.begin(),
                         [](unsigned char letter) { return toupper(letter); });
  ShowLevels();
  if (!_stage) return;
  if (moto == _shown) return SeatRider();  // it may have been bought just now
  _shown = moto;
  _loading.reset();
  if (_garage->IsLoaded(moto))
    Put(moto).Forget();
  else
    Load(moto).Forget();
}

void GarageMotoViewer::ShowLevels() {
  const bool isRidden = _moto == _progress->Player().Moto.Selected;
  levels->object.SetActive(isRidden);
  comparison->object.SetActive(!isRidden);
  if (!isRidden) return comparison->Show(_moto);
  for (size_t i = 0; i < bars.size(); ++i) {
    const auto& upgrade = _upgrades->Of(static_cast<Characteristic>(i));
    const auto share = [](int steps) {
      return static_cast<float>(steps) / MotoFakeValuesViewer::FullAt;
    };
    bars[i]->fill = share(upgrade.Current(_moto));
    limits[i]->fill = share(upgrade.Limit(_moto));
  }
}

/// It goes on if the player looks at another one meanwhile, and is found again when he comes back.
engine::Task<> GarageMotoViewer::Load(MotoTypeId moto) {
  _loading = moto;
  const std::string address = _staticData->ForCar(moto).Prefab;
  _stage->Show(MotoTypeId::Dummy).Forget();
  if (_preloader->IsLoading(address))
    co_await engine::Until([this, address] { return !_preloader->IsLoading(address); });
  else
    co_await _preloader->LoadAssetsFor(address);
  if (_loading != moto) co_return;
  _loading.reset();
  if (_garage->IsLoaded(moto))
    co_await Put(moto);
  else if (_shown == moto)
    _shown.reset();
}

/// If it could not be had, the next touch tries again.
engine::Task<> GarageMotoViewer::Put(MotoTypeId moto) {
  const bool isShown = co_await _stage->Show(moto);
  if (!isShown && _shown == moto) _shown.reset();
  if (!isShown) co_return;
  FindEnds();
  ComeClose(INFINITY);
  SeatRider();
}

void GarageMotoViewer::FindEnds() {
  const engine::Transform& stand = _stage->motoPosition->transform;
  _rear = _front = 0;
  for (const auto& part : _stage->motoPosition->GetAllInChildren<engine::MeshRenderer>())
    for (const engine::Vertex& corner : part->mesh->vertices) {
      const float z = stand.PointToLocal(part->transform.PointToWorld(corner.position)).z;
      _rear = std::min(_rear, z);
      _front = std::max(_front, z);
    }
}

/// On a bike of his own.
void GarageMotoViewer::SeatRider() {
  if (_loading || !_garage->IsBought(_moto)) return;
  const auto& player = _progress->Player();
  _stage->SeatRider(player.Cloth.SelectedClotheSet, player.Helmets.Selected).Forget();
}

/// As near as the whole bike allows, however it is turned, and his helmet never behind its name.
void GarageMotoViewer::ComeClose(float seconds) {
  constexpr float Air = 1.1f, WheelHeight = 0.3f;  // times its size; m
  // Where the picture has them, -1 to 1: the tyres, and the highest place of a helmet.
  constexpr float Ground = -0.78f, BelowName = 0.7f, BesideName = 0.88f;
  constexpr float Pace = 40;  // degrees a second
  if (_front == _rear) return;
  engine::Camera& eye = *_stage->camera;
  const auto halfOf = [](float degrees) {
    return std::tan(degrees / 2 * engine::DegreesToRadians);
  };
  float half = halfOf(closest);
  const auto makeRoom = [&](float share) {  // of what is seen now
    half = std::max(half, share * halfOf(eye.fieldOfView));
  };
  for (const float end : {_rear, _front}) {
    const Vector3 wheel{0, WheelHeight, end};
    makeRoom(Air * std::abs(_stage->SeenAt(_stage->motoPosition->transform.PointToWorld(wheel)).x));
  }
  if (const auto head = _stage->RidersHead()) {
    constexpr float Helmet = 0.25f, HalfHelmet = 0.14f;  // m above his neck; of the picture
    const auto at = _stage->SeenAt(head->transform.Position() + engine::Up * Helmet);
    const float top = at.x - HalfHelmet < NameEnd() ? BelowName : BesideName;
    makeRoom((at.y - Ground) / (top - Ground));
  }
  const float wanted = 2 * engine::RadiansToDegrees * std::atan(half);
  eye.fieldOfView = engine::MoveTowards(eye.fieldOfView, wanted, Pace * seconds);
  const Vector3 place = eye.transform.LocalPosition();
  const float above = -Ground * engine::Length(place) * halfOf(eye.fieldOfView);
  eye.transform.SetLocalRotation(engine::LookRotation(engine::Up * above - place));
}

/// Where the picture has it: -1 to 1.
float GarageMotoViewer::NameEnd() const {
  const float width = engine::LayOut(motoName->text, motoName->letters, {0, 0}).size.x;
  const float left = motoName->place.position.x - motoName->Width() / 2;
  return 2 * (left + width) / motoViewImage->Width() - 1;
}

void GarageMotoViewer::OnUpdate() {
  if (_stage) ComeClose(Time::RealDelta());
  loading->Above()->object.SetActive(_loading.has_value());
  if (_loading)
    loading->fill = _preloader->GetLoadingProgress(_staticData->ForCar(*_loading).Prefab);
}

void GarageMotoViewer::RotateMoto(float power) {
  if (_stage) _stage->RotateMoto(power);
}
void GarageMotoViewer::MotoTaken() {
  if (_stage) _stage->BoughtAnimation();
}

}  // namespace game

#include "classic/menu/menu_bike.h"

#include <utility>

#include "classic/bikes/car_storage.h"
#include "content/game_factory.h"
#include "engine/render/camera.h"
#include "engine/render/material.h"
#include "garage/garage_moto_spawner.h"
#include "garage/moto_preview_service.h"

namespace classic {

using engine::Color, engine::Vector3;

namespace {

/// Returns the light for the bike: cold from above, with violet and blue edges from the moon behind
/// it.
engine::Atmosphere NightAir() {
  auto air = engine::Atmosphere::Showroom();
  air.SunLight = Color::Hex(0xD4E0FF);
  air.AmbientUp = Color::Hex(0x9AA8F0);
  air.AmbientAhead = Color::Hex(0x8488D0);
  air.AmbientSideways = Color::Hex(0x7078C8);
  air.AmbientDown = Color::Hex(0x50406E);
  air.RimWarm = Color::Hex(0xD06AFF);
  air.RimCold = Color::Hex(0x6AA8FF);
  air.RiderLight = Color::Hex(0xC8DCFF);
  return air;
}

constexpr float FieldOfView = 29;  // wide enough for the longest bike, degrees
constexpr Vector3 CameraPlace{2.6f, 1.05f, 2.9f}, CameraTarget{0.06f, 0.55f, 0};
constexpr Vector3 FarCameraPlace{3.5f, 1.5f, 3.4f};

}  // namespace

/// Shows the bike when the page opens. If `glidesIn` is true, the camera starts far away and comes
/// closer.
void MenuBike::OnEnabled() {
  _eye = glidesIn ? FarCameraPlace : CameraPlace;
  _onStage.reset();
  Show().Forget();
}

void MenuBike::OnUpdate() {
  if (!_stage) return;
  constexpr float Glide = 5;         // how fast the camera comes closer, 1/s
  constexpr float Sway = 0.15f;      // how far the camera sways to each side, m
  constexpr float SwaySpeed = 0.5f;  // rad/s
  _eye = engine::Lerp(_eye, CameraPlace, std::min(1.f, Glide * engine::Time::RealDelta()));
  const Vector3 right = engine::Normalized(glm::cross(engine::Up, CameraTarget - CameraPlace));
  const float sway = Sway * std::sin(static_cast<float>(engine::Time::RealNow()) * SwaySpeed);
  auto& camera = *_stage->camera;
  const Vector3 eye = _eye + right * sway;
  camera.transform.SetLocalPosition(eye);
  camera.transform.SetLocalRotation(engine::LookRotation(CameraTarget - eye));
}

const CarProps& MenuBike::Viewed() const {
  return _viewed ? *_viewed : _storage->Selected();
}

/// Puts the bike on the stage, with its front to the player. If it is already there, only updates
/// its colour.
engine::Task<> MenuBike::Show() {
  if (_isCreating) co_return;
  if (!_stage) {
    _isCreating = true;
    const auto stage = co_await _factory->Create("MotoPreview");
    _isCreating = false;
    _stage = stage->Get<game::MotoPreviewService>();
    auto& camera = *_stage->camera;
    camera.fieldOfView = FieldOfView;
    camera.air = NightAir();
    picture->photo = _stage->CreateRenderTexture(picture->Size());
  }
  _stage->object.SetActive(IsActive());
  const auto type = Viewed().Type;
  if (std::exchange(_onStage, type) != type && !co_await _stage->Show(type)) co_return;
  const auto moto = co_await _stage->motoSpawner->GetMotoSafety();
  if (moto) moto->material->Set(engine::PaintSlot::Rider, _storage->ColorOf(Viewed()));
}

void MenuBike::LookAt(const CarProps& car) {
  _viewed = &car;
  Show().Forget();
}

void MenuBike::OnDrag(const engine::Touch& touch) {
  // The bike turns at full speed if the finger moves this fast, units/s.
  constexpr float FullPowerSpeed = 2880;
  if (_stage) _stage->RotateMoto(-touch.drag.x / (FullPowerSpeed * engine::Time::RealDelta()));
}

void MenuBike::OnRelease(const engine::Touch& touch) {
  constexpr float LongestTapDrag = 30;  // longest finger movement that counts as a tap, units
  if (glm::distance(touch.position, touch.start) < LongestTapDrag) Tapped();
}

void MenuBike::OnDisabled() {
  if (_stage) _stage->object.SetActive(false);
}

void MenuBike::OnDestroyed() {
  if (_stage) _stage->object.Destroy();
}

}  // namespace classic

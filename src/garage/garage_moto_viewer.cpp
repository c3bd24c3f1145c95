/*
 * Shows the selected bike on a separate stage that is rendered into the garage's image. The stage
 * is created asynchronously; until it exists, ShowMoto just stores the bike and updates the texts
 * and bars, and CreateStage calls it again at the end. After that, a bike whose assets are present
 * goes straight to Put, and another goes through Load first. These tasks can overlap, so they
 * check `_shown` and `_loading` after waiting to learn whether their bike is still wanted.
 */
#include "garage/garage_moto_viewer.h"

#include "content/asset_preloader.h"
#include "content/game_factory.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "garage/garage_service.h"
#include "garage/moto_fake_values_viewer.h"
#include "garage/moto_preview_service.h"
#include "garage/upgrade_service.h"
#include "road/rhd_flipper.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

using engine::Time;

// --- turning

void MotoViewRotator::OnPress(const engine::Touch& touch) {
  // Both ends start at the finger, so a new press does not turn the bike and drops what was left
  // of the last turn.
  _start = _current = touch.position.x;
}

void MotoViewRotator::OnUpdate() {
  const float farthest = autoSlowDownPower * Time::Delta();  // in this frame, units
  // Without the check for 0, a frame with no elapsed time would divide by zero. At 60 frames per
  // second `farthest` is 48 units: a drag of 24 gives half speed for one frame, and a drag of 96
  // gives full speed for two.
  if (_start == _current || farthest == 0) return;
  Turned(engine::Clamp((_start - _current) / farthest, -1, 1));
  _start = engine::MoveTowards(_start, _current, farthest);
}

// --- the bike

void GarageMotoViewer::Constructor(GameFactory& factory, StaticDataService& staticData,
                                   GarageService& garage, UpgradeService& upgrades,
                                   AssetPreloaderService& preloader,
                                   PersistenceProgressService& progress, RHDFlipper& mirror) {
  _mirror = &mirror;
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
  // Stores the bike before the stage is requested, because CreateStage reads `_moto` when it
  // finishes. By then it may be a later choice.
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
  // The bike is already shown. If it was just bought, it still needs its rider.
  if (moto == _shown) return SeatRider();
  // Set before the bike is really there, so that a repeated call does not start a second load.
  // Load and Put clear it again on failure. Clearing `_loading` makes an older download give up
  // its claim to the stage.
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
    // The index becomes the characteristic, so the order of `bars` and `limits` must match the
    // enum.
    const auto& upgrade = _upgrades->Of(static_cast<Characteristic>(i));
    bars[i]->fill = ShareOfBar(upgrade.Current(_moto));
    limits[i]->fill = ShareOfBar(upgrade.Limit(_moto));
  }
}

/// Downloads a bike, and shows a dummy during the download. The download continues if the player
/// selects another bike.
engine::Task<> GarageMotoViewer::Load(MotoTypeId moto) {
  _loading = moto;
  const std::string address = _staticData->ForCar(moto).Prefab;
  _stage->Show(MotoTypeId::Dummy).Forget();
  if (_preloader->IsLoading(address))
    co_await engine::Until([this, address] { return !_preloader->IsLoading(address); });
  else
    co_await _preloader->LoadAssetsFor(address);
  // If the player taps A, B and A again, two calls may wait for A. The first to resume clears
  // `_loading` and puts the bike up; the second finds it empty and stops here.
  if (_loading != moto) co_return;
  _loading.reset();
  if (_garage->IsLoaded(moto))
    co_await Put(moto);
  else if (_shown == moto)
    _shown.reset();
}

/// Puts the bike on the stage. If that fails, the next tap on the bike tries again.
engine::Task<> GarageMotoViewer::Put(MotoTypeId moto) {
  const bool isShown = co_await _stage->Show(moto);
  if (!isShown && _shown == moto) _shown.reset();
  if (!isShown) co_return;
  _closeUp.Begin(*_stage->motoPosition);
  ComeClose();
  SeatRider();
}

/// Seats the rider if the player owns the bike.
void GarageMotoViewer::SeatRider() {
  // During a download the dummy stands on the stage, and it gets no rider.
  if (_loading || !_garage->IsBought(_moto)) return;
  const auto& player = _progress->Player();
  _stage->SeatRider(player.Cloth.SelectedClotheSet, player.Helmets.Selected).Forget();
}

void GarageMotoViewer::ComeClose() {
  const float width = engine::LayOut(motoName->text, motoName->letters, {0, 0}).size.x;
  const float left = motoName->place.position.x - motoName->Width() / 2;
  const engine::Vector2 size = motoViewImage->Size();
  // Positions are converted to a range from -1 to 1 across the image. In an image 1000 units wide,
  // a name that starts at 50 and is 450 wide ends at 2 * 500 / 1000 - 1 = 0, the middle.
  MotoCloseUp::Picture picture{.shape = size.x / size.y,
                               .nameEnd = 2 * (left + width) / size.x - 1,
                               .hand = _mirror->Hand()};
  if (wrench && wrench->IsSeen()) {
    const engine::Box image = motoViewImage->LocalBox();
    const engine::Vector2 low = motoViewImage->ToScreen(image.Low()),
                          high = motoViewImage->ToScreen(image.High());
    const engine::Vector2 corner = wrench->ToScreen(wrench->LocalBox().Low());
    picture.button = (corner - low) / (high - low) * 2.f - 1.f;
  }
  _closeUp.Move(*_stage, picture, Time::RealDelta());
}

void GarageMotoViewer::OnUpdate() {
  if (_stage) ComeClose();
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

#include "classic/menu/garage_page.h"

#include <algorithm>

#include "ads_analytics/ads_service.h"
#include "classic/journal/analytics_events.h"
#include "classic/menu/menu_bike.h"
#include "classic/menu/spects_bar.h"
#include "classic/purse/player_stats.h"
#include "data/i_static_data_service.h"
#include "data/item_static_data.h"
#include "sound/sound_effect_service.h"
#include "ui/kit/style.h"

namespace classic {

namespace {
constexpr const char* FreeUpgrade = "garage_upgrade";
}

void GaragePage::Constructor(CarStorage& storage, PlayerStats& stats,
                             game::IStaticDataService& staticData,
                             game::ISoundEffectService& sounds, game::IAdsService& ads) {
  _storage = &storage;
  _stats = &stats;
  _staticData = &staticData;
  _sounds = &sounds;
  _ads = &ads;
}

void GaragePage::OnStart() {
  if (engine::random::Value() < 0.5f)
    _freeParam = static_cast<CarParametr>(engine::random::Range(0, 3));
  previous->Clicked.Add(this, [this] { Turn(-1); });
  next->Clicked.Add(this, [this] { Turn(1); });
  buy->Clicked.Add(this, &GaragePage::Buy);
  for (size_t i = 0; i < parts.size(); ++i)
    parts[i].button->Clicked.Add(this, [this, i] { Upgrade(static_cast<CarParametr>(i)); });
  for (size_t i = 0; i < paints.size(); ++i)
    paints[i].button->Clicked.Add(this, [this, i] { Paint(static_cast<int>(i)); });
  Refresh();  // the page was shown before there was an offer
}

void GaragePage::OnEnabled() {
  const auto& all = _storage->InGarage();
  _place = static_cast<size_t>(std::ranges::find(all, &_storage->Selected()) - all.begin());
  if (_place == all.size()) _place = 0;
  Refresh();
}

bool GaragePage::IsForVideo(CarParametr what) const {
  return _freeParam == what && _storage->Has(Car()) && !_storage->IsAtTop(Car(), what) &&
         !_storage->CanUpgrade(Car(), what);
}

/// He has seen it.
void GaragePage::GetFree() {
  if (!_freeParam) return;
  _storage->UpgradeForFree(Car(), *std::exchange(_freeParam, std::nullopt));
  _sounds->UpdateParam();
  Refresh();
}

/// Many try all colours: only that there is another one in the end is worth a line.
void GaragePage::OnDisabled() {
  if (std::exchange(_hasPainted, false))
    journal::Send(journal::ChangeStyleEvent(engine::NameOf(Car().Type)));
}

void GaragePage::Turn(int step) {
  const size_t count = _storage->InGarage().size();
  _place = (_place + count + static_cast<size_t>(step)) % count;
  _storage->Select(Car());
  Refresh();
}

void GaragePage::Buy() {
  _storage->Buy(Car());
  _sounds->Purchase();
  Refresh();
}

void GaragePage::Upgrade(CarParametr what) {
  if (IsForVideo(what) && _ads->IsRewardedVideoReady(FreeUpgrade))
    return _ads->ShowRewardedVideo(FreeUpgrade, this, &GaragePage::GetFree);
  if (!_storage->CanUpgrade(Car(), what)) return _sounds->Refusal();
  _storage->Upgrade(Car(), what);
  _sounds->UpdateParam();
  Refresh();
}

void GaragePage::Paint(int pattern) {
  _hasPainted |= pattern != _storage->PatternOf(Car());
  _storage->Paint(Car(), pattern);
  Refresh();
}

void GaragePage::Refresh() {
  const CarProps& car = Car();
  const bool isOwn = _storage->Has(car);
  bike->LookAt(car);
  name->text = _staticData->ForCar(car.Type).MotoName;
  std::ranges::transform(name->text, name->text.begin(),
                         [](char letter) { return static_cast<char>(std::toupper(letter)); });
  play->object.SetActive(isOwn);
  buy->object.SetActive(!isOwn);
  buy->interactable = _storage->CanBuy(car);
  cost->text = std::to_string(car.carCost);
  for (size_t i = 0; i < parts.size(); ++i) {
    const auto what = static_cast<CarParametr>(i);
    const int level = _storage->Level(car, what);
    const bool isAtTop = _storage->IsAtTop(car, what);
    const Part& part = parts[i];
    part.level->text = std::to_string(level);
    const float step = 1 / static_cast<float>(car.CanUp);
    const bool offersMore = isOwn && !isAtTop && _storage->CanUpgrade(car, what);
    part.steps->Display(static_cast<float>(level) * step, offersMore ? step : 0, car.CanUp);
    part.well->object.SetActive(isOwn);
    const bool isForVideo = IsForVideo(what);
    part.priceLine->object.SetActive(!isAtTop && !isForVideo);
    part.forVideo->object.SetActive(isForVideo);
    part.top->object.SetActive(isAtTop);
    part.price->text = std::to_string(_storage->UpgradeCost(car, what));
    part.price->color = _storage->CanUpgrade(car, what) ? game::White : game::Inactive;
    part.button->interactable = isOwn && !isAtTop;
  }
  for (size_t i = 0; i < paints.size(); ++i) {
    const int pattern = static_cast<int>(i);
    const PaintView& paint = paints[i];
    const bool exists = i < car.Patterns.size();
    paint.button->object.SetActive(isOwn && exists);
    if (!exists) continue;
    const bool isOpen = _storage->HasPattern(car, pattern);
    paint.color->color = car.Patterns[i].Color;
    paint.color->alpha = isOpen ? 1 : 0.35f;
    paint.lock->object.SetActive(!isOpen);
    paint.mark->object.SetActive(_storage->PatternOf(car) == pattern);
    paint.button->interactable = isOpen;
  }
}

}  // namespace classic

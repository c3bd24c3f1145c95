/*
 * Draws the upgrade cards and carries out upgrades paid with coins or with a video. Each card
 * reads its state through the viewer, which always asks for the selected bike, so a change of bike
 * or money only needs a redraw of all cards. A tap goes from the card back to the viewer, which
 * checks the upgrade again, applies it, redraws the cards and lets the new dash glow. The cards
 * must have been given their characteristic and viewer in OnStart before anything redraws them.
 */
#include "lobby/upgrades_viewer.h"

#include <algorithm>

#include "ads_analytics/ads_service.h"
#include "garage/garage_service.h"
#include "money/wallet_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/feedback_service.h"
#include "sound/sound_effect_service.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace game {

namespace {

const char* GetRewardedAdPlacement(Characteristic type) {
  switch (type) {
    case Characteristic::Speed:
      return placements::UpgradeSpeed;
    case Characteristic::Power:
      return placements::UpgradePower;
    case Characteristic::Nitro:
      return placements::UpgradeNitro;
  }
  // Reached only by a value outside the three cases, so a new characteristic needs its own
  // placement here.
  throw std::out_of_range("type");
}

}  // namespace

// --- a card

void UpgradeCard::Init(Characteristic characteristic, engine::Ref<UpgradesViewer> viewer) {
  // Without this guard a second call would subscribe Click again, and one tap could buy two
  // upgrades.
  if (_viewer) return;
  _characteristic = characteristic;
  _viewer = viewer;
  button->Clicked.Add(this, &UpgradeCard::Click);
}

bool UpgradeCard::CanUpgradeForAd() const {
  const auto& upgrader = _viewer->Upgrader(_characteristic);
  const MotoTypeId moto = _viewer->Moto();
  // A video is offered only if an upgrade remains, the player cannot buy it and the ad for this
  // bike and characteristic is still left.
  return upgrader.IsUpgradable(moto) && !upgrader.CanBuy(moto) &&
         _viewer->IsAdLeft(_characteristic);
}

void UpgradeCard::UpdateCard() {
  const auto& upgrader = _viewer->Upgrader(_characteristic);
  const MotoTypeId moto = _viewer->Moto();
  const int current = upgrader.Current(moto), limit = upgrader.Limit(moto);
  const bool isMost = current >= limit, hasOffer = CanUpgradeForAd();
  levelText->text = std::to_string(current);
  bars->count = limit;
  bars->fill = upgrader.Progress(moto);
  price->object.SetActive(!isMost && !hasOffer);
  adsMarker->object.SetActive(hasOffer);
  maxMarker->object.SetActive(isMost);
  // At the limit there is no next upgrade, so no price is asked for and the old texts stay behind
  // the hidden markers.
  if (!isMost) {
    priceText->text = offerPrice->text = std::to_string(upgrader.GetUpgradePrice(moto));
    priceText->color = upgrader.CanBuy(moto) ? White : TooDear;
  }
  // Reports an offer only when it appears, not on each redraw. If it goes away and comes back, it
  // is reported again.
  if (hasOffer && !_hadOffer) _viewer->InformAboutOffer(_characteristic);
  _hadOffer = hasOffer;
}

void UpgradeCard::SetNewPoint() {
  // Dashes count from zero, so the newest upgrade at level 3 lies on dash 2. The level must
  // therefore be raised before this call.
  LayOverDash(*newPoint, *bars, _viewer->Upgrader(_characteristic).Current(_viewer->Moto()) - 1);
  animation.Play("CharacteristicButton_Click");
}

void UpgradeCard::Click() {
  animation.Play("CharacteristicButton_ClickLow");
  if (CanUpgradeForAd())
    _viewer->TryUpgradeCharacteristicForAds(*this);
  else
    _viewer->TryUpgradeCharacteristic(*this);
}

// --- all cards

void UpgradesViewer::Constructor(GarageService& garage, UpgradeService& upgrades, IAdsService& ads,
                                 SoundEffectService& sounds, FeedbackService& feedback,
                                 PersistenceProgressService& progress, WalletService& wallet,
                                 InfoPopups& popups) {
  _garageService = &garage;
  _upgradeService = &upgrades;
  _adsService = &ads;
  _soundService = &sounds;
  _feedback = &feedback;
  _progress = &progress;
  _wallet = &wallet;
  _popups = &popups;
}

void UpgradesViewer::OnStart() {
  // The position in the array becomes the characteristic, so the order of the cards in the
  // template must match the enum.
  for (size_t i = 0; i < cards.size(); ++i) cards[i]->Init(static_cast<Characteristic>(i), *this);
  _isStarted = true;
  UpgradeCards();
}

void UpgradesViewer::OnEnabled() {
  // Both events lead to a full redraw. OnDisabled removes them again, and the redraw below catches
  // up with changes made in the meantime.
  _garageService->SelectedChanged.Add(this, &UpgradesViewer::UpgradeCards);
  _progress->Player().Progress.MoneyChanged.Add(this, &UpgradesViewer::UpgradeCards);
  UpgradeCards();
}
void UpgradesViewer::OnDisabled() {
  _garageService->SelectedChanged.RemoveAll(this);
  _progress->Player().Progress.MoneyChanged.RemoveAll(this);
}

void UpgradesViewer::UpgradeCards() {
  // OnEnabled can call this before OnStart has prepared the cards, which would then have no viewer
  // to ask.
  if (!_isStarted) return;
  for (const auto& card : cards) card->UpdateCard();
}

MotoTypeId UpgradesViewer::Moto() const {
  return _progress->Player().Moto.Selected;
}
CharacteristicUpgrade& UpgradesViewer::Upgrader(Characteristic characteristic) const {
  return _upgradeService->Of(characteristic);
}
bool UpgradesViewer::IsAdLeft(Characteristic characteristic) const {
  return _upgradeService->ForVideos.CanUpgradeForAd(Moto(), characteristic);
}
void UpgradesViewer::InformAboutOffer(Characteristic characteristic) const {
  _adsService->InformAboutRewardedOffer(GetRewardedAdPlacement(characteristic));
}

void UpgradesViewer::TryUpgradeCharacteristic(UpgradeCard& card) {
  _feedback->Click();
  auto& upgrader = Upgrader(card.GetType());
  if (!upgrader.IsUpgradable(Moto())) return;
  if (!upgrader.CanBuy(Moto())) return _wallet->WarnSignal(CurrencyTypeId::Money);
  _soundService->Purchase();
  upgrader.Upgrade(Moto());
  // The redraw comes before the glow, because SetNewPoint lays the light over the bars that
  // UpdateCard has just set.
  UpgradeCards();
  card.SetNewPoint();
}

void UpgradesViewer::TryUpgradeCharacteristicForAds(UpgradeCard& card) {
  _feedback->Click();
  const char* place = GetRewardedAdPlacement(card.GetType());
  if (!_adsService->IsRewardedVideoReady(place)) return _popups->ExplainMissingVideo();
  // The video can outlast this page, so the callback holds a reference that it checks, and a copy
  // of the characteristic instead of the card.
  _adsService->ShowRewardedVideo(
      place, [self = engine::Ref<UpgradesViewer>(*this), characteristic = card.GetType()] {
        if (self) self->UpgradeCharacteristicForWatchedAd(characteristic);
      });
}

void UpgradesViewer::UpgradeCharacteristicForWatchedAd(Characteristic characteristic) {
  // The bike is read anew when the video ends, so the limit is checked for the bike selected at
  // that moment.
  if (!Upgrader(characteristic).IsUpgradable(Moto())) return;
  _soundService->Purchase();
  _upgradeService->ForVideos.WatchAdForUpgrade(Moto(), characteristic);
  Upgrader(characteristic).FreeUpgrade(Moto());
  UpgradeCards();
  cards.at(static_cast<size_t>(characteristic))->SetNewPoint();
}

// --- lesson

void UpgradeTutorial::StartTutorialPart() {
  const auto card = std::ranges::find_if(upgrades->cards, [this](const auto& each) {
    return upgrades->Upgrader(each->GetType()).IsUpgradable(upgrades->Moto());
  });
  // Every characteristic of the selected bike is at its limit, so there is no card to press.
  if (card == upgrades->cards.end()) {
    target = nullptr;  // ends the lesson at once
    return;
  }
  // The choice looks only at the limit and not at the price, so the card may be one that the
  // player cannot afford.
  target = button = (*card)->button;
  ClickButtonTutorial::StartTutorialPart();
}

}  // namespace game

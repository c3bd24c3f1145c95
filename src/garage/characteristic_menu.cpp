/*
 * Runs the panel where the player raises the characteristics of one bike, for coins or for a
 * video. Open fixes the bike in _moto, and the bars and purchases refer to it until the next Open.
 * Each upgrade, paid or free, ends with UpdateBars and then ShowNewPoint. A video can end much
 * later than its click, so its callback carries its own bike and characteristic.
 */
#include "garage/characteristic_menu.h"

#include <fmt/format.h>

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

// The order matters: UpdateBars highlights the first payable entry. The values also serve as
// indexes into bars.
constexpr Characteristic All[] = {Characteristic::Speed, Characteristic::Power,
                                  Characteristic::Nitro};

}  // namespace

void CharacteristicMenu::Constructor(GarageService& garage, UpgradeService& upgrades,
                                     PersistenceProgressService& progress, IAdsService& ads,
                                     InfoPopups& popups, SoundEffectService& sounds,
                                     FeedbackService& feedback, WalletService& wallet) {
  _garage = &garage;
  _upgrades = &upgrades;
  _progress = &progress;
  _ads = &ads;
  _popups = &popups;
  _sounds = &sounds;
  _feedback = &feedback;
  _wallet = &wallet;
}

void CharacteristicMenu::OnCreated() {
  for (const Characteristic characteristic : All) {
    const CharacteristicBar& bar = bars[static_cast<size_t>(characteristic)];
    bar.buyButton->Clicked.Add(this, [this, characteristic] { BuyUpdate(characteristic); });
    bar.freeButton->Clicked.Add(this, [this, characteristic] { UpdateForFree(characteristic); });
  }
  closeButton->Clicked.Add(this, &CharacteristicMenu::Close);
}
// Coins are followed only while the panel is active. Open calls UpdateBars itself, which catches
// up with changes made while the panel was hidden.
void CharacteristicMenu::OnEnabled() {
  _progress->Player().Progress.MoneyChanged.Add(this, &CharacteristicMenu::UpdateBars);
}
void CharacteristicMenu::OnDisabled() {
  _progress->Player().Progress.MoneyChanged.RemoveAll(this);
}

void CharacteristicMenu::Open(MotoTypeId moto) {
  // An open panel keeps its bike: a second call changes nothing until Close.
  if (_isOpen || !_garage->IsBought(moto)) return;
  _isOpen = true;
  _moto = moto;
  object.SetActive(true);
  animation.Play("CharactersticMenu_Open");
  _feedback->Click();
  _sounds->Whoosh();
  UpdateBars();
}

void CharacteristicMenu::Close() {
  if (!_isOpen) return;
  _isOpen = false;
  _feedback->Click();
  animation.Play("CharactersticMenu_Hide");  // at its end, the animation calls Deactivate
}

bool CharacteristicMenu::WantsDrag(engine::Vector2 way) {
  constexpr float SwipeLength = 100;  // a swipe this long closes the panel, units; a tap is shorter
  // The swipe must go towards negative y, and more along y than along x. For example, (30, -150)
  // counts, but (160, -150) is too slanted and (0, -80) too short.
  return way.y < -SwipeLength && std::abs(way.x) < -way.y;
}

void CharacteristicMenu::UpdateBars() {
  bool hasPayable = false, hasOffer = false;
  for (const Characteristic characteristic : All) {
    const auto& upgrade = _upgrades->Of(characteristic);
    const bool isPayable = upgrade.CanUpgrade(_moto);
    // hasPayable is updated only after this call, so just one button is emphasized. If Power and
    // Nitro are both payable, Power gets it.
    UpdateBar(characteristic, isPayable && !hasPayable);
    hasPayable |= isPayable;
    hasOffer |= HasOffer(characteristic);
  }
  // Reports an offer when it appears, not at every refresh, since UpdateBars runs with each change
  // of coins.
  if (hasOffer && !_hadOffer) _ads->InformAboutRewardedOffer(placements::FreeUpgrade);
  _hadOffer = hasOffer;
}

/// True if the player has too few coins for the next upgrade but can get it for a video.
bool CharacteristicMenu::HasOffer(Characteristic characteristic) const {
  const auto& upgrade = _upgrades->Of(characteristic);
  return upgrade.IsUpgradable(_moto) && !upgrade.CanBuy(_moto) &&
         _upgrades->ForVideos.CanUpgradeForAd(_moto, characteristic);
}

void CharacteristicMenu::UpdateBar(Characteristic characteristic, bool isFirstPayable) {
  const CharacteristicBar& bar = bars[static_cast<size_t>(characteristic)];
  const auto& upgrade = _upgrades->Of(characteristic);
  const int current = upgrade.Current(_moto);
  const bool hasSteps = upgrade.IsUpgradable(_moto), hasOffer = HasOffer(characteristic);
  bar.level->text = fmt::to_string(current);
  bar.current->fill = ShareOfBar(current);
  // Reaches one step beyond the current level: at level 3 it is filled up to 4. Without further
  // steps, both fills are equal.
  bar.next->fill = ShareOfBar(hasSteps ? current + 1 : current);
  bar.limit->fill = ShareOfBar(upgrade.Limit(_moto));
  // Exactly one of buy button, free button and max marker is visible, because HasOffer is true
  // only if the bike can still be upgraded.
  bar.buyButton->object.SetActive(hasSteps && !hasOffer);
  bar.freeButton->object.SetActive(hasOffer);
  bar.maxMarker->object.SetActive(!hasSteps);
  bar.offerPrice->object.SetActive(hasOffer);
  if (!hasSteps) return;
  const std::string price = fmt::to_string(upgrade.GetUpgradePrice(_moto));
  bar.offerPrice->text = price;
  if (hasOffer) return;
  bar.buyButton->label->text = price;
  Emphasize(*bar.buyButton, isFirstPayable);
  // Comes after Emphasize, so that this ink stands whatever Emphasize has set.
  if (!upgrade.CanBuy(_moto)) bar.buyButton->ink = TooDear;
}

void CharacteristicMenu::BuyUpdate(Characteristic characteristic) {
  auto& upgrade = _upgrades->Of(characteristic);
  // Close clears _isOpen at once, but the panel stays until its animation ends. A click in that
  // time must not buy anything.
  if (!_isOpen || !upgrade.IsUpgradable(_moto)) return;
  if (!upgrade.CanBuy(_moto)) return _wallet->WarnSignal(CurrencyTypeId::Money);
  upgrade.Upgrade(_moto);
  _feedback->Purchase();
  UpdateBars();
  ShowNewPoint(characteristic);
}

void CharacteristicMenu::UpdateForFree(Characteristic characteristic) {
  if (!_isOpen || !HasOffer(characteristic)) return;
  _feedback->Click();
  if (!_ads->IsRewardedVideoReady(placements::FreeUpgrade)) return _popups->ExplainMissingVideo();
  // The panel may be gone or show another bike when the video ends. The Ref is therefore tested,
  // and the bike is the one from the click.
  _ads->ShowRewardedVideo(placements::FreeUpgrade, [menu = engine::Ref<CharacteristicMenu>(*this),
                                                    moto = _moto, characteristic] {
    if (menu) menu->VideoWatched(moto, characteristic);
  });
}

void CharacteristicMenu::VideoWatched(MotoTypeId moto, Characteristic characteristic) {
  auto& upgrade = _upgrades->Of(characteristic);
  // Checked again, because the last step may have been bought since the click.
  if (!upgrade.IsUpgradable(moto)) return;
  _upgrades->ForVideos.WatchAdForUpgrade(moto, characteristic);
  upgrade.FreeUpgrade(moto);
  _sounds->UpdateParam();
  _hadOffer = false;  // lets UpdateBars report the next offer of a video as a new one
  UpdateBars();
  ShowNewPoint(characteristic);
}

void CharacteristicMenu::ShowNewPoint(Characteristic characteristic) {
  CharacteristicBar& bar = bars[static_cast<size_t>(characteristic)];
  // The level already includes the new step, so this must run after the upgrade. A rise from 3 to
  // 4 marks dash 3, the first being 0.
  LayOverDash(*bar.newPoint, *bar.current, _upgrades->Of(characteristic).Current(_moto) - 1);
  bar.animation.Play("CharacteristicButton_Click");
}

}  // namespace game

/*
 * Offers one bike in exchange for rewarded videos and keeps its price, icon and visibility up to
 * date. The offer is not stored: it is worked out from the selected bike at each refresh and again
 * at each click. A watched video comes back through AddCollectedAds, which counts it and refreshes
 * the button.
 */
#include "garage/buy_promo_moto_button.h"

#include <fmt/format.h>

#include "ads_analytics/ads_service.h"
#include "content/game_factory.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "garage/garage_service.h"
#include "garage/moto_icon.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "sound/feedback_service.h"
#include "ui/info_popup_window.h"

namespace game {

void BuyPromoMotoButton::Constructor(StaticDataService& staticData, IAdsService& ads,
                                     MotoProgressionPromoService& motos, MotoSales& sales,
                                     GameFactory& factory, GarageService& garage,
                                     InfoPopups& popups, FeedbackService& feedback) {
  _staticData = &staticData;
  _ads = &ads;
  _motos = &motos;
  _sales = &sales;
  _factory = &factory;
  _garage = &garage;
  _popups = &popups;
  _feedback = &feedback;
}

void BuyPromoMotoButton::OnStart() {
  buyButton->Clicked.Add(this, &BuyPromoMotoButton::Buy);
  RefreshButton();
}
void BuyPromoMotoButton::OnEnabled() {
  _garage->SelectedChanged.Add(this, &BuyPromoMotoButton::RefreshButton);
}
void BuyPromoMotoButton::OnDisabled() {
  _garage->SelectedChanged.RemoveAll(this);
}

std::optional<MotoProgressPromoPreset> BuyPromoMotoButton::CurrentPromoMotoPreset() const {
  if (!_staticData->Balance().Defaults.PromoBikesIsEnabled) return {};
  return _motos->GetPromoMotoForCurrentMoto(_garage->SelectedMoto());
}

void BuyPromoMotoButton::RefreshButton() {
  const auto preset = CurrentPromoMotoPreset();
  all->object.SetActive(preset.has_value());
  if (!preset) return;
  const MotoTypeId moto = preset->MotoTypeId;
  const std::string price =
      fmt::format("{}/{}", _motos->ProgressPoints(moto), _motos->TargetPoints(moto));
  // With the same bike and the same count there is nothing to redraw or report. A step from 2/8 to
  // 3/8 passes this test and is reported to the ads service, but the icon stays.
  if (_shown == moto && priceText->text == price) return;
  priceText->text = price;
  _ads->InformAboutRewardedOffer(placements::GetMoto);
  if (_shown == moto) return;
  // Must be set before ShowIcon starts, because ShowIcon compares it with its own bike after the
  // wait.
  _shown = moto;
  ShowIcon(moto).Forget();
}

engine::Task<> BuyPromoMotoButton::ShowIcon(MotoTypeId moto) {
  constexpr int Width = 440;  // width of the bike's image, pixels
  const auto icon =
      co_await _factory->Create(_staticData->ForCar(moto).IcoSprite, engine::Ref(object));
  // Another bike may have been offered while this icon was being created. The late icon is then
  // dropped, so it can't replace the newer one.
  if (_shown != moto) {
    icon->Destroy();
    co_return;
  }
  if (_icon) _icon->Destroy();
  _icon = icon;
  icon->Get<MotoIcon>()->SetWidth(Width);
  icoImage->photo = icon->Get<MotoIcon>()->Picture();
}

void BuyPromoMotoButton::Buy() {
  const auto preset = CurrentPromoMotoPreset();
  if (!preset) return;
  _feedback->Click();
  if (!_ads->IsRewardedVideoReady(placements::GetMoto)) return _popups->ExplainMissingVideo();
  // The button may be gone when the video ends, so the callback holds a Ref and tests it. The bike
  // is fixed at the click, so the video counts for that bike even if the selection changes
  // meanwhile.
  _ads->ShowRewardedVideo(placements::GetMoto, [button = engine::Ref<BuyPromoMotoButton>(*this),
                                                moto = preset->MotoTypeId] {
    if (button) button->AddCollectedAds(moto);
  });
}

void BuyPromoMotoButton::AddCollectedAds(MotoTypeId moto) {
  if (_sales->AddVideo(moto)) _feedback->Purchase();
  RefreshButton();
  animation.Play("CharacteristicButton_Click");
}

}  // namespace game

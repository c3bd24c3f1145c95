/*
 * Connects the shop's buttons to the gifts, the purse and the ads. Refresh copies the state of the
 * gifts, the prices and the booster switch into the widgets; it runs when the page is enabled,
 * after a gift was taken and when the day changes. Take and BuyTickets change the state itself.
 * TicketRefill works apart from the page and asks the purse in each update to check for free
 * tickets.
 */
#include "classic/menu/shop_page.h"

#include "ads_analytics/ads_service.h"
#include "classic/boosters/booster_shop.h"
#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "classic/rules/tickets.h"
#include "classic/video/counted_reward_ads_button.h"
#include "classic/widgets/currency_renderer.h"
#include "sound/ui_sound.h"
#include "ui/info_popup_window.h"

namespace classic {

namespace {
constexpr const char* MissedDayAd = "daily_bonus";
}

void ShopPage::Constructor(DailyGifts& gifts, PlayerStats& stats, GiftGiver& giver,
                           Archive& archive, const Tickets_FB& prices, game::IAdsService& ads,
                           game::InfoPopups& popups, game::legacy::UISound& sound) {
  _gifts = &gifts;
  _stats = &stats;
  _giver = &giver;
  _archive = &archive;
  _prices = &prices;
  _ads = &ads;
  _popups = &popups;
  _sound = &sound;
}

void ShopPage::OnStart() {
  // Days count from 1 but the array from 0, so day 1 uses days[0]. Refresh makes the same shift
  // the other way.
  for (int day = 1; day <= DailyGifts::Week; ++day)
    days[static_cast<size_t>(day - 1)].button->Clicked.Add(this, [this, day] { Take(day); });
  tickets->Clicked.Add(this, &ShopPage::BuyTickets);
  videos->CounterEnded.Add(this,
                           [this] { _giver->Give({.Type = BonusType::Gem, .Count = VideoGems}); });
  boosters->Changed.Add(this, [this](bool isOn) { BoosterShop::SetCanShow(*_archive, isOn); });
}

void ShopPage::OnUpdate() {
  // The day can change while the page is open. Refresh stores the new day, so this runs once per
  // change.
  if (_gifts->Today() != _today) Refresh();
  const auto seconds = _stats->SecondsToFreeTickets();
  ticketsTime->object.SetActive(seconds.has_value());
  if (seconds)
    ticketsTime->Say("Free refill in {0}", MinutesAndSeconds(static_cast<int>(*seconds)));
}

void ShopPage::Take(int day) {
  switch (_gifts->SlotOf(day)) {
    case DailyGifts::Slot::Today:
      _gifts->TakeToday();
      _sound->GetReward();
      return Refresh();
    case DailyGifts::Slot::Missed:
      if (!_ads->IsRewardedVideoReady(MissedDayAd)) return _popups->ExplainMissingVideo();
      // The page may be gone when the video ends, so the callback tests its Ref before the redraw.
      // The gift is taken through `gifts` and does not depend on the page.
      return _ads->ShowRewardedVideo(MissedDayAd,
                                     [page = engine::Ref<ShopPage>(*this), gifts = _gifts, day] {
                                       gifts->TakeMissed(day);
                                       if (page) page->Refresh();
                                     });
    default:
      return;
  }
}

void ShopPage::BuyTickets() {
  if (!_stats->IsEnough(_prices->GemsCost, Currency::Regular)) return _sound->Wrong();
  // Needs a name to last until the end of the function and span both changes to the purse; a
  // temporary would be destroyed at once.
  const auto together = _archive->SaveTogether();
  _stats->RemoveCurrency(_prices->GemsCost, Currency::Regular);
  _stats->AddCurrency(_prices->StartTickets, Currency::Gold);
  _sound->Refuelled();
}

void ShopPage::Refresh() {
  _today = _gifts->Today();
  for (int i = 0; i < DailyGifts::Week; ++i) {
    using enum DailyGifts::Slot;
    const Day& day = days[static_cast<size_t>(i)];
    const DailyGifts::Slot slot = _gifts->SlotOf(i + 1);
    day.edge->object.SetActive(slot == Today);
    day.tick->object.SetActive(slot == Taken);
    day.film->object.SetActive(slot == Missed);
    day.gifts->alpha = slot == Taken ? 0.3f : 1;
    day.button->interactable = slot == Today || slot == Missed;
  }
  ticketsCount->text = "+" + std::to_string(_prices->StartTickets);
  ticketsPrice->text = std::to_string(_prices->GemsCost);
  boosters->Set(BoosterShop::CanShow(*_archive));
}

void TicketRefill::OnUpdate() {
  _stats->CheckFreeTickets();
}

}  // namespace classic

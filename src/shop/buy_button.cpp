/*
 * Draws the prices of one item and turns a click into a purchase or a warning. Init stores the
 * item and its prices, Open draws them, and each currency change while the button is enabled draws
 * them again. A click that fails for lack of money raises NotEnoughCurrency, which
 * NotEnoughCurrencyWarn listens to on its buttons in order to show the panel.
 */
#include "shop/buy_button.h"

#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "engine/ui/ui.h"
#include "money/wallet_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "sound/feedback_service.h"

namespace game {

std::string ShortPrice(int price, const engine::Texts& texts) {
  if (price < 1000) return std::to_string(price);
  // Integer division cuts the digits off: 12999 gives 12 and 999 / 100 = 9, so "12.9K", and 1000
  // gives "1.0K".
  return texts.Get("{0}.{1}", price / 1000, price % 1000 / 100) + "K";
}

void BuyButton::Constructor(WalletService& wallet, PersistenceProgressService& progress,
                            StaticDataService& staticData, ItemProgressService& items,
                            FeedbackService& feedback) {
  _wallet = &wallet;
  _progress = &progress;
  _staticData = &staticData;
  _items = &items;
  _feedback = &feedback;
}

void BuyButton::OnCreated() {
  button->Clicked.Add(this, &BuyButton::Buy);
}
void BuyButton::OnEnabled() {
  _progress->Player().Progress.CurrencyChanged.Add(this, &BuyButton::UpdateButton);
}
void BuyButton::OnDisabled() {
  _progress->Player().Progress.CurrencyChanged.RemoveAll(this);
}

void BuyButton::Init(const Item& item) {
  _item = item;
  _prices = _items->GoodsOf(item).prices;
}

void BuyButton::Open() {
  GarageLowerMenuButton::Open();
  UpdateButton();
}

bool BuyButton::CanBuy() const {
  return _items->IsUnlocked(_item) && !_wallet->LacksFor(_prices);
}

void BuyButton::UpdateButton() {
  const bool canBuy = CanBuy();
  bright->SetActive(canBuy);
  darkened->SetActive(!canBuy);
  button->invites = canBuy;
  for (size_t i = 0; i < std::min(views.size(), _prices.size()); ++i) {
    const Price& price = _prices[i];
    const bool canPay = _wallet->CanWithdrawCoins(price.CurrencyTypeId, price.Amount);
    const bool hasOwnColor = price.CurrencyTypeId == CurrencyTypeId::Money;
    // With two prices of which only one can be paid, the button is dark: the payable one turns
    // white, the other tooDear. A locked item also gets white for what the player can pay.
    const engine::Color ink = canPay && !canBuy ? engine::Color{1, 1, 1}
                              : canPay          ? payable
                                                : tooDear;
    views[i].icon->sprite =
        engine::Sprite::Named(_staticData->ForCurrencySprite(price.CurrencyTypeId).Sprite);
    // The Money icon keeps its own colours; only its amount takes the ink.
    views[i].icon->color = hasOwnColor ? engine::Color{1, 1, 1} : ink;
    views[i].amount->text = ShortPrice(price.Amount, world.System<engine::Interface>().Language());
    views[i].amount->color = ink;
  }
}

void BuyButton::Buy() {
  // BuyItem throws if the player cannot pay, so the click is checked first. A locked item gets
  // only the click feedback.
  if (CanBuy()) {
    _feedback->Purchase();
    _items->BuyItem(_item);
    return;
  }
  _feedback->FeedbackButton();
  if (!_items->IsUnlocked(_item)) return;
  if (const auto lacking = _wallet->LacksFor(_prices)) NotEnoughCurrency(*lacking);
}

// --- the warning

void NotEnoughCurrencyWarn::Constructor(FeedbackService& feedback, WalletService& wallet) {
  _feedback = &feedback;
  _wallet = &wallet;
}

void NotEnoughCurrencyWarn::OnCreated() {
  for (const auto& button : buttons)
    button->NotEnoughCurrency.Add(this, &NotEnoughCurrencyWarn::Show);
}

void NotEnoughCurrencyWarn::Show(CurrencyTypeId currency) {
  // Show uses the currency's number as the index, so the order must follow CurrencyTypeId and each
  // currency needs an entry.
  static constexpr std::string_view Words[]{"NOT ENOUGH CASH", "NOT ENOUGH STARS",
                                            "NOT ENOUGH CUPS", "NOT ENOUGH HELMETS"};
  _feedback->Refusal();
  text->Say(Words[static_cast<size_t>(currency)]);
  panel->SetActive(true);
  animation.Play("NotEnoughCurrency_Show");
  _wallet->WarnSignal(currency);  // makes the counter of that currency shake
}

}  // namespace game

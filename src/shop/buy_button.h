// The button that sells the selected helmet or garment in the shop. An item has one price, or two
// prices in different currencies. If the player cannot pay, the button shows which currency is
// missing.
#pragma once
#include <string>
#include <vector>

#include "data/balance_static_data.h"
#include "engine/animation/animation.h"
#include "garage/garage_lower_menu_button.h"
#include "shop/item_progress_service.h"

namespace engine {
class Image;
class Text;
class Texts;
}  // namespace engine

namespace game {

class FeedbackService;
class PersistenceProgressService;
class StaticDataService;
class WalletService;

/// Returns a short text for a price, for example "999", "1.5K" or "12.3K". Further digits are left
/// out, not rounded.
std::string ShortPrice(int price, const engine::Texts& texts);

class BuyButton : public GarageLowerMenuButton {
 public:
  struct PriceView {
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> amount;
  };

  // --- set by the template
  std::vector<PriceView> views;  // icon and amount of each price
  // Colours of a price: `payable` if the player can pay it, otherwise `tooDear`.
  engine::Color payable, tooDear;
  // Backgrounds of the button: `bright` if the player can pay all prices, otherwise `darkened`.
  engine::Ref<engine::SceneObject> bright, darkened;

  void Constructor(WalletService& wallet, PersistenceProgressService& progress,
                   StaticDataService& staticData, ItemProgressService& items,
                   FeedbackService& feedback);

  /// Sets the item for sale. Call it before Open().
  void Init(const Item& item);
  void Open() override;
  /// True if the item is unlocked and the player can pay all its prices.
  bool CanBuy() const;

  engine::Event<CurrencyTypeId> NotEnoughCurrency;

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void UpdateButton();
  void Buy();

  WalletService* _wallet = nullptr;
  PersistenceProgressService* _progress = nullptr;
  StaticDataService* _staticData = nullptr;
  ItemProgressService* _items = nullptr;
  FeedbackService* _feedback = nullptr;
  Item _item = HelmetTypeId::Nothing;
  std::vector<Price> _prices;
};

/// A message that appears for a moment if the player cannot pay. It names the missing currency.
class NotEnoughCurrencyWarn : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> panel;  // the message; shown only if the player cannot pay
  engine::Ref<engine::Text> text;
  std::vector<engine::Ref<BuyButton>> buttons;
  engine::Animation<"NotEnoughCurrency_Show"> animation;

  void Constructor(FeedbackService& feedback, WalletService& wallet);
  void Show(CurrencyTypeId currency);

 protected:
  void OnCreated() override;

 private:
  FeedbackService* _feedback = nullptr;
  WalletService* _wallet = nullptr;
};

}  // namespace game

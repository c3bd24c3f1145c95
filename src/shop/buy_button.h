// Sells the helmet or garment that the shop shows, for one price or for two in different
// currencies. Whoever cannot pay learns what he lacks.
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

/// 999, 1.5K, 12.3K: cut off, never rounded up.
std::string ShortPrice(int price, const engine::Texts& texts);

class BuyButton : public GarageLowerMenuButton {
 public:
  struct PriceView {
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> amount;
  };

  // --- set by the template
  std::vector<PriceView> views;                       // as many as it shows prices
  engine::Color payable, tooDear;                     // of a price on it
  engine::Ref<engine::SceneObject> bright, darkened;  // its face while all can be paid, and else

  void Constructor(WalletService& wallet, PersistenceProgressService& progress,
                   StaticDataService& staticData, ItemProgressService& items,
                   FeedbackService& feedback);

  /// What it sells, before it opens.
  void Init(const Item& item);
  void Open() override;
  /// It is unlocked, and the purse holds all that it costs.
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

/// Says for a moment which currency the player lacks.
class NotEnoughCurrencyWarn : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> panel;  // switched off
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

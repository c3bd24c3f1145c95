#include "shop/shop_item_button.h"

#include "data/static_data_service.h"
#include "data/template_static_data.h"

namespace game {

void ShopItemButton::Init(const Item& item, const ItemGoods& goods) {
  constexpr float Missing = 0.25f;
  _item = item;
  icon->sprite = engine::Sprite::Named(goods.picture);
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->alpha = static_cast<int>(i) < goods.stars ? 1 : Missing;
  for (size_t i = 0; i < prices.size(); ++i) {
    const auto& [coin, amount] = prices[i];
    const bool isAsked = i < goods.prices.size();
    coin->object.SetActive(isAsked);
    amount->object.SetActive(isAsked);
    if (!isAsked) continue;
    const Price& asked = goods.prices[i];
    coin->sprite =
        engine::Sprite::Named(_staticData->ForCurrencySprite(asked.CurrencyTypeId).Sprite);
    amount->text = ShortPrice(asked.Amount, world.System<engine::Interface>().Language());
  }
}

void ShopItemButton::UpdateButton(const Look& look) {
  const engine::Color top = look.isBought ? boughtColor : freeColor;
  face->face = {engine::Lerp(top, engine::Color{0, 0, 0}, 0.45f), top};
  selectedFrame->SetActive(look.isSelected);
  equippedTick->SetActive(look.isEquipped);
  newBadge->SetActive(look.isNew);
  lock->SetActive(look.isLocked);
  // What is not to be had yet keeps enough of its colours to be wanted.
  constexpr float Dim = 0.7f, Pale = 0.45f;
  button->grey = look.isLocked ? Pale : 0;
  icon->color = look.isLocked ? engine::Color{Dim, Dim, Dim} : engine::Color{};
  price->SetActive(!look.isBought);
  starsRow->place.position.y = _starsAt - (look.isBought ? starsFall : 0);
}

}  // namespace game

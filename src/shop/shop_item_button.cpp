#include "shop/shop_item_button.h"

namespace game {

void ShopItemButton::Init(const Item& item, const ItemGoods& goods) {
  constexpr float Missing = 0.25f;
  _item = item;
  icon->sprite = engine::Sprite::Named(goods.picture);
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->alpha = static_cast<int>(i) < goods.stars ? 1 : Missing;
}

void ShopItemButton::UpdateButton(const Look& look) {
  const engine::Color top = look.isBought ? boughtColor : freeColor;
  face->face = {engine::Lerp(top, engine::Color{0, 0, 0}, 0.45f), top};
  selectedFrame->SetActive(look.isSelected);
  equippedTick->SetActive(look.isEquipped);
  newBadge->SetActive(look.isNew);
  lock->SetActive(look.isLocked);
  constexpr float Dim = 0.45f;  // of what is not to be had yet
  button->grey = look.isLocked ? 1 : 0;
  icon->color = look.isLocked ? engine::Color{Dim, Dim, Dim} : engine::Color{};
}

}  // namespace game

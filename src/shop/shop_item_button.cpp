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
  constexpr engine::Color Black{0, 0, 0};
  constexpr float Dark = 0.4f;  // how much darker the card of a locked item is
  constexpr float Dim = 0.6f;   // brightness of a locked item's icon
  const engine::Color top = look.isBought   ? boughtColor
                            : look.isLocked ? engine::Lerp(freeColor, Black, Dark)
                                            : freeColor;
  face->face = {engine::Lerp(top, Black, 0.45f), top};
  selectedFrame->SetActive(look.isSelected);
  equippedTick->SetActive(look.isEquipped);
  newBadge->SetActive(look.isNew);
  lock->SetActive(look.isLocked);
  icon->grey = look.isLocked ? 1 : 0;
  icon->color = look.isLocked ? engine::Color{Dim, Dim, Dim} : engine::Color{};
}

}  // namespace game

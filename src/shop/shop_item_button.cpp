#include "shop/shop_item_button.h"

namespace game {

void ShopItemButton::Init(const Item& item, engine::Sprite picture, int starsCount) {
  constexpr float Missing = 0.25f;
  _item = item;
  icon->sprite = picture;
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->alpha = static_cast<int>(i) < starsCount ? 1 : Missing;
}

void ShopItemButton::UpdateButton(const Look& look) {
  constexpr float LockedAlpha = 0.5f;
  const engine::Color top = look.isBought ? boughtColor : freeColor;
  face->face = {engine::Lerp(top, engine::Color{0, 0, 0}, 0.45f), top};
  selectedFrame->SetActive(look.isSelected);
  equippedTick->SetActive(look.isEquipped);
  newBadge->SetActive(look.isNew);
  lock->SetActive(look.isLocked);
  icon->grey = look.isLocked ? 1 : 0;
  icon->alpha = look.isLocked ? LockedAlpha : 1;
}

}  // namespace game

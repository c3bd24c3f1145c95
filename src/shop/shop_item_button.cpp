/*
 * Fills a shop card in two steps: Init sets the item, its picture and its stars, and UpdateButton
 * sets all that depends on the player's state.
 */
#include "shop/shop_item_button.h"

namespace game {

void ShopItemButton::Init(const Item& item, const ItemGoods& goods) {
  constexpr float MissingStarAlpha = 0.25f;
  _item = item;
  icon->sprite = engine::Sprite::Named(goods.picture);
  // With three star images and goods.stars at 2, the first two are opaque and the third gets alpha
  // 0.25.
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->alpha = static_cast<int>(i) < goods.stars ? 1 : MissingStarAlpha;
}

void ShopItemButton::UpdateButton(const Look& look) {
  constexpr engine::Color Black{0, 0, 0};
  constexpr float LockedDarkness = 0.4f;    // how much darker a locked card is; 1 is black
  constexpr float LockedBrightness = 0.6f;  // brightness of the icon on a locked card; 1 is normal
  // Bought wins over locked here, while the lock and the grey icon below depend on isLocked alone.
  const engine::Color top = look.isBought   ? boughtColor
                            : look.isLocked ? engine::Lerp(freeColor, Black, LockedDarkness)
                                            : freeColor;
  face->face = {engine::Lerp(top, Black, 0.45f), top};
  selectedFrame->SetActive(look.isSelected);
  equippedTick->SetActive(look.isEquipped);
  newBadge->SetActive(look.isNew);
  lock->SetActive(look.isLocked);
  icon->grey = look.isLocked ? 1 : 0;
  icon->color = look.isLocked ? engine::Color{LockedBrightness, LockedBrightness, LockedBrightness}
                              : engine::Color{};
}

}  // namespace game

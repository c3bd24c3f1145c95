/*
 * Shows one of three things in the bottom row and chooses again whenever a helmet or garment is
 * selected. Each Open method first closes everything, so that two never stay open together.
 */
#include "shop/garage_hud.h"

#include "engine/ui/text.h"

namespace game {

void ItemUnlockInfo::Init(const Item& item) {
  // The player sees a number one higher than the one in the data: level 4 reads FROM LEVEL 5.
  text->Say("FROM LEVEL {0}", _items->GetUnlockLevel(item) + 1);
}

void GarageHud::OnEnabled() {
  _items->SelectedHelmetChanged.Add(this, &GarageHud::Look);
  _items->SelectedClothChanged.Add(this, &GarageHud::Look);
  RefreshLowerMenu();
}
void GarageHud::OnDisabled() {
  _items->SelectedHelmetChanged.RemoveAll(this);
  _items->SelectedClothChanged.RemoveAll(this);
}

void GarageHud::Look(const Item& item) {
  _selected = item;
  RefreshLowerMenu();
}

void GarageHud::RefreshLowerMenu() {
  if (!_selected || _items->IsBought(*_selected))
    OpenStartButton();
  else if (_items->IsUnlocked(*_selected))
    OpenBuyButton();
  else
    OpenLockedItemButton();
}

void GarageHud::CloseAll() {
  startLevelButton->Close();
  itemUnlockInfo->Close();
  for (const auto& button : buyButtons) button->Close();
}

void GarageHud::OpenStartButton() {
  CloseAll();
  startLevelButton->Open();
}

void GarageHud::OpenBuyButton() {
  CloseAll();
  const size_t prices = _items->GoodsOf(*_selected).prices.size();
  // One price takes index 0, two take index 1. Without prices the index wraps around and at()
  // throws.
  BuyButton& button = *buyButtons.at(prices - 1);
  button.Init(*_selected);
  button.Open();
}

void GarageHud::OpenLockedItemButton() {
  CloseAll();
  itemUnlockInfo->Open();
  itemUnlockInfo->Init(*_selected);
}

}  // namespace game

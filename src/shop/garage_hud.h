// The bottom row of the shop. It shows START if the player owns the selected item. Otherwise it
// shows the item's price, or the level that unlocks the item.
#pragma once
#include <optional>

#include "shop/buy_button.h"

namespace game {

/// Tells the player which level unlocks the item.
class ItemUnlockInfo : public GarageLowerMenuButton {
 public:
  engine::Ref<engine::Text> text;  // set by the template

  void Constructor(ItemProgressService& items) { _items = &items; }
  void Init(const Item& item);

 private:
  ItemProgressService* _items = nullptr;
};

class GarageHud : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<GarageLowerMenuButton> startLevelButton;
  engine::Ref<ItemUnlockInfo> itemUnlockInfo;
  // The first button is for items with one price, the second one for items with two prices.
  std::vector<engine::Ref<BuyButton>> buyButtons;

  void Constructor(ItemProgressService& items) { _items = &items; }

  /// Shows the button for the selected item. If no item was selected yet, shows START.
  void RefreshLowerMenu();

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Look(const Item& item);
  void OpenStartButton();
  void OpenBuyButton();
  void OpenLockedItemButton();
  void CloseAll();

  ItemProgressService* _items = nullptr;
  std::optional<Item> _selected;
};

}  // namespace game

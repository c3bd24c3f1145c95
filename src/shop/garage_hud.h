// The bottom row of the shop. It depends on the item that the player looks at: START if the player
// owns it, a price if it can be bought, or the level that unlocks it.
#pragma once
#include <optional>
#include <vector>

#include "shop/buy_button.h"

namespace game {

/// Shows which level unlocks the item.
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
  std::vector<engine::Ref<BuyButton>> buyButtons;  // the first for one price, the second for two

  void Constructor(ItemProgressService& items) { _items = &items; }

  /// Shows the button that fits the item viewed last. If there was none yet, that is START.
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

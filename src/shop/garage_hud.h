// The lower menu of the shop: what the player can do with the thing he looks at. One of three
// shows: he wears it and may start, he can buy it, or it is still locked.
#pragma once
#include <optional>
#include <vector>

#include "shop/buy_button.h"

namespace game {

/// Tells at which level something unlocks.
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
  std::vector<engine::Ref<BuyButton>> buyButtons;  // for one price, for two

  void Constructor(ItemProgressService& items) { _items = &items; }

  /// By what the player looked at last; nothing yet: start.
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

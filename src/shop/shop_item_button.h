// The card of a helmet or garment in the shop. It shows the item's image and stars. It also shows
// whether the item is owned, worn, locked or new.
#pragma once

#include "engine/ui/ui.h"
#include "shop/item_progress_service.h"

namespace game {

class ShopItemButton : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Button> button;
  engine::Ref<engine::Slab> face;
  engine::Color freeColor, boughtColor;  // colours of the card before and after the purchase
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::SceneObject> selectedFrame, equippedTick, newBadge, lock;
  std::vector<engine::Ref<engine::Image>> stars;

  void Init(const Item& item, const ItemGoods& goods);
  const Item& GetItem() const { return _item; }

  struct Look {
    bool isLocked, isBought, isSelected, isEquipped, isNew;
  };
  void UpdateButton(const Look& look);

  engine::Event<Item> Clicked;

 protected:
  void OnCreated() override {
    button->Clicked.Add(this, [this] { Clicked(_item); });
  }

 private:
  Item _item = HelmetTypeId::Nothing;
};

}  // namespace game

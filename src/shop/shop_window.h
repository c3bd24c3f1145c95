// The shop for helmets and clothes. It shows a figure, and below it cards with helmets, jackets,
// trousers and boots. A tap on a card shows the item on the figure. If the player owns the item,
// the rider wears it from then on.
//
// This window only shows items. ItemProgressService sells them.
#pragma once
#include <array>
#include <vector>

#include "shop/item_progress_service.h"
#include "ui/window_base.h"

namespace game {

class ClothService;
class HelmetService;
class ItemShopPersonage;
class PersistenceProgressService;
class ShopItemButton;

class ShopWindow : public WindowBase {
 public:
  enum Kind : int { Helmets, Tops, Legs, Boots, KindCount };
  struct KindButton {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::SceneObject> whenOpen, newBadge;
    engine::Ref<engine::Image> icon;
  };

  // --- set by the template
  engine::Ref<ItemShopPersonage> figure;
  std::array<KindButton, KindCount> kinds;
  engine::Ref<engine::Button> previous, next;
  engine::Ref<engine::ScrollList> cards;
  void (*drawCard)(engine::SceneObject&) = nullptr;
  engine::Color openColor;    // colour of the icon of the category that is shown
  engine::Color closedColor;  // colour of the icons of all other categories
  // Moves the camera back to show the whole figure. Used for trousers and boots.
  engine::Animation<"Whole"> cameraMotion;

  void Constructor(ItemProgressService& items, HelmetService& helmets, ClothService& clothes,
                   PersistenceProgressService& progress);

  void Open(Kind kind);

 protected:
  void Initialize() override;

 private:
  std::vector<Item> ItemsOf(Kind kind) const;
  Item Worn(Kind kind) const;
  void Show(const Item& item);
  void Tap(Item item);
  void TryOn(const Item& item);
  void Redraw();

  ItemProgressService* _items = nullptr;
  HelmetService* _helmets = nullptr;
  ClothService* _clothes = nullptr;
  PersistenceProgressService* _progress = nullptr;
  Kind _kind = Helmets;
  Item _viewed = HelmetTypeId::Nothing;
  std::vector<engine::Ref<ShopItemButton>> _cards;
};

}  // namespace game

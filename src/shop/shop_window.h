// The item shop: helmets, jackets, trousers and boots, on cards below the figure that tries them
// on. A tap on a card shows the thing on him; what the player owns, he wears from then on.
//
// Money and goods change hands in ItemProgressService alone; the window only shows.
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
  engine::Color openColor, closedColor;  // of a kind's icon
  engine::Animation<"Whole"> eye;        // 1: trousers and boots want to be seen down to the ground

  void Constructor(ItemProgressService& items, HelmetService& helmets, ClothService& clothes,
                   PersistenceProgressService& progress);

  void Open(Kind kind);

 protected:
  void Initialize() override;

 private:
  std::vector<Item> ItemsOf(Kind kind) const;
  std::vector<Item> Shelf(Kind kind) const;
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

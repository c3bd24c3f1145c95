/*
 * Runs the shop around one viewed item. Open and Tap hand an item to SelectItem of the item
 * service, and its selection events lead to Show, which stores the item in _viewed, puts it on the
 * figure and redraws the cards. What the player wears is not stored here: Worn reads it from the
 * player data each time, so trying on and wearing stay separate.
 */
#include "shop/shop_window.h"

#include <algorithm>

#include "data/item_static_data.h"
#include "riders/item_shop_personage.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/item_service.h"
#include "shop/shop_item_button.h"

namespace game {

void ShopWindow::Constructor(ItemProgressService& items, HelmetService& helmets,
                             ClothService& clothes, PersistenceProgressService& progress) {
  _items = &items;
  _helmets = &helmets;
  _clothes = &clothes;
  _progress = &progress;
}

void ShopWindow::Initialize() {
  for (int kind = 0; kind < KindCount; ++kind)
    kinds[kind].button->Clicked.Add(this, [this, kind] { Open(Kind(kind)); });
  // Adding KindCount before taking 1 away keeps the remainder from going negative: from Helmets,
  // (0 + 4 - 1) % 4 is 3, which is Boots. In the other direction Boots leads to (3 + 1) % 4 = 0,
  // Helmets.
  previous->Clicked.Add(this, [this] { Open(Kind((_kind + KindCount - 1) % KindCount)); });
  next->Clicked.Add(this, [this] { Open(Kind((_kind + 1) % KindCount)); });
  _items->SelectedHelmetChanged.Add(this, &ShopWindow::Show);
  _items->SelectedClothChanged.Add(this, &ShopWindow::Show);
  figure->Init();
  // Dresses the figure in all four worn items, because Open selects an item of one kind only.
  for (const Kind kind : {Helmets, Tops, Legs, Boots}) TryOn(Worn(kind));
  Open(Helmets);
}
// --- the items

std::vector<Item> ShopWindow::ItemsOf(Kind kind) const {
  std::vector<Item> items;
  for (const Item& item : _items->AllItems()) {
    const auto* cloth = std::get_if<ClothTypeID>(&item);
    // Tops is 1, so kind - Tops gives 0, 1 and 2 for tops, legs and boots. The values of
    // ClothCategory must keep this order.
    const bool isOfKind =
        cloth ? static_cast<int>(_clothes->GetCloth(*cloth).ClothCategory) == kind - Tops
              : kind == Helmets && std::holds_alternative<HelmetTypeId>(item);
    if (isOfKind) items.push_back(item);
  }
  return items;
}

Item ShopWindow::Worn(Kind kind) const {
  const PlayerData& player = _progress->Player();
  const ClotheSet& set = player.Cloth.SelectedClotheSet;
  if (kind == Helmets) return player.Helmets.Selected;
  return kind == Tops ? set.Top : kind == Legs ? set.Legs : set.Boots;
}

// --- the player's actions

void ShopWindow::Open(Kind kind) {
  // Shows the worn item again if the player has only tried on another one.
  if (_viewed != Worn(_kind)) _items->SelectItem(Worn(_kind));
  // Changes only now, because the check above needs the category that is being left.
  _kind = kind;
  // Relies on the order of Kind, in which Legs and Boots come last.
  cameraMotion.SetBool("Whole", kind >= Legs);
  // Empties _cards before the old cards are destroyed, so the list does not hold on to them.
  for (const auto& card : std::exchange(_cards, {})) card->object.Destroy();
  for (const Item& item : ItemsOf(kind)) {
    const auto& card =
        world.Create("Card", drawCard, &cards->Content().object).Get<ShopItemButton>();
    card->Init(item, _items->GoodsOf(item));
    card->Clicked.Add(this, &ShopWindow::Tap);
    _cards.push_back(card);
  }
  cards->ScrollTo(0);
  // Comes after the cards are made, since Redraw has to find them to mark the worn item and scroll
  // to it.
  _items->SelectItem(Worn(kind));
}

void ShopWindow::Tap(Item item) {
  _items->ItemShowedToUser(item);
  // Equips before SelectItem, because Show compares the item with Worn to decide whether the rider
  // in the lobby changes too. An item that is not owned skips this and is only tried on.
  if (_items->IsBought(item) && item != Worn(_kind)) {
    if (const auto* helmet = std::get_if<HelmetTypeId>(&item))
      _helmets->EquipHelmet(*helmet);
    else
      _clothes->EquipCloth(std::get<ClothTypeID>(item));
  }
  _items->SelectItem(item);
}

void ShopWindow::TryOn(const Item& item) {
  if (const auto* helmet = std::get_if<HelmetTypeId>(&item))
    figure->UpdateHelmet(*helmet).Forget();
  else
    figure->UpdateClothItem(std::get<ClothTypeID>(item)).Forget();
}

/// Shows an item on the figure. Called when an item is selected in the shop.
void ShopWindow::Show(const Item& item) {
  _viewed = item;
  TryOn(item);
  if (item == Worn(_kind)) {  // the player wears this item, so the rider in the lobby shows it, too
    if (const auto* helmet = std::get_if<HelmetTypeId>(&item))
      _helmets->Select(*helmet);
    else
      _clothes->Select(std::get<ClothTypeID>(item));
  }
  Redraw();
}

void ShopWindow::Redraw() {
  for (const auto& card : _cards) {
    const Item& item = card->GetItem();
    card->UpdateButton({.isLocked = !_items->IsUnlocked(item),
                        .isBought = _items->IsBought(item),
                        .isSelected = item == _viewed,
                        .isEquipped = item == Worn(_kind),
                        .isNew = _items->IsItemNeedsToLook(item)});
    if (item == _viewed) cards->Reveal(*card->Get<engine::Rectangle>(), false);
  }
  for (int kind = 0; kind < KindCount; ++kind) {
    // The badge speaks for a whole category, and cards exist only for the open one, so the items
    // of each category are gathered again here.
    const auto items = ItemsOf(Kind(kind));
    kinds[kind].whenOpen->SetActive(kind == _kind);
    kinds[kind].icon->color = kind == _kind ? openColor : closedColor;
    kinds[kind].newBadge->SetActive(std::ranges::any_of(
        items, [this](const Item& item) { return _items->IsItemNeedsToLook(item); }));
  }
}

}  // namespace game

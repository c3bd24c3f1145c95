/*
 * Keeps the row of buttons in step with MenuPages: the Opened event, and one direct call at the
 * start, decide whether the row is visible and which button is lit.
 */
#include "classic/menu/main_menu_buttons.h"

#include "classic/menu/garage_page.h"

namespace classic {

using engine::Color;

void MainMenuButtons::OnStart() {
  // Copied from the first button before Highlight changes it, so `ways` must not be empty.
  _normalFace = ways.front().button->face->face;
  _normalEdge = ways.front().button->face->light;
  const auto pages = GetInParents<MenuPages>();
  pages->Opened.Add(this, &MainMenuButtons::Opened);
  Opened(pages->Current());
}

void MainMenuButtons::Opened(MenuPage page) {
  const bool isShown = page != MenuPage::Tourney && page != MenuPage::EndlessBoard;
  // Read before SetActive, so the animation plays only when the row comes back.
  const bool comes = isShown && !all->object.IsActiveItself();
  all->object.SetActive(isShown);
  if (comes) animator.Play("Show");
  if (!isShown) return;
  badge->Refresh();
  Highlight(page);
}

void MainMenuButtons::Highlight(MenuPage page) {
  for (const Way& way : ways) {
    engine::Slab& face = *way.button->face;
    const bool isOpen = way.page == page;
    face.face = isOpen ? _openFace : _normalFace;
    face.light =
        isOpen ? engine::Brush::Light{game::White, game::Rival, Color::Hex(0xBDB9AE)} : _normalEdge;
  }
}

}  // namespace classic

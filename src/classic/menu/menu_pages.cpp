/*
 * Switches between the pages of the menu. Open hides the other pages, creates the asked page or
 * shows it again, and raises Opened last, when the page is ready for its listeners. PageButton
 * calls it after a tap.
 */
#include "classic/menu/menu_pages.h"

#include <algorithm>

#include "classic/journal/analytics_events.h"
#include "classic/widgets/menu_notice.h"
#include "engine/animation/animator.h"
#include "engine/device/network.h"
#include "sound/ui_sound.h"

namespace classic {

// The pointer leads into `_pages`, so a later Hang can make it invalid.
MenuPages::Page* MenuPages::Find(MenuPage page) {
  const auto found = std::ranges::find(_pages, page, &Page::name);
  return found == _pages.end() ? nullptr : &*found;
}

bool MenuPages::Has(MenuPage page) const {
  return std::ranges::find(_pages, page, &Page::name) != _pages.end();
}

void MenuPages::Open(MenuPage name) {
  Page* page = Find(name);
  if (!page) return;
  HideNotice(*this);  // the notice belongs to the page that closes
  for (const Page& other : _pages)
    if (other.drawn && &other != page) other.drawn->object.SetActive(false);
  if (page->drawn) {
    page->drawn->object.SetActive(true);
  } else {
    world.Create(
        std::string(engine::NameOf(name)),
        [&](engine::SceneObject& object) {
          auto& root = engine::Screen(object);
          page->drawn = root;
          page->draw(root);
        },
        &frame->object);
  }
  if (const auto motion = page->drawn->Get<engine::Animator>()) motion->Play("Open");
  // Set before Opened is raised, so that listeners who ask Current() get the new page.
  _current = _wayBack->page = name;
  Opened(name);
}

void PageButton::Act() {
  const auto pages = GetInParents<MenuPages>();
  // Must come before Open, while Current() still names the page that the player leaves.
  if (page == MenuPage::Tourney)
    journal::Send(
        journal::TourneyClickEvent(engine::NameOf(pages->Current()), _network->IsReachable()));
  _sound->Swipe();
  pages->Open(page);
}

}  // namespace classic

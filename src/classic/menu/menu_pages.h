// The pages of the menu. One of them is open at a time. A page is drawn when it first opens. Each
// time it opens, it updates its content (`OnEnabled`) and plays the animation "Open", if it has
// one.
//
//   pages.Hang(MenuPage::Garage, DrawGaragePage);     // scenes/menu.cpp lists them all
//   pages.Open(MenuPage::Garage);
//   button.object.Add<PageButton>().page = MenuPage::Garage;
#pragma once

#include "engine/async/event.h"
#include "engine/enum_names.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/button_actions.h"

namespace engine {
class Network;
}
namespace game::legacy {
class UISound;
}

namespace classic {

NAMED_ENUM(MenuPage, Main, Map, Garage, Shop, Missions, Cyber, Tourney, EndlessBoard);

/// Remembers which page the menu opens after a run. Usually this is the page from which the run was
/// started. Exists as long as the program.
struct MenuReturn {
  MenuPage page = MenuPage::Main;
};

class MenuPages : public engine::Component {
 public:
  using Draw = void (*)(engine::Rectangle& page);

  // Contains all pages. Set by the template.
  engine::Ref<engine::Rectangle> frame;

  void Constructor(MenuReturn& wayBack) { _wayBack = &wayBack; }

  void Hang(MenuPage page, Draw draw) { _pages.push_back({page, draw, nullptr}); }
  bool Has(MenuPage page) const;
  /// Opens a page. Does nothing if the menu has no such page.
  void Open(MenuPage page);
  MenuPage Current() const { return _current; }

  engine::Event<MenuPage> Opened;

 protected:
  void OnStart() override { Open(_wayBack->page); }

 private:
  struct Page {
    MenuPage name;
    Draw draw;
    engine::Ref<engine::Rectangle> drawn;
  };
  Page* Find(MenuPage page);

  MenuReturn* _wayBack = nullptr;
  std::vector<Page> _pages;
  MenuPage _current = MenuPage::Main;
};

/// A button action that opens a page.
class PageButton final : public game::ButtonAction {
 public:
  MenuPage page = MenuPage::Main;

  void Constructor(const engine::Network& network, game::legacy::UISound& sound) {
    _network = &network;
    _sound = &sound;
  }
  void Act() override;

 private:
  const engine::Network* _network = nullptr;
  game::legacy::UISound* _sound = nullptr;
};

}  // namespace classic

// The pages of the menu. They hang side by side in one frame, and one of them is open. A page is
// drawn when it is first opened; switched on, it fills itself with what holds now (`OnEnabled`),
// and plays the state "Open" of its animator, if it has one.
//
//   pages.Hang(MenuPage::Garage, DrawGaragePage);     // scenes/menu.cpp lists them all
//   pages.Open(MenuPage::Garage);
//   button.object.Add<PageButton>().page = MenuPage::Garage;
#pragma once
#include <vector>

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

/// Where the menu opens after a run: on the page from which it was begun. Lasts as long as the
/// program.
struct MenuReturn {
  MenuPage page = MenuPage::Main;
};

class MenuPages : public engine::Component {
 public:
  using Draw = void (*)(engine::Rectangle& page);

  // Set by the template: they hang in here.
  engine::Ref<engine::Rectangle> frame;

  void Constructor(MenuReturn& wayBack) { _wayBack = &wayBack; }

  void Hang(MenuPage page, Draw draw) { _pages.push_back({page, draw, nullptr}); }
  bool Has(MenuPage page) const;
  /// One that does not hang here changes nothing.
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

/// Leads to a page.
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

// The buttons for garage, shop and map at the lower edge of the menu. The button of the open page
// is lit. On the leaderboards, a back button replaces them.
#pragma once

#include "classic/menu/menu_pages.h"
#include "ui/kit/kit.h"

namespace classic {

class GarageBadge;

class MainMenuButtons final : public engine::Component {
 public:
  struct Way {
    MenuPage page;
    engine::Ref<game::LabelButton> button;
  };

  // --- set by the template
  engine::Ref<engine::Rectangle> all;
  std::vector<Way> ways;
  engine::Ref<GarageBadge> badge;
  engine::Animation<"Show"> animator;

 protected:
  void OnStart() override;

 private:
  void Opened(MenuPage page);
  void Highlight(MenuPage page);

  std::vector<engine::Color> _normalFace;
  const std::vector<engine::Color> _openFace{engine::Color::Hex(0x2A2560),
                                             engine::Color::Hex(0x3A3280)};
  engine::Brush::Light _normalEdge;
};

}  // namespace classic

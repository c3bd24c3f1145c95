// Garage, shop and map at the foot of the menu's pages. The one that is open shines. The boards
// have their own way out, and none of these.
#pragma once
#include <vector>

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
  engine::Brush::Light _normalEdge;
};

}  // namespace classic

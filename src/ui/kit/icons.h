// The icons of the interface. tools/sprites.cpp draws them. White icons can be shown in any colour.
#pragma once
#include "engine/ui/sprite.h"

namespace game {

struct Icon {
  using Sprite = engine::Sprite;
  // Icons with a dark outline, which makes them readable over the moving scene.
  static constexpr Sprite Coin{"coin"}, GoldCup{"goldcup"};  // coloured icons
  static constexpr Sprite Skull{"skull"}, Shield{"shield"}, Flame{"flame"}, Flag{"flag"};
  static constexpr Sprite Below{"below"}, Above{"above"}, Mark{"mark"};  // arrows
  static constexpr Sprite Hand{"hand"}, Needle{"needle"};
  // Icons without an outline, for panels and buttons.
  static constexpr Sprite Film{"film"};  // used on every button that plays a video
  static constexpr Sprite Gauge{"gauge"}, Bolt{"bolt"}, Cup{"cup"}, Star{"star"}, Badge{"badge"};
  static constexpr Sprite Garage{"garage"}, House{"house"}, List{"list"}, Gear{"gear"};
  static constexpr Sprite Play{"play"}, Pause{"pause"}, Restart{"restart"};
  static constexpr Sprite Speaker{"speaker"}, Shake{"shake"}, Offline{"offline"};
  static constexpr Sprite Left{"left"}, Right{"right"}, Check{"check"}, Cross{"cross"},
      Plus{"plus"};
  static constexpr Sprite Pencil{"pencil"}, Lock{"lock"}, Cards{"cards"}, Clock{"clock"};
  static constexpr Sprite Gift{"gift"}, Crown{"crown"}, People{"people"}, Helmet{"helmet"};
  static constexpr Sprite Wrench{"wrench"}, Warning{"warning"};
  static constexpr Sprite Jacket{"jacket"}, Trousers{"trousers"}, Boots{"boots"};
  static constexpr Sprite Gem{"gem"}, Ticket{"ticket"};  // coloured icons
  static constexpr Sprite Skip{"skip"}, Map{"map"}, Gate{"gate"}, Cart{"cart"}, Versus{"versus"};
  static constexpr Sprite Rising{"up2"}, Falling{"down2"}, Trophy{"trophy"}, Laurel{"laurel"};
  static constexpr Sprite Police{"police"}, Siren{"siren"}, Safe{"safe"}, Chip{"chip"};
  static constexpr Sprite Endless{"endless"}, Knock{"knock"}, Patient{"patient"};
  static constexpr Sprite Tire{"tire"}, Armor{"armor"}, Drift{"drift"}, Dice{"dice"};
};

}  // namespace game

// Shows a message in the window instead of the game.
//
//   Message message(window, input, "ALREADY OPEN", "Close the other window to play here.");
//   while (message.Show() && IsStillOpen()) {}
#pragma once
#include "engine/scene/world.h"
#include "engine/sdk/texts.h"
#include "engine/ui/interface_painter.h"

namespace engine {
class Input;
class Window;
}  // namespace engine

namespace app {

class Message {
 public:
  Message(engine::Window& window, engine::Input& input, const char* title, const char* text);
  /// Shows the message for a moment. Returns false if the player has closed the window.
  bool Show();

 private:
  engine::Window& _window;
  engine::Input& _input;
  const engine::Texts _texts;
  engine::World _world;
  engine::InterfacePainter _painter;
};

}  // namespace app

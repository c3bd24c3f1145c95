/*
 * Shows a message in a small world of its own, so it works before the game exists and after its
 * loop has ended. The caller repeats Show() until it returns false, which happens when the window
 * is to be closed.
 */
#include "app/message.h"

#include <chrono>
#include <thread>

#include "engine/content/resources.h"
#include "engine/device/facts.h"
#include "engine/device/window.h"
#include "engine/ui/interface.h"
#include "templates/loading_curtain.h"

namespace app {

Message::Message(engine::Window& window, engine::Input& input, const char* title, const char* text)
    : _window(window),
      _input(input),
      _texts(engine::Resources::FindFolder() / "texts", engine::DeviceFacts::Read().language) {
  _world.System<engine::Interface>().SetLanguage(_texts);
  _world.Create("Message",
                [&](engine::SceneObject& object) { templates::Message(object, title, text); });
}

bool Message::Show() {
  _window.ReadEvents(_input);
  auto& interface = _world.System<engine::Interface>();
  interface.screenHeight = _window.VirtualSize().y;
  // Moves the world on without drawing it, as the message consists of interface only.
  _world.Frame(false);
  _painter.Draw(interface.Paint(_window.Area().width), _window.Area());
  _window.Swap();
  // Limits the message to about 20 pictures a second.
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  return !_window.WantsToClose();
}

}  // namespace app

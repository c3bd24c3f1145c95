// Runs the game in frames of 1/60 s, whatever the screen does. If drawing is too slow, some frames
// are not drawn, but none is skipped.
//
// With a window or offscreen the game runs at normal speed. Headless it runs as fast as it can.
#pragma once
#include <memory>

#include "app/options.h"

namespace engine {
class Graphics;
struct DrawStatistics;
class Input;
class Interface;
class InterfacePainter;
class Window;
class World;
}  // namespace engine

namespace game {
class QualityController;
}
namespace app {

class Pilot;
class RunReport;

class GameLoop {
 public:
  GameLoop(const Options& options, engine::Window& window, engine::Input& input,
           engine::World& world, RunReport& report);
  ~GameLoop();

  /// Draws the scene. Gets the size of the window from here.
  engine::Graphics* graphics = nullptr;
  /// Adapts the picture quality to the machine. None if an option sets the quality.
  game::QualityController* quality = nullptr;
  /// Plays in place of a player, if set.
  Pilot* pilot = nullptr;

  /// Runs until the player closes the game or the requested time is over.
  void Run();

 private:
  int FramesDue();
  void Frame(bool isDrawn);
  void DrawInterface(engine::Interface& interface);
  bool IsShotDue() const;
  void NotePicture(const engine::DrawStatistics& drawn);
  void SaveShots();
  bool IsOver() const;

  const Options& _options;
  engine::Window& _window;
  engine::Input& _input;
  engine::World& _world;
  RunReport& _report;
  std::unique_ptr<engine::InterfacePainter> _painter;  // created with the first frame that is drawn
  double _last;     // s on the clock, at the last call of FramesDue
  double _due = 0;  // s that the game is behind the clock
  size_t _shotsSaved = 0;
  bool _hadFocus = true;
};

}  // namespace app

// Carries the game from frame to frame: 1/60 s each, whatever the screen does. Where drawing is too
// slow, pictures are left out, never frames.
//
// On a screen and offscreen the game runs at its own speed, as a player sees it. Headless it runs
// as fast as it can.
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

  /// Who draws the scene, told how large the window is.
  engine::Graphics* graphics = nullptr;
  /// Who keeps the picture as rich as the machine can draw it. None: it was asked for as it is.
  game::QualityController* quality = nullptr;
  /// Who plays, if no player does.
  Pilot* pilot = nullptr;

  /// Until the player leaves or the time asked for is over.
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
  std::unique_ptr<engine::InterfacePainter> _painter;  // none until something is drawn
  double _last;     // s on the clock, when the last frames were counted
  double _due = 0;  // s that the game is behind the clock
  size_t _shotsSaved = 0;
  bool _hadFocus = true;
};

}  // namespace app

// Carries the game from frame to frame: 1/60 s each, whatever the screen does. Where drawing is too
// slow, pictures are left out, never frames.
//
// On a screen and offscreen the game runs at its own speed, as a player sees it. Headless it runs
// as fast as it can.
#pragma once
#include "app/options.h"

namespace engine {
class Input;
class Window;
class World;
}  // namespace engine

namespace app {

class RunReport;

class GameLoop {
 public:
  GameLoop(const Options& options, engine::Window& window, engine::Input& input,
           engine::World& world, RunReport& report);

  /// Until the player leaves or the time asked for is over.
  void Run();

 private:
  int FramesDue();
  void Frame(bool isDrawn);
  bool IsShotDue() const;
  void SaveShots();
  bool IsOver() const;

  const Options& _options;
  engine::Window& _window;
  engine::Input& _input;
  engine::World& _world;
  RunReport& _report;
  double _last;     // s on the clock, when the last frames were counted
  double _due = 0;  // s that the game is behind the clock
  size_t _shotsSaved = 0;
  bool _hadFocus = true;
};

}  // namespace app

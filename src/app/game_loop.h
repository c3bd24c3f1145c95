// Calculates a frame for each picture that the screen shows, and draws it. If drawing is too slow,
// some frames are not drawn. Without a screen, there are 60 frames a second.
//
// If frames are drawn, in a window or offscreen, the game runs at normal speed. If nothing is
// drawn, it runs as fast as possible.
#pragma once
#include <memory>

#include "app/frame_clock.h"
#include "app/options.h"

namespace engine {
class Graphics;
struct DrawStatistics;
class Input;
class Interface;
class InterfacePainter;
class SaveFolder;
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

  /// Draws the scene. Set it before you call Run().
  engine::Graphics* graphics = nullptr;
  /// Adapts the graphics quality to the speed of the computer. Not set if a command line option
  /// sets the quality.
  game::QualityController* quality = nullptr;
  /// Optional: the folder of the saved games. If anything else replaces the files in it, the game
  /// ends.
  const engine::SaveFolder* saves = nullptr;
  /// Optional. Plays the game instead of a player.
  Pilot* pilot = nullptr;

  /// Runs until the player closes the game, or until the time from the command line is over.
  void Run();

 private:
  void WaitForFocus();
  void DrawStill();
  int FramesDue();
  /// Calculates one frame. `framesLeft` is the number of frames until the next picture, including
  /// this one.
  void Frame(int framesLeft, bool isDrawn);
  void FitWindow();
  void DrawInterface();
  bool IsShotDue() const;
  void NotePicture(const engine::DrawStatistics& drawn);
  void SaveShots();
  bool IsOver() const;

  const Options& _options;
  engine::Window& _window;
  engine::Input& _input;
  engine::World& _world;
  RunReport& _report;
  std::unique_ptr<engine::InterfacePainter> _painter;  // created for the first frame that is drawn
  FrameClock _clock;
  size_t _shotsSaved = 0;
  bool _hadFocus = true;
};

}  // namespace app

// Calculates 60 frames a second, however many the screen can show. If drawing is too slow, some of
// these frames are not drawn.
//
// If frames are drawn, in a window or offscreen, the game runs at normal speed. If nothing is
// drawn, it runs as fast as possible.
#pragma once
#include <memory>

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

/// Decides how many frames the game has to calculate for the next picture.
class FrameClock {
 public:
  explicit FrameClock(double now) : _last(now) {}
  /// Returns how many frames the game must calculate now. `now` is the time in seconds.
  int FramesDue(double now);

 private:
  double _last;               // time when FramesDue was last called, s
  double _secondsBehind = 0;  // time that the game is behind the clock, s
};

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
  /// Calculates one frame. `framesLeft` is the number of frames until the next picture, including
  /// this one.
  void Frame(int framesLeft, bool isDrawn);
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
  std::unique_ptr<engine::InterfacePainter> _painter;  // created for the first frame that is drawn
  FrameClock _clock;
  size_t _shotsSaved = 0;
  bool _hadFocus = true;
};

}  // namespace app

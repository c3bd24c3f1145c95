/*
 * Runs the main loop: each pass waits while the window lacks the focus, asks the frame clock how
 * many frames are due, and calculates them one after another. Usually just the last frame of such
 * a batch is drawn, but a due screenshot forces a picture earlier. Within a frame, events come
 * first, then input, interface, world, sound and report, and the swap comes last.
 */
#include "app/game_loop.h"

#include <chrono>
#include <thread>

#include "app/pilot.h"
#include "app/report.h"
#include "camera/quality_controller.h"
#include "engine/audio/audio.h"
#include "engine/device/input.h"
#include "engine/device/save_folder.h"
#include "engine/device/window.h"
#include "engine/render/graphics.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include "engine/ui/interface.h"
#include "engine/ui/interface_painter.h"

namespace app {
namespace {

// A steady clock never jumps back when the system time is changed, so frame timing can rely on it.
double ClockSeconds() {
  const auto now = std::chrono::steady_clock::now().time_since_epoch();
  return std::chrono::duration<double>(now).count();
}

}  // namespace

GameLoop::GameLoop(const Options& options, engine::Window& window, engine::Input& input,
                   engine::World& world, RunReport& report)
    : _options(options),
      _window(window),
      _input(input),
      _world(world),
      _report(report),
      _clock(ClockSeconds()) {}

GameLoop::~GameLoop() = default;

void GameLoop::Run() {
  while (!IsOver()) {
    // With a pilot the game goes on without the focus, since nobody has to return to the window.
    if (!_window.HasFocus() && !pilot) WaitForFocus();
    int frames = FramesDue();
    if (frames == 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // With three frames due, Frame() gets 3, 2 and 1, and only the last is drawn if no shot is
    // due. IsOver() is asked again before each one, so closing the window cuts the batch short.
    for (; frames > 0 && !IsOver(); --frames)
      Frame(frames, _window.CanDraw() && (frames == 1 || IsShotDue()));
  }
  _world.TellQuit();
}

/// Stops the game and its sound while another window has the focus.
void GameLoop::WaitForFocus() {
  // Sound that was already paused must stay paused when the focus returns.
  const bool wasSilent = engine::audio::IsPaused();
  engine::audio::SetPaused(true);
  while (!_window.HasFocus() && !_window.WantsToClose()) {
    engine::audio::Update();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    _window.ReadEvents(_input);
    if (_window.IsBlank()) DrawStill();
  }
  engine::audio::SetPaused(wasSilent);
  // A clock that starts now keeps the time spent waiting from counting as frames to catch up.
  _clock = FrameClock(ClockSeconds());
  _world.System<engine::Interface>().PauseRide();
}

/// Draws the game without moving it on.
void GameLoop::DrawStill() {
  FitWindow();
  _world.Draw();
  DrawInterface();
  _window.Swap();
}

/// Adapts the picture to the size of the window.
void GameLoop::FitWindow() {
  // The interface also takes input when nothing is drawn, so its height is set before the early
  // return.
  _world.System<engine::Interface>().screenHeight = _window.VirtualSize().y;
  if (!graphics || !_window.CanDraw()) return;
  const engine::PixelArea area = _window.Area();
  graphics->SetTarget({.width = area.width, .height = area.height, .x = area.x, .y = area.y});
}

/// Returns how many frames the game must calculate now. Follows the window to another screen.
int GameLoop::FramesDue() {
  if (!_window.CanDraw()) return 1;
  const int screenRate = _window.ScreenRate();
  if (quality) quality->screenRate = screenRate;
  _clock.Follow(screenRate);
  _window.HoldFrames(_clock.PicturesForEach());
  engine::Time::SetFrameRate(_clock.FrameRate());
  return _clock.FramesDue(ClockSeconds());
}

void GameLoop::Frame(int framesLeft, bool isDrawn) {
  _report.BeginFrame();
  _window.ReadEvents(_input, framesLeft);
  if (_window.HasFocus() != _hadFocus) {
    _hadFocus = _window.HasFocus();
    _world.TellPause(!_hadFocus);
    if (quality) quality->SetWatched(_hadFocus);
  }
  if (pilot) pilot->Act();
  _input.NextFrame();
  if (_input.IsUsed()) _clock.NoteUse();
  FitWindow();
  _world.System<engine::Interface>().TakeInput(_input);
  // Draws only the interface in the first frame, so that the window shows something at once. The
  // loading screen covers the world anyway.
  const bool isFirst = isDrawn && !_painter && !IsShotDue();
  _world.Frame(isDrawn && !isFirst);
  if (isDrawn) DrawInterface();
  engine::audio::Update();
  _report.values.gameSeconds = engine::Time::RealNow();
  _report.EndFrame(isDrawn);
  if (!isDrawn) return;
  if (graphics) NotePicture(graphics->Statistics());
  SaveShots();
  _window.Swap();
}

/// Draws the interface over the scene.
void GameLoop::DrawInterface() {
  // Frame() knows the first drawn frame by this empty pointer, so creating the painter earlier
  // would make that frame draw the world too.
  if (!_painter) _painter = std::make_unique<engine::InterfacePainter>();
  _painter->waitsForPhotos = IsShotDue();
  const engine::PixelArea area = _window.Area();
  _painter->Draw(_world.System<engine::Interface>().Paint(area.width), area);
}

void GameLoop::NotePicture(const engine::DrawStatistics& drawn) {
  Report& report = _report.values;
  report.mostTriangles = std::max(report.mostTriangles, drawn.triangles);
  report.mostTrianglesInAllPasses = std::max(report.mostTrianglesInAllPasses, drawn.allTriangles);
  report.mostDrawCalls = std::max(report.mostDrawCalls, drawn.calls);
}

bool GameLoop::IsShotDue() const {
  return _shotsSaved < _options.shots.size() &&
         _options.shots[_shotsSaved].second <= engine::Time::RealNow() + engine::Time::RealDelta();
}

// Stops at the first shot that lies in the future, so the list must be sorted by time. Shots whose
// time has passed together are saved from the same picture.
void GameLoop::SaveShots() {
  for (; _shotsSaved < _options.shots.size(); ++_shotsSaved) {
    const Shot& shot = _options.shots[_shotsSaved];
    if (shot.second > engine::Time::RealNow()) return;
    _window.ReadPicture().SavePng(shot.file);
  }
}

// The small tolerance absorbs rounding in the game time: a run of 2 seconds ends from 1.999999 on,
// not one frame later.
bool GameLoop::IsOver() const {
  return _window.WantsToClose() ||
         (saves && saves->GetState() == engine::SaveFolder::State::IsOutdated) ||
         (_options.seconds && engine::Time::RealNow() >= *_options.seconds - 1e-6);
}

}  // namespace app

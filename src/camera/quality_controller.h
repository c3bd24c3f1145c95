// Adjusts the graphics quality to the speed of the machine. If frames are slow for some seconds, it
// takes the next cheaper row of a table. If they are fast, it takes the next richer one. The player
// can also choose the best or the fastest graphics.
//
// A new row can delay a frame. So it waits until the player is not riding, unless the game is very
// slow.
#pragma once
#include <array>
#include <chrono>
#include <deque>
#include <optional>

#include "engine/async/event.h"
#include "engine/container/container.h"
#include "engine/render/quality.h"
#include "engine/scene/world.h"

namespace engine {
class Graphics;
class Haptics;
class SettingsStore;
struct DeviceFacts;
}  // namespace engine
namespace game::legacy {
struct FirebaseParameters;
}

namespace game {

class GameService;
class Race;

/// One row of the table of graphics settings.
struct GameSettingsGroup {
  bool Shadow;           // real shadows; if false, soft dark spots
  bool PostProcess;      // blur at speed, and a wide glow of lights
  int Resolution;        // 1: that of the screen; 2 and 3: lower
  int ViewDistance;      // 0: full detail far away; 1: only near the camera
  int MaxPixelCount;     // smooth edges; 0, 1 and 2 mean 1, 2 and 4 samples a pixel
  bool VibrationOff;     // no vibration of controllers and phones
  float LODCoeffitient;  // factor for the distance at which simple models begin
};

/// Measures frames per second over the last five seconds.
class FPSCounter {
 public:
  static constexpr double CollectDelay = 0.1, CollectTime = 5;  // s
  static constexpr size_t MaxValueCount = 50;

  /// Call this for each frame. `now` is in seconds.
  void Tick(double now);
  void Capture(float fps);
  /// Average without the slowest frame, because a single delay means little. None until there are
  /// enough frames.
  std::optional<float> Average() const;
  void Clear() { _values.clear(); }

 private:
  std::deque<float> _values;
  std::optional<double> _start, _lastPicture;
  double _lastSample = 0;
};

class QualityController final : public engine::FrameSystem, public engine::IDisposable {
 public:
  enum class Quality { SD, Auto, HD };

  static constexpr float LowFps = 45, GoodFps = 57, SlideShow = 22;
  /// The table, from the richest row to the cheapest.
  static constexpr std::array<GameSettingsGroup, 6> Settings{{
      {true, true, 1, 0, 2, false, 1.2f},
      {true, true, 1, 0, 1, false, 1.2f},
      {true, false, 1, 0, 0, false, 1.1f},
      {false, false, 1, 1, 0, false, 1},
      {false, false, 2, 1, 0, false, 1},
      {false, false, 3, 1, 0, true, 1},
  }};
  static constexpr int LastRow = static_cast<int>(Settings.size()) - 1;
  static constexpr int LastFineRow = 3;  // last row with the screen's full resolution
  /// Converts a row to settings of the renderer.
  static engine::Quality QualityOf(const GameSettingsGroup& row);

  QualityController(engine::World& world, engine::Graphics& graphics,
                    engine::SettingsStore& settings, engine::Haptics& haptics,
                    const engine::DeviceFacts& device, const Race& race, const GameService& game,
                    const legacy::FirebaseParameters& parameters);

  /// Starts measuring. Call it when the window exists. `isDrawnByProcessor`: there is no graphics
  /// chip, so the first start uses the cheapest row.
  void Start(bool isDrawnByProcessor);

  // --- the player's choice, which is saved
  Quality QualityLevel() const;
  void SetQualityLevel(Quality level);
  engine::Event<> QualityLevelChanged;

  /// Frames per second over the last seconds. None right after a change of quality.
  std::optional<float> FramesPerSecond() const { return _fps.Average(); }
  /// Index of the current row.
  int CurrentSettings() const { return _row; }
  /// Index of the row to use at this frame rate.
  int GetNewSettingsKey(float fps);
  /// Limits a row to what the player's choice allows.
  int ClampQualityLevel(int row) const;

  /// Stops measuring while the window is hidden, because frames are slow then.
  void SetWatched(bool isWatched);

  /// Handles a new frame. `now` is in seconds.
  void FrameDrawn(double now);
  void Draw() override;
  void Dispose() override;

 private:
  bool MayUpgrade() const;
  void SetSettingsGroup(int row);
  void CheckQuality();
  /// True while the player steers the bike.
  bool IsRiding() const;

  engine::World* _world;
  engine::Graphics& _graphics;
  engine::SettingsStore& _settings;
  engine::Haptics& _haptics;
  const engine::DeviceFacts& _device;
  const Race& _race;
  const GameService& _game;
  const legacy::FirebaseParameters& _parameters;

  FPSCounter _fps;
  int _row = -1;             // set by Start
  bool _isWatched = true;
  bool _isUpgraded = false;  // a richer row was tried since the program started
  bool _isDrawnByProcessor = false;
  std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};

}  // namespace game

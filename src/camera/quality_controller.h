// Adapts the graphics quality to the speed of the device. If frames are slow for some seconds, the
// next cheaper row of a table is used. If frames are fast, the next better row is used. The player
// can also choose the best or the fastest graphics.
//
// Changing the row can delay a frame. So the change waits until the player is not riding, unless
// the game is very slow.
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
  bool Shadow;           // true for real shadows, false for soft dark spots
  bool PostProcess;      // blurs the edges at high speed and adds a wide glow to lights
  int Resolution;        // 1 is the screen's resolution; 2 and 3 are lower
  int ViewDistance;      // 0 shows full detail far away, 1 only near the camera
  int MaxPixelCount;     // smooth edges: 0, 1 and 2 mean 1, 2 and 4 samples for each pixel
  bool VibrationOff;     // if true, controllers and phones do not vibrate
  float LODCoeffitient;  // factor of the distance at which simple models are used
};

/// Measures frames per second over the last five seconds.
class FPSCounter {
 public:
  static constexpr double CollectDelay = 0.1, CollectTime = 5;  // s
  static constexpr size_t MaxValueCount = 50;

  /// Call this for each frame. `now` is in seconds.
  void Tick(double now);
  void Capture(float fps);
  /// Returns the average without the slowest frame, because a single delay means little. Returns
  /// none until enough frames are measured.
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
  /// The table of settings, from the best quality to the cheapest.
  static constexpr std::array<GameSettingsGroup, 6> Settings{{
      {true, true, 1, 0, 2, false, 1.2f},
      {true, true, 1, 0, 1, false, 1.2f},
      {true, false, 1, 0, 0, false, 1.1f},
      {false, false, 1, 1, 0, false, 1},
      {false, false, 2, 1, 0, false, 1},
      {false, false, 3, 1, 0, true, 1},
  }};
  static constexpr int LastRow = static_cast<int>(Settings.size()) - 1;
  static constexpr int LastFineRow = 3;  // last row that uses the screen's full resolution
  /// Converts a row of the table to settings of the renderer.
  static engine::Quality QualityOf(const GameSettingsGroup& row);

  QualityController(engine::World& world, engine::Graphics& graphics,
                    engine::SettingsStore& settings, engine::Haptics& haptics,
                    const engine::DeviceFacts& device, const Race& race, const GameService& game,
                    const legacy::FirebaseParameters& parameters);

  /// Starts measuring. Call this when the window exists. `isDrawnByProcessor` is true without a
  /// graphics chip. Then the first start uses the cheapest row.
  void Start(bool isDrawnByProcessor);

  // --- the player's choice, which is saved
  Quality QualityLevel() const;
  void SetQualityLevel(Quality level);
  engine::Event<> QualityLevelChanged;

  /// Returns the frames per second over the last seconds. Returns none right after a change of
  /// quality.
  std::optional<float> FramesPerSecond() const { return _fps.Average(); }
  /// Returns the index of the current row.
  int CurrentSettings() const { return _row; }
  /// Returns the index of the row that fits this frame rate.
  int GetNewSettingsKey(float fps);
  /// Limits `row` to the rows that the player's choice allows.
  int ClampQualityLevel(int row) const;

  /// Stops measuring while the window is hidden, because frames are slow during that time.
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
  int _row = -1;  // index of the current row; set by Start
  bool _isWatched = true;
  bool _isUpgraded = false;  // true if a better row was tried since the program started
  bool _isDrawnByProcessor = false;
  std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};

}  // namespace game

// Adapts the quality of the picture to the speed of the device. The settings are rows of a table.
// If frames are slow for some seconds, the next cheaper row applies. If they are fast, the next
// better one does. The player can also choose the best or the fastest graphics.
//
// A change of the row can delay a frame. So it waits until the player is not riding, unless the
// game is very slow.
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
  bool Shadow;           // shadows with the right shape; otherwise soft dark spots
  bool PostProcess;      // blurred edges at high speed, and a wide glow around lights
  int Resolution;        // 1 is the full resolution of the screen, 2 and 3 are lower
  int ViewDistance;      // 0 shows full detail even far away, 1 only near the camera
  int MaxPixelCount;     // smoothness of edges: 0 is jagged, 2 is the smoothest
  bool VibrationOff;     // stops all vibration
  float LODCoeffitient;  // factor of the distance from which simpler models are used
};

/// Measures frames per second over the last five seconds.
class FPSCounter {
 public:
  static constexpr double CollectDelay = 0.1;  // time between two samples, s
  static constexpr double CollectTime = 5;     // time over which samples are averaged, s
  static constexpr size_t MaxValueCount = 50;

  /// Call this for each frame. `now` is the time in seconds.
  void Tick(double now);
  void Capture(float fps);
  /// Returns the average without the slowest frame, because one slow frame means little. Returns
  /// none while there are too few frames.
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
  static constexpr int LastFineRow = 3;  // the last row with the full resolution of the screen
  /// Turns a row of the table into settings for the renderer.
  static engine::Quality QualityOf(const GameSettingsGroup& row);

  QualityController(engine::World& world, engine::Graphics& graphics,
                    engine::SettingsStore& settings, engine::Haptics& haptics,
                    const engine::DeviceFacts& device, const Race& race, const GameService& game,
                    const legacy::FirebaseParameters& parameters);

  /// Starts measuring. Call this when the window exists. `isDrawnByProcessor` is true on a device
  /// without a graphics chip. Such a device starts with the last row of `Settings`.
  void Start(bool isDrawnByProcessor);

  /// How many pictures a second the screen shows. The game can't draw more, so a screen below 60
  /// never makes the picture coarse.
  int screenRate = 60;

  // --- the player's choice, which is saved
  Quality QualityLevel() const;
  void SetQualityLevel(Quality level);
  engine::Event<> QualityLevelChanged;

  /// Returns the frames per second over the last seconds, or none just after the quality has
  /// changed.
  std::optional<float> FramesPerSecond() const { return _fps.Average(); }
  /// Returns the index of the row of `Settings` that is in use.
  int CurrentSettings() const { return _row; }
  /// Returns the index of the row of `Settings` that suits this frame rate.
  int GetNewSettingsKey(float fps);
  /// Limits `row` to the rows that the player's choice allows.
  int ClampQualityLevel(int row) const;

  /// Pauses measuring while the window is hidden, because frames are slow then.
  void SetWatched(bool isWatched);

  /// Call this for each frame. `now` is the time in seconds.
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
  int _row = -1;  // index of the row of `Settings` that is in use; -1 until Start
  bool _isWatched = true;
  bool _isRiding = false;
  bool _isUpgraded = false;  // true if a better row was tried, and no ride was fast with it yet
  bool _isDrawnByProcessor = false;
  std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};

}  // namespace game

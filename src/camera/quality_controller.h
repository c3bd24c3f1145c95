// Keeps the picture as rich as the machine can draw it. Where it falls behind for some seconds the
// next cheaper row of the table comes into force, where it has time to spare the next richer one.
// The player may say instead that he wants the best picture, or the quickest.
//
// A new row may hold up a picture for a moment, so it waits until nobody rides, unless the game has
// become a slide show anyway.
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

/// What a picture may cost.
struct GameSettingsGroup {
  bool Shadow;           // bikes and cars throw real ones; else soft dark spots
  bool PostProcess;      // speed blurs the road, lights spill over far
  int Resolution;        // 1 as fine as the screen, 2 and 3 coarser
  int ViewDistance;      // 0: things keep their detail into the distance, 1: near the eye
  int MaxPixelCount;     // edges are smoothed by 0: one, 1: two, 2: four points a pixel
  bool VibrationOff;     // pads and phones keep still
  float LODCoeffitient;  // times the distance from which simple models do
};

/// Pictures a second, over the last five seconds.
class FPSCounter {
 public:
  static constexpr double CollectDelay = 0.1, CollectTime = 5;  // s
  static constexpr size_t MaxValueCount = 50;

  /// A picture has been drawn at this moment, s.
  void Tick(double now);
  void Capture(float fps);
  /// The mean without the worst one: a single hitch says nothing. None before there are enough.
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
  /// From the richest to the cheapest.
  static constexpr std::array<GameSettingsGroup, 6> Settings{{
      {true, true, 1, 0, 2, false, 1.2f},
      {true, true, 1, 0, 1, false, 1.2f},
      {true, false, 1, 0, 0, false, 1.1f},
      {false, false, 1, 1, 0, false, 1},
      {false, false, 2, 1, 0, false, 1},
      {false, false, 3, 1, 0, true, 1},
  }};
  static constexpr int LastRow = static_cast<int>(Settings.size()) - 1;
  static constexpr int LastFineRow = 3;  // as fine as the screen
  /// What the renderer makes of a row.
  static engine::Quality QualityOf(const GameSettingsGroup& row);

  QualityController(engine::World& world, engine::Graphics& graphics,
                    engine::SettingsStore& settings, engine::Haptics& haptics,
                    const engine::DeviceFacts& device, const Race& race, const GameService& game,
                    const legacy::FirebaseParameters& parameters);

  /// Once there is a window. `isDrawnByProcessor`: no graphics chip; it begins with the cheapest.
  void Start(bool isDrawnByProcessor);

  // --- what the player wants; kept for the next time
  Quality QualityLevel() const;
  void SetQualityLevel(Quality level);
  engine::Event<> QualityLevelChanged;

  /// Of the last seconds. None while nothing is drawn, and right after a change.
  std::optional<float> PicturesASecond() const { return _fps.Average(); }
  /// The row in force.
  int CurrentSettings() const { return _row; }
  /// The row that follows from so many pictures a second.
  int GetNewSettingsKey(float fps);
  /// As far as the player's wish allows.
  int ClampQualityLevel(int row) const;

  /// Nobody looks at a window behind others: what it draws meanwhile says nothing.
  void SetWatched(bool isWatched);

  /// s on a clock of its own.
  void PictureDrawn(double now);
  void Draw() override;
  void Dispose() override;

 private:
  bool MayUpgrade() const;
  void SetSettingsGroup(int row);
  void CheckQuality();
  /// Somebody steers just now.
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
  int _row = -1;             // none yet
  bool _isWatched = true;
  bool _isUpgraded = false;  // since the start of the program
  bool _isDrawnByProcessor = false;
  std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};

}  // namespace game

#include "camera/quality_controller.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "data/firebase_parameters.h"
#include "engine/device/facts.h"
#include "engine/device/haptics.h"
#include "engine/device/settings_store.h"
#include "engine/render/graphics.h"
#include "race/game_service.h"
#include "race/race.h"

namespace game {

namespace {

constexpr const char* LevelKey = "QualityLevel";
constexpr const char* RowKey = "GameSettingsGroup";
constexpr const char* UpgradeKey = "EnableUpgrade";

}  // namespace

// --- measuring

void FPSCounter::Tick(double now) {
  // Ignores frame rates below this: the window was hidden or the computer was asleep.
  constexpr float LowestFps = 1;
  if (!_start) _start = now;
  const double length = _lastPicture ? now - *_lastPicture : 0;
  _lastPicture = now;
  // Ignores the first seconds, in which the game is still loading.
  if (length <= 0 || now - *_start < CollectTime || now - _lastSample < CollectDelay) return;
  _lastSample = now;
  if (const auto fps = static_cast<float>(1 / length); fps > LowestFps) Capture(fps);
}

void FPSCounter::Capture(float fps) {
  _values.push_back(fps);
  if (_values.size() > MaxValueCount) _values.pop_front();
}

std::optional<float> FPSCounter::Average() const {
  if (_values.size() < MaxValueCount) return {};
  const float sum = std::accumulate(_values.begin(), _values.end(), 0.f);
  return (sum - *std::ranges::min_element(_values)) / static_cast<float>(_values.size() - 1);
}

// --- rows of the table

engine::Quality QualityController::QualityOf(const GameSettingsGroup& row) {
  using engine::Quality;
  constexpr float Scales[] = {1, 0.86f, 0.75f};
  constexpr int Samples[] = {1, 2, 4};
  constexpr float FullDetailDistance = 37.5f;  // nearer cars and bikes have full detail, m
  const Quality rich = Quality::Full(), cheap = Quality::Lightest();
  Quality quality = row.ViewDistance == 0 ? rich : cheap;
  quality.simpleFrom = row.ViewDistance == 0 ? FullDetailDistance * row.LODCoeffitient
                                             : cheap.simpleFrom * row.LODCoeffitient;
  const Quality& light = row.Shadow ? rich : cheap;
  quality.hasShadowMap = light.hasShadowMap;
  quality.hasLightPerPixel = light.hasLightPerPixel;
  quality.mirror = light.mirror;
  const Quality& finish = row.PostProcess ? rich : cheap;
  quality.blurSamples = finish.blurSamples;
  quality.bloomSizes = finish.bloomSizes;
  quality.scale = Scales[row.Resolution - 1];
  quality.samples = Samples[row.MaxPixelCount];
  return quality;
}

QualityController::QualityController(engine::World& world, engine::Graphics& graphics,
                                     engine::SettingsStore& settings, engine::Haptics& haptics,
                                     const engine::DeviceFacts& device, const Race& race,
                                     const GameService& game,
                                     const legacy::FirebaseParameters& parameters)
    : _world(&world),
      _graphics(graphics),
      _settings(settings),
      _haptics(haptics),
      _device(device),
      _race(race),
      _game(game),
      _parameters(parameters) {}

void QualityController::Dispose() {
  if (_world && _row >= 0) _world->RemoveSystem(*this);
  _world = nullptr;
}

void QualityController::Start(bool isDrawnByProcessor) {
  constexpr int SmallMemory = 2000, MediumMemory = 4000;  // MB
  const int first = isDrawnByProcessor || _device.memory < SmallMemory ? LastRow
                    : _device.memory < MediumMemory                    ? 3
                                                                       : 1;
  _isDrawnByProcessor = isDrawnByProcessor;
  if (_row < 0) _world->AddSystem(*this);
  SetSettingsGroup(ClampQualityLevel(_settings.GetInt(RowKey, first)));
}

QualityController::Quality QualityController::QualityLevel() const {
  const int level = _settings.GetInt(LevelKey, static_cast<int>(Quality::Auto));
  return level == static_cast<int>(Quality::SD) || level == static_cast<int>(Quality::HD)
             ? static_cast<Quality>(level)
             : Quality::Auto;
}

void QualityController::SetQualityLevel(Quality level) {
  _settings.SetInt(LevelKey, static_cast<int>(level));
  _settings.SetInt(UpgradeKey, 1);
  _isUpgraded = false;
  // Returns to the full resolution if the player chooses Auto. Does not do so without a graphics
  // chip, because the game would be too slow.
  const bool isFine = level == Quality::Auto && !_isDrawnByProcessor;
  if (_row >= 0) SetSettingsGroup(ClampQualityLevel(isFine ? std::min(_row, LastFineRow) : _row));
  QualityLevelChanged();
}

int QualityController::ClampQualityLevel(int row) const {
  switch (QualityLevel()) {
    case Quality::HD:
      return 0;
    case Quality::SD:
      return std::clamp(row, LastRow - 1, LastRow);
    case Quality::Auto:
      break;
  }
  return std::clamp(row, 0, LastRow);
}

bool QualityController::MayUpgrade() const {
  return _settings.GetInt(UpgradeKey, 1) == 1;
}

/// If the game is slow, returns the next row of `Settings` with a simpler picture. If it is fast,
/// returns the next row with a better picture. If a better picture once made the game slow, none is
/// tried again until the player changes the quality.
int QualityController::GetNewSettingsKey(float fps) {
  int step = 0;
  if (fps < LowFps) {
    if (_isUpgraded) _settings.SetInt(UpgradeKey, 0);
    step = 1;
  } else if (fps > GoodFps && MayUpgrade()) {
    step = -1;
  }
  const int next = ClampQualityLevel(_row + step);
  _isUpgraded |= next < _row;
  return next;
}

void QualityController::SetSettingsGroup(int row) {
  _fps.Clear();
  if (row == _row) return;
  _row = row;
  _settings.SetInt(RowKey, row);
  const GameSettingsGroup& group = Settings[static_cast<size_t>(row)];
  const engine::Quality quality = QualityOf(group);
  _graphics.quality = _isDrawnByProcessor ? quality.ForProcessor() : quality;
  _haptics.isQuiet = group.VibrationOff;
}

// --- while the game runs

void QualityController::SetWatched(bool isWatched) {
  _isWatched = isWatched;
  _fps.Clear();
}

void QualityController::Draw() {
  using Seconds = std::chrono::duration<double>;
  FrameDrawn(Seconds(std::chrono::steady_clock::now() - _start).count());
}

void QualityController::FrameDrawn(double now) {
  if (!_isWatched) return;
  _fps.Tick(now);
  if (_parameters.AutoDowngradeEnabled) CheckQuality();
}

void QualityController::CheckQuality() {
  const bool wasRiding = std::exchange(_isRiding, IsRiding());
  const auto average = _fps.Average();
  if (!average) return;
  const float fps = *average * std::max(60.f / static_cast<float>(screenRate), 1.f);
  // If the picture was fast at the end of a ride, it is not to blame when the game gets slow later.
  if (wasRiding && !_isRiding && fps > GoodFps) _isUpgraded = false;
  if (!_isRiding || fps < SlideShow) SetSettingsGroup(GetNewSettingsKey(fps));
}

bool QualityController::IsRiding() const {
  return _race.player && _game.ControllAllowed && _game.StabilizationAllowed;
}

}  // namespace game

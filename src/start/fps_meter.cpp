#include "start/fps_meter.h"

#include <numeric>

#include "engine/async/wait.h"
#include "engine/device/clock.h"
#include "engine/scene/time.h"
#include "save/analytics_data.h"
#include "save/persistence_progress_service.h"

namespace game {

namespace {
constexpr double SampleLength = 0.5;  // time over which the frame rate is measured, s
}  // namespace

void FPSMeter::Begin() {
  _sampling.Stop();
  _sampling = Sample();
}

float FPSMeter::AverageFPS() const {
  if (_count == 0) return 0;
  // Returns the average of all samples taken so far. The others are 0 and do not change the sum.
  return std::accumulate(_samples.begin(), _samples.end(), 0.f) /
         static_cast<float>(std::min(_count, _samples.size()));
}

/// Measures with a stopwatch. The game's own clock can't be used, because it counts all frames as
/// equally long, even if the computer is too slow.
engine::Routine FPSMeter::Sample() {
  engine::Stopwatch watch;
  int64_t frame = engine::Time::Frame();
  for (;;) {
    co_await engine::Seconds(SampleLength);
    const auto frames = static_cast<double>(engine::Time::Frame() - frame);
    _samples[_count++ % _samples.size()] =
        static_cast<float>(frames / std::max(watch.Seconds(), 1e-6));
    _progress.Analytics().CurrentSession.FPS = AverageFPS();
    frame = engine::Time::Frame();
    watch.Restart();
  }
}

}  // namespace game

/*
 * Averages the frame rate in an endless coroutine and returns it with the running time as text.
 */
#include "classic/journal/session_keeper.h"

#include <fmt/format.h>

#include "camera/quality_controller.h"
#include "engine/async/wait.h"
#include "engine/scene/time.h"

namespace classic {

std::string CrashlyticsAutoKeySetter::Keys() const {
  const std::string time = fmt::format("{:.0f} s", engine::Time::RealNow());
  if (_frameCaptured == 0) return time;  // the frame rate was not measured yet
  return fmt::format("{}, {:.0f} pictures a second", time, _averageFPS);
}

engine::Routine CrashlyticsAutoKeySetter::Measure() {
  for (;;) {
    co_await engine::RealSeconds(MeasureInterval);
    const auto fps = _quality->FramesPerSecond();
    if (!fps) continue;
    const auto count = static_cast<float>(_frameCaptured++);
    // Weights the old average by its number of measurements: 60 from 3 of them, then 40, gives (40
    // + 180) / 4 = 55.
    _averageFPS = (*fps + _averageFPS * count) / (count + 1);
  }
}

}  // namespace classic

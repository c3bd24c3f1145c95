// Measures the frame rate, and how long the program has run. After each lost run, both are written
// into the log. Exists as long as the program.
#pragma once
#include <string>

#include "engine/async/routine.h"
#include "engine/scene/component.h"

namespace game {
class QualityController;
}

namespace classic {

class CrashlyticsAutoKeySetter final : public engine::Component {
 public:
  static constexpr double MeasureInterval = 5;  // time between two measurements, s

  void Constructor(const game::QualityController& quality) { _quality = &quality; }

  /// Returns a text such as "312 s, 59 pictures a second".
  std::string Keys() const;

 protected:
  void OnStart() override { _measuring = Measure(); }

 private:
  engine::Routine Measure();

  const game::QualityController* _quality = nullptr;
  engine::Routine _measuring;
  float _averageFPS = 0;
  int _frameCaptured = 0;  // number of measurements from which `_averageFPS` was calculated
};

}  // namespace classic

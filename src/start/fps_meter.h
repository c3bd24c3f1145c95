// Measures the frames per second for analytics. Takes a sample every half second and averages the
// last ones.
#pragma once
#include <deque>

#include "engine/async/routine.h"

namespace game {

class PersistenceProgressService;

class FPSMeter {
 public:
  explicit FPSMeter(PersistenceProgressService& progress) : _progress(progress) {}
  void Begin();
  void Break() { _sampling.Stop(); }
  float AverageFPS() const;

 private:
  engine::Routine Sample();

  PersistenceProgressService& _progress;
  std::deque<float> _capturedFrames;  // the last samples, in frames per second
  engine::Routine _sampling;
};

}  // namespace game

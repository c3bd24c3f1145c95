// Measures the frames per second for analytics. Takes a sample every half second and averages the
// last ones.
#pragma once
#include <array>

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
  std::array<float, 11> _samples{};  // the last samples, in frames per second
  size_t _count = 0;                 // number of samples that were ever taken
  engine::Routine _sampling;
};

}  // namespace game

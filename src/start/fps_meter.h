// How smoothly the game runs, for analytics: a sample every half second, the mean of the last ones.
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
  std::deque<float> _capturedFrames;  // frames a second
  engine::Routine _sampling;
};

}  // namespace game

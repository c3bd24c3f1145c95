// Measures how long the player has played in total, including pauses. The time is part of the saved
// progress.
#pragma once
#include "engine/container/container.h"

namespace game {

class PersistenceProgressService;

class RealTimeClockUpdater final : public engine::ITickable {
 public:
  explicit RealTimeClockUpdater(PersistenceProgressService& progress) : _progress(progress) {}

  void Tick() override;

 private:
  PersistenceProgressService& _progress;
};

}  // namespace game

// How long the player has played in all, pauses included: real time, added to his progress frame by
// frame from the moment when that is loaded. It is stored with the next save.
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

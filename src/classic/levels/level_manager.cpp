/*
 * Runs the mode's preparations first, then hands the level and its mode to PlayedLevel.
 */
#include "classic/levels/level_manager.h"

#include "engine/log.h"

namespace classic {

void LevelManager::RunLevel(const Accident& level) {
  PreRunInstalls();
  _played.CurrentJob = level;
  _played.manager = this;
  engine::log::Info("Run Level whith index {}", level.ID);
}

}  // namespace classic

#include "lobby/garage_start_button.h"

#include "core/load_conductor_service.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void GarageStartButton::Constructor(IPersistenceProgressService& progress,
                                    ILoadConductorService& conductor) {
  _progress = &progress;
  _conductorService = &conductor;
}

void GarageStartButton::Act() {
  const int level = _progress->Player().Progress.CurrentLevelId;
  if (_isLoadStateAfterGarage)
    _conductorService->LoadStateAfterGarage(level);
  else
    _conductorService->Load(level);
}

}  // namespace game

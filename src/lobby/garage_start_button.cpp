/*
 * Compares the selected level with the one that the lobby was loaded for.
 */
#include "lobby/garage_start_button.h"

#include "content/game_factory.h"
#include "core/i_load_conductor_service.h"
#include "lobby/lobby_hud.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

void GarageStartButton::Constructor(PersistenceProgressService& progress,
                                    ILoadConductorService& conductor, GameFactory& factory) {
  _factory = &factory;
  _progress = &progress;
  _conductorService = &conductor;
}

void GarageStartButton::Act() {
  const int level = _progress->Player().Progress.CurrentLevelId;
  const auto lobby = _factory->LobbyHud ? _factory->LobbyHud->Get<LobbyHud>() : nullptr;
  // Without a lobby there is nothing to compare, so the level counts as loaded. If the lobby has
  // level 4 and the progress says 7, Load(7) runs instead.
  if (!lobby || lobby->Level() == level)
    _conductorService->LoadStateAfterGarage(level);
  else
    _conductorService->Load(level);
}

}  // namespace game

/*
 * Fills the content catalogue in one pass. Single templates go in as an address paired with the
 * function that builds the object, and larger families are handed the same catalogue and add their
 * own. Nothing is built here.
 */
#include "templates/install.h"

#include "engine/content/content_catalogue.h"
#include "templates/bike.h"
#include "templates/camera.h"
#include "templates/drag_race_hud.h"
#include "templates/finish.h"
#include "templates/game_hud.h"
#include "templates/level_scene.h"
#include "templates/loading_curtain.h"
#include "templates/lobby_hud.h"
#include "templates/pickables.h"
#include "templates/rider.h"
#include "templates/road_things.h"

namespace templates {

void Install(engine::ContentCatalogue& catalogue) {
  catalogue.Add(LoadingCurtainAddress, LoadingCurtain);
  catalogue.Add(FinishAddress, DrawFinish);
  catalogue.Add(GameHudAddress, DrawGameHud);
  catalogue.Add(DragRaceHudAddress, DrawDragRaceHud);
  catalogue.Add("StartSignal", DrawStartSignal);
  catalogue.Add(CameraOrbitAddress, DrawCameraOrbit);
  catalogue.Add(LobbyHudAddress, DrawLobbyHud);
  AddLevelScenes(catalogue);
  AddBikes(catalogue);
  AddMotoIcons(catalogue);
  AddRiders(catalogue);
  AddShowroom(catalogue);
  AddTraffic(catalogue);
  AddRoadWorks(catalogue);
  AddRoadThings(catalogue);
  AddSights(catalogue);
  AddStartMarks(catalogue);
  AddPickables(catalogue);
  // The lobby asks the catalogue for a window's template and leaves out the button if there is
  // none, so a window missing here loses its button silently.
  AddWindows(catalogue);
  AddProgressOptions(catalogue);
  AddGarage(catalogue);
  AddShop(catalogue);
}

}  // namespace templates

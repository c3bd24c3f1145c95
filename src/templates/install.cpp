#include "templates/install.h"

#include "engine/content/content_catalogue.h"
#include "templates/bike.h"
#include "templates/camera.h"
#include "templates/drag_race_hud.h"
#include "templates/finish.h"
#include "templates/game_hud.h"
#include "templates/garage_window.h"
#include "templates/level_scene.h"
#include "templates/loading_curtain.h"
#include "templates/lobby_hud.h"
#include "templates/moto_icons.h"
#include "templates/pickables.h"
#include "templates/progress_options.h"
#include "templates/rider.h"
#include "templates/road_things.h"
#include "templates/road_works.h"
#include "templates/shop_window.h"
#include "templates/showroom.h"
#include "templates/sights.h"
#include "templates/start_marks.h"
#include "templates/traffic_cars.h"
#include "templates/windows.h"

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
  AddWindows(catalogue);
  AddProgressOptions(catalogue);
  AddGarage(catalogue);
  AddShop(catalogue);
}

}  // namespace templates

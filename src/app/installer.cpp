#include "app/installer.h"

#include "ads_analytics/install.h"
#include "bike/install.h"
#include "camera/install.h"
#include "content/install.h"
#include "core/install.h"
#include "crash/install.h"
#include "data/install.h"
#include "finish/install.h"
#include "flow/install.h"
#include "garage/install.h"
#include "hud/install.h"
#include "menu/install.h"
#include "missions/install.h"
#include "money/install.h"
#include "race/install.h"
#include "rivals/install.h"
#include "road/install.h"
#include "save/install.h"
#include "shop/install.h"
#include "social/install.h"
#include "sound/install.h"
#include "start/install.h"
#include "traffic/install.h"
#include "ui/install.h"

namespace app {

void InstallRooms(engine::Container& services) {
  game::InstallData(services);
  game::InstallCore(services);
  game::InstallSave(services);
  game::InstallRace(services);
  game::InstallAdsAnalytics(services);
  game::InstallContent(services);
  game::InstallSound(services);
  game::InstallRoad(services);
  game::InstallTraffic(services);
  game::InstallBike(services);
  game::InstallRivals(services);
  game::InstallCamera(services);
  game::InstallMoney(services);
  game::InstallUi(services);
  game::InstallSocial(services);
  game::InstallHud(services);
  game::InstallGarage(services);
  game::InstallShop(services);
  game::InstallMissions(services);
  game::InstallMenu(services);
  game::InstallFinish(services);
  game::InstallCrash(services);
  game::InstallFlow(services);
  game::InstallStart(services);
}

}  // namespace app

/*
 * Calls the install functions of the game's folders one after another on the same container.
 */
#include "app/installer.h"

namespace app {

void InstallRooms(engine::Container& services) {
  // The order matters where an installer fetches a service during its own call, as InstallCore()
  // does with the state factory: whatever that service needs when it is created must already be
  // bound.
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

// Registers the services of all folders of the game, in the order of src/README.md. Each folder
// registers its own services in its install.cpp. Add a line here and in installer.cpp for each new
// install.cpp.
#pragma once

namespace engine {
class Container;
}

namespace game {

void InstallData(engine::Container& services);
void InstallCore(engine::Container& services);
void InstallSave(engine::Container& services);
void InstallRace(engine::Container& services);
void InstallAdsAnalytics(engine::Container& services);
void InstallContent(engine::Container& services);
void InstallSound(engine::Container& services);
void InstallRoad(engine::Container& services);
void InstallTraffic(engine::Container& services);
void InstallBike(engine::Container& services);
void InstallRivals(engine::Container& services);
void InstallCamera(engine::Container& services);
void InstallMoney(engine::Container& services);
void InstallUi(engine::Container& services);
void InstallSocial(engine::Container& services);
void InstallHud(engine::Container& services);
void InstallGarage(engine::Container& services);
void InstallShop(engine::Container& services);
void InstallMissions(engine::Container& services);
void InstallMenu(engine::Container& services);
void InstallFinish(engine::Container& services);
void InstallCrash(engine::Container& services);
void InstallFlow(engine::Container& services);
void InstallStart(engine::Container& services);

}  // namespace game

namespace app {

void InstallRooms(engine::Container& services);

}  // namespace app

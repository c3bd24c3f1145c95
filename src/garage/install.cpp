/*
 * Registers the garage's services in the container by type alone. No arguments are given here, so
 * a new garage service needs just one more line in this function.
 */
#include "engine/container/container.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "garage/player_cup_service.h"
#include "garage/upgrade_service.h"

namespace game {

void InstallGarage(engine::Container& services) {
  services.Add<GarageService>();
  services.Add<ClubService>();
  services.Add<UpgradeService>();
  services.Add<MotoProgressionLevelService>();
  services.Add<MotoProgressionPromoService>();
  services.Add<MotoSales>();
  services.Add<PlayerCupService>();
}

}  // namespace game

/*
 * Binds the services for money, garage, shop items and missions to the container. It calls none of
 * them, so the function itself needs nothing but the container.
 */
#include "app/install/economy.h"

#include "engine/container/container.h"
#include "garage/club_service.h"
#include "garage/garage_service.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "garage/player_cup_service.h"
#include "garage/player_skill_service.h"
#include "garage/upgrade_service.h"
#include "missions/mission_service.h"
#include "missions/reward_track.h"
#include "money/price_service.h"
#include "money/race_reward_service.h"
#include "money/wallet_service.h"
#include "shop/item_progress_service.h"
#include "shop/item_service.h"
#include "shop/personage_service.h"

namespace game {

void InstallEconomy(engine::Container& services) {
  services.Add<WalletService>();
  services.Add<PriceService>();
  // Bound under its interface as well, so a caller can depend on IRaceRewardService alone.
  services.Add<RaceRewardService>().As<IRaceRewardService>();
  services.Add<GarageService>();
  services.Add<ClubService>();
  services.Add<UpgradeService>();
  services.Add<MotoProgressionLevelService>();
  services.Add<MotoProgressionPromoService>();
  services.Add<MotoSales>();
  services.Add<HelmetService>();
  services.Add<ClothService>();
  services.Add<ItemProgressService>();
  services.Add<PersonageService>();
  services.Add<MissionService>();
  // The one eager service here: it is created at the start and does not wait until something asks
  // for it, so it can track from the beginning.
  services.Add<MissionTrackerService>().Eager();
  services.Add<CollectedMissionService>();
  services.Add<PlayerSkillService>();
  services.Add<PlayerCupService>();
}

}  // namespace game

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
  services.Add<WalletService>().As<IWalletService>();
  services.Add<PriceService>().As<IPriceService>();
  services.Add<RaceRewardService>().As<IRaceRewardService>();
  services.Add<GarageService>().As<IGarageService>();
  services.Add<ClubService>().As<IClubService>();
  services.Add<UpgradeService>().As<IUpgradeService>();
  services.Add<MotoProgressionLevelService>().As<IMotoProgressionLevelService>();
  services.Add<MotoProgressionPromoService>().As<IMotoProgressionPromoService>();
  services.Add<MotoSales>();
  services.Add<HelmetService>().As<IHelmetService>();
  services.Add<ClothService>().As<IClothService>();
  services.Add<ItemProgressService>().As<IItemProgressService>();
  services.Add<PersonageService>().As<IPersonageService>();
  services.Add<IMissionService>();
  services.Add<IMissionTrackerService>().Eager();
  services.Add<ICollectedMissionService>();
  services.Add<PlayerSkillService>().As<IPlayerSkillService>();
  services.Add<PlayerCupService>().As<IPlayerCupService>();
}

}  // namespace game

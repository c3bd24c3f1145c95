/*
 * Registers the services of the economy in the container, each class under its own interface, so
 * that code which asks for an interface need not name the class behind it.
 */
#include "economy/install.h"

#include "economy/club_service.h"
#include "economy/garage_service.h"
#include "economy/item_progress_service.h"
#include "economy/item_service.h"
#include "economy/moto_progression_service.h"
#include "economy/personage_service.h"
#include "economy/player_cup_service.h"
#include "economy/player_skill_service.h"
#include "economy/price_service.h"
#include "economy/race_reward_service.h"
#include "economy/upgrade_service.h"
#include "economy/wallet_service.h"
#include "engine/container/container.h"

namespace economy {

// Each line pairs one class with one interface. To replace a service, change the class in Add()
// and keep the interface in As(), and the code that uses the interface stays as it is. A new
// service needs its own line here to be registered with the others.
void Install(engine::Container& services) {
  services.Add<WalletService>().As<IWalletService>();
  services.Add<PriceService>().As<IPriceService>();
  services.Add<RaceRewardService>().As<IRaceRewardService>();
  services.Add<GarageService>().As<IGarageService>();
  services.Add<ClubService>().As<IClubService>();
  services.Add<UpgradeService>().As<IUpgradeService>();
  services.Add<MotoProgressionLevelService>().As<IMotoProgressionLevelService>();
  services.Add<MotoProgressionPromoService>().As<IMotoProgressionPromoService>();
  services.Add<HelmetService>().As<IHelmetService>();
  services.Add<ClothService>().As<IClothService>();
  services.Add<ItemProgressService>().As<IItemProgressService>();
  services.Add<PersonageService>().As<IPersonageService>();
  services.Add<PlayerSkillService>().As<IPlayerSkillService>();
  services.Add<PlayerCupService>().As<IPlayerCupService>();
}

}  // namespace economy

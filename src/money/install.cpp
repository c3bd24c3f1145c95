/*
 * Registers the wallet, the prices and the race rewards, which other code receives as
 * IRaceRewardService.
 */
#include "engine/container/container.h"
#include "money/price_service.h"
#include "money/race_reward_service.h"
#include "money/wallet_service.h"

namespace game {

void InstallMoney(engine::Container& services) {
  services.Add<WalletService>();
  services.Add<PriceService>();
  services.Add<RaceRewardService>().As<IRaceRewardService>();
}

}  // namespace game

/*
 * Registers the services for saving, currencies, gifts and run rewards in the container.
 */
#include "classic/purse/install.h"

#include "classic/purse/archive.h"
#include "classic/purse/daily_gifts.h"
#include "classic/purse/device_date.h"
#include "classic/purse/game_money.h"
#include "classic/purse/gifts.h"
#include "classic/purse/player_stats.h"
#include "classic/purse/run_reward.h"
#include "classic/rules/tickets.h"
#include "engine/container/container.h"

namespace classic {

void InstallPurse(engine::Container& services) {
  services.Add<Tickets_FB>();
  // PlayerStats and DailyGifts take a game::IDateProvider, not a DeviceDate, so the clock is
  // registered under that interface.
  services.Add<DeviceDate>().As<game::IDateProvider>();
  // Finishes a half-written save before any other service reads it.
  services.Add<Archive>().Eager();
  services.Add<PlayerStats>();
  services.Add<UnlockedPatterns>();
  services.Add<GiftGiver>();
  services.Add<DailyGifts>();
  services.Add<RunReward>();
  services.Add<GameMoney>();
}

}  // namespace classic

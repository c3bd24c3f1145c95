/*
 * Registers the analytics and ads services with the container. Two of them are also registered
 * under an interface: MultiAnalyticService for events and SwitchableAdsDecorator for ads. Both of
 * these pass their calls on to other services.
 */
#include "ads_analytics/analytic_service.h"
#include "ads_analytics/race_counters.h"
#include "ads_analytics/real_time_clock_updater.h"
#include "ads_analytics/send_analytic_service.h"
#include "ads_analytics/switchable_ads.h"
#include "engine/container/container.h"

namespace game {

void InstallAdsAnalytics(engine::Container& services) {
  services.Add<SendAnalyticService>();
  services.Add<AnalyticServiceForTesters>();
  services.Add<MultiAnalyticService>().As<IAnalyticService>();
  services.Add<SendCustomAnalyticService>();
  services.Add<RealTimeClockUpdater>();
  services.Add<RaceCounters>();
  services.Add<AdsServiceQuorbel>();
  services.Add<AdsServiceDummy>();
  services.Add<SwitchableAdsDecorator>().As<IAdsService>();
}

}  // namespace game

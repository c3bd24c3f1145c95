#include "flow/level_states/garage.h"

#include "ads_analytics/ads_service.h"
#include "core/static_data/i_static_data_service.h"
#include "economy/garage_service.h"
#include "engine/scene/time.h"
#include "flow/load_conductor_service.h"
#include "presentation/music_service.h"

namespace flow::LevelStates {

engine::Task<> Garage::EnterAsync(Configuration configuration) {
  if (_staticData.Balance().Ads.UseBanners) _ads.ShowBanner();
  engine::Time::SetScale(1);
  _garage.ShowRiddenMoto();
  _music.AddListener();
  if (configuration.IsShowShop) _conductor.LoadStateAfterGarage(configuration.Level);
  co_return;
}

}  // namespace flow::LevelStates

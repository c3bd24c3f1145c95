#include "flow/level_states/garage.h"

#include "ads_analytics/ads_service.h"
#include "core/load_conductor_service.h"
#include "data/i_static_data_service.h"
#include "engine/async/wait.h"
#include "engine/scene/time.h"
#include "engine/sdk/ads.h"
#include "garage/garage_service.h"
#include "sound/music_service.h"

namespace game::LevelStates {

engine::Task<> Garage::EnterAsync(Configuration configuration) {
  if (_staticData.Balance().Ads.UseBanners) _ads.ShowBanner();
  engine::Time::SetScale(1);
  _garage.ShowRiddenMoto();
  _music.AddListener();
  if (configuration.IsShowShop) _music.PlayTrack(MusicTrack::Lobby);
  if (_panel.Running()) co_await engine::Until([this] { return !_panel.Running(); });
  if (configuration.IsShowShop) _conductor.LoadStateAfterGarage(configuration.Level);
}

}  // namespace game::LevelStates

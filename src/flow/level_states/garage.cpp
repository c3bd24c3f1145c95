#include "flow/level_states/garage.h"

#include "ads_analytics/ads_service.h"
#include "core/factory/game_factory.h"
#include "core/persistence/i_persistence_progress_service.h"
#include "core/persistence/player_data.h"
#include "core/static_data/i_static_data_service.h"
#include "core/static_data/level_description_service.h"
#include "core/static_data/level_static_data.h"
#include "economy/garage_service.h"
#include "engine/scene/time.h"
#include "flow/load_conductor_service.h"
#include "flow/run_level_service.h"
#include "presentation/music_service.h"

namespace flow::LevelStates {

engine::Task<> Garage::EnterAsync(Configuration configuration) {
  if (_staticData.Balance().Ads.UseBanners) _ads.ShowBanner();
  engine::Time::SetScale(1);
  _garage.ShowRiddenMoto();
  _music.AddListener();
  co_await DrawRivals(configuration.Level);
  if (configuration.IsShowShop) _conductor.LoadStateAfterGarage(configuration.Level);
}

/// Their templates are fetched here, so that the race need not wait for them.
engine::Task<> Garage::DrawRivals(int level) {
  std::vector<core::MotoTypeId> rivals;
  for (int i = 0; i < _levels.ForLevel(level).OpponentCount; ++i) {
    rivals.push_back(co_await _runs.GetRandomRivalMoto());
    co_await _factory.WarmUp(rivals.back());
  }
  _progress.Player().Moto.Rivals = rivals;
}

}  // namespace flow::LevelStates

#include "content/preload_list.h"

#include <algorithm>

#include "ads_analytics/send_analytic_service.h"
#include "content/asset_preloader.h"
#include "core/app_info_service.h"
#include "data/preload_static_data.h"
#include "data/static_data_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

engine::Task<> PreloadList::PreloadDependency(int level) {
  for (const auto& entry : _staticData.GetLevelPreloadingConfig())
    if (IsDue(entry.StartAt, entry.Address, level)) co_await Preload(entry.Address);
  // Skips content that is already on the device, but does not mark it as loaded. So later levels
  // check it again, and download it if an update has changed it.
  for (const auto& entry : _staticData.GetAssetPreloadingConfig())
    if (IsDue(entry.StartAt, entry.Address, level) && _preloader.NeedLoadAssetsFor(entry.Address))
      co_await Preload(entry.Address);
}

bool PreloadList::IsDue(int startAt, const std::string& address, int level) const {
  const auto& loaded = _progress.Player().Loading.LoadedKeys;
  return startAt <= level && std::ranges::find(loaded, address) == loaded.end();
}

engine::Task<> PreloadList::Preload(std::string address) {
  if (_preloader.NeedLoadAssetsFor(address) &&
      co_await _preloader.LoadAssetsFor(address) != engine::ContentStatus::Succeeded)
    co_return;  // the download is tried again on the next level
  LoadingData& loading = _progress.Player().Loading;
  // Another call may have waited for the same download and already stored it.
  if (std::ranges::count(loading.LoadedKeys, address)) co_return;
  loading.Version = _appInfo.AppVersion();
  loading.LoadedKeys.push_back(address);
  _analytics.PreloadContent(address);
  _saving.SaveProgress();
}

}  // namespace game

/*
 * Keeps the latest download for each address, so that calls for the same content at the same time
 * share one download.
 */
#include "content/asset_preloader.h"

#include "engine/log.h"

namespace game {

bool AssetPreloaderService::NeedLoadAssetsFor(const std::string& address) const {
  return _catalogue.DownloadSize(address) > 0;
}

engine::Task<engine::ContentStatus> AssetPreloaderService::LoadAssetsFor(std::string address) {
  if (!NeedLoadAssetsFor(address)) co_return engine::ContentStatus::None;
  if (!IsLoading(address)) {
    engine::log::Info("Addr: Loading dependency for {}...", address);
    _downloads[address] = _catalogue.Download(address);
  }
  // This is a copy, because a later call may replace the entry in the map while this one waits.
  const engine::ContentHandle download = _downloads[address];
  try {
    co_await download.Completion();
  } catch (const engine::Gone&) {
    throw;
  } catch (const std::exception& error) {
    // The error ends here, and the caller learns of it from the returned status.
    engine::log::Warning("Addr: {}", error.what());
  }
  co_return download.Status();
}

bool AssetPreloaderService::IsLoading(const std::string& address) const {
  const auto download = _downloads.find(address);
  return download != _downloads.end() && !download->second.IsDone();
}

float AssetPreloaderService::GetLoadingProgress(const std::string& address) const {
  return IsLoading(address) ? _downloads.at(address).Progress() : 0;
}

}  // namespace game

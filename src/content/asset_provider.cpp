#include "content/asset_provider.h"

namespace game {

engine::Task<engine::ContentHandle> AssetProviderService::Hold(std::string address,
                                                               Holding holding) {
  // The level and the whole run have separate handles, so that cleaning up one keeps the other's
  // content. Requests for content that is still loading share one load.
  Handles& handles = holding == Holding::Level ? _levelHandles : _runHandles;
  auto known = handles.find(address);
  if (known == handles.end() || known->second.Status() == engine::ContentStatus::Failed)
    known = handles.insert_or_assign(address, _catalogue.Load(address)).first;
  const engine::ContentHandle handle = known->second;
  co_await handle.Completion();
  co_return handle;
}

void AssetProviderService::CleanUp() {
  for (auto& [address, handle] : _levelHandles) handle.Release();
  _levelHandles.clear();
}

}  // namespace game

#include "content/asset_provider.h"

namespace game {

engine::Task<engine::ContentHandle> AssetProviderService::Hold(std::string address,
                                                               Holding holding) {
  // Keeps content for the level apart from content for the whole run of the program, because
  // CleanUp releases only the level's content.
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

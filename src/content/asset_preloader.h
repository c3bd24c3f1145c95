// Brings content onto the device before it is needed. All of ours ships with the game, so usually
// there is nothing to bring; what does not is known to the content catalogue.
#pragma once
#include <map>
#include <string>

#include "engine/async/task.h"
#include "engine/content/content_catalogue.h"

namespace game {

class AssetPreloaderService {
 public:
  explicit AssetPreloaderService(engine::ContentCatalogue& catalogue) : _catalogue(catalogue) {}

  /// Content of this address still has to be downloaded.
  bool NeedLoadAssetsFor(const std::string& address) const;
  /// None if there was nothing to do. A download that fails is an answer, not an error.
  engine::Task<engine::ContentStatus> LoadAssetsFor(std::string address);
  bool IsLoading(const std::string& address) const;
  /// 0 to 1; 0 if nothing runs.
  float GetLoadingProgress(const std::string& address) const;

 private:
  engine::ContentCatalogue& _catalogue;
  std::map<std::string, engine::ContentHandle> _downloads;  // the latest of each
};

}  // namespace game

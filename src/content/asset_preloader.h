// Brings content onto the device before it is needed. All of ours ships with the game, so usually
// there is nothing to bring; what does not is known to the content catalogue.
#pragma once
#include <map>
#include <string>

#include "engine/async/task.h"
#include "engine/content/content_catalogue.h"

namespace game {

class IAssetPreloader {
 public:
  virtual ~IAssetPreloader() = default;
  /// Content of this address still has to be downloaded.
  virtual bool NeedLoadAssetsFor(const std::string& address) const = 0;
  /// None if there was nothing to do. A download that fails is an answer, not an error.
  virtual engine::Task<engine::ContentStatus> LoadAssetsFor(std::string address) = 0;
  virtual bool IsLoading(const std::string& address) const = 0;
  /// 0 to 1; 0 if nothing runs.
  virtual float GetLoadingProgress(const std::string& address) const = 0;
};

class AssetPreloaderService final : public IAssetPreloader {
 public:
  explicit AssetPreloaderService(engine::ContentCatalogue& catalogue) : _catalogue(catalogue) {}
  bool NeedLoadAssetsFor(const std::string& address) const override;
  engine::Task<engine::ContentStatus> LoadAssetsFor(std::string address) override;
  bool IsLoading(const std::string& address) const override;
  float GetLoadingProgress(const std::string& address) const override;

 private:
  engine::ContentCatalogue& _catalogue;
  std::map<std::string, engine::ContentHandle> _downloads;  // the latest of each
};

}  // namespace game

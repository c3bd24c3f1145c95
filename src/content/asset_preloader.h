// Downloads content before it is needed. Most content is part of the installed game. The content
// catalogue knows which content must be downloaded.
#pragma once
#include <map>
#include <string>

#include "engine/async/task.h"
#include "engine/content/content_catalogue.h"

namespace game {

class AssetPreloaderService {
 public:
  explicit AssetPreloaderService(engine::ContentCatalogue& catalogue) : _catalogue(catalogue) {}

  /// True if the content at this address must still be downloaded.
  bool NeedLoadAssetsFor(const std::string& address) const;
  /// Downloads the content. Returns None if no download was needed, and Failed if the download
  /// failed. Never throws.
  engine::Task<engine::ContentStatus> LoadAssetsFor(std::string address);
  bool IsLoading(const std::string& address) const;
  /// Returns the progress of a download, 0 to 1. Returns 0 if there is no download.
  float GetLoadingProgress(const std::string& address) const;

 private:
  engine::ContentCatalogue& _catalogue;
  std::map<std::string, engine::ContentHandle> _downloads;  // latest download for each address
};

}  // namespace game

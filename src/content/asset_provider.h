// Loads templates and images by their address.
//
//   engine::Template* hud = co_await _assets.Load<engine::Template>("GameHud");
//
// Loaded content stays in memory, so a second request costs no time. Load keeps the content until
// CleanUp, and LoadPersistence until the program ends. Both return null if the content has a
// different type. They throw if the address is unknown or the download fails. After a failure, the
// next request tries again.
#pragma once
#include <map>
#include <string>

#include "engine/async/task.h"
#include "engine/content/content_catalogue.h"

namespace game {

class AssetProviderService {
 public:
  explicit AssetProviderService(engine::ContentCatalogue& catalogue) : _catalogue(catalogue) {}

  template <class T>
  engine::Task<T*> Load(std::string address) {
    const auto handle = co_await Hold(std::move(address), Holding::Level);
    co_return handle.template Result<T>();
  }
  template <class T>
  engine::Task<T*> LoadPersistence(std::string address) {
    const auto handle = co_await Hold(std::move(address), Holding::Run);
    co_return handle.template Result<T>();
  }
  /// Releases the content that was loaded for the level.
  void CleanUp();

 private:
  enum class Holding { Level, Run };
  engine::Task<engine::ContentHandle> Hold(std::string address, Holding holding);

  using Handles = std::map<std::string, engine::ContentHandle>;

  engine::ContentCatalogue& _catalogue;
  Handles _levelHandles;
  Handles _runHandles;
};

}  // namespace game

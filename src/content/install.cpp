/*
 * Registers the content services by type. GameFactory also takes Race, World and StaticDataService
 * in its constructor, and these are not registered here.
 */
#include "content/asset_preloader.h"
#include "content/asset_provider.h"
#include "content/game_factory.h"
#include "content/personage_service.h"
#include "content/preload_list.h"
#include "content/scene_loader.h"
#include "engine/container/container.h"

namespace game {

void InstallContent(engine::Container& services) {
  services.Add<AssetProviderService>();
  services.Add<AssetPreloaderService>();
  services.Add<PreloadList>();
  services.Add<SceneLoader>();
  services.Add<PersonageService>();
  services.Add<GameFactory>();
}

}  // namespace game

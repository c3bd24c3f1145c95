// Gives windows of the main game the colours of the classic game. Their sun becomes an indigo moon,
// and their horizon a line of neon.
#pragma once
#include "menu/publisher_windows.h"
#include "ui/window_service.h"

namespace classic {

/// Recolours every sun in `drawn` as a moon.
void RecolourForNight(engine::SceneObject& drawn);

class NightWindows final : public game::WindowService {
 public:
  NightWindows(engine::World& world, game::StaticDataService& staticData,
               game::AssetProviderService& assets, game::PersistenceProgressService& progress,
               game::ISaveLoadService& saves)
      : WindowService(world, staticData, assets, progress, saves) {}

  Opening OpenWindow(game::WindowTypeId type) override;
};

class NightPublisherWindows final : public game::PublisherWindows {
 public:
  NightPublisherWindows(game::GameFactory& factory, engine::Ads& ads, engine::PublisherSdk& sdk,
                        engine::World& world)
      : PublisherWindows(factory, ads, sdk, world) {}

 private:
  void Drawn(engine::SceneObject& window) override { RecolourForNight(window); }
};

}  // namespace classic

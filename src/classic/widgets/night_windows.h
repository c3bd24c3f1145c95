// The live windows by night: where the sun rises in them, here it is an indigo moon over neon.
#pragma once
#include "ui/window_service.h"

namespace classic {

class NightWindows final : public game::WindowService {
 public:
  NightWindows(engine::World& world, game::IStaticDataService& staticData,
               game::IAssetProvider& assets, game::IPersistenceProgressService& progress,
               game::ISaveLoadService& saves)
      : WindowService(world, staticData, assets, progress, saves) {}

  Opening OpenWindow(game::WindowTypeId type) override;
};

}  // namespace classic

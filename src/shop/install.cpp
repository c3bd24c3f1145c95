/*
 * Registers the services that equip helmets and clothes and the one that sells items.
 */
#include "engine/container/container.h"
#include "shop/item_progress_service.h"
#include "shop/item_service.h"

namespace game {

void InstallShop(engine::Container& services) {
  services.Add<HelmetService>();
  services.Add<ClothService>();
  services.Add<ItemProgressService>();
}

}  // namespace game

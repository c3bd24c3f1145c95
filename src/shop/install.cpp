#include "shop/install.h"

#include "engine/container/container.h"
#include "shop/item_progress_service.h"
#include "shop/item_service.h"
#include "shop/personage_service.h"

namespace game {

void InstallShop(engine::Container& services) {
  services.Add<HelmetService>();
  services.Add<ClothService>();
  services.Add<ItemProgressService>();
  services.Add<PersonageService>();
}

}  // namespace game

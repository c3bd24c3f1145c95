#include "classic/bikes/install.h"

#include "classic/bikes/car_storage.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/container/container.h"

namespace classic {

void InstallBikes(engine::Container& services) {
  services.Add<CarStorage>().Eager();  // tells the main game which bike is selected
  // Gives all bikes the lowest values of the main game. Here only PartUpgrades makes bikes better.
  for (game::MotoStaticData* bike : services.Get<game::StaticDataService>().Tables().motos.All())
    bike->FakeValuesBase = {.Speed = 1, .Power = 1, .Nitro = 1};
}

}  // namespace classic

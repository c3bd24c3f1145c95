#include "classic/bikes/install.h"

#include "classic/bikes/car_storage.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/container/container.h"

namespace classic {

void InstallBikes(engine::Container& services) {
  services.Add<CarStorage>().Eager();  // it tells the live game which bike is ridden
  // What the live garage says of a bike brings nothing here: PartUpgrades has ladders of its own.
  for (game::MotoStaticData* bike : services.Get<game::StaticDataService>().Tables().motos.All())
    bike->FakeValuesBase = {.Speed = 1, .Power = 1, .Nitro = 1};
}

}  // namespace classic

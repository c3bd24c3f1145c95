#include "classic/bikes/install.h"

#include "classic/bikes/car_storage.h"
#include "engine/container/container.h"

namespace classic {

void InstallBikes(engine::Container& services) {
  services.Add<CarStorage>().Eager();  // it tells the live game which bike is ridden
}

}  // namespace classic

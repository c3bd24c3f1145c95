#include "bike/install.h"

#include "bike/finger.h"
#include "engine/container/container.h"

namespace bike {

void Install(engine::Container& services) {
  services.Add<Finger>();
}

}  // namespace bike

#include "social/install.h"

#include "engine/container/container.h"
#include "social/name_service.h"

namespace social {

void Install(engine::Container& services) {
  services.Add<NameService>().As<INameService>();
}

}  // namespace social

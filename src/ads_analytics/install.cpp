#include "ads_analytics/install.h"

#include "engine/container/container.h"

namespace ads_analytics {

void Install(engine::Container& services) {}

}  // namespace ads_analytics

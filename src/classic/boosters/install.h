#pragma once

namespace engine {
class Container;
}

namespace classic {

/// Help for one run.
void InstallBoosters(engine::Container& services);

}  // namespace classic

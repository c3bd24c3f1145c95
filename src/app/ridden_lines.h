// Saves the path that the player rode in each won race, in the same format as the game's own paths.
// From the next race on, rivals follow this path.
#pragma once
#include <filesystem>

namespace engine {
class Container;
}

namespace app {

class RiddenLines {
 public:
  RiddenLines(engine::Container& services, std::filesystem::path file);

 private:
  void Keep();

  engine::Container& _services;
  std::filesystem::path _file;
};

}  // namespace app

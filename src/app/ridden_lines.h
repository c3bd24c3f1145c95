// Saves the path that the player rides in each won race. From the next race on, rivals follow this
// path. The format is the same as that of the game's own paths.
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

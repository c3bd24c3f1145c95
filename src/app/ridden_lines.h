// Saves the path that the player rode in each won race, in the format of the game's own files.
// Rivals follow it from the next race on.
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

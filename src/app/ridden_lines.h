// Keeps the line of every race that is won, in a file such as the game ships. From the next race on
// rivals ride it.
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

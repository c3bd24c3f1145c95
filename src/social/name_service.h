// Returns names for opponents. No name repeats while the program runs, and none is the same as the
// player's name.
#pragma once
#include <string>

#include "social/name_generator.h"

namespace game {

class PersistenceProgressService;
class StaticDataService;

class NameService {
 public:
  NameService(StaticDataService& staticData, PersistenceProgressService& progress);

  std::string RandomName();

 private:
  PersistenceProgressService& _progress;
  NameGenerator _generator;
};

}  // namespace game

// Names for opponents. None repeats while the program runs, and none equals the player's own.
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

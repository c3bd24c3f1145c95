// Names for opponents, as real players choose them. Each comes once in a run, and never the
// player's own.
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

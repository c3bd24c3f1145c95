// Names for opponents, as real players choose them. Each comes once in a run, and never the
// player's own.
#pragma once
#include <string>

#include "social/name_generator.h"

namespace game {

class IPersistenceProgressService;
class IStaticDataService;

class INameService {
 public:
  virtual ~INameService() = default;
  virtual std::string RandomName() = 0;
};

class NameService final : public INameService {
 public:
  NameService(IStaticDataService& staticData, IPersistenceProgressService& progress);
  std::string RandomName() override;

 private:
  IPersistenceProgressService& _progress;
  NameGenerator _generator;
};

}  // namespace game

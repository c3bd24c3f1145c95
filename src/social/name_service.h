// Names for opponents, as real players choose them. Each comes once in a run, and never the
// player's own.
#pragma once
#include <string>

#include "social/name_generator.h"

namespace core {
class IPersistenceProgressService;
class IStaticDataService;
}  // namespace core

namespace social {

class INameService {
 public:
  virtual ~INameService() = default;
  virtual std::string RandomName() = 0;
};

class NameService final : public INameService {
 public:
  NameService(core::IStaticDataService& staticData, core::IPersistenceProgressService& progress);
  std::string RandomName() override;

 private:
  core::IPersistenceProgressService& _progress;
  NameGenerator _generator;
};

}  // namespace social

// Which app this is, as the device layer knows it.
#pragma once
#include <string>

#include "engine/device/facts.h"

namespace game {

class AppInfoService {
 public:
  explicit AppInfoService(engine::AppFacts& facts) : _facts(facts) {}

  std::string BundleId() const { return _facts.id; }
  /// "1.10.0". Without its points it reads 1022 or more: smaller ones make the start believe in a
  /// save from before the present set of bikes, and reset it.
  std::string AppVersion() const { return _facts.version; }
  std::string EngineVersion() const { return _facts.engineVersion; }

 private:
  engine::AppFacts& _facts;
};

}  // namespace game

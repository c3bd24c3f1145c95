// Which app this is, as the device layer knows it.
#pragma once
#include <string>

#include "engine/device/facts.h"

namespace game {

class AppInfoService {
 public:
  explicit AppInfoService(engine::AppFacts& facts) : _facts(facts) {}

  std::string BundleId() const { return _facts.id; }
  /// "1.10.0". Must not be lower than 1.0.22, compared part by part: the start replaces the bikes
  /// and clothes of saves from older versions.
  std::string AppVersion() const { return _facts.version; }
  std::string EngineVersion() const { return _facts.engineVersion; }

 private:
  engine::AppFacts& _facts;
};

}  // namespace game

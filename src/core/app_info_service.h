// The app's id and version, and the engine's version.
#pragma once
#include <string>

#include "engine/device/facts.h"

namespace game {

class AppInfoService {
 public:
  explicit AppInfoService(engine::AppFacts& facts) : _facts(facts) {}

  std::string BundleId() const { return _facts.id; }
  /// Returns the version, such as "1.10.0". Never set it below 1.0.22: the game would take the
  /// players' progress for a very old one, and replace their bikes and clothes.
  std::string AppVersion() const { return _facts.version; }
  std::string EngineVersion() const { return _facts.engineVersion; }

 private:
  engine::AppFacts& _facts;
};

}  // namespace game

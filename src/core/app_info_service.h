// Returns the name and the version of the app.
#pragma once
#include <string>

#include "engine/device/facts.h"

namespace game {

class AppInfoService {
 public:
  explicit AppInfoService(engine::AppFacts& facts) : _facts(facts) {}

  std::string BundleId() const { return _facts.id; }
  /// Returns a version such as "1.10.0". It must be at least 1.0.22, because the game replaces the
  /// bikes and clothes of older saved games.
  std::string AppVersion() const { return _facts.version; }
  std::string EngineVersion() const { return _facts.engineVersion; }

 private:
  engine::AppFacts& _facts;
};

}  // namespace game

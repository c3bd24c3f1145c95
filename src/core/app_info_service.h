// Which app this is, as the device layer knows it.
#pragma once
#include <string>

#include "engine/device/facts.h"

namespace game {

class AppInfoService {
 public:
  explicit AppInfoService(engine::AppFacts& facts) : _facts(facts) {}

  std::string BundleId() const { return _facts.id; }
  /// "1.10.0". Never below 1.0.22, part by part: the start would take each save for one from before
  /// the present set of bikes, and change the player's bikes and clothes for others.
  std::string AppVersion() const { return _facts.version; }
  std::string EngineVersion() const { return _facts.engineVersion; }

 private:
  engine::AppFacts& _facts;
};

}  // namespace game

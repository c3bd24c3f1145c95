// Which app this is, as the device layer knows it.
#pragma once
#include "core/i_app_info_service.h"
#include "engine/device/facts.h"

namespace game {

class AppInfoService final : public IAppInfoService {
 public:
  explicit AppInfoService(engine::AppFacts& facts) : _facts(facts) {}
  std::string BundleId() const override { return _facts.id; }
  std::string AppVersion() const override { return _facts.version; }
  std::string EngineVersion() const override { return _facts.engineVersion; }

 private:
  engine::AppFacts& _facts;
};

}  // namespace game

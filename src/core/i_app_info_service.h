// Which app this is.
#pragma once
#include <string>

namespace game {

class IAppInfoService {
 public:
  virtual ~IAppInfoService() = default;
  virtual std::string BundleId() const = 0;
  /// "1.10.0". Without its points it reads 1022 or more: smaller ones make the start believe in a
  /// save from before the present set of bikes, and reset it.
  virtual std::string AppVersion() const = 0;
  virtual std::string EngineVersion() const = 0;
};

}  // namespace game

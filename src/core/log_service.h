// Writes the lines of the kinds that the build options switch on.
#pragma once
#include "core/i_log_service.h"

namespace game {

class IStaticDataService;

class LogService final : public ILogService {
 public:
  void Constructor(IStaticDataService& staticData) { _staticData = &staticData; }
  void Log(LogCategory category, std::string_view text, std::string_view about) override;

 private:
  IStaticDataService* _staticData = nullptr;
};

}  // namespace game

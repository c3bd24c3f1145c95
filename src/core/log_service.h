// Writes log lines of categories that the build option "EditorLog" switches on. For lines that are
// always needed use engine/log.h.
#pragma once
#include <string_view>

#include "data/type_ids.h"

namespace game {

class StaticDataService;

class LogService {
 public:
  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Writes a line if its category is switched on. `about` may name the object concerned. Category
  /// Unknown is always written.
  void Log(LogCategory category, std::string_view text, std::string_view about = {});

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game

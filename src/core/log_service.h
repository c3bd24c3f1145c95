// Writes log lines of the categories that are switched on in the build option "EditorLog". For
// lines that must always be written, use engine/log.h.
#pragma once
#include <string_view>

#include "data/type_ids.h"

namespace game {

class StaticDataService;

class LogService {
 public:
  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Writes a line if its category is switched on. Lines of the category Unknown are always
  /// written. `about` can be the name of an object.
  void Log(LogCategory category, std::string_view text, std::string_view about = {});

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game

// Writes log lines, but only of the categories that are listed under "EditorLog" in
// GameConfig.json. For lines that must always be written, use engine/log.h.
#pragma once
#include <string_view>

#include "data/type_ids.h"

namespace game {

class StaticDataService;

class LogService {
 public:
  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// Writes a line if its category is switched on, or if the category is Unknown. `about` is
  /// optional, for example the name of an object.
  void Log(LogCategory category, std::string_view text, std::string_view about = {});

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game

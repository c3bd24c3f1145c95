// Log lines of a kind that can be switched on in the build options ("EditorLog"). Lines that always
// matter go to engine/log.h directly.
#pragma once
#include <string_view>

#include "data/type_ids.h"

namespace game {

class StaticDataService;

class LogService {
 public:
  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  /// `about`: the object concerned, if there is one. A line of category Unknown is always written.
  void Log(LogCategory category, std::string_view text, std::string_view about = {});

 private:
  StaticDataService* _staticData = nullptr;
};

}  // namespace game

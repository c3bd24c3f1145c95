// Which numbers make sense in the static data. A type alone allows a start at -2,147,483,648 m or a
// fall of thirty years; no race survives that.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/record.h"

namespace game {

/// Each number, choice and colour that is out of its range, as
/// "Levels/Level03.StartDistance should be between 0 and 100000 but is -5".
std::vector<std::string> FindOddValues(const engine::RecordType& type, const void* record,
                                       std::string_view place);

template <class Record>
std::vector<std::string> FindOddValues(const Record& record, std::string_view place) {
  return FindOddValues(Record::Fields(), &record, place);
}

}  // namespace game

// Checks that the numbers in the static data are in a sensible range. Their types alone would allow
// a level that starts at -2,147,483,648 m, or a fall that lasts thirty years.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/record.h"

namespace game {

/// True if the list with this name may have equal entries, such as two stretches of road with the
/// same length. In all other lists, equal entries are a mistake.
bool CanHaveEqualEntries(std::string_view list);

/// Returns a message for each number, choice or colour that is out of range, and for each list with
/// a wrong order or an entry that is there twice. Example:
/// "Levels/Level03.StartDistance should be between 0 and 100000 but is -5".
std::vector<std::string> FindOddValues(const engine::RecordType& type, const void* record,
                                       std::string_view place);

template <class Record>
std::vector<std::string> FindOddValues(const Record& record, std::string_view place) {
  return FindOddValues(Record::Fields(), &record, place);
}

}  // namespace game

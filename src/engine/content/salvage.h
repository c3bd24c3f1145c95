// Gets out of a damaged text what can still be read: a save that was cut off, or one field of it
// that makes no sense.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/record.h"

namespace engine {

struct Salvage {
  int fields = 0;                       // that were read
  std::vector<std::string> complaints;  // about those that were not
};

Salvage ReadWhatFits(const RecordType& type, void* record, std::string_view text,
                     std::string_view file);

/// What cannot be read stays as it is in `record`. Unusable elements of a list are left out; a
/// record is one of them if its first field cannot be read, since that says which thing it is
/// about.
template <class Record>
Salvage ReadWhatFits(Record& record, std::string_view text, std::string_view file) {
  return ReadWhatFits(Record::Fields(), &record, text, file);
}

}  // namespace engine

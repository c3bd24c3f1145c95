// Recovers what is still readable in a damaged text, such as an incomplete save. Also keeps fields
// that only a newer version of the game can read.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/record.h"

namespace engine {

struct Salvage {
  int fields = 0;                       // number of fields that were read
  std::vector<std::string> complaints;  // descriptions of the fields that could not be read
};

Salvage ReadWhatFits(const RecordType& type, void* record, std::string_view text,
                     std::string_view file);

/// Reads all readable fields into `record`. Unreadable fields stay unchanged. Leaves out unreadable
/// elements of lists. Also leaves out a record in a list if its first field is unreadable, because
/// that field identifies the record.
template <class Record>
Salvage ReadWhatFits(Record& record, std::string_view text, std::string_view file) {
  return ReadWhatFits(Record::Fields(), &record, text, file);
}

/// Returns `json` with all fields added that only the old text `before` contains. Such fields come
/// from a newer version of the game, and the player may go back to that version. Records in lists
/// belong together if their first fields are equal.
std::string KeepUnknown(std::string json, std::string_view before);

}  // namespace engine

#include "engine/content/salvage.h"

#include <algorithm>
#include <map>
#include <utility>

#include <fmt/format.h>

#include "engine/content/json.h"

namespace engine {

using Kind = FieldType::Kind;

namespace {

class Salvager {
 public:
  explicit Salvager(Salvage& result) : _result(result) {}

  /// Reads a record in a list. Returns false if its first field is unreadable, because the first
  /// field identifies the record.
  bool Record(const RecordType& type, void* record, const Json& json, const std::string& path) {
    if (!json.IsObject()) return Complain(fmt::format("{} should be an object", path));
    bool isFirst = true, isKnown = true;
    type.ForEach(record, [&](std::string_view name, FieldRef field) {
      const Json* found = json.Find(name);
      const bool isRead =
          !found ||
          Value(field, *found, path.empty() ? std::string(name) : fmt::format("{}.{}", path, name));
      if (std::exchange(isFirst, false)) isKnown = isRead;
    });
    return isKnown;
  }

 private:
  bool Complain(std::string text) {
    constexpr size_t MostComplaints = 20;  // more would only fill the log
    if (_result.complaints.size() < MostComplaints) _result.complaints.push_back(std::move(text));
    return false;
  }

  bool Value(FieldRef field, const Json& json, const std::string& place) {
    if (json.IsNull()) return true;  // null keeps the default
    if (field.type->kind == Kind::Record)
      return Record(field.type->record(), field.place, json, place);
    if (field.type->kind == Kind::List) return List(field, json, place);
    try {
      field.Read(json, place);
    } catch (const ContentError& error) {
      return Complain(error.what());
    }
    ++_result.fields;
    return true;
  }

  bool List(FieldRef list, const Json& json, const std::string& place) {
    if (!json.IsArray()) return Complain(fmt::format("{} should be a list", place));
    const FieldType& type = *list.type;
    const Json::Array& elements = json.AsArray();
    if (elements.size() > LongestList)
      Complain(fmt::format("{} has {} elements; those after {} are left out", place,
                           elements.size(), LongestList));
    // First reads each element alone to see which ones are readable, because a list gets its length
    // before its elements are read.
    std::vector<const Json*> readable;
    for (size_t i = 0; i < std::min(elements.size(), LongestList); ++i) {
      type.renew(list.place, 1);
      if (Value(list.Element(0), elements[i], fmt::format("{}[{}]", place, i)))
        readable.push_back(&elements[i]);
    }
    type.renew(list.place, readable.size());
    Salvage known;  // not used: `_result` already contains all fields and complaints
    for (size_t i = 0; i < readable.size(); ++i)
      Salvager(known).Value(list.Element(i), *readable[i], place);
    ++_result.fields;
    return true;
  }

  Salvage& _result;
};

/// Adds all fields of `before` that `json` does not have. Returns true if there were any.
bool AddUnknown(Json& json, const Json& before) {
  bool hasAdded = false;
  if (json.IsObject() && before.IsObject()) {
    for (const auto& [name, value] : before.AsObject()) {
      if (Json* known = json.Find(name)) {
        hasAdded |= AddUnknown(*known, value);
      } else {
        json.AsObject().emplace_back(name, value);
        hasAdded = true;
      }
    }
  } else if (json.IsArray() && before.IsArray() && !json.AsArray().empty()) {
    const Json& first = json.AsArray().front();
    if (!first.IsObject() || first.AsObject().empty()) return false;
    // Finds equal records by their first field, which identifies them. Comparing each record with
    // all others would take minutes for a long list.
    const std::string id = first.AsObject().front().first;
    std::multimap<std::string, const Json*> known;
    for (const Json& record : before.AsArray())
      if (const Json* value = record.Find(id)) known.emplace(value->ToText(), &record);
    for (Json& record : json.AsArray())
      if (const auto same = known.extract(record.At(id).ToText()))
        hasAdded |= AddUnknown(record, *same.mapped());
  }
  return hasAdded;
}

}  // namespace

std::string KeepUnknown(std::string json, std::string_view before) {
  if (before.empty() || json == before) return json;
  const PartOfJson older = ParseWhatFits(before);
  Json all = ParseWhatFits(json).value;
  if (!older.error.empty() || !AddUnknown(all, older.value)) return json;
  return all.ToText();
}

Salvage ReadWhatFits(const RecordType& type, void* record, std::string_view text,
                     std::string_view file) {
  Salvage result;
  const PartOfJson json = ParseWhatFits(text);
  if (!json.error.empty()) result.complaints.push_back(fmt::format("{}: {}", file, json.error));
  if (json.value.IsObject())
    Salvager(result).Record(type, record, json.value, "");
  else if (json.error.empty())
    result.complaints.push_back(fmt::format("{}: this is no object", file));
  return result;
}

}  // namespace engine

/*
 * Splits the source text of an enumeration at its commas into pairs of value and name, which both
 * lookups then search from the front. The names are views into that text, so it must outlive the
 * table.
 */
#include "engine/enum_names.h"

#include <algorithm>
#include <charconv>

namespace engine {

EnumTable::EnumTable(std::string_view declaration) {
  const auto trim = [](std::string_view text) {
    const size_t first = text.find_first_not_of(" \n\t");
    if (first == std::string_view::npos) return std::string_view();
    return text.substr(first, text.find_last_not_of(" \n\t") - first + 1);
  };
  int64_t value = 0;
  while (!declaration.empty()) {
    // The last entry has no comma, so the end of the text takes its place.
    const size_t comma = std::min(declaration.find(','), declaration.size());
    const std::string_view entry = declaration.substr(0, comma);
    declaration.remove_prefix(std::min(comma + 1, declaration.size()));
    const size_t equals = entry.find('=');
    if (equals != std::string_view::npos) {
      const std::string_view number = trim(entry.substr(equals + 1));
      std::from_chars(number.data(), number.data() + number.size(), value);
    }
    // The counter goes on from a written number: "Two = 2, Three" gives 2 and 3. An empty entry,
    // as after a trailing comma, uses up no number.
    if (const auto name = trim(entry.substr(0, equals)); !name.empty())
      _entries.emplace_back(value++, name);
  }
}

const EnumTable& EnumTable::Keep(std::string_view declaration) {
  return *new EnumTable(declaration);
}

std::string_view EnumTable::NameOf(int64_t value) const {
  // If several names share a value, the first one listed is returned.
  for (const auto& [known, name] : _entries)
    if (known == value) return name;
  return {};
}

std::optional<int64_t> EnumTable::ValueOf(std::string_view name) const {
  for (const auto& [value, known] : _entries)
    if (known == name) return value;
  return {};
}

}  // namespace engine

// Enumerations that know the names of their values. Assets and messages can then say "Cross"
// instead of 1.
//
//   NAMED_ENUM(CurrencyTypeId, Money, Prestige, Cup, Helmets);     // outside of classes
//   NameOf(CurrencyTypeId::Cup)                                    // "Cup"
#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class EnumTable {
 public:
  /// Creates the table from the list of values as written in the source, for example "Two = 2,
  /// Three, Four".
  explicit EnumTable(std::string_view declaration);
  /// Creates a table that is never destroyed, because even the last message before the program ends
  /// may need a name from it.
  static const EnumTable& Keep(std::string_view declaration);

  /// Returns the name of a value, or an empty text if the number has no name.
  std::string_view NameOf(int64_t value) const;
  std::optional<int64_t> ValueOf(std::string_view name) const;
  const std::vector<std::pair<int64_t, std::string_view>>& Entries() const { return _entries; }

 private:
  std::vector<std::pair<int64_t, std::string_view>> _entries;
};

#define NAMED_ENUM(Name, ...)                   \
  enum class Name : int { __VA_ARGS__ };        \
  constexpr const char* EnumDeclaration(Name) { \
    return #__VA_ARGS__;                        \
  }                                             \
  static_assert(true)

template <class Enum>
constexpr bool IsNamedEnum = requires { EnumDeclaration(Enum{}); };

template <class Enum>
  requires IsNamedEnum<Enum>
const EnumTable& TableOf() {
  static const EnumTable& table = EnumTable::Keep(EnumDeclaration(Enum{}));
  return table;
}

template <class Enum>
  requires IsNamedEnum<Enum>
std::string_view NameOf(Enum value) {
  return TableOf<Enum>().NameOf(static_cast<int64_t>(value));
}

}  // namespace engine

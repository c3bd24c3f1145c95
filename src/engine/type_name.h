// Gives every type a name, for messages, and a unique key, for tables. Also works for types that
// are only declared.
#pragma once
#include <string_view>

namespace engine {

/// Returns the name with its namespace: "core::WalletService".
template <class T>
constexpr std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;  // such as "… [T = core::WalletService]"
  text.remove_prefix(text.find("T = ") + 4);
  return text.substr(0, text.size() - 1);
}

/// Returns the name without its namespace, as it appears in the log.
template <class T>
constexpr std::string_view ShortTypeName() {
  std::string_view name = TypeName<T>();
  int depth = 0;
  for (size_t i = name.size(); i > 0; --i) {
    const char letter = name[i - 1];
    if (letter == '>') ++depth;
    if (letter == '<') --depth;
    if (letter == ':' && depth == 0) return name.substr(i);
  }
  return name;
}

/// A unique value for each type, fast to compare. It is the address of a variable that exists once
/// for each type.
using TypeKey = const void*;

namespace detail {
template <class T>
inline constexpr char TypeTag = 0;
}

template <class T>
constexpr TypeKey KeyOf() {
  return &detail::TypeTag<T>;
}

}  // namespace engine

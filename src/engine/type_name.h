// Gives every type a name, for messages, and a unique key, for tables. Also works for types that
// are only declared.
#pragma once
#include <string_view>

namespace engine {

namespace detail {
template <class T>
consteval std::string_view CompilerText() {
  // Returns a text such as "… [T = core::WalletService]", without the zero at its end.
  return {__PRETTY_FUNCTION__, sizeof __PRETTY_FUNCTION__ - 1};
}
constexpr size_t NameStart = CompilerText<int>().size() - std::string_view("int]").size();
}  // namespace detail

// The names are found while compiling. The program only contains the results.

/// Returns the name with its namespace: "core::WalletService".
template <class T>
consteval std::string_view TypeName() {
  const std::string_view text = detail::CompilerText<T>();
  return {text.data() + detail::NameStart, text.size() - detail::NameStart - 1};
}

/// Returns the name without its namespace, as it appears in the log.
constexpr std::string_view ShortName(std::string_view name) {
  const char* const letters = name.data();
  int depth = 0;
  for (size_t i = name.size(); i > 0; --i) {
    const char letter = letters[i - 1];
    if (letter == '>') ++depth;
    if (letter == '<') --depth;
    if (letter == ':' && depth == 0) return {letters + i, name.size() - i};
  }
  return name;
}
template <class T>
consteval std::string_view ShortTypeName() {
  return ShortName(TypeName<T>());
}

/// A unique value for each type, fast to compare. It points to the name that TypeName returns.
using TypeKey = const std::string_view*;

namespace detail {
template <class T>
inline constexpr std::string_view StoredName = TypeName<T>();
}

template <class T>
consteval TypeKey KeyOf() {
  return &detail::StoredName<T>;
}

}  // namespace engine

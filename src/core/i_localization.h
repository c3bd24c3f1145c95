// Texts in the player's language, by key.
#pragma once
#include <string>
#include <string_view>

namespace game {

class ILocalization {
 public:
  virtual ~ILocalization() = default;
  virtual bool Has(std::string_view key) const = 0;
  /// A key without a text answers itself.
  virtual std::string For(std::string_view key) const = 0;
};

}  // namespace game

// Returns a text in the player's language. Each text has a key.
#pragma once
#include <string>
#include <string_view>

#include "engine/sdk/texts.h"

namespace game {

class LocalizationService {
 public:
  explicit LocalizationService(engine::Texts& texts) : _texts(texts) {}

  bool Has(std::string_view key) const { return _texts.Has(key); }
  /// Returns the text for this key. If there is none, returns the key itself.
  std::string For(std::string_view key) const { return _texts.Get(key); }

 private:
  engine::Texts& _texts;
};

}  // namespace game

// Returns texts in the player's language by their keys.
#pragma once
#include <string>
#include <string_view>

#include "engine/sdk/texts.h"

namespace game {

class LocalizationService {
 public:
  explicit LocalizationService(engine::Texts& texts) : _texts(texts) {}

  bool Has(std::string_view key) const { return _texts.Has(key); }
  /// Returns the key itself if there is no text.
  std::string For(std::string_view key) const { return _texts.Get(key); }

 private:
  engine::Texts& _texts;
};

}  // namespace game

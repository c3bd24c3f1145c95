// The texts that the engine layer has read for the device's language.
#pragma once
#include "core/i_localization.h"
#include "engine/sdk/texts.h"

namespace game {

class LocalizationService final : public ILocalization {
 public:
  explicit LocalizationService(engine::Texts& texts) : _texts(texts) {}
  bool Has(std::string_view key) const override { return _texts.Has(key); }
  std::string For(std::string_view key) const override { return _texts.Get(key); }

 private:
  engine::Texts& _texts;
};

}  // namespace game

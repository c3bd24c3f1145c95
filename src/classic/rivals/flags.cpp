#include "classic/rivals/flags.h"

#include <algorithm>
#include <random>
#include <span>

#include "classic/rivals/rivals.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "engine/ui/letters.h"
#include "save/new_player.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace classic {

namespace {

using game::Country;
using enum game::Country;

// The countries from which a name in each alphabet can come. A country that is listed several times
// is picked more often.
constexpr Country Arabic[]{Algeria, Egypt, Morocoo, SaudiArabia};
constexpr Country Cyrillic[]{Russia, Russia, Russia, Russia, Ukraine, Ukraine, Poland};
constexpr Country English[]{USA, USA, USA, UnitedKingdom, UnitedKingdom, Australia, Canada};
constexpr Country Latin[]{USA,    USA,    USA,    UnitedKingdom, UnitedKingdom, Italy,
                          France, Brasil, Brasil, Brasil,        Australia,     Germany,
                          Spain,  Turkey, Mexico, Mexico,        Mexico};
constexpr Country Spanish[]{Spain, Brasil, Brasil, Brasil, Argentina, Mexico, Mexico, Mexico};
constexpr Country Asian[]{China, Malaysia, Thailand};
constexpr Country Hebrew[]{Algeria, Australia, Canada, France, Russia, Russia, Poland, Ukraine};
constexpr Country Chinese[]{China, China,    China,   China, China, China,
                            China, China,    China,   China, China, China,  // makes China likelier
                            China, Malaysia, Thailand};
constexpr Country OnlyGreece[]{Greece}, OnlyIndia[]{India}, OnlyThailand[]{Thailand},
    OnlyUSA[]{USA}, OnlyCanada[]{Canada}, OnlyMongolia[]{Mongolia}, OnlyJapan[]{Japan};

struct Script {
  char32_t first, last;
  std::span<const Country> countries;
};
constexpr Script Scripts[]{
    {0x374, 0x3F3, OnlyGreece},      // Greek letters
    {0x1F00, 0x1FFE, OnlyGreece},    // Greek letters with accents
    {0x400, 0x4F9, Cyrillic},        // Cyrillic letters
    {0x531, 0x58A, Cyrillic},        // Armenian letters
    {0x591, 0x5F4, Hebrew},          // Hebrew letters
    {0x60C, 0x74A, Arabic},          // Arabic and Syriac letters
    {0x901, 0xDF4, OnlyIndia},       // the alphabets of India
    {0xE01, 0xE5B, OnlyThailand},    // Thai letters
    {0xE81, 0xEDD, Asian},           // Lao letters
    {0xF00, 0x1059, Asian},          // Tibetan and Burmese letters
    {0x10A0, 0x10FB, Cyrillic},      // Georgian letters
    {0x1100, 0x11F9, Asian},         // parts of Korean syllables
    {0x1200, 0x137C, Arabic},        // Ethiopian letters
    {0x13A0, 0x13F4, OnlyUSA},       // Cherokee letters
    {0x1401, 0x1676, OnlyCanada},    // letters of Canada's first peoples
    {0x1780, 0x17E9, Asian},         // Khmer letters
    {0x1800, 0x18A9, OnlyMongolia},  // Mongolian letters
    {0x1E00, 0x1EF9, Spanish},       // Latin letters with rare accents
    {0x3041, 0x30FE, OnlyJapan},     // Japanese syllables
    {0x3105, 0x312F, Chinese},       // Chinese phonetic letters
    {0x3131, 0x319F, Asian},         // Korean letters
    {0x3200, 0x32FE, Chinese},       // letters and numbers in circles
    {0x3300, 0x33FE, OnlyJapan},     // Japanese units of measure
    {0x4E00, 0x9FFF, Chinese},       // Chinese characters
    {0xAC00, 0xD7A3, Asian},         // Korean syllables
    {0xF900, 0xFA2D, Chinese},       // Chinese characters, older codes
    {0xFB50, 0xFDFB, Arabic},        // joined Arabic letters
    {0xFE70, 0xFEFC, Arabic},        // more joined Arabic letters
};

}  // namespace

Country GuessCountry(std::string_view name) {
  std::seed_seq seed(name.begin(), name.end());
  std::minstd_rand chance(seed);
  const auto oneOf = [&](std::span<const Country> all) { return all[chance() % all.size()]; };
  const auto happens = [&](unsigned percent) { return chance() % 100 < percent; };
  while (!name.empty()) {
    const char32_t letter = engine::TakeCharacter(name);
    for (const Script& script : Scripts)
      if (letter >= script.first && letter <= script.last) return oneOf(script.countries);
  }
  // Names in Latin letters can come from any country. Some countries are more likely.
  if (happens(69)) return oneOf(English);
  if (happens(59)) return oneOf(Latin);
  return oneOf(happens(59) ? std::span<const Country>(Asian) : Cyrillic);
}

engine::Sprite Flags::Of(std::string_view name) const {
  const auto rider = std::ranges::find(_rivals.All(), name, &RaceModeEnemy::Name);
  const Country country = rider != _rivals.All().end() ? rider->Country : GuessCountry(name);
  return engine::Sprite::Named(_staticData.ForCountry(country).FlagAssetReference);
}

engine::Sprite Flags::OfPlayer() const {
  const Country country = _progress.Player().Profile.Country;
  if (country == game::NoCountry) return {};
  return engine::Sprite::Named(_staticData.ForCountry(country).FlagAssetReference);
}

}  // namespace classic

// The game's texts in the player's language, from assets/texts/<Language>.json. Each text has a
// key, which is usually the English text. Texts missing in a language are shown in English.
//
//   texts.Get("START");
//   texts.Get("{0} LIVES LEFT", count);
//
// Texts on the screen are translated automatically: see Rectangle::Write and Text::Say.
#pragma once
#include <fmt/core.h>

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace engine {

class Texts {
 public:
  /// Creates an object without a language, which shows every key as it is.
  Texts() = default;
  /// Reads the texts. `folder` contains the language files. If the language has no file, English is
  /// used.
  Texts(std::filesystem::path folder, std::string_view language);

  /// Sets the language by its English name, such as "German". Texts that are already on the screen
  /// do not change.
  void SetLanguage(std::string_view language);
  const std::string& Language() const { return _language; }

  /// Shows the text of `other` whenever the game asks for `key`. The classic game uses this for
  /// some of its buttons.
  void Rename(std::string key, std::string other) { _renamed[std::move(key)] = std::move(other); }

  bool Has(std::string_view key) const { return _words.contains(key); }
  /// Returns the text with {0}, {1} … replaced by the values. An unknown key is returned as it is.
  template <class... Values>
  std::string Get(std::string_view key, const Values&... values) const {
    if constexpr (sizeof...(values) == 0)
      return std::string(Find(key));
    else
      return Fill(Find(key), fmt::make_format_args(values...));
  }

 private:
  using Words = std::map<std::string, std::string, std::less<>>;
  Words Read(std::string_view language) const;
  std::string_view Find(std::string_view key) const;
  std::string Fill(std::string_view text, fmt::format_args values) const;

  std::filesystem::path _folder;
  std::string _language;
  Words _words;
  Words _renamed;  // old key -> key to use instead
};

}  // namespace engine

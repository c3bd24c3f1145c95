// The game's words in the player's language: assets/texts/<Language>.json. A text is found by its
// key, which is mostly the English text itself. What a language lacks is taken from English.
//
//   texts.Get("START");
//   texts.Get("{0} was first at the gate", winner.Name);
//
// Whatever stands on the screen is looked up by itself: see Rectangle::Write and Text::Say.
#pragma once
#include <fmt/core.h>

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

namespace engine {

class Texts {
 public:
  /// No language at all: every key is its own text.
  Texts() = default;
  /// `folder` holds the languages. One that is missing counts as English.
  Texts(std::filesystem::path folder, std::string_view language);

  /// By its English name: "German". What is already on the screen stays as it is.
  void SetLanguage(std::string_view language);
  const std::string& Language() const { return _language; }

  /// From now on `key` says what `other` does: a place that two games share has a name in each.
  void Rename(std::string key, std::string other) { _renamed[std::move(key)] = std::move(other); }

  bool Has(std::string_view key) const { return _words.contains(key); }
  /// An unknown key is its own text. The values stand in place of {0}, {1} …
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
  Words _renamed;  // keys, by the keys that stand for them
};

}  // namespace engine

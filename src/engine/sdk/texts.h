// The game's words in the player's language: assets/texts/<Language>.json, one text a key. What a
// language lacks is taken from English.
//
//   if (texts.Has("go_caps")) label.text = texts.Get("go_caps");
//   texts.Get("wins_of", {"3", "10"});          // "{0} of {1}"
#pragma once
#include <filesystem>
#include <initializer_list>
#include <map>
#include <string>
#include <string_view>

namespace engine {

class Texts {
 public:
  /// `folder` holds the languages. One that is missing counts as English.
  Texts(std::filesystem::path folder, std::string_view language);

  /// By its English name: "German". What is already on the screen stays as it is.
  void SetLanguage(std::string_view language);
  const std::string& Language() const { return _language; }

  bool Has(std::string_view key) const;
  /// An unknown key is its own text, so that the gap shows.
  std::string Get(std::string_view key, std::initializer_list<std::string_view> values = {}) const;

 private:
  using Words = std::map<std::string, std::string, std::less<>>;
  Words Read(std::string_view language) const;

  std::filesystem::path _folder;
  std::string _language;
  Words _words;
};

}  // namespace engine

/*
 * Loads the texts of one language, completes them with English and looks them up by key.
 * SetLanguage fills _words through Read; Get then takes a text through Find and, if there are
 * values, through Fill.
 */
#include "engine/sdk/texts.h"

#include <fmt/format.h>

#include "engine/content/content_error.h"
#include "engine/content/json.h"
#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {
namespace {
constexpr std::string_view OriginalLanguage = "English";
}

Texts::Texts(std::filesystem::path folder, std::string_view language) : _folder(std::move(folder)) {
  SetLanguage(language);
}

void Texts::SetLanguage(std::string_view language) {
  _words = Read(language);
  // Must come before the merge, which would fill _words with English and hide that the language
  // has no texts.
  _language = _words.empty() ? OriginalLanguage : language;
  _words.merge(Read(OriginalLanguage));  // adds only the texts that the language does not have
}

/// Reads the texts of a language. The file groups them under headings, which are ignored.
Texts::Words Texts::Read(std::string_view language) const {
  const auto text = ReadWholeFile(_folder / fmt::format("{}.json", language));
  if (!text) return {};
  const std::string name = fmt::format("texts/{}.json", language);
  const Json file = ParseJson(*text, name, SameName::Refuse);
  try {
    Words words;
    // Because the headings are dropped, a key may stand under only one of them.
    for (const auto& [heading, below] : file.AsObject())
      for (const auto& [key, translated] : below.AsObject())
        if (!words.emplace(key, translated.AsText()).second)
          throw ContentError(fmt::format("{} has '{}' twice", name, key));
    return words;
  } catch (const JsonError& error) {
    throw ContentError(fmt::format("{}: {}", name, error.what()));
  }
}

std::string_view Texts::Find(std::string_view key) const {
  // Follows one renaming only: with A to B and B to C, asking for A gives the text of B.
  if (const auto renamed = _renamed.find(key); renamed != _renamed.end()) key = renamed->second;
  const auto found = _words.find(key);
  return found == _words.end() ? key : found->second;
}

std::string Texts::Fill(std::string_view text, fmt::format_args values) const {
  try {
    // Throws if a text asks for {1} but gets only one value. The text is then returned unfilled.
    return fmt::vformat(text, values);
  } catch (const fmt::format_error& error) {
    log::Error("the {} text '{}' cannot take its values: {}", _language, text, error.what());
    return std::string(text);
  }
}

}  // namespace engine

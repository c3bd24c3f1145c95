#include "engine/sdk/texts.h"

#include <fmt/args.h>
#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_error.h"
#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {
namespace {
constexpr std::string_view Original = "English";
}

Texts::Texts(std::filesystem::path folder, std::string_view language) : _folder(std::move(folder)) {
  SetLanguage(language);
}

void Texts::SetLanguage(std::string_view language) {
  _words = Read(language);
  _language = _words.empty() ? Original : language;
  _words.merge(Read(Original));  // only what is not there yet
}

Texts::Words Texts::Read(std::string_view language) const {
  const auto file = _folder / fmt::format("{}.json", language);
  const auto text = ReadWholeFile(file);
  if (!text) return {};
  try {
    return nlohmann::json::parse(*text).get<std::map<std::string, std::string, std::less<>>>();
  } catch (const nlohmann::json::exception& error) {
    throw ContentError(fmt::format("texts/{}.json: {}", language, error.what()));
  }
}

bool Texts::Has(std::string_view key) const {
  return _words.contains(key);
}

std::string Texts::Get(std::string_view key, std::initializer_list<std::string_view> values) const {
  const auto found = _words.find(key);
  if (found == _words.end()) return std::string(key);
  if (values.size() == 0) return found->second;
  fmt::dynamic_format_arg_store<fmt::format_context> arguments;
  for (std::string_view value : values) arguments.push_back(value);
  try {
    return fmt::vformat(found->second, arguments);
  } catch (const fmt::format_error& error) {
    log::Error("the {} text '{}' cannot take {} values: {}", _language, key, values.size(),
               error.what());
    return found->second;
  }
}

}  // namespace engine

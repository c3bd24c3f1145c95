/*
 * Finds the assets folder and turns paths without extension into records and texts. Load and
 * LoadText look in their map first, then read the file and store the result, so later calls return
 * the same pointer. A missing file gives null and is not stored; Get and LoadLines turn that null
 * into a ContentError. Map entries are never removed here, so the pointers stay valid as long as
 * the Resources object.
 */
#include "engine/content/resources.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/content/json.h"
#include "engine/device/files.h"

namespace engine {
namespace {

// This field is optional: a file without it is read as whatever kind the caller asks for.
constexpr const char* KindField = "Asset";

// Follows the link to the running program, so the result does not depend on the working directory.
std::filesystem::path ProgramFolder() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

std::string ShownName(const std::filesystem::path& folder, std::string_view path) {
  return fmt::format("{}/{}", folder.filename().string(), path);
}

}  // namespace

std::filesystem::path Resources::OwnFolder() {
  const auto program = ProgramFolder();
  for (const auto& place : {program / "assets", program.parent_path() / "assets"})
    if (std::filesystem::is_directory(place)) return place;
  return {};
}

std::filesystem::path Resources::FindFolder(const std::filesystem::path& asked) {
  // Shared by all Resources objects until the program ends. It is set only after the check below,
  // so a refused folder leaves an earlier choice in place.
  static std::filesystem::path chosen;
  if (!asked.empty()) {
    if (!std::filesystem::is_directory(asked))
      throw ContentError(fmt::format("there is no folder {} to take assets from", asked.string()));
    // Makes the path absolute, so that a later change of the working directory does not matter.
    chosen = std::filesystem::canonical(asked);
  }
  if (!chosen.empty()) return chosen;
  if (auto own = OwnFolder(); !own.empty()) return own;
  throw ContentError(fmt::format("there is no folder 'assets' in {} or its parent folder",
                                 ProgramFolder().string()));
}

void* Resources::Load(const Kind& kind, std::string_view path) {
  // The kind belongs to the key because one file can be asked for as several kinds, with a record
  // for one and null for the others.
  const auto key = std::pair(std::string(path), kind.name);
  if (const auto known = _assets.find(key); known != _assets.end())
    return known->second.record.get();

  const std::string file = fmt::format("{}.json", path);
  const auto text = ReadWholeFile(_folder / file);
  // Does not remember that the file is missing, because a tool may still write it.
  if (!text) return nullptr;
  const std::string shown = ShownName(_folder, file);
  Asset asset{{nullptr, kind.free}, std::filesystem::path(path).filename().string()};
  Json json = ParseJson(*text, shown, SameName::Refuse);
  const Json* named = json.Find(KindField);
  // Must be known before the field is erased below, because `named` points into `json`.
  const bool isOther = named && *named != Json(std::string(kind.name));
  if (!isOther) {
    if (named)
      std::erase_if(json.AsObject(), [](const auto& value) { return value.first == KindField; });
    // The asset owns the record before it is filled. If Read or `check` throws, the record is
    // freed and nothing is stored, so the next call reads the file again.
    asset.record.reset(kind.make());
    detail::Read(kind.fields(), asset.record.get(), json, shown, UnknownKeys::Refuse);
    if (check) check(path, kind.fields(), asset.record.get());
  }
  return _assets.emplace(key, std::move(asset)).first->second.record.get();
}

// Load also returns null for a file that names another kind, so that case throws, too.
void* Resources::Get(const Kind& kind, std::string_view path) {
  if (void* const record = Load(kind, path)) return record;
  throw ContentError(fmt::format("{}.json is missing: it holds the {}", path, kind.name));
}

std::vector<std::string> Resources::PathsIn(std::string_view folder) const {
  std::vector<std::string> paths;
  if (!std::filesystem::is_directory(_folder / folder)) return paths;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(_folder / folder))
    if (entry.path().extension() == ".json")
      paths.push_back(entry.path().lexically_relative(_folder).replace_extension().string());
  // Folders are listed in no fixed order, so sorting keeps the result the same on each machine.
  std::sort(paths.begin(), paths.end());
  return paths;
}

// Searches all assets one by one. A null `record` is ruled out because assets of another kind hold
// null and would match it.
std::string_view Resources::NameOf(const void* record) const {
  for (const auto& [key, asset] : _assets)
    if (record && asset.record.get() == record) return asset.name;
  return {};
}

const std::string* Resources::LoadText(std::string_view path) {
  if (const auto known = _texts.find(path); known != _texts.end()) return &known->second;
  auto text = ReadWholeFile(_folder / fmt::format("{}.txt", path));
  if (!text) return nullptr;
  // Removes the byte order mark, which some editors write at the start of a file.
  if (text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);
  return &_texts.emplace(path, std::move(*text)).first->second;
}

std::vector<std::string> Resources::LoadLines(std::string_view path) {
  const std::string* text = LoadText(path);
  if (!text) throw ContentError(fmt::format("{}.txt is missing", ShownName(_folder, path)));
  std::vector<std::string> lines;
  // The text "a\r\n\nb" gives "a", "" and "b". A line break at the very end adds no further empty
  // line.
  for (size_t begin = 0; begin < text->size();) {
    const size_t end = std::min(text->find('\n', begin), text->size());
    lines.push_back(text->substr(begin, end - begin));
    if (lines.back().ends_with('\r')) lines.back().pop_back();
    begin = end + 1;
  }
  return lines;
}

std::filesystem::path Resources::File(std::string_view path) const {
  if (std::filesystem::is_regular_file(_folder / path)) return _folder / path;
  throw ContentError(fmt::format("{} is missing", ShownName(_folder, path)));
}

}  // namespace engine

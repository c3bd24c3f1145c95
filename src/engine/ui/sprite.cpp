/*
 * Loads the table of sprites from a JSON file and looks sprites up by name. Shared builds one
 * atlas at its first call and falls back to an empty one on failure. Named stores names for good,
 * and Find relies on this to remember which missing ones it has reported.
 */
#include "engine/ui/sprite.h"

#include <set>

#include "engine/content/json.h"
#include "engine/content/resources.h"
#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {

Sprite Sprite::Named(std::string_view name) {
  // Elements of a std::set never move, and none is removed here, so the returned view stays valid.
  static std::set<std::string, std::less<>> names;
  auto found = names.find(name);
  if (found == names.end()) found = names.emplace(name).first;
  Sprite sprite;
  sprite.name = *found;
  return sprite;
}

const SpriteAtlas& SpriteAtlas::Shared() {
  static const SpriteAtlas atlas = [] {
    try {
      return SpriteAtlas(Resources::FindFolder() / "interface");
    } catch (const std::exception& error) {
      log::Error("icons can't be shown: {}", error.what());
      return SpriteAtlas();
    }
  }();
  return atlas;
}

SpriteAtlas::SpriteAtlas(const std::filesystem::path& folder) {
  const auto file = folder / "sprites.json";
  const auto text = ReadWholeFile(file);
  if (!text) throw std::runtime_error(fmt::format("the sprites are missing: {}", file.string()));
  const Json json = ParseJson(*text, file.string(), SameName::Refuse);
  // Adds the file name to any error from the entries, including a missing "white".
  try {
    const Vector2 atlas{json.At("width").AsFloat(), json.At("height").AsFloat()};
    for (const auto& [name, numbers] : json.At("sprites").AsObject()) {
      const auto number = [&](size_t i) { return numbers.At(i).AsFloat(); };
      const Vector2 place{number(0), number(1)};
      if (place.x < 0 || place.y < 0 || !(number(2) > 0 && place.x + number(2) <= atlas.x) ||
          !(number(3) > 0 && place.y + number(3) <= atlas.y))
        throw std::runtime_error(name + " is not inside the picture");
      Entry entry{.size = {number(2), number(3)}, .border = number(4)};
      // V counts from the top, so the low corner has the larger v. In a 100 x 100 atlas, a sprite
      // at (10, 20) of size 30 x 40 gets lowUv (0.1, 0.6) and highUv (0.4, 0.2).
      entry.lowUv = Vector2{place.x, place.y + entry.size.y} / atlas;
      entry.highUv = Vector2{place.x + entry.size.x, place.y} / atlas;
      _entries.emplace(name, entry);
    }
    const Entry& white = _entries.at("white");
    _white = (white.lowUv + white.highUv) / 2.f;
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{} cannot be read: {}", file.string(), error.what()));
  }
  _picture = folder / "sprites.png";
}

const SpriteAtlas::Entry* SpriteAtlas::Find(Sprite sprite) const {
  const auto found = _entries.find(std::string(sprite.name));
  if (found != _entries.end()) return &found->second;
  static std::set<std::string_view> told;
  // An empty atlas reports nothing here, because Shared has already logged the failure. `told`
  // keeps views, so it takes the lasting text from Named.
  if (!_entries.empty() && told.insert(Sprite::Named(sprite.name).name).second)
    log::Error("there is no sprite '{}'", sprite.name);
  return nullptr;
}

}  // namespace engine

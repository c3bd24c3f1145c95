// Small images that share one atlas: icons, flags, badges.
//
//   inline constexpr Sprite Coin{"coin"};                 // ui/kit names all of them
//   image.sprite = Sprite::Named(asset.Icon);             // a name from a data file
//
// The atlas is created by tools/sprites.cpp.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/math.h"

namespace engine {

struct Sprite {
  std::string_view name;  // the text must exist as long as the program runs

  constexpr Sprite() = default;
  explicit constexpr Sprite(const char* name) : name(name) {}
  static Sprite Named(std::string_view name);

  explicit constexpr operator bool() const { return !name.empty(); }
  constexpr bool operator==(const Sprite&) const = default;
};

class SpriteAtlas {
 public:
  struct Entry {
    Vector2 lowUv{0, 0}, highUv{0, 0};  // corners in the atlas, 0 to 1 from the top
    Vector2 size{0, 0};                 // pixels in the atlas
    /// Width of the border in pixels. The border keeps this width when the image is stretched.
    float border = 0;
  };

  /// Returns the atlas of the game. It is loaded at the first call. If its files are missing, logs
  /// one error, and sprites are invisible.
  static const SpriteAtlas& Shared();
  /// Loads an atlas. Throws if its files are missing or damaged.
  explicit SpriteAtlas(const std::filesystem::path& folder);

  /// Returns a sprite, or null if the atlas does not have it. A missing sprite is logged once.
  const Entry* Find(Sprite sprite) const;
  /// Returns the position of a white spot in the atlas, for drawing plain colours.
  Vector2 WhiteSpot() const { return _white; }
  const std::filesystem::path& PictureFile() const { return _picture; }

 private:
  SpriteAtlas() = default;
  std::unordered_map<std::string, Entry> _entries;
  Vector2 _white{0, 0};
  std::filesystem::path _picture;
};

}  // namespace engine

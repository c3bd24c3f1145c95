// Small pictures that lie together in one atlas: icons, flags, badges.
//
//   inline constexpr Sprite Coin{"coin"};                 // the kit names them all
//   image.sprite = Sprite::Named(asset.Icon);             // a name read from data
//
// The atlas is made by tools/sprites.cpp.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/math.h"

namespace engine {

struct Sprite {
  std::string_view name;  // of a text that lives as long as the program

  constexpr Sprite() = default;
  explicit constexpr Sprite(const char* name) : name(name) {}
  static Sprite Named(std::string_view name);

  explicit constexpr operator bool() const { return !name.empty(); }
  constexpr bool operator==(const Sprite&) const = default;
};

class SpriteAtlas {
 public:
  struct Entry {
    Vector2 lowUv{0, 0}, highUv{0, 0};  // rows from the top
    Vector2 size{0, 0};                 // in the atlas' pixels
    /// From each edge so much keeps its size when the picture is stretched: nine parts.
    float border = 0;
  };

  /// Read when first asked for. Without its files there is one clear error, and sprites stay away.
  static const SpriteAtlas& Shared();
  /// Throws if the files are missing or not what they should be.
  explicit SpriteAtlas(const std::filesystem::path& folder);

  /// Null is an error line, once a name.
  const Entry* Find(Sprite sprite) const;
  /// A spot that is white all over.
  Vector2 White() const { return _white; }
  const std::filesystem::path& PictureFile() const { return _picture; }

 private:
  SpriteAtlas() = default;
  std::unordered_map<std::string, Entry> _entries;
  Vector2 _white{0, 0};
  std::filesystem::path _picture;
};

}  // namespace engine

// A text in the 3D world, such as a name above a rider or the value of a coin.
//
//   auto& name = rider.Child("Name").Add<WorldText>();
//   name.text = "MARLOW";
//   name.letters = {.color = Color::Hex(0xAAFA14), .outline = 8, .hasTags = false};
#pragma once
#include <string>

#include "engine/render/scene_renderer.h"
#include "engine/ui/letters.h"
#include "engine/ui/sprite.h"

namespace engine {

class WorldText : public SceneRenderer {
 public:
  std::string text;
  Letters letters;
  float height = 0.5f;     // height of a line of text if the object's scale is 1, m
  Sprite sprite;           // shown before the text, such as a flag
  Color tint{1, 1, 1, 1};  // colour of the sprite
  float opacity = 1;
  // If true, the text always turns to the camera. If false, it turns with its object and can be
  // read from behind the object.
  bool facesCamera = true;

  /// Returns the width of sprite and text together, m.
  float Width() const;

  Bounds WorldBounds() const override;
  void Gather(Shot& shot) override;

 private:
  const TextLayout& LaidOut() const;
  Vector2 SpriteSize() const;
  void AddSprite(WorldLetters& written, float left) const;
  float Size() const { return height * transform.WorldScale().y; }
};

}  // namespace engine

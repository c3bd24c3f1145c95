// A text of the user interface. Components change its public members, and the next frame shows the
// change.
#pragma once
#include "engine/sdk/texts.h"
#include "engine/ui/rectangle.h"

namespace engine {

class Text : public Rectangle {
 public:
  std::string text;  // shown as it is, for numbers and names
  /// `letters.color` is ignored. The text has the colour of the rectangle.
  Letters letters;

  /// Makes the element as wide as its text. For rows of icons and words.
  bool hugs = false;

  /// Shows a text in the player's language. The values replace {0}, {1} …
  ///
  ///   lives->Say("{0} LIVES LEFT", count);
  template <class... Values>
  void Say(std::string_view words, const Values&... values) {
    text = Language().Get(words, values...);
  }

  /// Returns the size of the text as drawn, after shrinking.
  Vector2 WrittenSize() const;

 protected:
  void Paint(Brush& brush) const override;
  void Refresh(float realSeconds) override;

 private:
  const Texts& Language() const;
};

}  // namespace engine

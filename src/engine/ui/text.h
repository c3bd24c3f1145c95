// A text in the user interface. To change the text, set the public members. The next frame shows
// the change.
#pragma once
#include "engine/sdk/texts.h"
#include "engine/ui/rectangle.h"

namespace engine {

class Text : public Rectangle {
 public:
  std::string text;  // shown without translation; for numbers and names
  /// The style. `letters.color` is ignored, because the text has the colour of the rectangle.
  Letters letters;

  /// True to make the element as wide as its text. Used for rows of icons and words.
  bool hugs = false;

  /// Shows a text in the player's language. The values replace {0}, {1} …
  ///
  ///   lives->Say("{0} LIVES LEFT", count);
  template <class... Values>
  void Say(std::string_view words, const Values&... values) {
    text = Language().Get(words, values...);
  }

  /// Returns the size of the text on the screen, after making it smaller to fit.
  Vector2 WrittenSize() const;

 protected:
  void Paint(Brush& brush) const override;
  void Refresh(float realSeconds) override;

 private:
  const Texts& Language() const;
};

}  // namespace engine

// Something written. Components change its public members, and the next frame shows them.
#pragma once
#include "engine/sdk/texts.h"
#include "engine/ui/rectangle.h"

namespace engine {

class Text : public Rectangle {
 public:
  std::string text;  // as it is: a figure, a name
  /// `letters.color` is not used: the text has the rectangle's colour.
  Letters letters;

  /// As wide as what is written: for rows of icons and words.
  bool hugs = false;

  /// Words, in the player's language. Values stand in place of {0}, {1} …
  ///
  ///   reason->Say("{0} was first at the gate", winner.Name);
  template <class... Values>
  void Say(std::string_view words, const Values&... values) {
    text = Language().Get(words, values...);
  }

  /// How wide and high it is written, after shrinking.
  Vector2 WrittenSize() const;

 protected:
  void Paint(Brush& brush) const override;
  void Refresh(float realSeconds) override;

 private:
  const Texts& Language() const;
};

}  // namespace engine

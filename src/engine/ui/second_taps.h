// A second tap belongs to what the first one saw, not to what that has brought: a window with START
// under the finger, a price that turned into a video. So a button that has appeared, moved or
// changed its meaning since the last tap at that place takes none until it has stood for a moment.
// Who taps elsewhere, or the same unchanged button again, notices nothing.
//
// There is nothing to set up, in either game. What a button means is what it says, figures aside:
// the next step may cost more, and is bought as fast as the finger goes. For keys and gamepad "that
// place" is the button they are on, until an arrow leads them to another.
#pragma once
#include <string>
#include <vector>

#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {

class Input;
class Interface;
class Rectangle;

class SecondTaps {
 public:
  explicit SecondTaps(Interface& interface) : _interface(interface) {}

  /// Once a frame, before touches are taken.
  void Follow(const Input& input);
  /// Sees what has changed since.
  void Look();
  /// A finger goes up here, and what it does comes next. Did it press a button?
  void Remember(Vector2 place, bool isPress);
  /// The player has dragged something, or gone on by an arrow: he sees where he is.
  void Forget() { _taps.clear(); }
  /// Whether this lies under a finger at that place, and is a button that takes no tap yet.
  bool Refuses(const Rectangle& element, Vector2 place) const;

 private:
  struct Sight {
    Ref<Rectangle> element;
    Vector2 middle{0, 0};
    std::string meaning;
  };
  struct Tap {
    Vector2 place;
    bool isByKeys;
    std::vector<Sight> about;  // what could be pressed there then
    Sight now;                 // what lies there now
    double at, restsUntil;     // s
  };
  static Sight See(const Rectangle& element);
  static bool IsSame(const Sight& one, const Sight& other, float mostMoved);

  Interface& _interface;
  std::vector<Tap> _taps;  // of the last seconds, the newest last
  bool _usesKeys = false;
  int64_t _lookedAt = 0;  // frame
};

}  // namespace engine

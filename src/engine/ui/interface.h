// The user interface of a world. It draws all its elements and finds out which one was touched. The
// first call of world.System<Interface>() creates this object. Call these once a frame:
//
//   input.NextFrame();
//   interface.TakeInput(input);      // clicks the buttons
//   world.Frame();                   // fingers for which HoldsFinger(…) is false steer the game
//   painter.Draw(interface.Paint(pixelWidth), …);          // see interface_painter.h
//
// Everything but the last line also works without a screen.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/device/input.h"
#include "engine/scene/world.h"
#include "engine/ui/brush.h"
#include "engine/ui/button_focus.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/touch.h"

namespace engine {

class SecondTaps;
class Texts;

class Interface final : public FrameSystem {
 public:
  static constexpr float ScreenWidth = 1440;  // units; the same on every device
  static constexpr float BoardHeight = 2560;
  Interface();
  ~Interface();

  float screenHeight = BoardHeight;
  Vector2 ScreenSize() const { return {ScreenWidth, screenHeight}; }

  /// Sets the language of all texts. Without this call, texts stay as written in the templates.
  void SetLanguage(const Texts& texts) { _texts = &texts; }
  const Texts& Language() const;

  // --- touches
  void TakeInput(Input& input);
  /// True for a finger that touched an element of the user interface. The game must ignore this
  /// finger. Becomes false one frame after the finger lifts, or as soon as the element disappears.
  bool HoldsFinger(Input::Finger finger) const;
  /// True if any finger has touched an element.
  bool HoldsFinger() const { return !_held.empty(); }
  /// Returns the seconds since the last touch.
  float IdleTime() const { return _idle; }

  /// An element that can be touched now. For automatic players and tests.
  struct Touchable {
    Ref<Rectangle> element;
    std::string path;  // path of the element's object, such as "GameHud/Pause"
    Vector2 at{0, 0};  // a point of the element that no other element covers
    bool isInteractable = true;
  };
  std::vector<Touchable> Touchables();
  /// True if a tap on the element works now. A new button ignores taps for a moment, see
  /// second_taps.h.
  bool TakesTap(const Touchable& thing) const;
  /// Returns the element that a touch at this point would hit.
  Ref<Rectangle> TopmostAt(Vector2 point);

  /// Returns the focus that keyboard and gamepad move.
  const ButtonFocus& Focus() const { return _focus; }
  /// Pauses the ride, as the back key does. If there is no pause button yet, waits for it.
  void PauseRide() { _focus.PauseRide(); }

  /// Sends typed text to this field. The field must implement ITyped.
  void StartTyping(Ref<Component> field);
  void StopTyping() { StartTyping(nullptr); }
  Ref<Component> TypingField() const { return _typing; }

  // --- drawing
  /// Draws the whole user interface in its current state. The result is valid until the next call.
  const DrawList& Paint(int pixelWidth);

  void Look() override;

 private:
  friend class Rectangle;

  using Frame = Brush::Frame;
  struct Surroundings {  // values that an element inherits from its parents
    const Rectangle* parent = nullptr;
    Frame frame;
    Vector2 size{0, 0};
    float alpha = 1, grey = 0;
    bool isInteractable = true;
  };
  /// An element that takes touches, or that cuts off its children at its edge. Children take no
  /// touches where they are cut off.
  struct Area {
    Rectangle* element;
    Frame frame;
    Box box, around;  // `around` also includes touches that just miss the element
    bool isTouched, isInteractable;
    bool coversScreen;
    size_t end = 0;  // index of the next area that is not inside this one
  };
  struct Hit {
    Rectangle* element = nullptr;
    bool isInteractable = true;
  };

  /// A finger that has touched an element.
  struct Held {
    Input::Finger finger;
    Ref<Rectangle> touched;
    // Gets the touch: `touched`, an element around it, or none. An element gets only its newest
    // touch.
    Ref<Rectangle> element;
    Touch touch;
    bool isRefused = false;    // true if a button has just appeared and ignores the touch
    bool isDragTaken = false;  // true if an element wanted the drag
    bool isOver = false;       // true if the finger has lifted
  };

  std::vector<Rectangle*> Roots();
  Surroundings Outside() const;
  static Surroundings Inside(Rectangle& element, const Surroundings& around);
  template <class Visit>
  static void ForEachInside(SceneObject& object, const Visit& visit);
  void PaintTree(Rectangle& element, const Surroundings& around, Brush& brush);
  void ListAreas(Rectangle& element, const Surroundings& around, std::vector<Area>& areas);
  std::vector<Area> Areas();
  static Hit HitAt(Vector2 point, const std::vector<Area>& areas);
  Hit HitAt(Vector2 point) { return IsAnythingNear(point) ? HitAt(point, Areas()) : Hit{}; }
  bool IsAnythingNear(Vector2 point) const;

  template <class Call>
  static bool Tell(Ref<Rectangle> element, const Call& call);
  void Press(const Input::Touch& finger);
  void Drag(Held& held, const Input::Touch& finger);
  void Release(Held& held);
  void OfferDrag(Held& held);
  void Give(Held& held, Rectangle& element);
  static void Cancel(Held& held);
  void RememberTap(const Input::Touch& finger, const Held* held);

  const Texts* _texts = nullptr;
  std::vector<Rectangle*> _elements;  // all elements, oldest first
  DrawList _list;
  ButtonFocus _focus{*this};
  const std::unique_ptr<SecondTaps> _secondTaps;

  std::vector<Held> _held;
  float _idle = 0;
  Ref<Component> _typing;
};

}  // namespace engine

// All that stands on the virtual screen of a world: who is touched, and what is drawn. It is there
// by itself: world.System<Interface>(). Once a frame the program says
//
//   input.NextFrame();
//   interface.TakeInput(input);      // buttons click in here
//   world.Frame();                   // the game asks interface.HoldsFinger() before it steers
//   painter.Draw(interface.Paint(pixelWidth), …);          // see interface_painter.h
//
// All but the last works without a screen.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/world.h"
#include "engine/ui/brush.h"
#include "engine/ui/button_focus.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/touch.h"

namespace engine {

class Input;
class SecondTaps;
class Texts;

class Interface final : public FrameSystem {
 public:
  static constexpr float ScreenWidth = 1440;  // units, always
  static constexpr float BoardHeight = 2560;
  Interface();
  ~Interface();

  float screenHeight = BoardHeight;
  Vector2 ScreenSize() const { return {ScreenWidth, screenHeight}; }

  /// In which everything is written from now on; none: as the templates have it.
  void SetLanguage(const Texts& texts) { _texts = &texts; }
  const Texts& Language() const;

  // --- touches
  void TakeInput(Input& input);
  /// A button or another element took this press: it is not for the game. True until the frame
  /// after the release, or until that element is switched off: whoever holds on to a curtain rides
  /// as soon as it has lifted.
  bool HoldsFinger() const { return _holdsFinger; }
  /// Seconds since anything was touched.
  float IdleTime() const { return _idle; }

  /// What a finger could press now, and where: for a pilot and for tests.
  struct Touchable {
    Ref<Rectangle> element;
    std::string path;  // "GameHud/Pause"
    Vector2 at{0, 0};  // a spot that nothing covers
    bool isInteractable = true;
  };
  std::vector<Touchable> Touchables();
  /// Whether a tap there does something by now: see second_taps.h.
  bool TakesTap(const Touchable& thing) const;
  /// The element that would take a press here.
  Ref<Rectangle> TopmostAt(Vector2 point);

  /// Which button keyboard and gamepad are on.
  const ButtonFocus& Focus() const { return _focus; }

  /// Gives the keyboard to a field; it hears of the end.
  void StartTyping(Ref<Component> field);
  void StopTyping() { StartTyping(nullptr); }
  Ref<Component> TypingField() const { return _typing; }

  // --- drawing
  /// Everything, as it is now. Good until the next call.
  const DrawList& Paint(int pixelWidth);

  void Look() override;

 private:
  friend class Rectangle;

  using Frame = Brush::Frame;
  struct Surroundings {  // what those above say
    const Rectangle* parent = nullptr;
    Frame frame;
    Vector2 size{0, 0};
    float alpha = 1, grey = 0;
    bool isInteractable = true;
  };
  /// What decides who is touched: whoever takes touches, or keeps those inside from it.
  struct Area {
    Rectangle* element;
    Frame frame;
    Box box, around;  // around: how far a finger may miss it
    bool isTouched, isInteractable;
    size_t end = 0;  // in the list: behind the last one inside it
  };
  struct Hit {
    Rectangle* element = nullptr;
    bool isInteractable = true;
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
  static Ref<Rectangle> Around(const Rectangle& element);
  void Press(Vector2 position);
  void Drag(Vector2 position, Vector2 drag);
  void Release(Vector2 position);
  void OfferDrag();
  void RememberTap(Vector2 position);

  const Texts* _texts = nullptr;
  std::vector<Rectangle*> _elements;  // all, in the order of birth
  DrawList _list;
  ButtonFocus _focus{*this};
  const std::unique_ptr<SecondTaps> _secondTaps;

  Ref<Rectangle> _pressed;
  Touch _touch;
  bool _holdsFinger = false, _isDown = false, _isInteractable = false, _isDragTaken = false;
  bool _isRefused = false;  // a button did not take this press
  float _idle = 0;
  Ref<Component> _typing;
};

}  // namespace engine

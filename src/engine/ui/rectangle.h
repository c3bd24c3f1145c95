// A place of the interface: a group of things, and the base of all that is seen there. Templates
// read like a drawing of their board; every box is written as on the board, at any depth:
//
//   auto& hud    = Screen(object);                                     // 1440 x 2560
//   auto& trick  = hud.Group("Overtake", {262, 1614, 900, 132}, Hold::Top);
//   auto& streak = trick.Write("X3", {262, 1614, 146, 132}, {.size = 168, .color = Accent});
//   auto& icon   = trick.Draw(Icon::Coin, {872, 1630, 90, 90});
//   auto& motion = trick.Animate();
//   motion.State("Show").From(trick, {.x = 500, .alpha = 0}, 0.18);
//
// The parent's place is subtracted for you: changing a group's box moves nothing inside it. What is
// listed later lies above. Opacity, scale, turn and greyness pass down to what is inside.
#pragma once
#include <string>
#include <string_view>

#include "engine/animation/motion.h"
#include "engine/math.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/brush.h"

namespace engine {

class Animator;
class Image;
class Interface;
class Text;

/// Which distance stays the same when the parent is higher than on the board. Only what stands
/// directly on the screen needs it.
enum class Hold {
  Bottom,
  Top,
  Share,  // its share of the height
  Fill,   // all four edges
};

/// Where it is in its parent.
struct Place {
  // Two points of the parent, in shares of its size. Apart, they stretch the rectangle with it.
  Vector2 anchorLow{0, 0}, anchorHigh{0, 0};
  Vector2 pivot{0.5f, 0.5f};  // in shares of the own size: it scales and turns about this point
  Vector2 position{0, 0};     // of the pivot, from the same share of the way between the anchors
  Vector2 size{0, 0};         // more than the distance of the anchors
};

/// Sets the children one behind the other; those switched off take no room.
struct Arrangement {
  enum class Way : uint8_t { None, Row, Column, Grid };
  Way way = Way::None;          // a row from the left, a column from the top, a grid row by row
  float spacing = 0;            // may be negative
  Align align = Align::Center;  // where the whole stands if there is room: left is also the top
  int columns = 3;              // of a grid
  float margin = 0;             // before the first and after the last
  bool fits = false;            // the parent grows and shrinks with them
};

/// How an image is filled when `fill` is below 1.
enum class Filling : uint8_t {
  Right,  // from left to right
  Left,
  Up,
  Down,
  Circle,      // clockwise from below, all round
  HalfCircle,  // clockwise from the left, half round
};

class Rectangle : public Component {
 public:
  Rectangle();
  ~Rectangle() override;

  // --- for templates
  Rectangle& Group(std::string_view name, const Box& box, Hold hold = Hold::Bottom) {
    return Put<Rectangle>(name, box, hold);
  }
  /// In the player's language, if it has these words.
  Text& Write(std::string_view text, const Box& box, const Letters& letters = {},
              Hold hold = Hold::Bottom);
  Image& Draw(Sprite sprite, const Box& box, const Color& color = {}, Hold hold = Hold::Bottom);
  Image& Draw(Photo photo, const Box& box, const Color& color = {}, Hold hold = Hold::Bottom);
  /// Anything else that is a rectangle: a Button, a Ring, a ScrollList …
  template <class T>
  T& Put(std::string_view name, const Box& box, Hold hold = Hold::Bottom) {
    T& element = object.Child(std::string(name)).template Add<T>();
    element.Settle(box, this, hold);
    return element;
  }
  /// An animator on this object.
  Animator& Animate();

  // --- how it looks
  Color color;
  float alpha = 1;
  float scale = 1;
  float turn = 0;  // degrees, counter-clockwise
  float fill = 1;  // for what has a length or is filled
  float grey = 0;  // 1: all colour is gone
  /// Nothing inside is seen below its lower edge: a sun that rises, a dial that sets.
  bool horizon = false;
  /// Nothing inside is seen beyond its edges.
  bool clips = false;

  // --- touches; what does not take them lets them through
  bool touch = false;
  /// Off: buttons here and inside still take a touch, and do nothing.
  bool interactable = true;
  /// Off: nothing here and inside takes touches.
  bool letsTouchesIn = true;
  /// A finger also hits it so far beyond its edges.
  float reach = 0;

  // --- where it is
  Place place;
  Arrangement arrangement;
  /// Its parent's arrangement leaves it where it is.
  bool standsFree = false;
  /// Of a root: what has more lies above. HUDs 0, windows 100, curtains 200.
  int order = 0;

  Vector2 Size() const;
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  void SetSize(Vector2 size);
  void SetWidth(float width) { SetSize({width, Height()}); }
  void SetHeight(float height) { SetSize({Width(), height}); }
  /// From the pivot: what Paint draws into.
  Box LocalBox() const;
  /// On the virtual screen, as it is shown: with its motions.
  Vector2 ScreenPosition() const { return GetFrame().origin; }
  void SetScreenPosition(Vector2 position);
  /// Neither it nor what it hangs in has faded away.
  bool IsSeen() const;
  /// Units from the pivot <-> the virtual screen.
  Vector2 ToScreen(Vector2 local) const { return GetFrame().ToScreen(local); }
  Vector2 ToLocal(Vector2 screen) const { return GetFrame().ToLocal(screen); }
  /// Without moving it.
  void ChangePivot(Vector2 pivot);
  /// Hangs it below another one, above all that is there; on the screen it stays where it was.
  void MoveInto(Rectangle& parent);
  /// The nearest rectangle above, or null.
  Rectangle* Above() const;

  /// How animators say where it goes; what is not named stays.
  struct Away {
    float x = Unsaid, y = Unsaid;
    float scale = Unsaid;  // times its own
    float turn = Unsaid;
    float alpha = Unsaid;          // times its own
    float fill = Unsaid;           // in place of its own
    Color color{1, 1, 1, Unsaid};  // in place of its own

    int Parts(detail::Part* parts) const;
  };
  detail::Target MotionTarget();

 protected:
  /// Draws into LocalBox(). What is inside comes afterwards.
  virtual void Paint(Brush& brush) const {}
  /// Draws over what is inside.
  virtual void PaintOver(Brush& brush) const {}
  /// Every frame, also in a pause, before it is drawn.
  virtual void Refresh(float realSeconds) {}

  // What animators make of them in this frame.
  Color ShownColor() const;
  float ShownFill() const;

  /// Moves what is seen, and not where it is: a pressed button sinks.
  Vector2 sway{0, 0};
  float swell = 1;

 private:
  friend class Interface;
  friend Rectangle& Screen(SceneObject& object, int order);
  friend Rectangle& Sheet(SceneObject& object, float width, float height);

  using Frame = Brush::Frame;
  struct Motion {
    Vector2 offset{0, 0};
    float turn = 0, scale = 1, alpha = 1;
    detail::Distance fill, color;
  };

  void Settle(const Box& board, Rectangle* parent, Hold hold);
  Vector2 SizeIn(Vector2 parentSize) const { return place.size + Stretch() * parentSize; }
  Vector2 Stretch() const { return place.anchorHigh - place.anchorLow; }
  Vector2 ParentSize() const;
  Vector2 OwnSize() const;  // without asking what is inside
  Frame FrameIn(const Rectangle* parent, const Frame& parentFrame, Vector2 parentSize) const;
  Frame GetFrame() const;
  void Arrange();

  Interface& _interface;
  bool _isArranging = false;  // somebody inside asks for the size that is being worked out
  Motion _motion;
  Box _board;  // where it was drawn on its sheet
};

/// The root of a HUD or window: the whole screen, and its board of 1440 x 2560.
Rectangle& Screen(SceneObject& object, int order = 0);
/// The root of something made on its own, a card or a token: its own size and its own board. It
/// stands in the middle of whatever it is put into, until told otherwise.
Rectangle& Sheet(SceneObject& object, float width, float height);

}  // namespace engine

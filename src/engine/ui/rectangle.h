// An element of the user interface. It can contain other elements. All visible elements are derived
// from this class. Templates list the elements with their boxes (x, y, width, height) on a screen
// of 1440 x 2560:
//
//   auto& hud    = Screen(object);                                     // 1440 x 2560
//   auto& trick  = hud.Group("Overtake", {262, 1614, 900, 132}, Hold::Top);
//   auto& streak = trick.Write("X3", {262, 1614, 146, 132}, {.size = 168, .color = Accent});
//   auto& icon   = trick.Draw(Icon::Coin, {872, 1630, 90, 90});
//   auto& motion = trick.Animate();
//   motion.State("Show").From(trick, {.x = 500, .alpha = 0}, 0.18);
//
// Boxes inside a group use the coordinates of the whole screen, too. Moving a group in the template
// does not move its contents. Later elements are drawn above earlier ones. Opacity, scale, rotation
// and greyness of a group also apply to its contents.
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

/// Where an element goes if the screen is higher than 2560 units. Only matters if the element's
/// parent gets higher, too.
enum class Hold {
  Bottom,  // keeps its distance to the lower edge of the parent
  Top,     // keeps its distance to the upper edge of the parent
  Share,   // keeps its relative height in the parent
  Fill,    // stretches with the parent
};

/// The position and size of an element within its parent.
struct Place {
  // Points of the parent to which the element's lower left and upper right corners are attached, as
  // shares of the parent's size. If the points differ, the element stretches with the parent.
  Vector2 anchorLow{0, 0}, anchorHigh{0, 0};
  // The point around which the element scales and turns, as a share of the element's size.
  Vector2 pivot{0.5f, 0.5f};
  Vector2 position{0, 0};  // position of the pivot, relative to the anchors
  // Size of the element, units. If the anchors differ, the element is larger than this by the
  // distance between them.
  Vector2 size{0, 0};
};

/// Arranges the children in a row, a column or a grid. Children that are switched off get no place.
struct Arrangement {
  enum class Way : uint8_t { None, Row, Column, Grid };
  // Direction. A row starts at the left, a column at the top. A grid is filled row by row.
  Way way = Way::None;
  float spacing = 0;  // units between two children; may be negative
  // Position of the children if there is room left. In a column, Left means top.
  Align align = Align::Center;
  int columns = 3;    // number of columns in a grid
  float margin = 0;   // units before the first child and after the last child
  bool fits = false;  // true to make the parent as large as its contents
};

/// Says which part of an image is visible if `fill` is below 1.
enum class Filling : uint8_t {
  Right,  // grows from left to right
  Left,
  Up,
  Down,
  Circle,      // clockwise from the bottom, up to a full circle
  HalfCircle,  // clockwise from the left, up to half a circle
};

/// Pass this to Rectangle::Animate, so that the animations run on during a pause.
inline constexpr bool InRealTime = true;

class Rectangle : public Component {
 public:
  Rectangle();
  ~Rectangle() override;

  // --- for templates
  Rectangle& Group(std::string_view name, const Box& box, Hold hold = Hold::Bottom) {
    return Put<Rectangle>(name, box, hold);
  }
  /// Adds a text. The text is translated if the player's language contains it.
  Text& Write(std::string_view text, const Box& box, const Letters& letters = {},
              Hold hold = Hold::Bottom);
  Image& Draw(Sprite sprite, const Box& box, const Color& color = {}, Hold hold = Hold::Bottom);
  Image& Draw(Photo photo, const Box& box, const Color& color = {}, Hold hold = Hold::Bottom);
  /// Adds an element of any other class: a Button, a Ring, a ScrollList …
  template <class T>
  T& Put(std::string_view name, const Box& box, Hold hold = Hold::Bottom) {
    T& element = object.Child(name).template Add<T>();
    element.Settle(box, this, hold);
    return element;
  }
  /// Returns the animator of this object. Adds an animator if there is none. Animate(InRealTime)
  /// lets it run on during a pause.
  Animator& Animate(bool isInRealTime = false);

  // --- look
  Color color;
  float alpha = 1;
  float scale = 1;
  float turn = 0;  // degrees, counter-clockwise
  float fill = 1;  // visible part of bars, rings and images, 0 to 1
  float grey = 0;  // 0: normal colours, 1: only grey
  /// True to hide the contents below the lower edge. For example, a sun then rises from behind the
  /// horizon.
  bool horizon = false;
  /// True to hide the contents beyond the edges.
  bool clips = false;

  // --- touches. If `touch` is false, touches go to the element behind this one.
  bool touch = false;
  /// If false, the buttons inside still block touches, but do nothing.
  bool interactable = true;
  /// If false, no element inside reacts to touches.
  bool letsTouchesIn = true;
  /// Distance beyond the edges at which touches still count, in units.
  float reach = 0;

  // --- position
  Place place;
  Arrangement arrangement;
  /// True if the parent's `arrangement` ignores this element.
  bool standsFree = false;
  /// Drawing order of HUDs (0), windows (100) and loading screens (200). Higher ones are on top.
  /// Only used for elements without a parent.
  int order = 0;

  Vector2 Size() const;
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  void SetSize(Vector2 size);
  void SetWidth(float width) { SetSize({width, Height()}); }
  void SetHeight(float height) { SetSize({Width(), height}); }
  /// Returns the element's area, relative to its pivot.
  Box LocalBox() const;
  /// Returns the current position on the screen, including animations.
  Vector2 ScreenPosition() const { return GetFrame().origin; }
  void SetScreenPosition(Vector2 position);
  /// True if the element is opaque enough to be seen. Parents that fade out also fade the element.
  bool IsSeen() const;
  /// Convert between positions relative to the pivot and positions on the screen.
  Vector2 ToScreen(Vector2 local) const { return GetFrame().ToScreen(local); }
  Vector2 ToLocal(Vector2 screen) const { return GetFrame().ToLocal(screen); }
  /// Changes the pivot. The element stays at its position.
  void ChangePivot(Vector2 pivot);
  /// Moves the element into another one and puts it on top. The element stays at its position on
  /// the screen.
  void MoveInto(Rectangle& parent);
  /// Returns the nearest parent that is a rectangle, or null.
  Rectangle* Above() const;

  /// A difference from the element's normal look, for animations. Values that are not set stay as
  /// they are.
  struct Away {
    float x = Unsaid, y = Unsaid;
    float scale = Unsaid;  // multiplied with the element's own scale
    float turn = Unsaid;
    float alpha = Unsaid;          // multiplied with the element's own opacity
    float fill = Unsaid;           // replaces the element's own fill
    Color color{1, 1, 1, Unsaid};  // replaces the element's own colour

    int Parts(detail::Part* parts) const;
  };
  detail::Target MotionTarget();

 protected:
  /// Draws the element into LocalBox(). The contents are drawn afterwards.
  virtual void Paint(Brush& brush) const {}
  /// Draws something over the contents.
  virtual void PaintOver(Brush& brush) const {}
  /// Called every frame before drawing, also during a pause.
  virtual void Refresh(float realSeconds) {}

  // Return the current colour and fill, including animations.
  Color ShownColor() const;
  float ShownFill() const;

  /// Moves the element for a moment without changing its `place`. For example, a pressed button
  /// moves down.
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
  Vector2 OwnSize() const;  // size without the contents, even if the element grows with them
  Frame FrameIn(const Rectangle* parent, const Frame& parentFrame, Vector2 parentSize) const;
  Frame GetFrame() const;
  std::vector<Rectangle*> Arranged() const;
  void Arrange();

  Interface& _interface;
  // True while the size of the contents is computed. Prevents an endless loop.
  bool _isArranging = false;
  Motion _motion;
  Box _board;  // the element's box in the template
};

/// Creates the root element of a HUD or window. It covers the whole screen and uses coordinates of
/// 1440 x 2560.
Rectangle& Screen(SceneObject& object, int order = 0);
/// Creates the root of a separate element, such as a card, with its own size and coordinates. By
/// default, it is placed in the middle of the element that contains it.
Rectangle& Sheet(SceneObject& object, float width, float height);

}  // namespace engine

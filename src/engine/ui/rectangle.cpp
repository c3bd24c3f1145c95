/*
 * Computes where interface elements are and how they look. Settle turns a template box into a
 * `place` relative to the parent. Later, GetFrame climbs to the root and builds the frames back
 * down, so changes of a parent reach its contents. An arrangement overwrites the `place` of the
 * children, which is why Size and GetFrame call Arrange first. The motion target changes only
 * `_motion`, and FrameIn, IsSeen, ShownColor and ShownFill combine that with the element's own
 * values.
 */
#include "engine/ui/rectangle.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/interface.h"
#include "engine/ui/text.h"

namespace engine {

Rectangle::Rectangle() : _interface(world.System<Interface>()) {
  _interface._elements.push_back(this);
}

// The interface holds plain pointers to its elements, so each one must remove itself before it
// goes.
Rectangle::~Rectangle() {
  std::erase(_interface._elements, this);
}

// --- templates

Text& Rectangle::Write(std::string_view text, const Box& box, const Letters& letters, Hold hold) {
  Text& element = Put<Text>(text, box, hold);
  element.Say(text);
  element.letters = letters;
  element.color = letters.color;
  return element;
}

Image& Rectangle::Draw(Sprite sprite, const Box& box, const Color& color, Hold hold) {
  Image& element = Put<Image>(sprite.name, box, hold);
  element.sprite = sprite;
  element.color = color;
  return element;
}

Image& Rectangle::Draw(Photo photo, const Box& box, const Color& color, Hold hold) {
  Image& element = Put<Image>(photo.file.empty() ? "Photo" : photo.file, box, hold);
  element.photo = std::move(photo);
  element.color = color;
  return element;
}

Animator& Rectangle::Animate(bool isInRealTime) {
  const auto found = object.Get<Animator>();
  Animator& animator = found ? *found : object.Add<Animator>();
  if (isInRealTime) animator.realTime = true;
  return animator;
}

Rectangle& Screen(SceneObject& object, int order) {
  Rectangle& screen = object.Add<Rectangle>();
  screen._board = {0, 0, Interface::ScreenWidth, Interface::BoardHeight};
  screen.place.anchorHigh = {1, 1};
  screen.order = order;
  return screen;
}

Rectangle& Sheet(SceneObject& object, float width, float height) {
  Rectangle& sheet = object.Add<Rectangle>();
  sheet._board = {0, 0, width, height};
  sheet.place.anchorLow = sheet.place.anchorHigh = {0.5f, 0.5f};
  sheet.place.size = {width, height};
  return sheet;
}

// Measures in template boxes, not in current sizes. With Hold::Top, a middle at 1680 on a board
// 2560 high gets the position 1680 - 2560 = -880, so in a parent 2800 high it is at 1920.
// Hold::Share needs a parent board with a height above 0.
void Rectangle::Settle(const Box& board, Rectangle* parent, Hold hold) {
  _board = board;
  const Vector2 parentSize = parent->_board.Size();
  const Vector2 middle = board.Center() - parent->_board.Low();
  if (hold == Hold::Top) place.anchorLow.y = place.anchorHigh.y = 1;
  if (hold == Hold::Share) place.anchorLow.y = place.anchorHigh.y = middle.y / parentSize.y;
  if (hold == Hold::Fill) place.anchorHigh = {1, 1};
  place.size = board.Size() - Stretch() * parentSize;
  place.position = middle - (place.anchorLow + Stretch() * place.pivot) * parentSize;
}

// --- position and size

Rectangle* Rectangle::Above() const {
  for (SceneObject* above = object.Parent(); above; above = above->Parent())
    if (auto found = above->Get<Rectangle>()) return found.Get();
  return nullptr;
}

Vector2 Rectangle::ParentSize() const {
  Rectangle* above = Above();
  return above ? above->Size() : _interface.ScreenSize();
}

Vector2 Rectangle::Size() const {
  if (arrangement.fits) const_cast<Rectangle*>(this)->Arrange();
  return OwnSize();
}

Vector2 Rectangle::OwnSize() const {
  if (place.anchorLow == place.anchorHigh) return place.size;
  return SizeIn(ParentSize());
}

// Inverse of OwnSize. An element that stretches over a parent 1440 wide and shall be 1000 wide
// stores 1000 - 1440 = -440.
void Rectangle::SetSize(Vector2 size) {
  place.size =
      size - (place.anchorLow == place.anchorHigh ? Vector2{0, 0} : Stretch() * ParentSize());
}

Box Rectangle::LocalBox() const {
  const Vector2 size = Size(), low = -place.pivot * size;
  return {low.x, low.y, size.x, size.y};
}

Rectangle::Frame Rectangle::FrameIn(const Rectangle* parent, const Frame& parentFrame,
                                    Vector2 parentSize) const {
  // Frames start at the pivot, so the parent's pivot is subtracted from the anchor point. In a
  // parent 400 wide with pivot 0.5, an anchor of 0 and a position of 100 give 100 - 200 = -100.
  const Vector2 parentPivot = parent ? parent->place.pivot : Vector2{0, 0};
  const Vector2 pivot = (place.anchorLow + Stretch() * place.pivot - parentPivot) * parentSize +
                        place.position + _motion.offset + sway;
  const float angle = (turn + _motion.turn) * DegreesToRadians;
  const float size = scale * _motion.scale * swell;
  const float cosine = angle == 0 ? size : std::cos(angle) * size;
  const float sine = angle == 0 ? 0 : std::sin(angle) * size;
  return {parentFrame.ToScreen(pivot), parentFrame.right * cosine + parentFrame.up * sine,
          parentFrame.up * cosine - parentFrame.right * sine};
}

Rectangle::Frame Rectangle::GetFrame() const {
  Rectangle* above = Above();
  if (!above) return FrameIn(nullptr, {}, _interface.ScreenSize());
  // The parent's arrangement may still move this element, so it has to run before FrameIn reads
  // `place`.
  above->Arrange();
  return FrameIn(above, above->GetFrame(), above->Size());
}

bool Rectangle::IsSeen() const {
  constexpr float LeastSeenAlpha = 0.1f;
  float share = 1;
  for (const Rectangle* one = this; one; one = one->Above())
    share *= one->alpha * one->_motion.alpha;
  return share > LeastSeenAlpha;
}

void Rectangle::SetScreenPosition(Vector2 position) {
  Rectangle* above = Above();
  const Vector2 parentSize = above ? above->Size() : _interface.ScreenSize();
  const Vector2 parentPivot = above ? above->place.pivot : Vector2{0, 0};
  const Vector2 local = above ? above->ToLocal(position) : position;
  place.position = local - (place.anchorLow + Stretch() * place.pivot - parentPivot) * parentSize;
}

// Shifts the position by the pivot's way inside the element, less the part that stretched anchors
// already cover. Without stretching, a change from 0.5 to 0 at a width of 200 lowers the position
// by 100.
void Rectangle::ChangePivot(Vector2 pivot) {
  const Vector2 way = (pivot - place.pivot) * Size();
  const Vector2 anchors = (pivot - place.pivot) * Stretch() * ParentSize();
  place.pivot = pivot;
  place.position += way - anchors;
}

void Rectangle::MoveInto(Rectangle& parent) {
  // Both depend on the old parent, so they must be read before SetParent.
  const Vector2 position = ScreenPosition(), size = Size();
  object.SetParent(&parent.object, false);
  object.MakeLast();
  place.anchorLow = place.anchorHigh = {0, 0};
  place.size = size;
  SetScreenPosition(position);
}

/// Returns the children that `arrangement` moves.
std::vector<Rectangle*> Rectangle::Arranged() const {
  std::vector<Rectangle*> all;
  for (SceneObject* child : object.Children()) {
    if (child->IsDying() || !child->IsActiveItself()) continue;
    const auto element = child->Get<Rectangle>();
    if (!element || element->standsFree) continue;
    if (element->arrangement.fits) element->Arrange();
    all.push_back(element.Get());
  }
  return all;
}

void Rectangle::Arrange() {
  using Way = Arrangement::Way;
  // Stretched children ask for the parent's size, which can lead back here through Size(). The
  // flag makes that inner call return at once, and the child gets the size known so far.
  if (arrangement.way == Way::None || _isArranging) return;
  _isArranging = true;
  const std::vector<Rectangle*> all = Arranged();
  Vector2 own = OwnSize();
  const auto [way, spacing, align, columns, margin, fits] = arrangement;
  const int axis = way == Way::Row ? 0 : 1;
  const int perLine = way == Way::Grid ? std::max(columns, 1) : 1;
  std::vector<Vector2> sizes;
  // Each line adds its size and a spacing, so one spacing is taken off in advance. Three children
  // of 100 with spacing 20 and margin 10 give 20 - 20 + 3 * 120 = 360.
  float length = margin * 2 - spacing;
  for (size_t i = 0; i < all.size(); ++i) {
    sizes.push_back(all[i]->SizeIn(own));
    if (i % perLine == 0) length += sizes[i][axis] + spacing;
  }
  if (all.empty()) length = 0;
  if (fits && length != own[axis]) {
    own[axis] = length;
    SetSize(own);
  }
  const float share = align == Align::Left ? 0.f : align == Align::Center ? 0.5f : 1.f;
  // Shares out the room that is left. With those 360 units centred in 500, the first child starts
  // at 10 + 70 = 80.
  float cursor = margin + (own[axis] - length) * share;
  for (size_t i = 0; i < all.size(); ++i) {
    Place& child = all[i]->place;
    // Ties the child to the lower left corner on this side. A child that stretched keeps the size
    // measured now and no longer follows the parent.
    const auto set = [&](int side, float low) {
      child.anchorLow[side] = child.anchorHigh[side] = 0;
      child.size[side] = sizes[i][side];
      child.position[side] = low + child.pivot[side] * sizes[i][side];
    };
    if (way == Way::Grid) {
      const auto column = static_cast<float>(i % perLine);
      // Columns are as wide as the first child, and `align` doesn't move them sideways. Three
      // columns of 100 with spacing 20 in 500 units start at (500 - 360 + 20) / 2 = 80.
      const float width = sizes[0].x + spacing;
      set(0, (own.x - width * static_cast<float>(perLine) + spacing) / 2 + column * width);
    }
    set(axis, axis == 0 ? cursor : own.y - cursor - sizes[i].y);
    if ((i + 1) % perLine == 0) cursor += sizes[i][axis] + spacing;
  }
  _isArranging = false;
}

// --- animation

namespace {
enum Property { X, Y, Scale, Turn, Alpha, Fill, Tint };
}

// Writes one part for each value that is set, so `parts` needs room for seven. Scale and opacity
// are stored as value - 1, because the mover multiplies by 1 + far: an alpha of 0 becomes -1. The
// colour counts only if its `a` is set.
int Rectangle::Away::Parts(detail::Part* parts) const {
  using detail::Distance;
  int count = 0;
  const auto add = [&](float value, Property property, const Distance& distance) {
    if (IsSaid(value)) parts[count++] = {property, distance};
  };
  add(x, X, {{x}});
  add(y, Y, {{y}});
  add(scale, Scale, {{scale - 1}});
  add(turn, Turn, {{turn}});
  add(alpha, Alpha, {{alpha - 1}});
  add(fill, Fill, Distance::Value(fill));
  add(color.a, Tint, Distance::Value(color.r, color.g, color.b, color.a));
  return count;
}

detail::Target Rectangle::MotionTarget() {
  // Several animations add up: offsets and turns are summed, scales and opacities multiplied,
  // while for fill and colour the last one wins. goHome ignores the property number and resets all
  // of them at once.
  static constexpr detail::Mover mover{
      .move =
          [](void* thing, int property, const detail::Distance& distance, float*) {
            Motion& motion = static_cast<Rectangle*>(thing)->_motion;
            const float far = distance.numbers[0];
            if (property == X) motion.offset.x += far;
            if (property == Y) motion.offset.y += far;
            if (property == Scale) motion.scale *= 1 + far;
            if (property == Turn) motion.turn += far;
            if (property == Alpha) motion.alpha *= 1 + far;
            if (property == Fill) motion.fill = distance;
            if (property == Tint) motion.color = distance;
          },
      .goHome = [](void* thing, int,
                   const float*) { static_cast<Rectangle*>(thing)->_motion = {}; },
      .hidesMotionFromUpdates = false};
  return {this, GetHandle(), &mover};
}

Color Rectangle::ShownColor() const {
  const detail::Distance& tint = _motion.color;
  if (tint.IsNone()) return color;
  return {tint.From(color.r, 0), tint.From(color.g, 1), tint.From(color.b, 2),
          tint.From(color.a, 3)};
}

float Rectangle::ShownFill() const {
  return _motion.fill.From(fill);
}

}  // namespace engine

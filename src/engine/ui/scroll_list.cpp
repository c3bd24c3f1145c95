#include "engine/ui/scroll_list.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {
constexpr float Stiffness = 0.5f;  // beyond its end, the list moves only half as far as the finger
constexpr float FollowRate = 24;   // how fast the list takes on the speed of a finger, 1/s
constexpr float SlowingRate = 4;   // how fast the list slows down after a swipe, 1/s
constexpr float ReturnRate = 14;   // how fast the list returns from beyond its end, 1/s
constexpr float WheelNotch = 160;  // units that one notch of the mouse wheel scrolls
constexpr float SlowestSpeed = 5;  // units/s; a slower list stops
// When the list scrolls to an element, it also shows this many units beyond the element. The player
// then sees that the list goes on.
constexpr float ScrollMargin = 60;
}  // namespace

ScrollList::ScrollList() {
  touch = true;
  clips = true;
}

Rectangle& ScrollList::Content() {
  if (!_content) {
    Rectangle& content = object.Child("Content").Add<Rectangle>();
    content.place.anchorLow = {0, isAcross ? 0.f : 1.f};
    content.place.anchorHigh = {isAcross ? 0.f : 1.f, 1};
    content.place.pivot = {isAcross ? 0.f : 0.5f, isAcross ? 0.5f : 1.f};
    _content = content;
  }
  return *_content;
}

float ScrollList::Furthest() const {
  if (!_content) return 0;
  return std::max(_content->Size()[Axis()] - Size()[Axis()], 0.f);
}

void ScrollList::ScrollTo(float scrolled) {
  _scrolled = Clamp(scrolled, 0, Furthest());
  Stop();
}

void ScrollList::Stop() {
  _speed = 0;
  _hasGoal = false;
}

void ScrollList::Reveal(const Rectangle& element, bool isAtOnce) {
  if (!_content) return;
  const Box box = element.LocalBox(), view = LocalBox(), all = _content->LocalBox();
  const Vector2 low = _content->ToLocal(element.ToScreen(box.Low()));
  const Vector2 high = _content->ToLocal(element.ToScreen(box.High()));
  // Start and end of the element, measured from the start of the list's content.
  const float from = (isAcross ? low.x - all.x : all.y + all.height - high.y) - ScrollMargin;
  const float to = (isAcross ? high.x - all.x : all.y + all.height - low.y) + ScrollMargin;
  const float length = view.Size()[Axis()];
  const float goal =
      Clamp(Clamp(_scrolled, to - length, std::max(from, to - length)), 0, Furthest());
  if (isAtOnce) return ScrollTo(goal);
  _goal = goal;
  _hasGoal = true;
}

bool ScrollList::WantsDrag(Vector2 way) {
  return std::abs(way[Axis()]) > std::abs(way[1 - Axis()]);
}

void ScrollList::OnPress(const Touch&) {
  _isHeld = true;
  _hasDragged = false;
  _dragged = 0;
  Stop();
}

void ScrollList::OnDrag(const Touch& touch) {
  if (!std::exchange(_hasDragged, true)) DragBegan();
  const float drag = isAcross ? -touch.drag.x : touch.drag.y;
  const bool isBeyond = _scrolled < 0 || _scrolled > Furthest();
  _scrolled += drag * (isBeyond ? Stiffness : 1);
  _dragged += drag;
}

void ScrollList::OnRelease(const Touch&) {
  _isHeld = false;
}

bool ScrollList::OnWheel(float notches) {
  if (Furthest() <= 0) return false;
  ScrollTo(_scrolled - notches * WheelNotch);
  return true;
}

void ScrollList::Refresh(float realSeconds) {
  const float furthest = Furthest();
  const float home = Clamp(_hasGoal ? _goal : _scrolled, 0, furthest);
  if (_isHeld) {
    // Measures the speed of the finger over the last frames. When the finger leaves the screen, the
    // list continues with this speed.
    _speed = Lerp(_speed, _dragged / realSeconds, FollowRate * realSeconds);
    _dragged = 0;
  } else if (home != _scrolled) {
    _speed = 0;
    _scrolled += (home - _scrolled) * (1 - std::exp(-ReturnRate * realSeconds));
    if (std::abs(home - _scrolled) < 0.5f) _scrolled = home;
  } else if (std::abs(_speed) > SlowestSpeed) {
    _scrolled = Clamp(_scrolled + _speed * realSeconds, 0, furthest);
    _speed *= std::exp(-SlowingRate * realSeconds);
  }
  if (!_content) return;
  _content->place.position[Axis()] = isAcross ? -_scrolled : _scrolled;
}

}  // namespace engine

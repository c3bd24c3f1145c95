// A list that scrolls by dragging or with the mouse wheel. Add elements to `Content()`. If
// `arrangement.fits` of Content() is true, it grows with its elements.
//
//   auto& list = window.Put<ScrollList>("Missions", {72, 400, 1296, 1500});
//   list.Content().arrangement = {.way = Arrangement::Way::Column, .spacing = 24, .fits = true};
//   list.Content().Group("Row", {0, 0, 1296, 220});
#pragma once
#include "engine/async/event.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/touch.h"

namespace engine {

class ScrollList : public Rectangle, public ITouched {
 public:
  ScrollList();

  bool isAcross = false;  // true to scroll left and right instead of up and down
  Event<> DragBegan;

  /// Returns the part that scrolls. Add the list's elements to it.
  Rectangle& Content();
  /// Returns how far the list has scrolled from its start, in units.
  float Scrolled() const { return _scrolled; }
  void ScrollTo(float scrolled);
  /// Ends the movement after a swipe or after Reveal.
  void Stop();
  /// Scrolls until the element is visible, either at once or smoothly.
  void Reveal(const Rectangle& element, bool isAtOnce = true);
  float Furthest() const;

  void OnPress(const Touch& touch) override;
  void OnDrag(const Touch& touch) override;
  void OnRelease(const Touch& touch) override;
  void OnCancel() override { _isHeld = false; }
  bool WantsDrag(Vector2 way) override;
  bool OnWheel(float notches) override;

 protected:
  void Refresh(float realSeconds) override;

 private:
  int Axis() const { return isAcross ? 0 : 1; }
  Ref<Rectangle> _content;
  float _scrolled = 0, _speed = 0, _dragged = 0;
  float _goal = 0;
  bool _isHeld = false, _hasDragged = false, _hasGoal = false;
};

}  // namespace engine

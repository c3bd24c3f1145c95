#include "engine/ui/interface.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/device/input.h"
#include "engine/log.h"
#include "engine/sdk/texts.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_list.h"
#include "engine/ui/second_taps.h"

namespace engine {

namespace {
constexpr float SmallestTouch = 180;  // units; smaller elements also react to touches beside them
constexpr float ShortestDrag = 36;    // units; if a finger moves less, it does not drag
constexpr float LeastAlpha = 0.004f;  // elements below this opacity are invisible

/// Returns the box in which touches hit an element. It is larger than the element if the element is
/// small.
Box TouchedBox(const Rectangle& element, const Box& box) {
  const float missing = std::max(SmallestTouch - std::min(box.width, box.height), 0.f) / 2;
  return box.Inside(-std::max(element.reach, missing));
}
}  // namespace

Interface::Interface() : _secondTaps(std::make_unique<SecondTaps>(*this)) {}
Interface::~Interface() = default;

const Texts& Interface::Language() const {
  static const Texts AsTheyAre;
  return _texts ? *_texts : AsTheyAre;
}

// --- elements

std::vector<Rectangle*> Interface::Roots() {
  std::vector<Rectangle*> roots;
  for (Rectangle* element : _elements)
    if (element->object.IsActive() && !element->Above())
      roots.insert(std::ranges::upper_bound(roots, element->order, {}, &Rectangle::order), element);
  return roots;
}

Interface::Surroundings Interface::Outside() const {
  Surroundings outside;
  outside.size = ScreenSize();
  return outside;
}

Interface::Surroundings Interface::Inside(Rectangle& element, const Surroundings& around) {
  element.Arrange();
  Surroundings inside;
  inside.parent = &element;
  inside.frame = element.FrameIn(around.parent, around.frame, around.size);
  inside.size = element.SizeIn(around.size);
  inside.alpha = around.alpha * element.alpha * element._motion.alpha;
  inside.grey = std::max(around.grey, element.grey);
  inside.isInteractable = around.isInteractable && element.interactable;
  return inside;
}

/// Calls `visit` for all rectangles directly inside an object. If a child has no rectangle, visits
/// the rectangles inside that child.
template <class Visit>
void Interface::ForEachInside(SceneObject& object, const Visit& visit) {
  const auto& children = object.Children();
  for (size_t i = 0; i < children.size(); ++i) {
    SceneObject& child = *children[i];
    if (!child.IsActive()) continue;
    if (auto element = child.Get<Rectangle>())
      visit(*element);
    else
      ForEachInside(child, visit);
  }
}

// --- drawing

const DrawList& Interface::Paint(int pixelWidth) {
  _list.Clear();
  _list.screen = ScreenSize();
  _list.pixel = ScreenWidth / static_cast<float>(std::max(pixelWidth, 1));
  _list.Use(DrawList::Batch::Kind::Atlas);
  Brush brush(_list);
  for (Rectangle* root : Roots()) PaintTree(*root, Outside(), brush);
  _focus.Paint(brush);
  return _list;
}

void Interface::PaintTree(Rectangle& element, const Surroundings& around, Brush& brush) {
  const Surroundings inside = Inside(element, around);
  if (inside.alpha < LeastAlpha) return;
  const auto cuts = brush.CutCount();
  const auto prepare = [&] {
    brush.frame = inside.frame;
    brush.alpha = inside.alpha;
    brush.grey = inside.grey;
  };
  prepare();
  if (element.clips) brush.KeepInside(element.LocalBox());
  if (element.horizon) {
    const Box box = element.LocalBox();
    brush.KeepLeftOf(box.Low(), {box.x + box.width, box.y});
  }
  if (element.IsEnabled()) element.Paint(brush);
  ForEachInside(element.object, [&](Rectangle& child) { PaintTree(child, inside, brush); });
  prepare();
  if (element.IsEnabled()) element.PaintOver(brush);
  brush.TakeBack(cuts);
}

void Interface::Look() {
  _idle += Time::RealDelta();
  for (size_t i = 0; i < _elements.size(); ++i)
    if (_elements[i]->object.IsActive()) _elements[i]->Refresh(Time::RealDelta());
}

// --- finding the touched element

void Interface::ListAreas(Rectangle& element, const Surroundings& around,
                          std::vector<Area>& areas) {
  if (!element.letsTouchesIn) return;
  const Surroundings inside = Inside(element, around);
  if (inside.alpha < LeastAlpha) return;
  const bool isTouched = element.touch && element.IsEnabled();
  const size_t index = areas.size();
  const bool counts = isTouched || element.clips || element.horizon;
  if (counts) {
    const Box box = element.LocalBox();
    const Box nearly = box.Inside(-1);  // allows for rounding errors
    areas.push_back({.element = &element,
                     .frame = inside.frame,
                     .box = box,
                     .around = TouchedBox(element, box),
                     .isTouched = isTouched,
                     .isInteractable = inside.isInteractable,
                     .coversScreen = nearly.Has(inside.frame.ToLocal({0, 0})) &&
                                     nearly.Has(inside.frame.ToLocal(ScreenSize()))});
  }
  ForEachInside(element.object, [&](Rectangle& child) { ListAreas(child, inside, areas); });
  if (counts) areas[index].end = areas.size();
}

std::vector<Interface::Area> Interface::Areas() {
  std::vector<Area> areas;
  for (Rectangle* root : Roots()) ListAreas(*root, Outside(), areas);
  return areas;
}

/// Checks quickly whether a touch at this point could hit an element at all. Usually it cannot,
/// because the HUD of a race has hundreds of elements but only two buttons. This saves the full
/// search.
bool Interface::IsAnythingNear(Vector2 point) const {
  // Makes each element larger by this many units, so that rounding errors lose no touch.
  constexpr float Tolerance = 10;
  return std::ranges::any_of(_elements, [&](const Rectangle* element) {
    if (!element->touch || !element->object.IsActive()) return false;
    return TouchedBox(*element, element->LocalBox())
        .Inside(-Tolerance)
        .Has(element->ToLocal(point));
  });
}

Interface::Hit Interface::HitAt(Vector2 point, const std::vector<Area>& areas) {
  const Area* hit = nullptr;
  for (size_t i = 0; i < areas.size();) {
    const Area& area = areas[i];
    const Rectangle& element = *area.element;
    const Vector2 local = area.frame.ToLocal(point);
    const bool isInside = area.box.Has(local);
    if ((element.clips && !isInside) || (element.horizon && local.y < area.box.y)) {
      i = area.end;
      continue;
    }
    // Small elements also react to touches beside them, but only if no other element is there. The
    // element's own parents do not count, and neither does anything that covers the whole screen.
    const auto isFree = [&] {
      bool isFree = !hit || hit->coversScreen;
      for (const Rectangle* above = element.Above(); above && !isFree; above = above->Above())
        isFree = above == hit->element;
      return isFree;
    };
    if (area.isTouched && (isInside || (area.around.Has(local) && isFree()))) hit = &area;
    ++i;
  }
  return hit ? Hit{hit->element, hit->isInteractable} : Hit{};
}

Ref<Rectangle> Interface::TopmostAt(Vector2 point) {
  const Hit hit = HitAt(point);
  return hit.element ? Ref<Rectangle>(*hit.element) : nullptr;
}

std::vector<Interface::Touchable> Interface::Touchables() {
  // Looks for a point of the element that nothing covers, starting with its middle.
  constexpr float Spots[]{0.5f, 0.25f, 0.75f, 0.1f, 0.9f};
  const Box screen{0, 0, ScreenWidth, screenHeight};
  const std::vector<Area> areas = Areas();
  std::vector<Touchable> list;
  for (const Area& area : areas) {
    if (!area.isTouched) continue;
    for (int i = 0; i < 25; ++i) {
      const Vector2 share{Spots[i % 5], Spots[i / 5]};
      const Vector2 at = area.frame.ToScreen(area.box.Low() + share * area.box.Size());
      if (!screen.Has(at) || HitAt(at, areas).element != area.element) continue;
      list.push_back({*area.element, area.element->object.Path(), at, area.isInteractable});
      break;
    }
  }
  return list;
}

bool Interface::TakesTap(const Touchable& thing) const {
  _secondTaps->Look();
  return !_secondTaps->Refuses(*thing.element, thing.at);
}

// --- touches

/// Calls all components of the element that listen to touches. Returns true if at least one call
/// returned true.
template <class Call>
bool Interface::Tell(Ref<Rectangle> element, const Call& call) {
  if (!element) return false;
  bool answer = false;
  for (const Ref<ITouched>& listener : element->object.GetAll<ITouched>()) {
    if (!listener) continue;
    try {
      answer |= call(*listener);
    } catch (const std::exception& error) {
      log::Error("a touch on '{}': {}", element ? element->object.Path() : "", error.what());
    }
  }
  return answer;
}

static bool IsThere(const Ref<Rectangle>& element) {
  return element && element->IsActive();
}

void Interface::TakeInput(Input& input) {
  std::erase_if(_held, [](const Held& held) { return held.isOver; });
  if (!_typing)
    _focus.Follow(input);
  else if (input.WasPressed(Key::Back) || input.Step() != Vector2{0, 0})
    StopTyping();  // Back and the arrows end typing, because a gamepad has no Enter key
  _secondTaps->Follow(input);
  for (const Input::Touch& finger : input.Touches()) {
    _idle = 0;
    if (finger.wasPressed) Press(finger);
    const auto held = std::ranges::find(_held, finger.finger, &Held::finger);
    if (finger.wasReleased) RememberTap(finger, held == _held.end() ? nullptr : &*held);
    if (held == _held.end()) continue;
    if (!IsThere(held->touched) && !IsThere(held->element)) {
      Cancel(*held);  // the element was destroyed or switched off
      _held.erase(held);
      continue;
    }
    Drag(*held, finger);
    if (finger.wasReleased) Release(*held);
  }

  const Pointer& pointer = input.GetPointer();
  if (pointer.wheel != 0)
    for (Rectangle* above = HitAt(pointer.position).element; above; above = above->Above()) {
      const auto turn = [&](ITouched& listener) { return listener.OnWheel(pointer.wheel); };
      if (Tell(*above, turn)) break;
    }

  if (_typing && !_typing->IsActive()) StopTyping();
  if (_typing && !input.Typed().empty())
    if (auto* field = Cast<ITyped>(*_typing)) field->OnTyped(input.Typed());
  if (static_cast<bool>(_typing) != input.IsTyping())
    _typing ? input.StartTyping() : input.StopTyping();
}

bool Interface::HoldsFinger(Input::Finger finger) const {
  return std::ranges::count(_held, finger, &Held::finger) > 0;
}

/// True if neither the element nor one of its parents is disabled.
static bool IsInteractable(const Rectangle& element) {
  const Rectangle* each = &element;
  while (each && each->interactable) each = each->Above();
  return !each;
}

void Interface::Press(const Input::Touch& finger) {
  const Hit hit = HitAt(finger.start);
  if (_typing && (!hit.element || &_typing->object != &hit.element->object)) StopTyping();
  if (!hit.element) return;
  Held& held = _held.emplace_back(Held{.finger = finger.finger, .touched = *hit.element});
  held.touch = {.position = finger.start, .start = finger.start};
  held.isRefused = _secondTaps->Refuses(*hit.element, finger.start);
  // A button that ignores the touch still blocks it for the game. But the list around the button
  // can be dragged.
  Rectangle* element = hit.element;
  if (held.isRefused || !hit.isInteractable)
    while (element && (Cast<Button>(*element) || !IsInteractable(*element)))
      element = element->Above();
  for (Rectangle* above = element; above; above = above->Above())
    if (auto* list = Cast<ScrollList>(*above)) list->Stop();
  if (element) Give(held, *element);
}

/// Gives the touch to an element. If another finger already touches the element, that touch ends.
void Interface::Give(Held& held, Rectangle& element) {
  for (Held& other : _held)
    if (&other != &held && other.element.Get() == &element) Cancel(other);
  held.element = element;
  Tell(element, [&](ITouched& listener) { return listener.OnPress(held.touch), false; });
}

void Interface::Cancel(Held& held) {
  Tell(std::exchange(held.element, nullptr),
       [](ITouched& listener) { return listener.OnCancel(), false; });
}

void Interface::RememberTap(const Input::Touch& finger, const Held* held) {
  constexpr float LongestTapMove = 90;  // units; if the finger moves farther, it drags
  if (glm::length(finger.position - finger.start) > LongestTapMove) return _secondTaps->Forget();
  if (held && held->isRefused) return;
  const bool isPress = held && held->element && Cast<Button>(*held->element);
  _secondTaps->Remember(finger.position, isPress);
}

void Interface::Drag(Held& held, const Input::Touch& finger) {
  held.touch.position = finger.position;
  held.touch.drag = finger.drag;
  if (!held.element) return;
  held.touch.isInside = HitAt(finger.position).element == held.element.Get();
  if (!held.isDragTaken) OfferDrag(held);
  if (held.touch.drag != Vector2{0, 0})
    Tell(held.element, [&](ITouched& listener) { return listener.OnDrag(held.touch), false; });
}

/// Lets a list scroll even if the finger has touched a button in it. For this, the list takes over
/// the touch as soon as the finger has moved in its direction. The list then also scrolls by the
/// distance that the finger has moved so far.
void Interface::OfferDrag(Held& held) {
  const Vector2 way = held.touch.position - held.touch.start;
  if (glm::length(way) < ShortestDrag) return;
  const auto wants = [&](ITouched& listener) { return listener.WantsDrag(way); };
  for (Rectangle* each = held.element.Get(); each; each = each->Above()) {
    if (!Tell(*each, wants)) continue;
    held.isDragTaken = true;
    // If the touched element itself wants the drag, as a slider does, it keeps the touch.
    if (each == held.element.Get()) return;
    Cancel(held);
    Give(held, *each);
    held.touch.drag = way;
    return;
  }
}

void Interface::Release(Held& held) {
  held.isOver = true;
  held.touch.drag = {0, 0};
  // Another finger may have closed the window, which disables its buttons.
  if (held.element && !IsInteractable(*held.element)) return Cancel(held);
  Tell(std::exchange(held.element, nullptr),
       [&](ITouched& listener) { return listener.OnRelease(held.touch), false; });
}

void Interface::StartTyping(Ref<Component> field) {
  const Ref<Component> old = std::exchange(_typing, field);
  if (old && old != field)
    if (auto* typed = Cast<ITyped>(*old)) typed->OnTypingEnded();
}

}  // namespace engine

#include "engine/ui/button_focus.h"

#include <algorithm>
#include <utility>

#include "engine/device/input.h"
#include "engine/scene/time.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/interface.h"
#include "engine/ui/scroll_list.h"

namespace engine {

namespace {

bool Answers(const Ref<Rectangle>& element, bool Button::*what) {
  const auto* button = dynamic_cast<const Button*>(element.Get());
  return button && button->*what;
}

// --- scrolling lists

/// True for a scrolling list without buttons. The arrow keys scroll such a list.
bool IsToRead(const Rectangle& element) {
  const auto* list = dynamic_cast<const ScrollList*>(&element);
  return list && list->Furthest() > 0 && !list->GetInChildren<Button>();
}

Ref<ScrollList> ListAround(const Rectangle& element) {
  const Rectangle* above = element.Above();
  return above ? above->GetInParents<ScrollList>() : nullptr;
}

/// Returns how an arrow key scrolls the list. A positive value scrolls forward.
float Along(const ScrollList& list, Vector2 way) {
  return list.isAcross ? way.x : -way.y;
}

/// Scrolls the list by a little less than one page. Returns false if the list was already at its
/// end.
bool ReadOn(Rectangle& element, Vector2 way) {
  constexpr float PageShare = 0.8f;  // share of the visible part that one key press scrolls
  auto* list = dynamic_cast<ScrollList*>(&element);
  if (!list) return false;
  const float before = list->Scrolled();
  list->ScrollTo(before + Along(*list, way) * PageShare * list->Size()[list->isAcross ? 0 : 1]);
  return list->Scrolled() != before;
}

/// True if a sideways arrow key should leave the list. The focus then moves to the button above the
/// list (Left) or below it (Right), so that the player need not scroll through a long list.
bool LeavesAside(const Rectangle& element, Vector2 way) {
  const auto* list = dynamic_cast<const ScrollList*>(&element);
  return list && !list->isAcross && way.y == 0;
}

Vector2 Middle(const Rectangle& element) {
  return element.ToScreen(element.LocalBox().Center());
}

Vector2 NearestPoint(const Rectangle& element, Vector2 to) {
  const Box box = element.LocalBox();
  const Vector2 one = element.ToScreen(box.Low()), other = element.ToScreen(box.High());
  return glm::clamp(to, glm::min(one, other), glm::max(one, other));
}

/// Returns all buttons of a list that can be pressed. Includes buttons that are scrolled out of
/// view.
template <class Place>
std::vector<Place> PlacesIn(const ScrollList& list, const std::vector<Place>& seen) {
  std::vector<Place> places;
  for (const Ref<Button>& button : list.object.GetAllInChildren<Button>()) {
    bool isOpen = button->IsActive() && button->touch;
    for (const Rectangle* part = button.Get(); part && part != &list; part = part->Above())
      isOpen &= part->interactable && part->letsTouchesIn;
    if (!isOpen) continue;
    const auto known = std::ranges::find(seen, Ref<Rectangle>(*button), &Place::element);
    places.push_back(known != seen.end() ? *known : Place{*button, Middle(*button)});
  }
  return places;
}

/// Returns the point on the screen that a key such as space touches while no button has the focus.
/// If there are several buttons, the point is beside them, so that the key does nothing. If there
/// is only one, the key may press it. This button often covers the whole screen ("go on").
Vector2 Spare(Interface& interface, size_t buttons) {
  constexpr float Step = 50;  // units between two points that are tried
  if (buttons > 1)
    for (float y = Step; y < interface.screenHeight; y += Step) {
      const auto covers = interface.TopmostAt({0, y});
      if (covers && !dynamic_cast<const Button*>(covers.Get())) return {0, y};
    }
  return Input::KeysFinger;
}

}  // namespace

/// Returns everything that can have the focus. Leaves out buttons whose middle is beside the
/// screen, unless a list can scroll to them.
std::vector<ButtonFocus::Place> ButtonFocus::Places() const {
  const Vector2 size = _interface.ScreenSize();
  std::vector<Place> places;
  for (const auto& touchable : _interface.Touchables()) {
    Rectangle* element = touchable.element.Get();
    const bool isReached = Box{0, 0, size.x, size.y}.Has(Middle(*element)) || ListAround(*element);
    if (touchable.isInteractable && isReached &&
        (dynamic_cast<Button*>(element) || dynamic_cast<InputField*>(element) ||
         IsToRead(*element)))
      places.push_back({touchable.element, touchable.at});
  }
  return places;
}

void ButtonFocus::Follow(Input& input) {
  const bool isInWindow = static_cast<bool>(_interface.TopmostAt(Input::KeysFinger));
  if (isInWindow != std::exchange(_wasInWindow, isInWindow)) {
    isInWindow ? input.ReleaseKeys() : input.PressKeysAgain();
    _backAt = {};
  }
  const bool goesBack = GoesBack(input, isInWindow);
  _isSeen = isInWindow && input.UsesKeys();
  if (!_isSeen) _chosen = {};  // else a key could press a button that shows no frame
  input.RestKeysAt({});
  if (!isInWindow && !goesBack) return;

  auto places = Places();
  Ref<Rectangle> wayBack;
  for (const Place& place : places)
    if (Answers(place.element, &Button::answersBack)) wayBack = place.element;
  if (wayBack) StopWaiting();
  if (wayBack && goesBack) return static_cast<Button&>(*wayBack).Click();
  // Behind some panels, the rest of the screen is a button that closes them. The arrow keys leave
  // it out.
  if (places.size() > 1 && wayBack && wayBack->Height() >= _interface.screenHeight)
    std::erase_if(places, [&](const Place& place) { return place.element == wayBack; });
  _element = nullptr;
  if (!isInWindow || places.empty()) return;

  const auto find = [&](const auto& fits) {
    const auto found = std::ranges::find_if(places, fits);
    return found == places.end() ? nullptr : &*found;
  };
  const Place* place = find([&](const Place& each) { return each.element == _chosen; });
  if (!place)
    place = find([](const Place& each) { return Answers(each.element, &Button::invites); });
  const Vector2 step = input.Step();
  std::vector<Place> inList;
  if (step != Vector2{0, 0} && !(place && ReadOn(*place->element, step))) {
    const auto around = place ? ListAround(*place->element) : nullptr;
    if (around && Along(*around, step) != 0) inList = PlacesIn(*around, places);
    const Place* next = place ? Neighbour(inList, *place, step) : FindNearest(places);
    if (place && LeavesAside(*place->element, step)) next = Neighbour(places, *place, {0, -step.x});
    if (!next) next = Neighbour(places, *place, step);
    if (next) place = next;
    if (const auto list = ListAround(*place->element)) list->Reveal(*place->element);
    _chosen = place->element;
  }
  if (place) {
    _element = place->element;
    _at = place->at;
  }
  input.RestKeysAt(place ? place->at : Spare(_interface, places.size()));
}

void ButtonFocus::StopWaiting() {
  _backAt = {};
  _pausesRide = false;
}

/// True while the back key waits for a button that answers it. A window shows its buttons only
/// after a moment. A ride has no pause button before GO and during a fall, which can take long. A
/// touch ends the wait, because the player goes on. It counts from the next frame on: it may be the
/// click with which the player comes back from another program.
bool ButtonFocus::GoesBack(const Input& input, bool isInWindow) {
  constexpr double LongestWait = 1;  // s, in a window
  if (input.WasPressed(Key::Back)) {
    _backAt = Time::RealNow();
    PauseRide();
  }
  const bool goesBack =
      isInWindow ? _backAt && Time::RealNow() - *_backAt < LongestWait : _pausesRide;
  if (std::ranges::count(input.Touches(), true, &Input::Touch::wasPressed) > 0) StopWaiting();
  return goesBack;
}

/// Returns the nearest button in the direction of an arrow key. Prefers buttons straight ahead:
/// distances to the side count twice. A wide button counts as straight ahead of every button above
/// or below it. Leaves out buttons that lie more to the side than ahead, so that the focus never
/// jumps across the screen. Left and Right never leave the row.
const ButtonFocus::Place* ButtonFocus::Neighbour(const std::vector<Place>& places,
                                                 const Place& from, Vector2 way) {
  constexpr float LeastAhead = 20;  // units by which a button must lie ahead
  constexpr float AsideWeight = 2;  // distances to the side count this many times as much
  way = glm::normalize(way);
  const Place* nearest = nullptr;
  float least = 0;
  for (const Place& place : places) {
    const float along = glm::dot(place.at - from.at, way);
    if (along < LeastAhead) continue;
    const Vector2 corner = NearestPoint(*place.element, from.at);
    const Vector2 gap = corner - NearestPoint(*from.element, corner);
    const auto aside = [way](Vector2 edge) { return std::abs(edge.x * way.y - edge.y * way.x); };
    const float distance = along + AsideWeight * aside(corner - from.at);
    if (aside(gap) > along || (way.y == 0 && gap.y != 0)) continue;
    if (nearest && distance >= least) continue;
    nearest = &place;
    least = distance;
  }
  return nearest;
}

/// Returns the button nearest to the position of the last focus. Needed when the focused button has
/// disappeared, for example after buying something.
const ButtonFocus::Place* ButtonFocus::FindNearest(const std::vector<Place>& places) const {
  return &*std::ranges::min_element(
      places, {}, [this](const Place& place) { return glm::length(place.at - _at); });
}

void ButtonFocus::Paint(Brush& brush) const {
  if (!_isSeen || !_element || !_element->IsActive()) return;
  constexpr float FrameDistance = 18;  // units between the button and its frame
  constexpr float PulseSize = 5;       // units by which the frame grows and shrinks
  constexpr float LineWidth = 12;      // units; the bright line of the frame
  constexpr float EdgeWidth = 8;       // units; the dark edges on both sides of the bright line
  constexpr float CornerCut = 44;      // units
  constexpr Color Light = Color::Hex(0xAAFA14), Dark = Color::Hex(0x060A16);
  const float pulse = PulseSize * static_cast<float>(std::sin(5 * Time::RealNow()));
  brush.frame = {};
  brush.alpha = 1;
  brush.grey = 0;
  const Rectangle* framed = _element.Get();
  if (dynamic_cast<const InputField*>(framed) && framed->Above())
    framed = framed->Above();  // frames the whole field, not only its text
  const auto ring = [&](float around, float width, Color color) {
    auto corners = Brush::CutCorners(framed->LocalBox().Inside(-around), CornerCut);
    for (Vector2& corner : corners) corner = framed->ToScreen(corner);
    brush.Bevel(corners, width, {color, color, color}, true);
  };
  ring(FrameDistance + pulse + EdgeWidth, LineWidth + 2 * EdgeWidth, Dark);
  ring(FrameDistance + pulse, LineWidth, Light);
}

}  // namespace engine

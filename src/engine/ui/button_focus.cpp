#include "engine/ui/button_focus.h"

#include <algorithm>

#include "engine/device/input.h"
#include "engine/ui/button.h"
#include "engine/ui/interface.h"

namespace engine {

std::vector<ButtonFocus::Place> ButtonFocus::Places() const {
  std::vector<Place> places;
  for (const auto& touchable : _interface.Touchables())
    if (auto* button = dynamic_cast<Button*>(touchable.element.Get());
        button && touchable.isInteractable)
      places.push_back({*button, touchable.at});
  return places;
}

void ButtonFocus::Follow(Input& input) {
  const bool goesBack = input.WasPressed(Key::Back);
  const bool isInWindow = static_cast<bool>(_interface.TopmostAt(Input::KeysFinger));
  if (isInWindow && !_wasInWindow) input.ReleaseAll();
  _wasInWindow = isInWindow;
  _isSeen = isInWindow && input.UsesKeys();
  input.RestKeysAt({});
  if (!isInWindow && !goesBack) return;

  const auto places = Places();
  if (goesBack) {
    const auto topmost = std::find_if(places.rbegin(), places.rend(),
                                      [](const Place& place) { return place.button->answersBack; });
    if (topmost != places.rend()) return topmost->button->Click();
  }
  _button = nullptr;
  if (!isInWindow || places.empty()) return;

  const auto find = [&](const auto& fits) {
    const auto found = std::ranges::find_if(places, fits);
    return found == places.end() ? nullptr : &*found;
  };
  const Place* place = find([&](const Place& each) { return each.button == _chosen; });
  if (!place) place = find([](const Place& each) { return each.button->invites; });
  if (input.Step() != Vector2{0, 0}) {
    const Place* next = place ? Neighbour(places, *place, input.Step()) : &places.front();
    if (next) place = next;
    _chosen = place->button;
  }
  if (place) _button = place->button;
  input.RestKeysAt(place ? place->at : Input::KeysFinger);
}

/// The nearest one that way; what lies aside counts as further.
const ButtonFocus::Place* ButtonFocus::Neighbour(const std::vector<Place>& places,
                                                 const Place& from, Vector2 way) {
  constexpr float Least = 20, Aside = 2;  // units; times as far
  way = glm::normalize(way);
  const Place* nearest = nullptr;
  float least = 0;
  for (const Place& place : places) {
    const Vector2 to = place.at - from.at;
    const float along = glm::dot(to, way);
    if (along < Least) continue;
    const float distance = along + Aside * std::abs(to.x * way.y - to.y * way.x);
    if (nearest && distance >= least) continue;
    nearest = &place;
    least = distance;
  }
  return nearest;
}

void ButtonFocus::Paint(Brush& brush) const {
  if (!_isSeen || !_button || !_button->IsActive()) return;
  constexpr float Around = 18, Width = 8, Cut = 44;  // units
  constexpr Color Light = Color::Hex(0xF6F1E6);
  auto corners = Brush::CutCorners(_button->LocalBox().Inside(-Around), Cut);
  for (Vector2& corner : corners) corner = _button->ToScreen(corner);
  brush.frame = {};
  brush.alpha = 1;
  brush.grey = 0;
  brush.Bevel(corners, Width, {Light, Light, Light}, true);
}

}  // namespace engine

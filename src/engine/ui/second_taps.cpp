#include "engine/ui/second_taps.h"

#include <algorithm>
#include <utility>

#include "engine/device/input.h"
#include "engine/scene/time.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/interface.h"
#include "engine/ui/text.h"

namespace engine {

namespace {
// A second tap within these seconds may still be meant for the first button.
constexpr double SecondTapTime = 1;
constexpr double RememberTime = 4;        // s after which a tap no longer blocks new buttons
constexpr float SamePlaceDistance = 180;  // units; closer taps count as taps at the same place
constexpr float LongestMove = 90;         // units; a button that moved farther counts as a new one
// Players need this many seconds to see what a tap has changed. Taps that follow sooner were meant
// for the screen before it.
constexpr double ReactionTime = 0.35;
constexpr float StandingSpeed = 240;  // units/s; slower buttons count as standing still

bool HasFigure(std::string_view word) {
  return std::ranges::any_of(word, [](char letter) { return '0' <= letter && letter <= '9'; });
}
bool HasLetter(std::string_view word) {
  return std::ranges::any_of(word, [](char letter) {
    return ('A' <= letter && letter <= 'Z') || ('a' <= letter && letter <= 'z') || letter < 0;
  });
}

/// Returns the list or map with which the player can drag the button. Returns null if there is
/// none.
const Rectangle* DraggedWith(const Rectangle& button) {
  constexpr float Far = 1000;  // units
  for (const Rectangle* above = button.Above(); above; above = above->Above())
    for (const auto& listener : above->object.GetAll<ITouched>())
      if (listener->WantsDrag({Far, 0}) || listener->WantsDrag({0, Far})) return above;
  return nullptr;
}

/// Adds all words and images of a button to `meaning`. Leaves out the words and images of other
/// buttons on top of it.
void AddMeaning(const SceneObject& object, std::string& meaning) {
  if (const auto text = object.Get<Text>()) {
    std::string_view rest = text->text;
    while (!rest.empty()) {
      const std::string_view word = rest.substr(0, rest.find_first_of(" \n"));
      if (HasLetter(word) && !HasFigure(word)) meaning.append(word) += ' ';
      rest.remove_prefix(std::min(word.size() + 1, rest.size()));
    }
  }
  if (const auto image = object.Get<Image>()) meaning.append(image->sprite.name) += ' ';
  for (const SceneObject* child : object.Children()) {
    const auto element = child->Get<Rectangle>();
    if (child->IsActiveItself() && !(element && element->touch)) AddMeaning(*child, meaning);
  }
}
}  // namespace

SecondTaps::Sight SecondTaps::See(const Rectangle& element) {
  Sight sight{.element = const_cast<Rectangle&>(element),
              .middle = element.ToScreen(element.LocalBox().Center())};
  const auto* button = dynamic_cast<const Button*>(&element);
  if (!button || !button->keepsMeaning) AddMeaning(element.object, sight.meaning);
  return sight;
}

bool SecondTaps::IsSame(const Sight& one, const Sight& other, float mostMoved) {
  return one.element == other.element && one.meaning == other.meaning &&
         glm::length(one.middle - other.middle) <= mostMoved;
}

void SecondTaps::Follow(const Input& input) {
  _usesKeys = input.UsesKeys();
  if (input.Step() != Vector2{0, 0}) Forget();
  std::erase_if(_taps, [](const Tap& tap) { return Time::RealNow() > tap.at + RememberTime; });
  constexpr double CheckInterval = 0.06;  // s; searching the interface is slow
  const bool isTouched = std::ranges::count(input.Touches(), true, &Input::Touch::wasPressed) > 0;
  if (_usesKeys || isTouched || Time::RealNow() >= _lookedAt + CheckInterval) Look();
}

void SecondTaps::Look() {
  const auto passed =
      static_cast<float>(Time::RealNow() - std::exchange(_lookedAt, Time::RealNow()));
  const float mostMoved = StandingSpeed * std::max(passed, Time::RealDelta());
  for (Tap& tap : _taps) {
    const auto lies = _interface.TopmostAt(tap.place);
    Sight seen = lies ? See(*lies) : Sight{};
    if (!IsSame(seen, tap.now, mostMoved))
      tap.restsUntil = std::max(tap.restsUntil, Time::RealNow() + ReactionTime);
    tap.now = std::move(seen);
  }
}

void SecondTaps::Remember(Vector2 place, bool isPress) {
  const double now = Time::RealNow();
  // A player who presses a button has seen the screen, so forgets earlier taps elsewhere. Also
  // forgets touches that hit no button, such as those that steered the bike. Otherwise they would
  // block RESUME for a moment if it appears where the thumb was during the ride.
  if (isPress)
    std::erase_if(_taps, [&](const Tap& older) {
      const bool isElsewhere = glm::length(older.place - place) >= SamePlaceDistance;
      return !older.isPress || (isElsewhere && now > older.at + ReactionTime);
    });
  Tap tap{.place = place,
          .isByKeys = _usesKeys,
          .isPress = isPress,
          .at = now,
          .restsUntil = isPress ? now + SecondTapTime : now};
  if (const auto lies = _interface.TopmostAt(place)) tap.now = See(*lies);
  if (_usesKeys)  // with keys, a second press may only click the same button
    tap.about = {tap.now};
  else
    for (const auto& touchable : _interface.Touchables())
      tap.about.push_back(See(*touchable.element));
  // Removes older taps at exactly the same position. They no longer change the result, but would
  // cost time.
  std::erase_if(_taps, [&](const Tap& older) {
    return older.place == tap.place && older.isByKeys == tap.isByKeys;
  });
  _taps.push_back(std::move(tap));
}

bool SecondTaps::Refuses(const Rectangle& element, Vector2 place) const {
  if (!dynamic_cast<const Button*>(&element)) return false;
  const auto last = std::find_if(_taps.rbegin(), _taps.rend(), [&](const Tap& tap) {
    return (tap.isByKeys && _usesKeys) || glm::length(tap.place - place) < SamePlaceDistance;
  });
  if (last == _taps.rend() || Time::RealNow() >= last->restsUntil) return false;
  // By now, the player may have dragged the list that contains the button. Buttons in such a list
  // count as unchanged, however far they have moved.
  const Rectangle* list =
      Time::RealNow() > last->at + ReactionTime ? DraggedWith(element) : nullptr;
  const auto same = [&](const Sight& then) { return then.element.Get() == &element; };
  const auto then = std::ranges::find_if(last->about, same);
  if (then != last->about.end()) return !IsSame(*then, See(element), list ? INFINITY : LongestMove);
  // The button was not visible at the time of the tap. If its list was visible, the player has only
  // scrolled the button into view.
  return !list || std::ranges::none_of(last->about, [list](const Sight& other) {
    return other.element && DraggedWith(*other.element) == list;
  });
}

}  // namespace engine

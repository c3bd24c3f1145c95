// Finds mistakes in the layout of a screen: buttons and words that are cut off, that cover each
// other, or that were made too small. Looks at what is really painted, so it also works during
// animations.
#pragma once
#include <fmt/format.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace test {

/// An element that was painted. Later elements in a list were painted over earlier ones.
struct SeenThing {
  engine::Rectangle* element;
  engine::Box box;  // place on the screen, in screen units
  bool isWords, isPressed, isCut;
  bool isPanel = false;  // true if nothing can be seen through this element
};

/// An invisible element that notes when its parent is painted.
class SeenMark : public engine::Rectangle {
 public:
  std::vector<SeenThing>* seen = nullptr;

 protected:
  void Paint(engine::Brush& brush) const override {
    constexpr float Faint = 0.2f;
    engine::Rectangle& element = *Above();
    if (!seen || brush.alpha < Faint) return;
    const auto* text = engine::Cast<engine::Text>(element);
    const bool isWords = text && !text->text.empty() && text->color.a >= Faint;
    engine::Box own = element.LocalBox();
    if (isWords && !element.touch) {
      const engine::Vector2 size = text->WrittenSize(), middle = own.Center();
      const float room = own.width - size.x;
      const float x = text->letters.align == engine::Align::Left     ? own.x
                      : text->letters.align == engine::Align::Center ? own.x + room / 2
                                                                     : own.x + room;
      own = {x, middle.y - size.y / 2, size.x, size.y};
    }
    const engine::Vector2 pivot = element.LocalBox().Center();  // the middle of the element
    const engine::Vector2 low = brush.frame.ToScreen(own.Low() - pivot),
                          high = brush.frame.ToScreen(own.High() - pivot);
    const bool isPanel = engine::Cast<engine::Slab>(element) && element.color.a >= Faint;
    const bool isPressed = element.touch && (engine::Cast<engine::Button>(element) ||
                                             engine::Cast<engine::Slider>(element) ||
                                             engine::Cast<engine::InputField>(element));
    if (!isWords && !element.touch && !isPanel) return;
    const engine::Vector2 least = glm::min(low, high), most = glm::max(low, high);
    seen->push_back({&element,
                     {least.x, least.y, most.x - least.x, most.y - least.y},
                     isWords,
                     isPressed,
                     brush.CutCount().count > 0,
                     isPanel});
  }
};

class ScreenSight {
 public:
  explicit ScreenSight(engine::World& world) : _world(world) {}

  /// Names of the elements that lie outside a standard screen. Look() adds them. On other screens,
  /// these elements may lie outside, too.
  std::set<std::string> away;
  /// Smallest allowed size of words that had to shrink, as a share of their normal size. If 0,
  /// words are not checked: they may have any size, and panels may cover them.
  float smallest = 0;

  /// Name of each element with a mistake, and a text about the mistake.
  using Faults = std::map<std::string, std::string>;
  Faults Look() {
    const bool isMeantFor =
        _world.System<engine::Interface>().screenHeight == engine::Interface::BoardHeight;
    Paint();
    Faults faults;
    const engine::Vector2 screen = _world.System<engine::Interface>().ScreenSize();
    std::vector<SeenThing> things;
    for (size_t i = 0; i < _seen.size(); ++i)
      if ((_seen[i].isWords || _seen[i].isPressed) && !IsCovered(i)) things.push_back(_seen[i]);
    for (size_t i = 0; i < things.size(); ++i) {
      const auto& [element, box, isWords, isPressed, isCut, isPanel] = things[i];
      if (smallest > 0 && isWords) LookAtWords(things[i], faults);
      constexpr float Slack = 2;
      const bool isAway = !DoOverlap(box, {0, 0, screen.x, screen.y});
      if (isAway && isMeantFor) away.insert(Name(things[i]));
      if (!isCut && !IsInList(*element) && !(isAway && away.contains(Name(things[i]))) &&
          (box.x < -Slack || box.y < -Slack || box.x + box.width > screen.x + Slack ||
           box.y + box.height > screen.y + Slack))
        faults.emplace(Name(things[i]) + (isAway ? " is beside the screen" : " is cut off"),
                       Place(things[i]));
      for (size_t j = 0; j < i; ++j)
        if (!IsInside(*element, *things[j].element) && !IsInside(*things[j].element, *element) &&
            !IsLabel(things[i], things[j]) && !IsLabel(things[j], things[i]) &&
            !IsMessageOver(*element, *things[j].element) && !IsOnPanelOver(things[i], things[j]) &&
            DoOverlap(box, things[j].box))
          faults.emplace(Name(things[i]) + " lies over " + Name(things[j]),
                         Place(things[i]) + Place(things[j]));
    }
    return faults;
  }

 private:
  void LookAtWords(const SeenThing& words, Faults& faults) const {
    const auto& text = *engine::Cast<engine::Text>(*words.element);
    const float scale = engine::LayOut(text.text, text.letters, text.Size()).scale;
    if (scale < smallest)
      faults.emplace(fmt::format("{} is {:.2f} of its size", Name(words), scale), Place(words));
    bool isLater = false;
    for (const SeenThing& panel : _seen) {
      if (isLater && panel.isPanel && !IsInside(text, *panel.element) &&
          !IsMessageOver(*panel.element, text) && DoOverlap(words.box, panel.box))
        faults.emplace(Name(words) + " lies below " + Name(panel), Place(words) + Place(panel));
      isLater |= panel.element == words.element;
    }
  }
  void Paint() {
    for (const auto& element : _world.FindAll<engine::Rectangle>()) {
      if (!element->touch && !engine::Cast<engine::Text>(*element) &&
          !engine::Cast<engine::Slab>(*element))
        continue;
      if (engine::Cast<SeenMark>(*element)) continue;
      auto mark = element->object.Find("SeenMark");
      if (!mark) {
        auto& made = element->object.Child("SeenMark").Add<SeenMark>();
        made.place.anchorHigh = {1, 1};
        made.standsFree = true;
        mark = made.object;
      }
      mark->Get<SeenMark>()->seen = &_seen;
    }
    _seen.clear();
    _world.System<engine::Interface>().Paint(1440);
    for (SeenThing& thing : _seen)
      if (thing.isCut) thing.box = Cut(*thing.element, thing.box);
  }

  /// Returns the visible part of the box. A list hides what is outside the list. An element with a
  /// `horizon` hides what is below its lower edge.
  static engine::Box Cut(const engine::Rectangle& element, engine::Box box) {
    for (const engine::Rectangle* above = element.Above(); above; above = above->Above()) {
      if (!above->clips && !above->horizon) continue;
      const engine::Box own = above->LocalBox();
      const engine::Vector2 low = above->ToScreen(own.Low()), high = above->ToScreen(own.High());
      const float bottom = std::max(box.y, low.y);
      box.height = std::max(0.f, box.y + box.height - bottom);
      box.y = bottom;
      if (!above->clips) continue;
      box.height = std::clamp(high.y - box.y, 0.f, box.height);
      const float left = std::max(box.x, low.x);
      box.width = std::clamp(std::min(box.x + box.width, high.x) - left, 0.f, box.width);
      box.x = left;
    }
    return box;
  }

  /// True if a window or lesson covers the element. Then its layout does not matter.
  bool IsCovered(size_t index) const {
    const SeenThing& thing = _seen[index];
    for (size_t i = index + 1; i < _seen.size(); ++i) {
      const SeenThing& cover = _seen[i];
      if (cover.element->touch && !cover.isPressed && cover.box.Has(thing.box.Center()) &&
          !IsInside(*thing.element, *cover.element))
        return true;
    }
    return false;
  }

  /// True if the element is in a list that the player can scroll.
  static bool IsInList(const engine::Rectangle& element) {
    for (engine::Rectangle* above = element.Above(); above; above = above->Above())
      if (above->touch && !above->object.Get<engine::Button>() &&
          above->object.Get<engine::ITouched>())
        return true;
    return false;
  }
  /// True if the words are on a panel that is drawn over the button `below`. This is no mistake,
  /// because a panel may cover a button for a moment.
  static bool IsOnPanelOver(const SeenThing& words, const SeenThing& below) {
    if (below.isWords) return false;
    for (const engine::Rectangle* above = words.element->Above(); above; above = above->Above())
      if (above->touch && !IsInside(*below.element, *above)) return true;
    return false;
  }
  /// True if the words belong to this button or field.
  static bool IsLabel(const SeenThing& words, const SeenThing& pressed) {
    const engine::Rectangle* parent = pressed.element->Above();
    if (!words.isWords || !pressed.isPressed || !parent || !IsInside(*words.element, *parent))
      return false;
    return engine::Cast<engine::InputField>(*pressed.element) ||
           (pressed.element->Width() >= parent->Width() &&
            pressed.element->Height() >= parent->Height());
  }
  /// True if `message` is a short message, which may cover everything for a moment.
  static bool IsMessageOver(const engine::Rectangle& message, const engine::Rectangle& below) {
    const auto order = [](const engine::Rectangle* element) {
      while (element->Above()) element = element->Above();
      return element->order;
    };
    return order(&message) > game::WindowOrder && order(&message) > order(&below);
  }
  static bool IsInside(const engine::Rectangle& element, const engine::Rectangle& outer) {
    for (const engine::Rectangle* above = &element; above; above = above->Above())
      if (above == &outer) return true;
    return false;
  }
  static bool DoOverlap(const engine::Box& one, const engine::Box& other) {
    // Elements may overlap by this many units, because nobody can see it.
    constexpr float AllowedOverlap = 8;
    return std::min(one.x + one.width, other.x + other.width) - std::max(one.x, other.x) >
               AllowedOverlap &&
           std::min(one.y + one.height, other.y + other.height) - std::max(one.y, other.y) >
               AllowedOverlap;
  }
  static std::string Name(const SeenThing& thing) { return thing.element->object.Path(); }
  static std::string Place(const SeenThing& thing) {
    const auto* text = engine::Cast<engine::Text>(*thing.element);
    return fmt::format("  \"{}\" {:.0f} {:.0f} {:.0f} {:.0f}", text ? text->text : "", thing.box.x,
                       thing.box.y, thing.box.width, thing.box.height);
  }

  engine::World& _world;
  std::vector<SeenThing> _seen;
};

}  // namespace test
